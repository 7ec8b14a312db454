/*
 * Lets the user choose a format and columns, then gathers rows, builds the file and saves it. Rows
 * come from the data context around the form, or from its `fetchAll` where the list has pages.
 * Column choices travel as positions in the full `columns` array, which `useTableExport` resolves
 * again.
 */
import { z } from 'zod/v3'
import { saveFile } from '@/core/api/saveFile'
import { useI18n } from '@/core/i18n/useI18n'
import type { TableColumn } from '@/shell/dataviews/columns'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { ColumnChoice } from './ColumnChoice'
import { isExportColumn, TableExportFormat } from './exportColumn'
import { useTableExport } from './useTableExport'

interface ExportChoice {
  format: TableExportFormat
  /** Positions. */
  columns: number[]
}

/**
 * An export without columns doesn't pass; the format has no rule here.
 */
const schema = z.object({ columns: z.array(z.number()).min(1) })

export interface TableExportFormProps<Row extends object> {
  columns: readonly TableColumn<Row>[]
  /** Without its extension. */
  filename?: string
  /** Names the worksheet. */
  title?: string
  /** Adds to the rows what the columns need and the table lacks. */
  completeRows?: (rows: readonly Row[]) => Promise<readonly Row[]>
  onComplete?: () => void
}

/**
 * Saves the rows of the table around it as a spreadsheet, as they are filtered, searched and sorted;
 * those of its other pages too.
 */
export function TableExportForm<Row extends object>(props: TableExportFormProps<Row>) {
  const { columns, filename = 'dovrania-export', title, completeRows, onComplete } = props
  const { t } = useI18n('components.table.export.form')
  const data = useDataContext<Row>()
  const exportTable = useTableExport({ columns, title })
  // Positions are taken before columns without a text header drop out, so they can have gaps: with
  // such a column at 1, three columns give 0 and 2. All of them start out chosen.
  const choices = columns.flatMap((column, position) =>
    isExportColumn(column) ? { position, header: column.header } : [],
  )
  const form = useForm<ExportChoice>({
    validation: schema,
    initialData: { format: 'xlsx', columns: choices.map(({ position }) => position) },
    async onSubmit({ format, columns: columnIndexes }) {
      // A failed read stops the export only if no earlier records remain and the pages can't be
      // read anew.
      if (data?.error && !data.allRecords.length && !data.fetchAll) throw data.error
      // During a quick search the found records are exported, not all pages. An empty array from
      // `fetchAll` stands; only a missing one falls back to the sorted records.
      const rows =
        (data?.isQuickSearching ? undefined : await data?.fetchAll?.()) ?? data?.sortedRecords ?? []
      // This runs after all rows are gathered, so it also covers those of other pages.
      const complete = completeRows ? await completeRows(rows) : rows
      const content = await exportTable({ rows: complete, format, columnIndexes })
      await saveFile(content, `${filename}.${format}`, TableExportFormat.enum[format].mimeType)
      // Reached only once the file is saved: a failure in any step above skips it.
      onComplete?.()
    },
  })
  // an empty file would say that there is nothing
  const isUnread = data?.isLoading && !data.fetchAll
  return (
    <Form form={form} hideDebugSection>
      <FormSection transparent>
        <FormField name="format" label={t('format')}>
          <EnumSelect enumeration={TableExportFormat} />
        </FormField>
        <FormField name="columns" label={t('columns')}>
          <ColumnChoice columns={choices} />
        </FormField>
      </FormSection>
      <FormActions
        submit={{
          icon: 'file-export',
          label: t('submit'),
          ...(isUnread && { isLoading: true, disabled: true }),
        }}
      />
    </Form>
  )
}
