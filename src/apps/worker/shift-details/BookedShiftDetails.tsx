/*
 * Shows a booked shift to the worker on it: the job, a list of facts and the rate in one column,
 * the place of work in the other. BookedShiftDetails lays this out and passes the shift down. The
 * worker is optional and matters to the rate alone: with one given, the rate is worked out for
 * that person, and otherwise the display for the signed-in worker is used. A shift declared as not
 * worked gets an extra row at the top of the facts and no rate.
 */
import { dateFormats, formatHours, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { AddressDisplay } from '@/domain/address/AddressDisplay'
import { LocationsMap } from '@/domain/address/LocationsMap'
import { PropertyGroups } from '@/domain/attributes/PropertyGroups'
import { useAttributePropertyList } from '@/domain/attributes/useAttributePropertyList'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { OnCallShiftType, ShiftStatus } from '@/domain/enums/shifts'
import { getLocationName } from '@/domain/labels/locationName'
import { useRoleDisplayTitle } from '@/domain/labels/roleTitle'
import { EffectiveRatesBar } from '@/domain/rates/displays/EffectiveRatesBar'
import { OwnShiftRate } from '@/domain/rates/displays/OwnShiftRate'
import { useWorkerShiftRate } from '@/domain/rates/worker/useWorkerShiftRate'
import type { Location, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { getShiftHours } from '@/domain/shifts/times'
import { Button } from '@/ui/buttons/Button'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List, type ListRow } from '@/ui/lists/List'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Heading } from '@/ui/primitives/text/Heading'
import { TextLines } from '@/ui/primitives/text/TextLines'
import { buildDirectionsLink } from './directionsLink'

/**
 * Used by the parts for the rate and the place, so their texts stay together under one key.
 */
const namespace = 'components.worker-calendar.booked-shift-details'

/** What the worker may see, who works there. */
const asWorker = { userType: 'Worker', hideAttributesOnlyWithRelationship: false } as const

interface BookedShiftDetailsProps {
  shift: Shift
  /** By default the signed-in one. */
  worker?: Worker
}

/** All that a worker needs to know of a shift that they are booked on. */
export function BookedShiftDetails({ shift, worker }: BookedShiftDetailsProps) {
  const { tt } = useI18n()
  const { formatDate } = useLocale()
  const { job } = shift
  // Runs without a job as well, because a hook can't be skipped; the outcome is shown only when
  // there is a job.
  const jobProperties = useAttributePropertyList({ model: job, modelType: 'Job', ...asWorker })
  return (
    <Grid inline padded columns={1} md={2} gap={4}>
      <Flex vertical gap={3}>
        <Heading color="primary" icon="calendar-alt">
          {formatDate(shift.date)} ({formatShiftTimes(shift)})
          {job && (
            <>
              <br />
              {tt(job.title)}
            </>
          )}
        </Heading>
        <TranslatedDocument text={job?.description} />
        {job && <PropertyGroups properties={jobProperties} />}
        <List rounded items={useFacts(shift)} />
        {!isDeclaredAsNotWorked(shift.declarations) && <Rate shift={shift} worker={worker} />}
      </Flex>
      {shift.location && <Place location={shift.location} />}
    </Grid>
  )
}

/**
 * Builds the rows in the order in which they show. Entries that don't apply are falsy and compact
 * removes them. The key of a row doubles as the name of the attribute that labels it, so renaming
 * a key changes its label. A row that brings a label of its own keeps it, as it is spread after
 * the default.
 */
function useFacts(shift: Shift): ListRow[] {
  const { attr, word } = useI18n()
  const { formatDate } = useLocale()
  const role = useRoleDisplayTitle({ role_id: shift.role_id })
  // Becomes the part in brackets after the times, so the row gives both the span and its length.
  const hours = word('x-hours', { hours: formatHours(getShiftHours(shift)) })
  const missed = useNotWorkedLabel()
  // The first row borrows the look of a cancelled shift but replaces its title, which is why the
  // title comes after the spread. useOnCallFact is a hook and stands in the list unconditionally,
  // so it runs on every render; its undefined is filtered out like the other gaps.
  return compact<ListRow>([
    isDeclaredAsNotWorked(shift.declarations) && {
      key: 'status',
      ...ShiftStatus.enum.Cancelled,
      title: missed,
    },
    {
      key: 'location_id',
      icon: modelIcons.location.icon,
      title: shift.location?.name || shift.client?.name || '-',
    },
    { key: 'client_id', icon: modelIcons.client.icon, title: shift.client?.name },
    { key: 'role_id', icon: modelIcons.role.icon, title: role },
    { key: 'date', icon: 'calendar', title: formatDate(shift.date, dateFormats.friendlyWithWeekDay) },
    { key: 'times', icon: 'clock', title: `${formatShiftTimes(shift)} (${hours})` },
    useOnCallFact(shift),
    {
      key: 'hours_breaktime',
      icon: modelIcons.breaktime.icon,
      title: formatHours(shift.hours_breaktime),
    },
    shift.comments && { key: 'comments', icon: 'comment', title: <TextLines>{shift.comments}</TextLines> },
  ]).map((fact) => ({ label: attr(String(fact.key)), ...fact }))
}

/** When the worker is on call, or only how. */
function useOnCallFact(shift: Shift): ListRow | undefined {
  const typeLabel = useEnumLabel(OnCallShiftType)
  const type = shift.on_call_shift_type
  // Without a type there is no row, even if on-call times are filled in. The return comes after
  // the hook above, which has to run either way.
  if (!type) return undefined
  const { icon, color } = OnCallShiftType.enum[type]
  // One of the two times is enough. With times, the type moves to the label and the times become
  // the title; without them, the type is the title and the label falls back to the attribute's
  // name.
  const hasTimes = shift.on_call_starts_at || shift.on_call_ends_at
  return {
    key: 'on_call_shift_type',
    icon,
    color,
    ...(hasTimes
      ? { label: typeLabel(type), title: formatShiftTimes(shift, true) }
      : { title: typeLabel(type) }),
  }
}

/**
 * Chooses between two components rather than two hooks, so that each can call its own hooks
 * without a condition.
 */
function Rate({ shift, worker }: BookedShiftDetailsProps) {
  const { t } = useI18n(namespace)
  return (
    <Flex vertical gap={2}>
      <Heading element="h4" color="secondary" icon="coins">
        {t('rate')}
      </Heading>
      {worker ? <RateOfWorker shift={shift} worker={worker} /> : <OwnShiftRate shift={shift} />}
    </Flex>
  )
}

/**
 * Needs a worker, hence the Required props. When no rate comes back, the error takes its place.
 */
function RateOfWorker({ shift, worker }: Required<BookedShiftDetailsProps>) {
  const { rate, error } = useWorkerShiftRate(shift, worker)
  return rate ? <EffectiveRatesBar rate={rate} shift={shift} /> : <ErrorMessage error={error} />
}

/**
 * Is rendered only for a shift with a location. Without an address the map and the directions are
 * left out too, and the map also needs the coordinates of the location.
 */
function Place({ location }: { location: Location }) {
  const { t } = useI18n(namespace)
  const ofLocation = { model: location, modelType: 'Location', ...asWorker } as const
  const ofClient = { model: location.client, modelType: 'Client', ...asWorker } as const
  // What is known of the location comes first, then what is known of its client, in one list under
  // one heading. Both hooks run even if the location has no client; with nothing in either list
  // the heading stays away.
  const properties = [...useAttributePropertyList(ofLocation), ...useAttributePropertyList(ofClient)]
  const { address } = location
  return (
    <Flex vertical gap={3}>
      <Heading element="h3" color="primary">
        {getLocationTitle(location)}
      </Heading>
      {address && (
        <>
          <AddressDisplay address={address} />
          {location.geo_location && (
            <LocationsMap inline hideMap={false} showList={false} locations={[location]} />
          )}
          <Button
            outline
            plain
            icon="directions"
            label={t('get-directions', { location: getLocationName(location) })}
            href={buildDirectionsLink(address)}
            openLinkInNewWindow
          />
        </>
      )}
      {properties.length > 0 && (
        <>
          <Heading element="h3" color="secondary" icon="info-circle" margin={[3, 0]}>
            {t('additional-information')}
          </Heading>
          <PropertyGroups properties={properties} />
        </>
      )}
    </Flex>
  )
}
