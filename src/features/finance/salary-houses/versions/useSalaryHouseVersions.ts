import { chunk } from 'es-toolkit'
import { useStore } from 'jotai'
import { daysFrom } from '@/core/dates/days'
import type { SalaryHouse } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import type { ValidityPeriod } from '@/domain/validity'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFormValues } from '@/ui/forms/engine/formValues'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { createNextVersion, findPlaceOfVersion, findStoredVersion } from './versionTabs'

const list = 'versions'

/** The versions in the form of a salary house, and what can be done with them. */
export function useSalaryHouseVersions(currentSalaryHouse: SalaryHouse | undefined) {
  const { atoms, setValue } = useEnclosingForm('useSalaryHouseVersions')
  const store = useStore()
  const { itemIds, insert, removeItem } = useFieldArray({ name: list })
  const periods = usePeriods(itemIds.length)
  const readVersions = () => (store.get(atoms.formDataSelector) as Partial<SalaryHouse>).versions ?? []

  return {
    itemIds,
    periods,
    removeItem,
    /** Adds what follows the last version, and gives its id. */
    addNext() {
      const versions = readVersions()
      const version = createNextVersion(versions)
      const place = findPlaceOfVersion(versions, version)
      // its lists are fields of their own
      insert(version, place, 0)
      return store.get(atoms.fieldArrayFamily(list)).itemIds[place]
    },
    /** What a version holds counts from a day on; until then it is as it was stored. */
    changeFrom(position: number, day: ApiDate) {
      const lastDay = daysFrom(day, -1)
      const stored = findStoredVersion(currentSalaryHouse?.versions ?? [], periods, position, lastDay)
      const valid_from = periods[position]?.valid_from
      const earlier = { ...(stored ?? readVersions()[position]), valid_from, valid_through: lastDay }
      setValue(`${list}.${position}.valid_from`, day)
      insert(earlier, position + 1, 0)
    },
  }
}

/** The dates of the versions, as far as they are filled in. */
function usePeriods(count: number): ValidityPeriod[] {
  const paths = Array.from({ length: count }, (_, position) => [
    `${list}.${position}.valid_from`,
    `${list}.${position}.valid_through`,
  ])
  const dates = useFormValues<(ApiDate | null | undefined)[]>(paths.flat())
  return chunk(dates, 2).map(([valid_from, valid_through]) => ({ valid_from, valid_through }))
}
