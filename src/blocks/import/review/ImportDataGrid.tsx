/*
 * Shows the mapped rows of an import in an editable table and sends the chosen ones when the form
 * is submitted. The rows are taken once as the form's initial data; the table draws them by index,
 * and its cells read and write the form under paths such as "rows.3._skip". Submitting hands the
 * rows that aren't skipped to startImport, whose progress becomes a percentage on an overlay.
 * Refused rows come back in errorsByRow, which makes the table scroll to the first of them and
 * puts a message in their row headers.
 */
import styled from '@emotion/styled'
import { uniq } from 'es-toolkit'
import { useStore } from 'jotai'
import { type Ref, useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { TableCellProps, TableColumn } from '@/shell/dataviews/columns'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataTable } from '@/shell/dataviews/table/DataTable'
import { readErrorDetails } from '@/ui/errors/errorDetails'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { ToggleSwitch } from '@/ui/inputs/choices/ToggleSwitch'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { Text } from '@/ui/primitives/text/Text'
import type { ImportMapping, ImportRow, ResolvedImportColumn } from '../importTypes'
import { importColumnWidth } from '../mapping/importColumnWidth'
import { useMappedImportRows } from '../mapping/useMappedImportRows'
import { useImport } from '../state/useImport'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { ColumnChoicesProvider } from './ColumnChoices'
import { handleCellKeys } from './cellKeys'
import { ImportCellEditor } from './ImportCellEditor'
import { ImportRowHeaderCell } from './ImportCellFrame'
import { ImportSubmitFooter } from './ImportSubmitFooter'
import { rowField, useRowField } from './useRowField'

interface ReviewData {
  rows: ImportRow[]
}

export interface ImportDataGridHandle {
  /** Whether the user has corrected anything. */
  hasCorrections: () => boolean
  /** Goes to the row that an error is about. */
  showRowOf: (error: unknown) => void
}

/** All rows of an import, to be corrected before anything is sent. */
export function ImportDataGrid({ ref }: { ref?: Ref<ImportDataGridHandle> }) {
  const t = useBundleTranslator('modules.imports.data-grid')
  const { state, importer, startImport } = useImport()
  const templateColumns = useImportTemplateColumns()
  const mapped = useMappedImportRows()
  // from here on the rows are the user's
  const [initialData] = useState<ReviewData>(() => ({ rows: mapped.rows }))
  const [progress, setProgress] = useState({ done: 0, total: 100 })
  const form = useForm<ReviewData>({
    initialData,
    async onSubmit({ rows }) {
      // The _skip field belongs to this screen and is taken out of what is sent. Of three rows
      // with _skip on the second, the first and third go, still with their own row_number.
      const chosen = rows.filter(({ _skip }) => !_skip).map(({ _skip, ...row }): ImportRow => row)
      // Thrown before startImport is called, so nothing is sent when every row is skipped.
      if (!chosen.length) throw new Error(t('error.select-at-least-one-row'))
      // Without this a second attempt would begin at the percentage where the first one stopped.
      setProgress({ done: 0, total: 100 })
      await startImport(chosen, (done, total) => setProgress({ done, total }))
    },
  })
  const store = useStore()
  const { formDataSelector } = form.atoms
  const { cells, showRow } = useRefusedRows()
  useImperativeHandle(
    ref,
    () => ({
      // Compared only when asked, by contents: a text that was changed and then put back is no
      // correction, while a skipped row is one. Fields that are undefined drop out of the JSON, so
      // they make no difference.
      hasCorrections: () =>
        JSON.stringify(store.get(formDataSelector).rows) !== JSON.stringify(initialData.rows),
      // An error without a row number leaves the table where it is.
      showRowOf: (error) => showRow(readErrorDetails(error).rowNumber),
    }),
    [store, formDataSelector, initialData, showRow],
  )
  const shownColumns = useMemo(() => findShownColumns(templateColumns, importer), [templateColumns, importer])
  // Each column holds a render function of its own, so the memo keeps these the same between
  // renders, such as those at each step of the progress.
  const columns = useMemo(() => [rowHeaderColumn, ...shownColumns.map(toTableColumn)], [shownColumns])
  // Decides on both the overlay and the inert state of the cells, so that nobody can type in the
  // table while its rows are being sent.
  const isImporting = state === 'Importing'

  return (
    <Form form={form} flex hideDebugSection>
      <Cells ref={cells} inert={isImporting} onKeyDown={handleCellKeys}>
        <ColumnChoicesProvider columns={shownColumns}>
          <DataProvider records={initialData.rows} disableFilters disableSorting>
            <DataTable columns={columns} getRowKey={readRowNumber} enableSelection={false} disableSorting />
          </DataProvider>
        </ColumnChoicesProvider>
      </Cells>
      <ImportSubmitFooter />
      {isImporting && (
        <LoadingOverlay
          message={t('importing', { perc: Math.round((progress.done / (progress.total || 1)) * 100) })}
        />
      )}
    </Form>
  )
}

/** Goes to rows that were refused, first of all to the first: they may be a few of thousands. */
function useRefusedRows() {
  const { errorsByRow } = useImport()
  const cells = useRef<HTMLDivElement>(null)
  // The wanted row may not be drawn, so its place is worked out from the height of one that is.
  // With rows of 40 pixels, row 251 is at 250 * 40 = 10000. Numbers count from 1; nothing happens
  // for 0, for undefined or while no row is drawn.
  const showRow = useCallback((rowNumber?: number) => {
    const row = cells.current?.querySelector<HTMLElement>('[data-index]')
    const scroller = row?.closest('[role="rowgroup"]')
    // rows are equally high
    if (rowNumber && row && scroller) scroller.scrollTo?.(0, (rowNumber - 1) * row.offsetHeight)
  }, [])
  useEffect(() => {
    // Sorted as numbers, since the default order puts 10 before 9. Of the keys 0, 12 and 3 it goes
    // to row 3; when none is above 0, the first element is undefined and the table stays put.
    showRow([...errorsByRow.keys()].filter((row) => row > 0).sort((a, b) => a - b)[0])
  }, [errorsByRow, showRow])
  return { cells, showRow }
}

const readRowNumber = (row: ImportRow) => row.row_number

/** Those that the source feeds, then those that have one value for all rows. */
function findShownColumns(
  templateColumns: readonly ResolvedImportColumn[],
  importer: ImportMapping | undefined,
): ResolvedImportColumn[] {
  if (!importer) return []
  // A name may be mapped and have a default too; uniq keeps its first place. Columns mapped to
  // "date" and "worker" with defaults for "worker" and "location" give date, worker, location.
  // Names that the template lacks find nothing and go in compact.
  const names = [...importer.columns.map(({ mapTo }) => mapTo), ...Object.keys(importer.defaultValues)]
  return compact(uniq(names).map((name) => templateColumns.find((column) => column.name === name)))
}

const rowHeaderColumn: TableColumn<ImportRow> = {
  key: 'row',
  fixedWidth: 104,
  inputCell: true,
  render: RowHeader,
}

/** Whether the row takes part, what is wrong with it, and its number. */
function RowHeader({ rowIndex }: TableCellProps<ImportRow>) {
  const { word } = useI18n()
  const { errorsByRow } = useImport()
  // A row that nobody switched off may have no _skip at all, which counts as taking part: the
  // switch shows the opposite of this value.
  const skip = useRowField<boolean>(rowField(rowIndex, '_skip'))
  // Fields go by index from 0 and errors by number from 1: index 4 has the field "rows.4._skip"
  // and the error of row 5. That holds because sorting and filtering are off, so an index keeps
  // standing for the same row.
  const rowNumber = rowIndex + 1
  const error = errorsByRow.get(rowNumber)
  const message = error === undefined ? undefined : getErrorMessage(error)
  return (
    <ImportRowHeaderCell>
      <ToggleSwitch
        aria-label={word('row-x', { row: rowNumber })}
        checked={!skip.value}
        onChange={() => skip.change(!skip.value)}
      />
      {message && (
        <IconWithTooltip
          icon="exclamation-circle"
          color="danger"
          name={message}
          tooltip={{ label: message }}
        />
      )}
      <Text muted fontSize={0}>
        {rowNumber}
      </Text>
    </ImportRowHeaderCell>
  )
}

const toTableColumn = (column: ResolvedImportColumn): TableColumn<ImportRow> => ({
  key: column.name,
  header: column.label,
  fixedWidth: importColumnWidth(column),
  inputCell: true,
  // Hands the index on to a component, because Cell calls a hook.
  render: ({ rowIndex }) => <Cell column={column} rowIndex={rowIndex} />,
})

function Cell({ column, rowIndex }: { column: ResolvedImportColumn; rowIndex: number }) {
  // Subscribes to the field that the switch in the row header writes, so the cells of a row follow
  // that switch.
  const { value: skip } = useRowField<boolean>(rowField(rowIndex, '_skip'))
  return <ImportCellEditor column={column} rowIndex={rowIndex} skip={Boolean(skip)} />
}

/**
 * With min-height 0 this flex item can be lower than its content, which lets the table scroll
 * inside it instead of stretching the form.
 */
const Cells = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
`
