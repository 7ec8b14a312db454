/*
 * Registers the choices around documents and files: whose they are, what category they fall in, on
 * which date they are checked, what kind of file they are and how far a generated file is. The
 * enums stand side by side and don't refer to each other. Owners and shifts take their icon from
 * modelIcons, so they look the same here as elsewhere that map is used.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import {
  documentCategoryKeys,
  documentDateValidationTypeKeys,
  documentModelTypeKeys,
  fileGenerationStatusKeys,
  fileTypeKeys,
} from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/** Whose documents a document type is for. */
export const DocumentModelType = registerEnum('DocumentModelType', documentModelTypeKeys, {
  Worker: { icon: modelIcons.worker.icon, color: 'primary' },
  Client: { icon: modelIcons.client.icon, color: 'secondary' },
  Location: { icon: modelIcons.location.icon, color: 'secondary' },
})
export type DocumentModelType = KeyOf<typeof DocumentModelType>

/**
 * Contract is a category of document here; the signing of contracts has its own enums in
 * contracts.ts. Other is the muted entry for what fits none of the rest.
 */
export const DocumentCategory = registerEnum('DocumentCategory', documentCategoryKeys, {
  Resume: { icon: 'file-user', color: 'primary' },
  Education: { icon: 'university', color: 'secondary' },
  Certificate: { icon: 'certificate', color: 'secondary' },
  Skill: { icon: 'badge', color: 'success' },
  ID: { icon: 'id-card', color: 'primary' },
  Contract: { icon: 'file-signature', color: 'tertiary' },
  Other: { icon: 'archive', color: 'muted' },
})
export type DocumentCategory = KeyOf<typeof DocumentCategory>

/** The date on which a document has to be valid. */
export const DocumentDateValidationType = registerEnum(
  'DocumentDateValidationType',
  documentDateValidationTypeKeys,
  { ShiftDate: { icon: modelIcons.shift.icon }, Now: { icon: 'clock' } },
)
export type DocumentDateValidationType = KeyOf<typeof DocumentDateValidationType>

/**
 * No entry has a colour, so a lookup such as getEnumColor in useEnumAttributes.ts gives undefined
 * for every file type. Whatever shows one needs a colour of its own or none.
 */
export const FileType = registerEnum('FileType', fileTypeKeys, {
  Image: { icon: 'file-image' },
  PDF: { icon: 'file-pdf' },
  WordDocument: { icon: 'file-word' },
  Spreadsheet: { icon: 'file-excel' },
  Archive: { icon: 'file-archive' },
  Audio: { icon: 'file-audio' },
  Video: { icon: 'file-video' },
})
export type FileType = KeyOf<typeof FileType>

/** How far the server is with the PDF of an invoice. */
export const FileGenerationStatus = registerEnum('FileGenerationStatus', fileGenerationStatusKeys, {
  NotGenerated: { icon: 'ban', color: 'muted' },
  Queued: { icon: 'hourglass-clock', color: 'muted' },
  Generating: { icon: 'bars-progress', color: 'tertiary' },
  Completed: { icon: 'check-circle', color: 'success' },
  Failed: { icon: 'exclamation-triangle', color: 'danger' },
})
/**
 * NotGenerated and Queued are both muted and differ by icon, while Completed and Failed have a
 * colour of their own. NotGenerated is a key like the others, so a test for truthiness doesn't
 * tell that there is no file yet.
 */
export type FileGenerationStatus = KeyOf<typeof FileGenerationStatus>
