/*
 * Gives a function that turns rows into the bytes of a file. It loads the writer on demand,
 * narrows the columns, builds a sheet in the user's locale and writes it in the asked format.
 */
import { useCallback } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { TableColumn } from '@/shell/dataviews/columns'
import { isExportColumn, type TableExportFormat } from './exportColumn'
import { buildSheet } from './sheet'

interface TableExportOptions<Row> {
  columns: readonly TableColumn<Row>[]
  /** Names the worksheet. */
  title?: string
}

interface TableExportRequest<Row> {
  rows: readonly Row[]
  format?: TableExportFormat
  /** Positions of the columns to write; all when absent. */
  columnIndexes?: readonly number[]
}

/** Writes rows to a spreadsheet; resolves to the bytes of the file. */
export function useTableExport<Row>({ columns, title }: TableExportOptions<Row>) {
  const { locale } = useLocale()
  const t = useBundleTranslator('errors')
  return useCallback(
    async ({ rows, format = 'xlsx', columnIndexes }: TableExportRequest<Row>) => {
      // If the writer can't be loaded, the cause goes to the console and a translated message is
      // thrown instead.
      const { writeSheet } = await import('./writeSheet').catch((error) => {
        console.warn(error)
        throw t('missing-piece')
      })
      // Positions count in the full list, so this must precede the header filter. Columns keep the
      // table's order, whatever that of `columnIndexes`; an empty array picks none.
      const chosen = columns.filter((_, index) => !columnIndexes || columnIndexes.includes(index))
      return writeSheet(buildSheet(chosen.filter(isExportColumn), rows, locale), format, title)
    },
    [columns, title, locale, t],
  )
}
