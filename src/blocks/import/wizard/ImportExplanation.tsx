/*
 * Shows what the import expects of a file: one row per template column with its icon, label, name,
 * type and whether it is required. Columns with a choice of options also list them, shortened by
 * `listOptions` so that a long enum doesn't stretch the table.
 */
import { isEnumDefinition } from '@/core/enums/registry'
import { useI18n } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Heading } from '@/ui/primitives/text/Heading'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { StyledTable } from '@/ui/table/StyledTable'
import type { ResolvedImportColumn } from '../importTypes'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { getColumnIcon } from './columnIcon'
import { ColumnName, Remark } from './columnTexts'

/** What a file needs to hold. */
export function ImportExplanation() {
  const { t, word } = useI18n('modules.imports.excel.explanation')
  // A type can be an enum definition, which can't be part of a translation key. All enums
  // therefore share `type.enum`, while other types use their own name.
  const columns = useImportTemplateColumns()
  return (
    <div>
      <Heading element="h4" icon="info-circle">
        {t('title')}
      </Heading>
      <Markdown source={t('intro')} fontSize={2} margin={[2, 0, 3]} />
      <StyledTable fluid>
        <thead>
          <tr>
            <td />
            <th>{t('expected-columns')}</th>
            <th>{t('column-type')}</th>
            <th>{word('required')}</th>
          </tr>
        </thead>
        <tbody>
          {columns.map((column) => (
            <tr key={column.name}>
              <td>
                <IconGlyph icon={getColumnIcon(column)} color="muted" />
              </td>
              <td>
                <ColumnName>{column.label}</ColumnName>
                <Remark>{column.name}</Remark>
              </td>
              <td>
                {t(`type.${isEnumDefinition(column.type) ? 'enum' : column.type}`)}
                {column.options.length > 0 && <Remark>{listOptions(column)}</Remark>}
              </td>
              <td className="centered">
                {column.isRequired && (
                  <IconGlyph icon="check-circle" color="attention" title={word('required')} />
                )}
              </td>
            </tr>
          ))}
        </tbody>
      </StyledTable>
    </div>
  )
}

/**
 * Counts characters of the joined text, not options, and includes the three dots.
 */
const longestList = 40

function listOptions({ options }: ResolvedImportColumn): string {
  const list = options.map(({ label }) => label).join(', ')
  // A text of 40 characters stays whole; one of 41 is cut to 37 and gets three dots, which makes
  // 40 again. The cut may fall in the middle of a label.
  return list.length > longestList ? `${list.slice(0, longestList - 3)}...` : list
}
