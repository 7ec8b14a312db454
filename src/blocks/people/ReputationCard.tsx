/*
 * Shows a record's cancellations as a list of rows, first those that count against it and, after a
 * toggle, the rest as well. ReputationCard joins the cancellations with their location, worker and
 * user, splits them by who cancelled, and sorts what is to be shown. useCancellationRow gathers
 * the translators and formatters once and returns a plain function that turns one joined
 * cancellation into a row. That function leaves the question of who cancelled to findCanceller.
 */
import { useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { formatPersonName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { CancellationByUserType, CancellationReason } from '@/domain/enums/cancellations'
import type { Cancellation, Client, Location, Worker } from '@/domain/records/people'
import { type EnrichedModel, useEnrichedModels } from '@/domain/store/enrichedModels'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { List, type ListRow } from '@/ui/lists/List'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { UserQuote } from '@/ui/lists/UserQuote'
import { Box } from '@/ui/primitives/layout/Box'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Text } from '@/ui/primitives/text/Text'
import { useHoursDurationText } from './useHoursDurationText'

type ReputationModelType = 'Worker' | 'Client' | 'Location'

interface ReputationCardProps {
  /**
   * Cancellations may be missing from the record; the card then reads as empty.
   */
  model: Pick<Worker | Client | Location, 'cancellations'>
  /**
   * Decides who is to blame, and also whether a row names the location or tells if the shifts were
   * booked.
   */
  modelType: ReputationModelType
}

/** Whose cancellations speak against the record. */
const blamedParties: Record<ReputationModelType, CancellationByUserType> = {
  Worker: 'Worker',
  Client: 'Client',
  Location: 'Client',
}

/**
 * Each key is the field that the join fills. A plain string names the collection; by_user also
 * names the id field it is looked up by. The literal types are needed, as JoinedCancellation is
 * derived from this object. created_by_user isn't joined here: it is read from the cancellation as
 * it comes.
 */
const relations = { location: 'locations', worker: 'workers', by_user: ['by_user_id', 'users'] } as const
/**
 * One shared array, so that a record without cancellations passes the same value to the join on
 * each render and not a fresh one.
 */
const noCancellations: never[] = []

type JoinedCancellation = EnrichedModel<Cancellation, typeof relations>

/** Who cancelled. Staff who note it name no more than a client's contact; the others are known without. */
function findCanceller({ by_user_type, by_user, worker, created_by_user }: JoinedCancellation) {
  // A user named on the cancellation goes before what the type implies. Without one, a worker is
  // found through the joined worker, and staff through whoever created the record. A client
  // without a named user gives undefined, which the row shows as unknown.
  if (by_user) return by_user
  if (by_user_type === 'Worker') return worker?.user
  return by_user_type === 'Staff' ? created_by_user : undefined
}

/** The shifts that a worker, a client or a location has called off; on request also those that others did. */
export function ReputationCard({ model, modelType }: ReputationCardProps) {
  const { t } = useI18n('components.reputation.grid-item')
  const [showsBlameless, setShowsBlameless] = useState(false)
  const cancellations = useEnrichedModels(model.cancellations ?? noCancellations, relations, false)
  const describe = useCancellationRow(modelType)
  // For a location the blamed party is the client, as a location doesn't cancel by itself in this
  // mapping.
  const blamed = cancellations.filter(({ by_user_type }) => by_user_type === blamedParties[modelType])
  // Counted over the full list and not over what is shown, so the toggle and its number stay put
  // when it is switched on. Automatic cancellations and those by staff are part of it.
  const blamelessCount = cancellations.length - blamed.length
  // toSorted copies, which matters because one of the two candidates is the joined list itself.
  // Comparing other with one puts the latest first; a missing created_at counts as '' and goes
  // last.
  const shown = (showsBlameless ? cancellations : blamed).toSorted((one, other) =>
    (other.created_at ?? '').localeCompare(one.created_at ?? ''),
  )
  // The toggle and the empty message can stand together: when others did all the cancelling, the
  // list starts empty and the toggle offers the rest.
  return (
    <DashboardGridItem title={t('title')} icon={modelIcons.cancellation.icon} unpadded>
      {blamelessCount > 0 && (
        <Box padding={3}>
          <Toggle
            label={t('show-blameless', { count: blamelessCount })}
            isChecked={showsBlameless}
            onChange={setShowsBlameless}
          />
        </Box>
      )}
      {shown.length ? <List items={shown.map(describe)} /> : <NoContent message={t('empty')} margin={3} />}
    </DashboardGridItem>
  )
}

/** One cancellation as a row: what happened, how late, and who did it. */
function useCancellationRow(modelType: ReputationModelType): (cancellation: JoinedCancellation) => ListRow {
  const { t, word } = useI18n('components.reputation.grid-item')
  const { formatDateTime } = useLocale()
  const translateEnum = useTranslateEnum()
  const formatDuration = useHoursDurationText()

  // The sign tells on which side of the first shift the cancellation fell, and the duration text
  // drops it. So -0.5 becomes "minder dan 1 uur" under the label for after the shift, in the
  // danger colour. Exactly 0 still counts as before.
  function describeMoment({ hours_before_first_shift: hoursBefore }: JoinedCancellation): MetaEntry {
    const hours = formatDuration(hoursBefore)
    return hoursBefore < 0
      ? { key: 'after-shift', icon: 'clock', color: 'danger', label: t('hours-after-shift', { hours }) }
      : { key: 'before-shift', icon: 'clock', color: 'primary', label: t('hours-before-shift', { hours }) }
  }

  function describeCanceller(cancellation: JoinedCancellation): MetaEntry {
    const { by_user_type } = cancellation
    // Handled first because nobody is behind an automatic cancellation: further on it would be
    // given the name unknown.
    if (by_user_type === 'Auto') {
      return { key: 'by-user', icon: 'user-robot', color: 'muted', label: t('automatic') }
    }
    const canceller = findCanceller(cancellation)
    const name = canceller ? formatPersonName(canceller) : word('unknown')
    const { icon, color } = CancellationByUserType.enum[by_user_type]
    return {
      key: 'by-user',
      icon: toIconName(icon),
      color,
      label: `${name} (${translateEnum(CancellationByUserType, by_user_type)})`,
    }
  }

  // List.map passes an index and the array too, but this function takes just the cancellation, so
  // it can be handed to map as it is.
  return (cancellation) => {
    const { id, reason, location, comments, created_at, created_by_user, shifts_were_booked } = cancellation
    // The reason sets the icon and colour of the row as a whole; the canceller's type sets those
    // of the last meta entry. A worker's card adds the location to the title, while the other two
    // tell whether the shifts were booked.
    const { icon, color } = CancellationReason.enum[reason]
    return {
      key: id,
      icon: toIconName(icon),
      color,
      labels: [
        created_at && {
          key: 'created_at',
          color: 'muted',
          useColorForText: true,
          label: formatDateTime(created_at),
        },
        created_by_user && {
          key: 'created_by_user',
          icon: 'user',
          color: 'muted',
          useColorForText: true,
          label: formatPersonName(created_by_user),
        },
      ],
      title: (
        <>
          <Text bold fontSize={3}>
            {translateEnum(CancellationReason, reason)}
          </Text>
          {modelType === 'Worker' && location && (
            <> {t('at-location', { location: getLocationTitle(location) })}</>
          )}
        </>
      ),
      body: comments && <UserQuote>{comments}</UserQuote>,
      meta: [
        {
          key: 'number_of_shifts',
          icon: 'calendar',
          color: 'secondary',
          useColorForText: true,
          label: word('x-shifts', { count: cancellation.number_of_shifts }),
        },
        describeMoment(cancellation),
        modelType !== 'Worker' && {
          key: 'were-booked',
          icon: shifts_were_booked ? modelIcons.booking.icon : 'star',
          color: shifts_were_booked ? 'success' : 'primary',
          label: t(`shifts-were-booked.${shifts_were_booked ? 'yes' : 'no'}`),
        },
        describeCanceller(cancellation),
      ],
    }
  }
}
