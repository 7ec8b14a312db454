/*
 * Edits a list in a form as a table, with a row for each item and a column for each attribute. The
 * field array supplies the ids of the rows and the calls that add and remove them, while each cell
 * gets its form path from the list's name and the row's position. The stored fields are registered
 * ahead of the cells, so they have to stay above the table. An empty list shows just the button
 * that adds a row.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import type { FlatAttribute } from '@/domain/attributes/definitions'
import { Button } from '@/ui/buttons/Button'
import { IconButton } from '@/ui/buttons/IconButton'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { Text } from '@/ui/primitives/text/Text'
import { StyledTable } from '@/ui/table/StyledTable'
import { space } from '@/ui/theme/styles'
import { SchemaTableCell } from './SchemaTableCell'
import { StoredItemFields } from './StoredItemFields'

/**
 * A number is both the width and the minimum width of its column; with a length such as '20%', or
 * nothing, the minimum is 150 pixels.
 */
export interface TableAttribute extends FlatAttribute {
  /** Of a column that doesn't share the free width: in pixels, or a part of the table's as a CSS length. */
  columnWidth?: number | string
}

interface SchemaTableEditorProps {
  /**
   * Names serve as React keys in the header and in the rows, so no two columns may share one.
   */
  attributes: readonly TableAttribute[]
  /** The list in the form, by its full path. */
  name: string
  /**
   * A function is called anew at each click, for rows that need values of their own, such as a
   * fresh key; an object is passed as it is each time.
   */
  newRowData?: object | (() => object)
  newRowButtonLabel?: string
  /** Asked before the row at a position goes. */
  confirmRemoval?: (position: number) => Promise<boolean>
}

/** A list in a form as a table, with a column for each attribute of its items. */
export function SchemaTableEditor({
  attributes,
  name,
  newRowData = {},
  newRowButtonLabel,
  confirmRemoval,
}: SchemaTableEditorProps) {
  const { t, tt, word } = useI18n('components.table.schema-editor')
  // Ids identify rows and positions address their data: once the first row is gone, the second
  // keeps its id while its path goes from position 1 to 0.
  const { itemIds, append, removeItem } = useFieldArray({ name })
  return (
    <Column>
      <StoredItemFields list={name} />
      {itemIds.length > 0 && (
        <Scroller>
          <StyledTable fluid transparent compact>
            <thead>
              <tr>
                {attributes.map(({ name: attribute, label, nullable, columnWidth }) => (
                  <th
                    key={attribute}
                    scope="col"
                    style={{
                      width: columnWidth,
                      minWidth: typeof columnWidth === 'number' ? columnWidth : 150,
                    }}
                  >
                    {tt(label)}
                    {nullable && (
                      <>
                        <br />
                        <Text muted>({word('optional')})</Text>
                      </>
                    )}
                  </th>
                ))}
                <th />
              </tr>
            </thead>
            <tbody>
              {itemIds.map((id, position) => (
                <tr key={id} data-row>
                  {attributes.map((attribute) => (
                    <td key={attribute.name} className="input">
                      <SchemaTableCell row={`${name}.${position}`} attribute={attribute} />
                    </td>
                  ))}
                  <td className="input">
                    <IconButton
                      icon="trash"
                      variant="muted"
                      title={labelled(word('delete'), position + 1)}
                      onClick={async () => {
                        // Without a question the row goes at once. The question gets the position
                        // from 0, though the button's title counts from 1; removal goes by id,
                        // which still points to this row if others moved while the answer was
                        // awaited.
                        if (!confirmRemoval || (await confirmRemoval(position))) removeItem(id)
                      }}
                    />
                  </td>
                </tr>
              ))}
            </tbody>
          </StyledTable>
        </Scroller>
      )}
      <Button
        plain
        icon="plus"
        label={newRowButtonLabel ?? t('add-row')}
        onClick={() => append(newRowData instanceof Function ? newRowData() : newRowData)}
      />
    </Column>
  )
}

/**
 * The zero minimum lets the column get narrower than its table, so that the scroller scrolls
 * instead of the page growing wider.
 */
const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`

const Scroller = styled.div`
  overflow-x: auto;
`
