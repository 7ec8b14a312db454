import { createContext, useContext } from 'react'
import type {
  ExcelSourceSettings,
  ImportMapping,
  ImportRow,
  ImportSource,
  ImportSourceColumn,
  ImportSourceRow,
  ImportState,
  ImportTemplate,
  ReportImportProgress,
  ResolvedImportColumn,
} from '../importTypes'

/** All that the steps of an import share. */
export interface ImportContextValue {
  template: ImportTemplate
  templateColumns: readonly ResolvedImportColumn[]
  connection?: ImportSource
  /** The confirmed mapping. */
  importer?: ImportMapping
  /** The mapping that was confirmed last for this kind of import, maybe long ago. */
  lastUsedImporter: ImportMapping | null
  /** Missing until the source has been read. */
  sourceColumns?: readonly ImportSourceColumn[]
  sourceRows?: readonly ImportSourceRow[]
  state: ImportState
  /** Why reading the source or the import failed. */
  error: unknown
  /** What the platform has against a row, by its `row_number`. */
  errorsByRow: ReadonlyMap<number, unknown>
  /** Starts reading the source. Nothing changes any more once rows are being sent. */
  setConnection: (source?: ImportSource, onProgress?: ReportImportProgress) => void
  /** Settles when the source has been read again. */
  updateConnectionSettings: (
    settings: ExcelSourceSettings,
    onProgress?: ReportImportProgress,
  ) => Promise<void>
  setImporter: (mapping?: ImportMapping) => void
  /**
   * Settles when the import has ended, also when it failed: then there is an `error`. Rejects only when the user
   * has left the page, with what the form has to tell.
   */
  startImport: (rows: ImportRow[], onProgress: ReportImportProgress) => Promise<void>
}

export const ImportContext = createContext<ImportContextValue | null>(null)

export function useImport(): ImportContextValue {
  const context = useContext(ImportContext)
  if (!context) throw new Error('useImport needs an ImportProvider')
  return context
}
