/*
 * Shows a surcharge schedule for each group of shifts, one below the other. With more than one
 * group, a heading tells them apart by shift type and range of dates; a single group goes without.
 * The fields of a group are passed on to the schedule as its props.
 */
import { useLocale } from '@/core/i18n/locale'
import type { SurchargeScheduleGroup } from '@/domain/rates/surcharges/scheduleGroups'
import type { SalaryHouseVersion } from '@/domain/records/rates'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { SurchargesSchedule } from './SurchargesSchedule'

interface SurchargesScheduleGroupsProps {
  groups: readonly SurchargeScheduleGroup[]
  showOnCall?: boolean
}

/**
 * Used for a group without a version: having no surcharges of its own, it lets the schedule be
 * drawn all the same.
 */
const noVersion: SalaryHouseVersion = { breaktime_algorithm: 'LowestRate', rates: [], surcharges: [] }

/** The surcharges of several shifts, with the dates that they count for. */
export const SurchargesScheduleGroups = ({ groups, showOnCall }: SurchargesScheduleGroupsProps) => (
  <Flex vertical gap={4}>
    {groups.map(({ version = noVersion, ...group }) => (
      <section key={[group.agreement.id, group.shifts[0]?.id].join('/')}>
        {groups.length > 1 && <GroupHeading group={group} />}
        <SurchargesSchedule {...group} version={version} showOnCall={showOnCall} />
      </section>
    ))}
  </Flex>
)

function GroupHeading({ group: { shifts, shiftType } }: { group: SurchargeScheduleGroup }) {
  const { formatDateRange } = useLocale()
  // Mapping makes a new array, so the sorting in place leaves the order of the group's shifts
  // alone.
  const dates = shifts.map(({ date }) => date).sort()
  // For a single shift the first and last date are the same one, and the range starts and ends on
  // it.
  const range = formatDateRange(dates[0] ?? '', dates.at(-1) ?? '')
  return (
    <PlainHeading element="h4" icon="calendar" color="secondary" margin={[0, 0, 2]}>
      {shiftType ? (
        <>
          {shiftType.title} ({shiftType.code})
          <br />
          <SmallText>{range}</SmallText>
        </>
      ) : (
        range
      )}
    </PlainHeading>
  )
}
