import type { ComponentType } from 'react'
import type { AttributeType } from '@/core/enums/attributes'
import type { EnumDefinition } from '@/core/enums/registry'
import type { SyncedResourceName } from '@/core/store/record'
import { isObject } from '@/core/util/isObject'

export interface ImportColumnOption {
  value: string | number
  label: string
  /** Of a record. */
  meta?: Record<string, unknown>
  /** Where records share a name: what only this one of them has. */
  distinctions?: readonly string[]
}

/** One field of the rows that an import makes. */
export interface ImportTemplateColumn {
  /** A dotted name places the value in nested objects. */
  name: string
  type: AttributeType | EnumDefinition
  label?: string
  /** The synced records that a column of ids chooses from. */
  resource?: SyncedResourceName
  /** The rows can be about work under a role that is archived by now. */
  withArchived?: boolean
  options?: readonly (string | number)[] | Readonly<Record<string, string>>
  /** Headers of spreadsheets that mean this column. */
  expectedHeaders?: readonly string[]
  isRequired?: boolean
  /** For a row that is too short to have a cell for this column. */
  defaultValue?: unknown
  minValue?: number
  maxValue?: number
  minDate?: string
  maxDate?: string
  /** What it counts. Sheets may also say minutes as a time, such as 0:30. */
  unit?: 'minutes' | 'units' | 'euros'
  /** Numbers of minutes below this are hours: nobody means so few. */
  hoursBelow?: number
  /** Its hours have decimals: "0.30" is no half hour there, as it is to whoever begins at "8.30". */
  hasDecimalHours?: boolean
  /** Its times are as "0800" and "1700", also on the hour. */
  hasAllDigits?: boolean
  /** What the sheet has there are days: none of them is midnight. */
  hasDaysOnly?: boolean
  /** A time on the date of its row: "24:00" is on the next one. */
  isOnDate?: boolean
  /** The dates of the sheet begin with the month. */
  isMonthFirst?: boolean
}

/** What a column takes, whatever there is to choose from. */
export type ImportColumnRules = Omit<ImportTemplateColumn, 'options'>

export interface ImportTemplate {
  /** Names the kind of import; the last used mapping is kept under it. */
  key: string
  columns: readonly ImportTemplateColumn[]
}

/** A column of the template with everything filled in that the wizard shows. */
export interface ResolvedImportColumn extends Omit<ImportTemplateColumn, 'options'> {
  label: string
  expectedHeaders: readonly string[]
  options: readonly ImportColumnOption[]
  /** What may have been chosen before, and is no choice any more, such as an archived role. */
  formerOptions?: readonly ImportColumnOption[]
}

/** Dates hold the sheet's wall clock in their UTC fields. */
export type ImportCell = string | number | boolean | Date | null | undefined
export type ImportSourceRow = readonly ImportCell[]

/** In a row: what a cell says that its column can't take. It waits for the user. */
export interface UnreadCell {
  unread: string
}

export const isUnreadCell = (value: unknown): value is UnreadCell => isObject(value) && 'unread' in value

export interface ImportSourceColumn {
  index: number
  key: string
  label: string
  valueCount: number
}

export interface ExcelSourceSettings {
  /** Positions of columns whose cells take the value of the header above them. */
  useHeaderAsValueForColumns?: number[]
  /** Rows that repeat the header begin a new header. */
  hasRepeatingHeaderRows?: boolean
}

export interface SourceSettingsFormProps {
  settings: ExcelSourceSettings
  onChange: (settings: ExcelSourceSettings) => unknown
}

/** Where the rows come from. */
export interface ImportSource {
  key: string
  settings: ExcelSourceSettings
  SettingsComponent?: ComponentType<SourceSettingsFormProps>
  getColumns: () => Promise<ImportSourceColumn[]>
  getRowCount: () => Promise<number>
  rows: () => Iterable<ImportSourceRow>
  updateSettings: (settings: ExcelSourceSettings) => void
}

/** What becomes of one column of the source. */
export interface ImportColumnMapping {
  index: number
  label: string
  /** The template's column that it feeds; without one the column is ignored. */
  mapTo?: string
  /** By the text form of a source value; null maps the value to nothing. */
  valueMap?: Record<string, unknown>
  /** Without a target: none was found. */
  autoMappedBy?: 'fuzzy-match'
}

export interface ImportMapping {
  templateKey: string
  connectionKey: string
  connectionSettings: ExcelSourceSettings
  /** One value for every row, by name of the template's column. */
  defaultValues: Record<string, unknown>
  /** Those that were given where no column told them: they fill no empty cells of a sheet that has the column. */
  namesWithoutColumn?: string[]
  /** Once it is stored: the people or places of its sheet, which are others at another client. */
  clientNames?: string[]
  columns: ImportColumnMapping[]
}

export interface ImportRow {
  /** Its place among the rows of the source, from 1. */
  row_number: number
  [field: string]: unknown
}

export type ReportImportProgress = (done: number, total: number) => void

/** Sends the rows; throws when the platform refuses them. */
export type ImportAction = (rows: ImportRow[], onProgress: ReportImportProgress) => Promise<unknown>

export type ImportState =
  'WaitingForConnection' | 'WaitingForImporter' | 'ReadyForImport' | 'Importing' | 'Done'
