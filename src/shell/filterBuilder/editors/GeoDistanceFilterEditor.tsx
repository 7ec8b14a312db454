/*
 * Edits a condition on the distance to a place: the place in latLng, the operator, and a number of
 * kilometres in value. Each input replaces its own property and keeps the rest.
 */
import type { FilterOperator } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { GeoCodeInput } from '@/shell/dataviews/filterEditors/GeoCodeInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { OperatorToggle } from '../OperatorToggle'
import { useOperatorOptions, type ValueEditorProps } from './valueEditor'

/**
 * With two operators each press of the toggle swaps them.
 */
const operators: FilterOperator[] = ['>=', '<=']

/**
 * A value that isn't a number shows as 0, and emptying the input stores 0 rather than nothing.
 */
export function GeoDistanceFilterEditor({ option, item, onChange }: ValueEditorProps) {
  const word = useBundleTranslator('words')
  const operatorOptions = useOperatorOptions('GeoDistance', operators)
  return (
    <>
      <GeoCodeInput value={item.latLng} onChange={(latLng) => onChange({ ...item, latLng })} />
      <OperatorToggle
        options={operatorOptions}
        value={item.operator}
        onChange={(operator) => onChange({ ...item, operator })}
      />
      <NumberInput
        aria-label={option.label}
        width={100}
        endLabel={word('km')}
        min={0}
        value={typeof item.value === 'number' ? item.value : 0}
        onChange={(value) => onChange({ ...item, value: value ?? 0 })}
      />
    </>
  )
}
