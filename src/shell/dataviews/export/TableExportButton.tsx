import { ExportButton } from './ExportButton'
import { TableExportForm, type TableExportFormProps } from './TableExportForm'

/** Opens the export of the table around it. */
export const TableExportButton = <Row extends object>(
  props: Omit<TableExportFormProps<Row>, 'onComplete'>,
) => <ExportButton>{(close) => <TableExportForm {...props} onComplete={close} />}</ExportButton>
