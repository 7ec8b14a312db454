/*
 * Searches places by address and gives the chosen one to the caller as a `Place`. The select
 * underneath holds JSON text instead, so places are written to text on the way in and parsed on
 * the way out. With an `onChange` that happens in the props; without one the same two functions go
 * along as `transformValue`.
 */
import { lookupAddress } from '@/core/addressSearch'
import type { FilterCondition } from '@/core/filter/query'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { FormControlProps } from '@/ui/forms/engine/useFormControl'
import type { SelectOption } from '@/ui/select/option'
import { AsyncSearchSelect } from './AsyncSearchSelect'

/** Longitude, latitude and what the place is called. */
export type Place = NonNullable<FilterCondition['latLng']>

interface GeoCodeInputProps extends Omit<FormControlProps<Place | null>, 'transformValue'> {
  'aria-label'?: string
}

/** A place in the Netherlands, found by its address. */
export function GeoCodeInput({ onChange, value, ...props }: GeoCodeInputProps) {
  const t = useBundleTranslator('components.geo-code-input')

  async function fetchPlaces(text: string) {
    try {
      // The `await` matters: a promise returned without it would reject outside this `try`.
      return await findPlaces(text)
    } catch (error) {
      // The user gets a translated message; the error itself stays available as the cause.
      throw new Error(t('failed'), { cause: error })
    }
  }

  return (
    <AsyncSearchSelect<string | null>
      {...props}
      {...(onChange && { value: writePlace(value ?? null), onChange: (text) => onChange(readPlace(text)) })}
      transformValue={onChange ? undefined : placeAsText}
      nullable
      placeholder={t('placeholder')}
      fetchOptions={fetchPlaces}
      getDisplayValue={namePlace}
    />
  )
}

// options are compared by their value, which a text makes simple
const writePlace = (place: Place | null): string | null => place && JSON.stringify(place)
const readPlace = (text: string | null): Place | null => (text ? JSON.parse(text) : null)

const placeAsText = { cast: writePlace, uncast: readPlace }

function namePlace(text: string | null): string {
  const place: unknown = readPlace(text)
  // `[5.12,52.09,"Utrecht"]` is shown as `Utrecht`. Null is no array and gives the question marks.
  return Array.isArray(place) ? String(place[2] ?? '') : '????'
}

async function findPlaces(text: string): Promise<SelectOption[]> {
  const { results } = await lookupAddress(text)
  return results.flatMap(({ latLng, display }) =>
    latLng ? [{ value: writePlace([...latLng, display]), label: display }] : [],
  )
}
