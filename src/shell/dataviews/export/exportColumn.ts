import { type KeyOf, registerEnum } from '@/core/enums/registry'
import type { TableColumn } from '@/shell/dataviews/columns'

/** How a spreadsheet shows the cells of a column. */
export const excelNumberFormats = {
  Currency: '"€ "#,##0.00',
  /** Texts in such a column are written as dates. */
  Date: 'dd/mm/yyyy',
  DateTime: 'dd/mm/yyyy hh:mm',
} as const

declare module '@/shell/dataviews/columns' {
  interface TableColumn<Row, Path> {
    /** What an export writes in place of the accessor's value. */
    formattedAccessor?: Path | ((row: Row) => unknown)
    excelNumberFormat?: string
  }
}

export const TableExportFormat = registerEnum('TableExportFormat', ['xlsx', 'csv'], {
  xlsx: {
    icon: 'file-excel',
    color: 'success',
    mimeType: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  },
  csv: { icon: 'file-csv', color: 'secondary', mimeType: 'text/csv' },
})
export type TableExportFormat = KeyOf<typeof TableExportFormat>

/** A column with a title that a spreadsheet can hold. */
export type ExportColumn<Row> = TableColumn<Row> & { header: string }

export const isExportColumn = <Row>(column: TableColumn<Row>): column is ExportColumn<Row> =>
  typeof column.header === 'string'
