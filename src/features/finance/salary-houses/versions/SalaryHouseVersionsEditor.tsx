import { chunk, isEqual } from 'es-toolkit'
import { useAtomValue, useStore } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { useMemo, useState } from 'react'
import { StoredItemFields } from '@/blocks/settings/StoredItemFields'
import { useRemovalQuestion } from '@/blocks/settings/useRemovalQuestion'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useValidityPeriodLabel } from '@/domain/finance/useValidityPeriodLabel'
import { findEndOfVersions } from '@/domain/rates/rules/versions'
import type { SalaryHouse } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { useFormValues } from '@/ui/forms/engine/formValues'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Heading } from '@/ui/primitives/text/Heading'
import { Tab } from '@/ui/tabs/Tab'
import { Tabs } from '@/ui/tabs/Tabs'
import { countEmptyRates } from '../rates/ratesTable'
import { SalaryHouseVersionForm } from './SalaryHouseVersionForm'
import { useUncoveredShifts } from './useUncoveredShifts'
import {
  createNextVersion,
  findDayOfChange,
  findPlaceOfVersion,
  findStoredVersion,
  findVersionOfDay,
  hasBegun,
  orderVersions,
} from './versionTabs'

const list = 'versions'

/** The periods in which a salary house has its own figures, a tab for each. */
export function SalaryHouseVersionsEditor({ currentSalaryHouse }: { currentSalaryHouse?: SalaryHouse }) {
  const t = useBundleTranslator('modules.salary-houses.form.versions')
  const labelPeriod = useValidityPeriodLabel()
  const { formatDate } = useLocale()
  const { atoms, setValue } = useEnclosingForm('SalaryHouseVersionsEditor')
  const store = useStore()
  const { itemIds, insert, remove } = useFieldArray({ name: list })
  const periods = usePeriods(itemIds.length)
  const readVersions = useReadVersions()
  const emptyRates = useEmptyRates()
  const order = orderVersions(periods)
  const today = toApiDate(new Date())
  const end = currentSalaryHouse && findEndOfVersions(periods, today)
  const countUncovered = useUncoveredShifts(currentSalaryHouse)
  const uncovered = countUncovered(periods)
  const confirmRemoval = useRemovalQuestion('modules.salary-houses.form.versions.removal')
  const firstId = itemIds[order[0] ?? 0]
  const [openId, setOpenId] = useState(() => {
    const place = findVersionOfDay(periods, today)
    return place === undefined ? firstId : itemIds[place]
  })
  const activeId = itemIds.find((id) => id === openId) ?? firstId

  function handleAdd() {
    const versions = readVersions()
    const version = createNextVersion(versions)
    const place = findPlaceOfVersion(versions, version)
    // its lists are fields of their own
    insert(version, place, 0)
    // next year's wages are typed here, not over those of this year
    setOpenId(store.get(atoms.fieldArrayFamily(list)).itemIds[place])
  }

  async function handleRemove(position: number, title: string) {
    const count = countUncovered(periods.toSpliced(position, 1))
    const isMeant = await confirmRemoval(title, count > uncovered ? [t('uncovered', { count })] : [])
    if (isMeant) remove(position)
  }

  /** What the open tab holds counts from a day on; until then it is as it was stored. */
  function handleChangeFrom(position: number, day: ApiDate) {
    const stored = findStoredVersion(currentSalaryHouse?.versions ?? [], periods, position, today)
    const valid_from = periods[position]?.valid_from
    const earlier = { ...(stored ?? readVersions()[position]), valid_from, valid_through: today }
    setValue(`${list}.${position}.valid_from`, day)
    insert(earlier, position + 1, 0)
  }

  function renderSurchargesNotice(position: number) {
    const period = periods[position] ?? {}
    if (!currentSalaryHouse?.versions.length || !hasBegun(period, today)) return null
    const day = findDayOfChange(period, today)
    return (
      <InfoMessage unimportant icon="exclamation-triangle" iconColor="attention" message={t('in-use')}>
        {day && (
          <Button
            plain
            size="small"
            icon="calendar-plus"
            label={t('change-from', { date: formatDate(day) })}
            onClick={() => handleChangeFrom(position, day)}
          />
        )}
      </InfoMessage>
    )
  }

  return (
    <section>
      <StoredItemFields list={list} />
      <Heading
        element="h2"
        color="secondary"
        icon="layer-group"
        actions={[{ key: 'add-version', icon: 'plus-square', title: t('add-version'), onAction: handleAdd }]}
        margin={[2, 3]}
      >
        {t('title')}
      </Heading>
      {end && (
        <Callout
          icon="exclamation-triangle"
          variant="attention"
          margin={[0, 3, 2]}
          message={t(end.isReturn ? 'returns' : 'ends', { date: formatDate(end.lastDay) })}
          actions={[
            { key: 'add-version', icon: 'plus-square', label: t('add-version'), onAction: handleAdd },
          ]}
        />
      )}
      {uncovered > 0 && (
        <Callout
          icon="exclamation-triangle"
          variant="attention"
          margin={[0, 3, 2]}
          message={t('uncovered', { count: uncovered })}
        />
      )}
      <Tabs inline activeTab={activeId} onSelectTab={setOpenId}>
        {order.map((position) => {
          const { valid_from, valid_through } = periods[position] ?? {}
          const title = labelPeriod(valid_from, valid_through)
          const look = emptyRates[position]
            ? ({ icon: 'exclamation-triangle', iconColor: 'attention' } as const)
            : ({ icon: 'memo' } as const)
          return (
            <Tab key={itemIds[position]} id={itemIds[position] ?? ''} title={title} {...look}>
              <FieldNameScope name={`${list}.${position}`}>
                <SalaryHouseVersionForm
                  name={`${list}.${position}`}
                  title={title}
                  currentSalaryHouse={currentSalaryHouse}
                  surchargesNotice={renderSurchargesNotice(position)}
                />
              </FieldNameScope>
              {itemIds.length > 1 && (
                <Button
                  plain
                  variant="danger"
                  icon="trash"
                  label={t('delete-version', { title })}
                  onClick={() => handleRemove(position, title)}
                />
              )}
            </Tab>
          )
        })}
      </Tabs>
    </section>
  )
}

/** The dates of the versions, as far as they are filled in. */
function usePeriods(count: number) {
  const paths = Array.from({ length: count }, (_, position) => [
    `${list}.${position}.valid_from`,
    `${list}.${position}.valid_through`,
  ])
  const dates = useFormValues<(ApiDate | null | undefined)[]>(paths.flat())
  return chunk(dates, 2).map(([valid_from, valid_through]) => ({ valid_from, valid_through }))
}

/** How many cells each version's wage table has without a rate. */
function useEmptyRates(): number[] {
  const { atoms } = useEnclosingForm('SalaryHouseVersionsEditor')
  const countsAtom = useMemo(() => selectAtom(atoms.formDataSelector, countEmptyCells, isEqual), [atoms])
  return useAtomValue(countsAtom)
}

const countEmptyCells = ({ rate_type, scales, versions }: Partial<SalaryHouse>): number[] =>
  rate_type === 'Scales'
    ? (versions ?? []).map(({ rates }) => countEmptyRates({ scales: scales ?? [], rates: rates ?? [] }))
    : []

function useReadVersions() {
  const { atoms } = useEnclosingForm('SalaryHouseVersionsEditor')
  const store = useStore()
  return () => (store.get(atoms.formDataSelector) as Partial<SalaryHouse>).versions ?? []
}
