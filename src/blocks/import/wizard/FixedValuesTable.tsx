/*
 * Lists the fixed values of the mapping, one row per key of the `defaultValues` atom, with an
 * input and a delete button. The input writes to the mapping by itself, as it is given no
 * `onChange`; only deleting goes through the setter here. Both work on the same mapping state.
 */
import styled from '@emotion/styled'
import { omit } from 'es-toolkit'
import { useAtom } from 'jotai'
import { useI18n } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { Heading } from '@/ui/primitives/text/Heading'
import { StyledTable } from '@/ui/table/StyledTable'
import { useColumnMapping } from '../mapping/useColumnMapping'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'
import { ColumnName } from './columnTexts'
import { DefaultValueInput } from './DefaultValueInput'

/** The values that every row gets; each can be changed in place. */
export function FixedValuesTable() {
  const { t, attr, word } = useI18n('modules.imports.mapping.default-values')
  const { atoms } = useColumnMapping()
  // Deleting sets a copy without the key. Changing the object in place would leave Jotai with the
  // same reference, and nothing would render again.
  const [values, setValues] = useAtom(atoms.defaultValues)
  // Needed for the labels only. A value whose column isn't in the template shows its bare name and
  // no input, but can still be deleted.
  const columns = useImportTemplateColumns()
  const names = Object.keys(values)
  // Without values the heading goes too. The check stands after the hooks, which must run on each
  // render.
  if (!names.length) return null
  return (
    <section>
      <Heading element="h4" margin={[0, 0, 2]}>
        {t('title')}
      </Heading>
      <ValuesTable fluid>
        <thead>
          <tr>
            <th>{attr('column')}</th>
            <th>{attr('value')}</th>
            <td />
          </tr>
        </thead>
        <tbody>
          {names.map((name) => (
            <tr key={name}>
              <td id={`fixed-${name}`}>
                <ColumnName>{columns.find((column) => column.name === name)?.label ?? name}</ColumnName>
              </td>
              <td>
                <DefaultValueInput columnName={name} />
              </td>
              <td className="text-right">
                <IconButton
                  icon="trash"
                  variant="danger"
                  muted
                  title={word('delete')}
                  aria-describedby={`fixed-${name}`}
                  onClick={() => setValues(omit(values, [name]))}
                />
              </td>
            </tr>
          ))}
        </tbody>
      </ValuesTable>
    </section>
  )
}

/** However long the values are, there is room for the button beside them. */
const ValuesTable = styled(StyledTable)`
  table-layout: fixed;
  overflow-wrap: anywhere;

  th:first-of-type {
    width: 35%;
  }

  thead td {
    width: 4rem;
  }
`
