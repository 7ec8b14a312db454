/*
 * Shows the groups of shifts in the find-work context as a scrolling list of cards, or tells why
 * there are none. FindWorkList settles the cases without work and keeps the distance filter above
 * the rest. Groups cuts the groups into rows of one or two cards and hands them to VirtualRows,
 * which needs the scrolling element itself. What all groups share is worked out once, shown above
 * the rows and also given to each card.
 */
import styled from '@emotion/styled'
import { chunk } from 'es-toolkit'
import { useMemo, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import { type FindWorkShift, type FindWorkShiftGroup, useFindWork } from '@/domain/find-work/context'
import { isNewcomer } from '@/domain/find-work/rules'
import { CardListContext } from '@/shell/dataviews/list/cardListContext'
import { useBreakpoint } from '@/ui/layout/breakpoints'
import { handleRowKeys } from '@/ui/lists/rowKeys'
import { VirtualRows } from '@/ui/lists/VirtualRows'
import { Grid } from '@/ui/primitives/layout/Grid'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { space } from '@/ui/theme/styles'
import { FindWorkListItem } from '../FindWorkListItem'
import { FindWorkMaxDistanceFilter } from './FindWorkMaxDistanceFilter'
import { FindWorkSharedProperties } from './FindWorkSharedProperties'
import { findSharedProperties } from './sharedProperties'

/** What opens a group: an address, or a handler for staff who look on a worker's behalf. */
type FindWorkListProps =
  | { selectShiftsUri: (shifts: FindWorkShift[]) => string; onSelectShifts?: undefined }
  | { onSelectShifts: (shifts: FindWorkShift[]) => void; selectShiftsUri?: undefined }

/** The work that the worker of the find-work context can choose from; fills the height there is. */
export function FindWorkList(props: FindWorkListProps) {
  const { t } = useI18n('components.find-work')
  // Staff read the missing roles in words of their own, with the worker's name; for the other
  // reasons they get the same text as the worker.
  const tellStaff = useBundleTranslator('components.user.grid-items.signup-state')
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { shifts, groups, noShiftsPendingValidation, worker, searchProfile } = useFindWork()
  // Comes before everything else, so that not even the distance filter shows while this holds.
  if (noShiftsPendingValidation) {
    return <NoContent margin={3} icon="clock" message={t('not-validated-yet')} />
  }
  // neither time nor distance helps who has no roles, or is new and may see nothing yet
  const reason =
    isNewcomer(worker.user) && !shifts.length
      ? 'not-validated-yet'
      : !searchProfile.role_ids?.length
        ? 'no-roles'
        : searchProfile.address?.geo_location
          ? 'no-shifts'
          : 'no-shifts-anywhere'
  // the worker is to ask the agency, which has to do something about it
  const message =
    isStaff && reason === 'no-roles' ? tellStaff(reason, { name: formatPersonName(worker.user) }) : t(reason)
  // The filter stays when no group is left, so that a distance which is too small can still be
  // widened.
  return (
    <>
      <FindWorkMaxDistanceFilter />
      {groups.length ? <Groups {...props} groups={groups} /> : <NoContent margin={3} message={message} />}
    </>
  )
}

/**
 * Kept outside the component so that the context gets the same object on each render and its
 * readers are not rendered again for nothing.
 */
const notSelectable = { enableSelection: false }

function Groups({
  groups,
  selectShiftsUri,
  onSelectShifts,
}: FindWorkListProps & { groups: FindWorkShiftGroup[] }) {
  // State and not a ref: the element is null on the first render, and setting it renders again,
  // which is how VirtualRows gets it.
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  // Looks at all groups, also those whose rows are not on the screen.
  const sharedProperties = useMemo(() => findSharedProperties(groups), [groups])
  const columns = useBreakpoint('Above', 'md') ? 2 : 1
  // Five groups in two columns give rows of 2, 2 and 1; in one column each group is a row.
  const rows = useMemo(() => chunk(groups, columns), [groups, columns])
  // An index without a row gives an empty grid. A card gets either a link or a handler, as the
  // props allow just one of them.
  const renderRow = (row: readonly FindWorkShiftGroup[] = []) => (
    <Grid inline role="presentation" columns={columns} gap={1} padding={[0, 0, 1]}>
      {row.map((group) => (
        <FindWorkListItem
          key={group.key}
          group={group}
          sharedProperties={sharedProperties}
          linkTo={selectShiftsUri?.(group.shifts)}
          onClick={onSelectShifts && (() => onSelectShifts(group.shifts))}
        />
      ))}
    </Grid>
  )
  return (
    <CardListContext value={notSelectable}>
      <Scroller ref={setScroller} role="list" onKeyDown={handleRowKeys}>
        <FindWorkSharedProperties {...sharedProperties} />
        <VirtualRows
          scroller={scroller}
          count={rows.length}
          estimatedHeight={150}
          getKey={(index) => rows[index]?.[0]?.key ?? index}
          renderRow={(index) => renderRow(rows[index])}
        />
      </Scroller>
    </CardListContext>
  )
}

/**
 * Without the min-height of 0 a flex item does not shrink below its content, and the list would
 * grow instead of scroll.
 */
const Scroller = styled.div`
  flex: 1 1 0;
  min-height: 0;
  padding: ${space(0, 2)};
  overflow: hidden auto;
`
