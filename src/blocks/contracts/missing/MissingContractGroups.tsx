/*
 * Lists the groups of missing contracts, each with its types, number of contracts and work, under
 * an introduction with the totals. Choosing a group passes its key to the caller, which decides
 * what to show next. Without groups it tells apart two cases from the placement types in the
 * store: nothing is missing, or nothing is required yet, in which case it offers a button for the
 * placement types.
 */
import { sum } from 'es-toolkit'
import { Fragment, useMemo } from 'react'
import { PlacementTypesButton } from '@/blocks/placements/PlacementTypesButton'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { isEmptyFilter } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { CardList } from '@/shell/dataviews/list/CardList'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Panel } from '@/ui/primitives/layout/Panel'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import type { MissingContractGroup } from './missingContractGroups'
import { useContractCount } from './useMissingContracts'

interface MissingContractGroupsProps {
  groups: readonly MissingContractGroup[]
  /**
   * Gets the key of the group that was clicked, which is also the id of its item in the list.
   */
  onSelect: (key: string) => void
}

/** None can be missing as long as no placement type asks for one, as in an agency that has only just begun. */
function NoMissingContracts() {
  const t = useBundleTranslator('modules.contracts.missing.groups')
  // A filter that is there but has no conditions asks for nothing, so testing for null wouldn't
  // do. One placement type with a real filter is enough.
  const isAnyRequired = useSyncResource('placementTypes').some(
    ({ required_contracts }) => !isEmptyFilter(required_contracts),
  )
  if (isAnyRequired) return <NoContent icon="check-circle" message={t('none')} />
  return (
    <NoContent message={t('none-required')}>
      <PlacementTypesButton />
    </NoContent>
  )
}

/** Which types of contract are missing, and for how much work. */
export function MissingContractGroups({ groups, onSelect }: MissingContractGroupsProps) {
  const { t, word } = useI18n('modules.contracts.missing.groups')
  const { locale } = useLocale()
  const countContracts = useContractCount()
  // In the order of the groups, as the list below looks them up by index. Counting is left to the
  // hook because the number of contracts to make can differ from the number of entries in a group.
  const counts = useMemo(
    () => groups.map(({ contracts }) => countContracts(contracts)),
    [groups, countContracts],
  )
  // Comes after the hooks, which have to run in the same order whether there are groups or not.
  if (!groups.length) return <NoMissingContracts />
  // Contracts are added up, but shifts are counted once: groups with shifts 1 and 2 and with 2 and
  // 3 give 3 in the introduction, although each of the two items says 2.
  const missing = {
    contracts: word('x-contracts', { count: sum(counts) }),
    // one shift can lack contracts of several groups
    shifts: word('x-shifts', {
      count: new Set(groups.flatMap(({ shifts }) => shifts.map(({ id }) => id))).size,
    }),
  }
  return (
    <Panel padding={3} gap={3}>
      <Markdown source={t('intro', missing)} />
      <CardList
        margin={0}
        items={groups.map(({ key, contractTypes, shifts }, index) => ({
          id: key,
          icon: modelIcons.contract.icon,
          title: (
            <>
              {contractTypes.map(({ id, title }, place) => (
                <Fragment key={id}>
                  {place > 0 && <IconGlyph icon="slash-forward" color="muted" inline />}
                  {title}
                </Fragment>
              ))}
            </>
          ),
          meta: [
            {
              key: 'contracts',
              icon: 'file-signature',
              label: word('x-contracts', { count: counts[index] }),
            },
            { key: 'shifts', icon: 'calendar-alt', label: word('x-shifts', { count: shifts.length }) },
            { key: 'dates', icon: 'calendar', label: formatShiftsDateRange(shifts, { locale }) },
          ],
          // The key and not the group is passed on, so the caller can look up the group as it is
          // by then.
          onClick: () => onSelect(key),
        }))}
      />
    </Panel>
  )
}
