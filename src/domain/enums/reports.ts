/*
 * Registers what a report is built from: the model it starts at, the types of its columns and the
 * formats it can be saved in. The models take their keys from the domain records. Column types and
 * file formats list their keys in place, so adding one means extending both the list and the
 * metadata below it.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { reportBaseModelKeys } from '@/domain/records/enumKeys'
import { modelIcons } from '@/ui/icons/modelIcons'

/** The models that a report can start from. */
export const ReportBaseModel = registerEnum('ReportBaseModel', reportBaseModelKeys, {
  Shift: { icon: modelIcons.shift.icon, color: 'primary' },
  Worker: { icon: modelIcons.worker.icon, color: 'tertiary' },
  Client: { icon: modelIcons.client.icon, color: 'secondary' },
  Location: { icon: modelIcons.location.icon, color: 'secondary' },
  ClientContact: { icon: modelIcons.clientContact.icon, color: 'secondary' },
  Document: { icon: 'folder', color: 'tertiary' },
  Declaration: { icon: modelIcons.declaration.icon, color: 'primary' },
  DeclarationComponent: { icon: modelIcons.declaration.icon, color: 'secondary' },
  Invoice: { icon: modelIcons.invoice.icon, color: 'primary' },
  WorkerInvoice: { icon: modelIcons.workerInvoice.icon, color: 'tertiary' },
  Job: { icon: modelIcons.job.icon, color: 'tertiary' },
})
/**
 * Declaration and DeclarationComponent have the same icon, so the colour, primary or secondary, is
 * what sets them apart.
 */
export type ReportBaseModel = KeyOf<typeof ReportBaseModel>

/**
 * Icons aren't unique: Number and Integer share one, and so do String and TranslationValue. With
 * no colours to help, a column needs its title beside the icon to be told from the other.
 */
export const ReportColumnType = registerEnum(
  'ReportColumnType',
  ['Number', 'Integer', 'Boolean', 'String', 'Date', 'DateTime', 'GeoLocation', 'JSON', 'TranslationValue'],
  {
    Number: { icon: 'hashtag' },
    Integer: { icon: 'hashtag' },
    Boolean: { icon: 'toggle-on' },
    String: { icon: 'text' },
    Date: { icon: 'calendar' },
    DateTime: { icon: 'clock' },
    GeoLocation: { icon: 'map-marker-alt' },
    JSON: { icon: 'brackets-curly' },
    TranslationValue: { icon: 'text' },
  },
)
export type ReportColumnType = KeyOf<typeof ReportColumnType>

/** The file formats of a report. */
export const ReportExtension = registerEnum('ReportExtension', ['xlsx', 'csv', 'ods', 'html'], {
  xlsx: { icon: 'file-excel' },
  csv: { icon: 'file-csv' },
  ods: { icon: 'file-spreadsheet' },
  html: { icon: 'file-code' },
})
/**
 * These keys are lower case, unlike those of the other enums, because they are written as the file
 * extensions themselves. Changing their case would change the value that callers handle.
 */
export type ReportExtension = KeyOf<typeof ReportExtension>
