/*
 * Shows recent reactions of workers in groups, a card for each, from a day that the user can set.
 * useSinceDate gives that day and stores a change of it; groupRecentOptations turns the synced
 * records into groups. OptationGroupCards and LaterCards then call each other in turn: the first
 * draws a handful and leaves the rest to the second, which waits until someone scrolls there. Each
 * card links to the planning of one shift from its group.
 */
import styled from '@emotion/styled'
import { sortBy, uniq } from 'es-toolkit'
import { useMemo, useRef, useState } from 'react'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { daysFrom } from '@/core/dates/days'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { readStored, writeStored } from '@/core/util/persistentValue'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import { useEnumAttributes } from '@/domain/enums/useEnumAttributes'
import { getJobTitle } from '@/domain/labels/jobTitle'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { CardList } from '@/shell/dataviews/list/CardList'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useWasSeen } from '@/ui/layout/useWasSeen'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { TruncatedText } from '@/ui/primitives/text/TruncatedText'
import { fontSize, space } from '@/ui/theme/styles'
import { groupRecentOptations, type OptationGroup } from './recentOptations'

/**
 * Reading and writing share this key; under another name, the day that a device has stored would
 * no longer be found.
 */
const sinceKey = 'RecentOptationsGridItem:sinceDate'
/**
 * readStored gets this check because what a device has stored may be anything.
 */
const isText = (value: unknown): value is string => typeof value === 'string'

/** From which day on reactions show; this device remembers it. */
function useSinceDate() {
  const today = useToday()
  // As a function, this reads the storage on the first draw only.
  const [chosen, setChosen] = useState(() => readStored(sinceKey, isText))
  const changeSince = (date: string | null) => {
    // An emptied date field gives null, which becomes today. That is then stored as a fixed day:
    // emptied on 31 December, the list still starts at 31 December a day later.
    const since = date || today
    setChosen(since)
    writeStored(sinceKey, since)
  }
  // As long as nothing is chosen, the list starts yesterday and moves along with the days: on 1
  // January 2027 it starts at 31 December 2026.
  return [chosen ?? daysFrom(today, -1), changeSince] as const
}

/** What workers have lately wanted to work, by the place where it is planned. */
export function RecentOptationsGridItem() {
  const { t } = useI18n('modules.optations.grid-items.recent')
  const resources = useSyncResources('optations', 'shifts', 'workers', 'locations')
  const [since, setSince] = useSinceDate()
  const groups = useMemo(() => groupRecentOptations(resources, since), [resources, since])
  // Looks at all active optations, not at the groups. When the chosen day leaves no group, the
  // item stays and says so; otherwise the date field would vanish, and with it the way to choose
  // an earlier day.
  if (!resources.optations.some(({ status }) => status === 'Active')) return null
  return (
    <DashboardGridItem title={t('title')} icon={modelIcons.optation.icon} unpadded>
      <Since>
        <FieldLayout label={t('from')}>
          <DateInput
            value={since}
            onChange={setSince}
            icon="greater-than-equal"
            iconColor="secondary"
            maxDate={new Date()}
          />
        </FieldLayout>
      </Since>
      <CardList noContentMessage={t('none')}>
        {groups.length > 0 && <OptationGroupCards groups={groups} />}
      </CardList>
    </DashboardGridItem>
  )
}

const cardsAtOnce = 8

/** The first cards; of a busy day there are hundreds, and each costs as much as a row of a table. */
function OptationGroupCards({ groups }: { groups: readonly OptationGroup[] }) {
  // Of 20 groups this draws 8 and hands on 12; once seen, those become 8 more and a last 4. With 8
  // or fewer, nothing follows.
  const later = groups.slice(cardsAtOnce)
  return (
    <>
      {groups.slice(0, cardsAtOnce).map((group) => (
        <OptationGroupCard key={group.key} group={group} />
      ))}
      {later.length > 0 && <LaterCards groups={later} />}
    </>
  )
}

/** Cards that are drawn once someone scrolls to them. */
function LaterCards({ groups }: { groups: readonly OptationGroup[] }) {
  // The empty div marks the spot to scroll to. It makes way for the next cards, which bring a new
  // div along if groups remain, so the list grows by one batch at a time.
  const place = useRef<HTMLDivElement>(null)
  const wasSeen = useWasSeen(place, 500)
  return wasSeen ? <OptationGroupCards groups={groups} /> : <div ref={place} />
}

const numberOfNames = 2

/**
 * The shifts of a group may differ in flow preset; uniq gives one tag for each preset, which also
 * keeps the keys of the tags apart. Without a shift the card has no link.
 */
function OptationGroupCard({ group }: { group: OptationGroup }) {
  const { t, word } = useI18n('modules.optations.grid-items.recent')
  const { locale, formatDateTime } = useLocale()
  const titleOfRole = useTitleOfRole()
  const nameOfLocation = useNameOfLocation()
  const enumAttributes = useEnumAttributes()
  const { location, role, job, shifts, workers, latest } = group
  // Days are compared as year-month-day text, in which alphabetical order is order in time. In the
  // sort below false comes before true, so days from today on go first, the nearest at the front.
  // If all are over, the oldest is taken.
  const today = useToday()
  // those that are over only when no others are left
  const [shift] = sortBy(shifts, [({ date }) => date < today, 'date'])
  // Five workers give two names and 3 others; one worker gives -1, and then no label shows.
  const others = workers.length - numberOfNames
  return (
    <CardListItem
      icon={modelIcons.optation.icon}
      color={modelIcons.optation.color}
      linkTo={shift && getShiftPlanningUri(shift)}
      title={
        <>
          {role && titleOfRole(role)} <IconGlyph icon="arrow-right" /> {nameOfLocation(location)}
          <Dates>{formatShiftsDateRange(shifts, { locale })}</Dates>
        </>
      }
      labels={compact([
        job && {
          key: 'job',
          icon: modelIcons.job.icon,
          color: modelIcons.job.color,
          label: <TruncatedText text={getJobTitle(job, locale)} maxLength={36} />,
        },
      ])}
      body={
        <Names>
          {workers.slice(0, numberOfNames).map((worker) => (
            <WorkerLabel key={worker.id} worker={worker} avatarSize="mini" />
          ))}
          {others > 0 && (
            <IconLabel icon="plus-circle" color="muted" label={word('x-more-workers', { count: others })} />
          )}
        </Names>
      }
      tags={[
        {
          key: 'shifts',
          icon: modelIcons.shift.icon,
          color: 'secondary',
          label: word('x-shifts', { count: shifts.length }),
        },
        {
          key: 'latest',
          icon: 'clock',
          label: t('latest-optation-at', { date: formatDateTime(latest.created_at) }),
        },
        ...uniq(shifts.map(({ flow_preset }) => flow_preset)).map((preset) => ({
          key: preset,
          ...enumAttributes(ShiftFlowPreset, preset),
        })),
      ]}
    />
  )
}

const Since = styled.div`
  margin: ${space(0, 2)};
`

const Dates = styled.div`
  font-size: ${fontSize(1)};
  font-weight: normal;
`

const Names = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1, 3)};
`
