import { type FocusEvent, useMemo, useState } from 'react'
import { dateFormats } from '@/core/dates/format'
import { parseDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { DateInput } from '@/ui/dates/DateInput'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FieldMarksContext } from '@/ui/forms/engine/fieldMarks'
import { getAtPath } from '@/ui/forms/engine/paths'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { Select } from '@/ui/select/Select'
import { isUnreadCell, type ResolvedImportColumn } from '../importTypes'
import { castImportValue } from '../mapping/castImportValue'
import { readTypedNumber } from '../mapping/readCell'
import { nameFormerOption } from '../mapping/useImportColumnOptions'
import { useColumnChoices } from './ColumnChoices'
import { ImportCellFrame } from './ImportCellFrame'
import { ImportCellText } from './ImportCellText'
import { useAlikeCells } from './useAlikeCells'
import { rowField, useRowField } from './useRowField'
import { useTurn } from './useTurn'
import { useUnreadMessage } from './useUnreadMessage'

interface ImportCellEditorProps {
  column: ResolvedImportColumn
  rowIndex: number
  /** The row stays out of the import. */
  skip: boolean
}

/** One value of a row that is about to be imported. */
export function ImportCellEditor(props: ImportCellEditorProps) {
  const [hasTurn, takeTurn] = useTurn()
  const { column, rowIndex, skip } = props
  // a text that is still to be corrected there may not hold up the other rows
  if (hasTurn && !skip) return <BoundInput column={column} rowIndex={rowIndex} />
  return (
    <ImportCellFrame skip={skip} onPointerEnter={takeTurn}>
      <ImportCellText column={column} name={rowField(rowIndex, column.name)} />
    </ImportCellFrame>
  )
}

function BoundInput({ column, rowIndex }: Omit<ImportCellEditorProps, 'skip'>) {
  const { word } = useI18n()
  const name = rowField(rowIndex, column.name)
  const label = `${column.label}, ${word('row-x', { row: rowIndex + 1 })}`
  const { value, errors, join, change } = useRowField(name, column.label)
  const { initialData } = useEnclosingForm('BoundInput')
  const Input = isUnreadCell(getAtPath(initialData, name)) ? AskedInput : CellInput
  const isInvalid = Boolean(errors?.length)
  const marks = useMemo(() => ({ hiddenLabel: label, isInvalid }), [label, isInvalid])
  return (
    <ImportCellFrame invalidPath={isInvalid ? name : undefined} onFocus={join}>
      <FieldMarksContext value={marks}>
        <Input column={column} name={name} value={value} onChange={change} />
      </FieldMarksContext>
    </ImportCellFrame>
  )
}

/** Of a cell that said something unclear; what is made of it may be for other rows too. */
function AskedInput({ value, onChange, ...field }: CellInputProps) {
  const { answer, changeAnswer } = useAlikeCells(field.column, field.name)
  if (isUnreadCell(value)) {
    return <UnreadInput {...field} text={value.unread} onChange={onChange} onAnswer={answer} />
  }

  function handleChange(next: unknown) {
    onChange(next)
    changeAnswer(next)
  }
  return <CellInput {...field} value={value} onChange={handleChange} />
}

interface UnreadInputProps extends Omit<CellInputProps, 'value'> {
  text: string
  /** Tells what was made of it, and where the focus goes. */
  onAnswer: (value: unknown, next: Element | null) => void
}

/** What the sheet says, until it is something that the column can take. */
function UnreadInput({ column, text, onChange, onAnswer, ...field }: UnreadInputProps) {
  const explain = useUnreadMessage()
  const { locale } = useLocale()
  const [isTyped, setIsTyped] = useState(false)
  const [given] = useState(text)
  // of "4-1-2027 t/m 8-1-2027" the first day is still written as in the sheet
  const isLeftOver = text !== given && given.includes(text)
  // what is typed is read as it will be shown, also when the sheet says the same
  const isMonthFirst = locale === 'en' && !isLeftOver

  function handleChange(next: string | null) {
    setIsTyped(true)
    onChange({ unread: next ?? '' })
  }

  /** Whoever only passes by has decided nothing: an "8.25" that can be a quarter past eight still waits. */
  function handleBlur({ relatedTarget }: FocusEvent) {
    if (!isTyped) return
    const value = castImportValue(text, {}, { ...column, isMonthFirst }) ?? null
    onChange(value)
    onAnswer(value, relatedTarget)
  }

  return (
    <TextInput
      {...field}
      value={text}
      title={text}
      errorTooltip={explain(column, text)}
      onChange={handleChange}
      onBlur={handleBlur}
    />
  )
}

interface CellInputProps {
  column: ResolvedImportColumn
  name: string
  value: unknown
  onChange: (value: unknown) => void
}

function CellInput({ column, value, ...field }: CellInputProps) {
  const { type, isRequired, minValue, maxValue, minDate, maxDate } = column
  const options = useColumnChoices(column.name)
  const canBeEmpty = !isRequired
  if (options) {
    return (
      <Select
        {...field}
        small
        options={options}
        value={value}
        multiple={type === 'modelIdMultiple'}
        nullable={canBeEmpty}
        getDisplayValue={(id) => nameFormerOption(column, id)}
      />
    )
  }
  const text = value === undefined || value === null ? null : String(value)
  switch (type) {
    case 'date':
      return (
        <DateInput
          {...field}
          icon={undefined}
          value={text}
          format={dateFormats.short}
          minDate={parseDate(minDate)}
          maxDate={parseDate(maxDate)}
          nullable={canBeEmpty}
        />
      )
    case 'time':
      return <TimeInput {...field} value={text} options={endTimeFormat} hideClockIcon />
    case 'number':
      return (
        <NumberInput
          {...field}
          value={typeof value === 'number' ? value : null}
          min={minValue}
          max={maxValue}
          isMinutes={column.unit === 'minutes'}
          onChange={(next) => field.onChange(readTypedNumber(next, column))}
        />
      )
    default:
      return <TextInput {...field} value={text} />
  }
}
