import { FormProfile } from '../../form-engine/form/form-profile';

/** How the vendor portal treats the files of its forms, whether they are records or not. */
export const VENDOR_FILES = {
  previewsFiles: true,
  oneFileToName: true,
  uploadFillsGaps: true,
  trustsUploads: true,
  wantsHiddenFiles: true,
} satisfies Partial<FormProfile>;
