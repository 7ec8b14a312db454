import styled from '@emotion/styled'
import { clamp } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { useFindWork } from '@/domain/find-work/context'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import { standardMaxDistance } from '../workerPreferences'

const bounds = { min: 1, max: 250 }

/** How far from home the list looks for work. */
export function FindWorkMaxDistanceFilter() {
  const { t, word } = useI18n('modules.find-work.filters')
  const { searchProfile, maxDistance, setMaxDistance } = useFindWork()
  const { address } = searchProfile
  // without a place to start from no distance is known
  if (!address?.geo_location) return null
  // what lies beyond the bounds is brought back to them, so it is no mistake of the writer
  const handleChange = (kilometers: number | null) =>
    setMaxDistance(clamp(kilometers ?? standardMaxDistance, bounds.min, bounds.max))
  return (
    <Field>
      <span>{t('max-distance.label', { city: address.city })}</span>
      <NumberInput
        step={1}
        precision={0}
        width={110}
        inputMode="numeric"
        endLabel={word('km')}
        value={maxDistance}
        onChange={handleChange}
      />
    </Field>
  )
}

const Field = styled.label`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(3)};
  padding: ${space(2, 3)};
  color: ${readableColor('muted')};
  font-size: ${fontSize(2)};

  /* with large letters */
  @container (max-width: 14rem) {
    flex-wrap: wrap;
  }
`
