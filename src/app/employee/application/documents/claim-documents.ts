/*
 * Holds two sets of document settings for applications to share; both make the same choice for
 * `uploadedFor` and `storedList`.
 */
import { DocumentSettings } from './document-settings';

/**
 * Without `reqType` and `deletedAs`: a set below that names either doesn't compile.
 */
type Habits = Omit<DocumentSettings, 'reqType' | 'deletedAs'>;

/** Of loans and tours. */
export const POSITIONED_DOCUMENTS: Habits = {
  moduleIdWith: 'list',
  uploadedFor: 'empId',
  fileRef1: 'position',
  storedList: 'makes',
  emptyChoice: 'ignored',
  describedByFileName: true,
  warnsWithoutFile: true,
  outliveScreen: true,
};

/** Of transfers and travel concessions. */
export const REFERENCED_DOCUMENTS: Habits = {
  moduleIdWith: 'upload',
  uploadedFor: 'empId',
  fileRef1: 'reference',
  storedList: 'makes',
  emptyChoice: 'empties',
  keepsDescriptionRequired: true,
  asksPermission: true,
  keepsLastRow: true,
};
