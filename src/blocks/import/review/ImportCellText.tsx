/*
 * Draws a cell of the import table as plain text in a box as high as an input. The value is looked
 * up by its path, in the form's store if that path is among the registered ones and in the initial
 * data otherwise. An unread cell shows its raw text with a warning icon, a column with choices
 * shows the icon and label of the chosen option, and what is left is written as a number, a short
 * date or a plain string.
 */
import styled from '@emotion/styled'
import { useStore } from 'jotai'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { getAtPath } from '@/ui/forms/engine/paths'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { controlHeight } from '@/ui/inputs/InputWrapper'
import { writeNumber } from '@/ui/inputs/typing/numberText'
import { touchMedia } from '@/ui/layout/breakpoints'
import { createOptionFinder, findSelectedOptions } from '@/ui/select/choice'
import { fontSize, radius, space, themeColor } from '@/ui/theme/styles'
import { isUnreadCell, type ResolvedImportColumn } from '../importTypes'
import { nameFormerOption } from '../mapping/useImportColumnOptions'
import { useColumnChoices } from './ColumnChoices'

interface ImportCellTextProps {
  column: ResolvedImportColumn
  /** Of the field. */
  name: string
}

/** A cell before its input is there, which then looks the same; until then nothing can change it. */
export function ImportCellText({ column, name }: ImportCellTextProps) {
  const { formatDate } = useLocale()
  const value = useValueNow(name)
  const options = useColumnChoices(column.name)
  // Has to come first: an unread cell is an object around its raw text, which the cases below
  // would look up as an option or hand to String().
  if (isUnreadCell(value)) {
    return (
      <Frame data-invalid="">
        {value.unread}
        <IconGlyph icon="exclamation-triangle" color="danger" />
      </Frame>
    )
  }
  if (options) {
    const [option] = findSelectedOptions({
      value,
      findOption: createOptionFinder(options),
      getDisplayValue: (id) => nameFormerOption(column, id),
    })
    // Without a matching option both parts stay away and the frame is empty.
    return (
      <Frame data-small>
        {option?.icon && <IconGlyph icon={option.icon} color={option.color} />}
        {option?.label}
      </Frame>
    )
  }
  if (typeof value === 'number') return <Frame>{writeNumber(value)}</Frame>
  const isDate = column.type === 'date' && typeof value === 'string'
  // Null and undefined become an empty text here, where String() alone would write "null" or
  // "undefined".
  return <Frame>{isDate ? formatDate(value, dateFormats.short) : String(value ?? '')}</Frame>
}

/** Without a place in the form's memory for each of the many cells that only pass by. */
function useValueNow(name: string): unknown {
  const store = useStore()
  const { atoms, getFieldAtom, initialData } = useEnclosingForm('useValueNow')
  // Read once and without a subscription: a value that changes elsewhere shows at the next render.
  const isChanged = store.get(atoms.pathsAtom).includes(name)
  return isChanged ? store.get(getFieldAtom(name)).value : getAtPath(initialData, name)
}

const Frame = styled.div`
  display: flex;
  align-items: center;
  gap: 0.5em;
  height: ${controlHeight.desk}px;
  padding: ${space(0, 2)};
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${radius()};
  background: ${themeColor('inputBackground')};
  font-size: ${fontSize(2)};
  white-space: nowrap;
  overflow: hidden;

  &[data-small] {
    font-size: ${fontSize(1)};
  }

  &[data-invalid] {
    justify-content: space-between;
    border-color: ${themeColor('danger')};
  }

  ${touchMedia} {
    height: ${controlHeight.touch}px;
  }
`
