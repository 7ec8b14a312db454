/*
 * Edits a condition that holds one text or one number. The type of the field decides which
 * operators and which input appear; the toggle changes only the operator, the input only the
 * value. For a number the typed text is held apart from the number read from it, so the filter
 * gets a number while the input shows what was typed.
 */
import type { FilterOperator } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { readNumber, writeNumber } from '@/ui/inputs/typing/numberText'
import { useTypedText } from '@/ui/inputs/typing/useTypedText'
import { OperatorToggle } from '../OperatorToggle'
import { useOperatorOptions, type ValueEditorProps } from './valueEditor'

const textOperators: FilterOperator[] = ['LIKE', '=', 'NOT LIKE', '!=']
const numberOperators: FilterOperator[] = ['=', '>=', '<=', '>', '<', '!=']

export function TextNumberFilterEditor({ option, item, onChange }: ValueEditorProps) {
  const isNumber = option.type === 'Number'
  const operators = useOperatorOptions(option.type, isNumber ? numberOperators : textOperators)
  // A cleared number field comes in as undefined, not null, which isAnswered counts as no answer;
  // 0 stays an answer.
  const change = (value: unknown) => onChange({ ...item, value })
  return (
    <>
      <OperatorToggle
        options={operators}
        value={item.operator}
        onChange={(operator) => onChange({ ...item, operator })}
      />
      {isNumber ? (
        <NumberField
          label={option.label}
          value={typeof item.value === 'number' ? item.value : null}
          onChange={(value) => change(value ?? undefined)}
        />
      ) : (
        <TextInput aria-label={option.label} value={String(item.value ?? '')} onChange={change} />
      )}
    </>
  )
}

interface NumberFieldProps {
  label: string
  value: number | null
  onChange: (value: number | null) => void
}

/** A number in any way of writing: "12,5" and "1.234,50" too. */
function NumberField({ label, value, onChange }: NumberFieldProps) {
  const { numberLocaleData: separators } = useLocale()
  const { typedText, keepText, dropText } = useTypedText(value)

  function handleChange(text: string | null) {
    // Text that gives no number becomes null, which takes the value out of the condition.
    const number = readNumber(text ?? '', separators) ?? null
    // Without the kept text the input would show writeNumber(value), and rewrite a half-typed
    // number at each key.
    keepText(text ?? '', number)
    onChange(number)
  }

  return (
    <TextInput
      aria-label={label}
      inputMode="decimal"
      value={typedText ?? writeNumber(value)}
      onChange={handleChange}
      onBlur={dropText}
    />
  )
}
