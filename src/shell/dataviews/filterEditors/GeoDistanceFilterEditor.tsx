/*
 * Edits a distance and a place that are stored together as one condition. Until there is a place
 * the distance lives in local state; choosing a place stores both, and clearing it removes the
 * condition.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Select } from '@/ui/select/Select'
import type { FilterEditorProps } from './conditions'
import { GeoCodeInput, type Place } from './GeoCodeInput'
import { RangeFields } from './RangeFields'

const distances = [1, 2, 5, 10, 25, 50, 100, 200, 250]
const usualDistance = 5

/** How far from a place a record may be. */
export function GeoDistanceFilterEditor({
  filterOption: { key, type, label },
  value: condition,
  onChange,
}: FilterEditorProps) {
  const word = useBundleTranslator('words')
  // kept until there is a place to measure from
  const [chosen, setChosen] = useState(usualDistance)
  // The stored distance goes before the local one, so a filter that changes elsewhere is followed.
  const distance = typeof condition?.value === 'number' ? condition.value : chosen
  const place = condition?.latLng

  const store = (next: Place, value: number) =>
    onChange({ key, type, operator: '<=', value, latLng: next }, key)

  function handleDistance(next: number | null) {
    const kilometers = next ?? usualDistance
    // Remembered even when it is stored right away: after choosing 25 and then clearing the place,
    // the select still says 25 instead of falling back to 5.
    setChosen(kilometers)
    if (place) store(place, kilometers)
  }

  return (
    <RangeFields>
      <FieldLayout label={word('within')}>
        <Select
          disableSearch
          options={distances.map((value) => ({ value, label: `${value} ${word('km')}` }))}
          getDisplayValue={(value) => `${value} ${word('km')}`}
          value={distance}
          onChange={handleDistance}
        />
      </FieldLayout>
      <GeoCodeInput
        aria-label={label}
        value={place}
        onChange={(next) => (next ? store(next, distance) : onChange(undefined, key))}
      />
    </RangeFields>
  )
}
