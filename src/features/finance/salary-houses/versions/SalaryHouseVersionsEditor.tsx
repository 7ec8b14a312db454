/*
 * Shows the periods of a salary house as tabs and warns when a change of them leaves shifts
 * without a version. The periods come from the form, so each edit of a date recounts the warnings
 * and may reorder the tabs. Tabs are sorted, but fields are addressed by their position in the
 * form; ids are what survive adding and removing. Adding opens the new tab, removing asks first
 * with the consequences, and the notices within a tab can split its version at a day.
 */
import { isEqual } from 'es-toolkit'
import { useAtomValue } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { useMemo, useState } from 'react'
import { StoredItemFields } from '@/blocks/settings/StoredItemFields'
import { useRemovalQuestion } from '@/blocks/settings/useRemovalQuestion'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { useValidityPeriodLabel } from '@/domain/finance/useValidityPeriodLabel'
import { findEndOfVersions } from '@/domain/rates/rules/versions'
import type { SalaryHouse } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import type { ValidityPeriod } from '@/domain/validity'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Button } from '@/ui/buttons/Button'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FieldNameScope } from '@/ui/forms/engine/fieldName'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Heading } from '@/ui/primitives/text/Heading'
import { Tab } from '@/ui/tabs/Tab'
import { Tabs } from '@/ui/tabs/Tabs'
import { countEmptyRates } from '../rates/ratesTable'
import { SalaryHouseVersionForm } from './SalaryHouseVersionForm'
import { useSalaryHouseVersions } from './useSalaryHouseVersions'
import { useUncoveredShifts } from './useUncoveredShifts'
import {
  findDayOfChange,
  findHiddenVersion,
  findNextStart,
  findVersionOfDay,
  hasBegun,
  losesDaysBefore,
  orderVersions,
} from './versionTabs'

const namespace = 'modules.salary-houses.form.versions'

/** The periods in which a salary house has its own figures, a tab for each. */
export function SalaryHouseVersionsEditor({ currentSalaryHouse }: { currentSalaryHouse?: SalaryHouse }) {
  const t = useBundleTranslator(namespace)
  const labelPeriod = useValidityPeriodLabel()
  const { itemIds, periods, addNext, changeFrom, removeItem } = useSalaryHouseVersions(currentSalaryHouse)
  const emptyRates = useEmptyRates()
  const countUncovered = useUncoveredShifts(currentSalaryHouse)
  // Counted against the stored versions: a shift that none of them covered isn't blamed on the
  // edits.
  const uncovered = countUncovered(periods)
  const tellOfEarlier = useEarlierShiftsText()
  const hidden = findHiddenVersion(periods, currentSalaryHouse?.versions ?? [])
  const warnings = compact([
    hidden && t('hidden', { title: labelPeriod(hidden.valid_from, hidden.valid_through) }),
    uncovered > 0 && t('uncovered', { count: uncovered }),
    currentSalaryHouse && tellOfEarlier(currentSalaryHouse.versions, periods),
  ])
  const confirmRemoval = useRemovalQuestion(`${namespace}.removal`)
  // Holds positions in the form, not versions. With the later period first in the form this is [1,
  // 0], and the first tab edits versions.1.
  const order = orderVersions(periods)
  const firstId = itemIds[order[0] ?? 0]
  // Runs at the first render only, so editing dates doesn't switch tabs. The place may be 0, hence
  // the comparison with undefined.
  const [openId, setOpenId] = useState(() => {
    const place = findVersionOfDay(periods, toApiDate(new Date()))
    return place === undefined ? firstId : itemIds[place]
  })
  // The open version may have been removed, and then its id is no longer in the list; the first
  // tab takes over.
  const activeId = itemIds.find((id) => id === openId) ?? firstId

  // next year's wages are typed here, not over those of this year
  const handleAdd = () => setOpenId(addNext())

  async function handleRemove(position: number, title: string) {
    // Taken before the question is asked, as the position may belong to another version by the
    // time it is answered.
    const id = itemIds[position] ?? ''
    // toSpliced gives a copy, so the periods on the screen stay as they are while the question is
    // open.
    const left = periods.toSpliced(position, 1)
    const count = countUncovered(left)
    // Tells only what this removal adds. With 3 shifts uncovered already and 3 afterwards nothing
    // is said of them; with 5 afterwards the question mentions all 5. The earlier days are
    // likewise compared with the periods on the screen, not with the stored ones.
    const isMeant = await confirmRemoval(
      title,
      compact([
        count > uncovered && t('uncovered', { count }),
        currentSalaryHouse && tellOfEarlier(periods, left),
      ]),
    )
    if (isMeant) removeItem(id)
  }

  return (
    <section>
      <StoredItemFields list="versions" />
      <Heading
        element="h2"
        color="secondary"
        icon="layer-group"
        actions={[{ key: 'add-version', icon: 'plus-square', title: t('add-version'), onAction: handleAdd }]}
        margin={[2, 3]}
      >
        {t('title')}
      </Heading>
      {currentSalaryHouse && <EndNotice periods={periods} onAdd={handleAdd} />}
      {warnings.length > 0 && <Callout {...noticeLook} message={warnings.join(' ')} />}
      <Tabs inline activeTab={activeId} onSelectTab={setOpenId}>
        {order.map((position) => {
          // Must be the position in the form, not the place among the tabs, or the fields would
          // write to another version.
          const name = `versions.${position}`
          const period = periods[position] ?? {}
          const title = labelPeriod(period.valid_from, period.valid_through)
          // For a rate type without scales the counts are an empty list, so the lookup gives
          // undefined and the plain icon.
          const look = emptyRates[position]
            ? ({ icon: 'exclamation-triangle', iconColor: 'attention' } as const)
            : ({ icon: 'memo' } as const)
          // Keyed by id, so that what a tab remembers, such as its first break, stays with its
          // version when an insertion shifts the positions.
          return (
            <Tab key={itemIds[position]} id={itemIds[position] ?? ''} title={title} {...look}>
              <FieldNameScope name={name}>
                <SalaryHouseVersionForm
                  name={name}
                  title={title}
                  currentSalaryHouse={currentSalaryHouse}
                  inUseNotice={
                    !!currentSalaryHouse?.versions.length && (
                      <>
                        <InUseNotice
                          period={period}
                          periods={periods}
                          onChangeFrom={(day) => changeFrom(position, day)}
                        />
                        <NextVersionNotice period={period} periods={periods} />
                      </>
                    )
                  }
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

/** Gives what to tell where days lose their version whose shifts aren't here to be counted. */
function useEarlierShiftsText() {
  // The hooks run once here, and the function returned can then be called for several comparisons,
  // also from an event handler. It takes the periods of before first, then those that are left.
  const t = useBundleTranslator(namespace)
  const { formatDate } = useLocale()
  const firstDay = toApiDate(useShiftSyncCutoffDate())
  return (versions: readonly ValidityPeriod[], left: readonly ValidityPeriod[]) =>
    losesDaysBefore(firstDay, versions, left) && t('uncovered-earlier', { date: formatDate(firstDay) })
}

const noticeLook = { icon: 'exclamation-triangle', variant: 'attention', margin: [0, 3, 2] } as const

/** Soon no version holds any more, or an earlier one does again. */
function EndNotice({ periods, onAdd }: { periods: readonly ValidityPeriod[]; onAdd: () => void }) {
  const t = useBundleTranslator(namespace)
  const { formatDate } = useLocale()
  const end = findEndOfVersions(periods, toApiDate(new Date()))
  if (!end) return null
  return (
    <Callout
      {...noticeLook}
      message={t(end.isReturn ? 'returns' : 'ends', { date: formatDate(end.lastDay) })}
      actions={[{ key: 'add-version', icon: 'plus-square', label: t('add-version'), onAction: onAdd }]}
    />
  )
}

interface InUseNoticeProps {
  period: ValidityPeriod
  periods: readonly ValidityPeriod[]
  onChangeFrom: (day: ApiDate) => void
}

/** Work may have been paid by the version already. */
function InUseNotice({ period, periods, onChangeFrom }: InUseNoticeProps) {
  const t = useBundleTranslator(namespace)
  const { formatDate } = useLocale()
  const today = toApiDate(new Date())
  if (!hasBegun(period, today)) return null
  const day = findDayOfChange(periods, period, today)
  return (
    <InfoMessage unimportant icon="exclamation-triangle" iconColor="attention" message={t('in-use')}>
      {day && (
        <Button
          plain
          size="small"
          icon="calendar-plus"
          label={t('change-from', { date: formatDate(day) })}
          onClick={() => onChangeFrom(day)}
        />
      )}
    </InfoMessage>
  )
}

/** What changes now ends where next year's version, made before, begins. */
function NextVersionNotice({
  period,
  periods,
}: {
  period: ValidityPeriod
  periods: readonly ValidityPeriod[]
}) {
  const t = useBundleTranslator(namespace)
  const { formatDate } = useLocale()
  const start = findNextStart(periods, period, toApiDate(new Date()))
  if (!start) return null
  return <InfoMessage unimportant message={t('next', { date: formatDate(start) })} />
}

/** How many cells each version's wage table has without a rate. */
function useEmptyRates(): number[] {
  const { atoms } = useEnclosingForm('SalaryHouseVersionsEditor')
  const countsAtom = useMemo(() => selectAtom(atoms.formDataSelector, countEmptyCells, isEqual), [atoms])
  return useAtomValue(countsAtom)
}

/**
 * One count per version, in the order of the form rather than of the tabs: [0, 4] marks the tab of
 * versions.1.
 */
const countEmptyCells = ({ rate_type, scales, versions }: Partial<SalaryHouse>): number[] =>
  rate_type === 'Scales'
    ? (versions ?? []).map(({ rates }) => countEmptyRates({ scales: scales ?? [], rates: rates ?? [] }))
    : []
