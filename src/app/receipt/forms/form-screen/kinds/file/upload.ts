import { Raw, record, rows, text } from '../../../../../core/request/answer';
import { FormProfile } from '../../../../../form-engine/form/form-profile';

/** Files travel as the parts of a form, or as a list of data addresses. */
export async function uploadBody(files: readonly File[], multipart: boolean): Promise<FormData | string[]> {
  if (!multipart) return Promise.all(files.map(dataUrl));
  const form = new FormData();
  for (const file of files) form.append('file', file, file.name);
  return form;
}

function dataUrl(file: File): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

export interface UploadAnswer {
  readonly isTaken: boolean;
  /** What the form is to hold now; none when the servers took the files and said nothing of them. */
  readonly values: Raw | undefined;
  readonly message: string;
}

export function readUploadAnswer(reply: unknown, { uploadAnswersIn }: FormProfile): UploadAnswer {
  const { status, files, data, errDesc } = record(record(reply)['resp']);
  const isTaken = status === 'S' || text(status) === '0';
  const inData = uploadAnswersIn === 'data';
  const [first, second] = inData ? [data, files] : [files, data];
  // Such servers describe also what they haven't kept.
  const areKept = isTaken && !(inData && Array.isArray(files) && !files.length);
  return {
    isTaken,
    values: areKept ? [...rows(first), ...rows(second)][0] : undefined,
    message: isTaken ? 'Successfully Uploaded' : text(errDesc) || 'Some Error Occured',
  };
}
