/*
 * Lists the places where a worker can declare hours. WorkerPlacementCards narrows the active
 * placements down to the declarable ones and gives each card that whole list, so that
 * useDifferences can compare a placement with its neighbours at the same client. Ended shifts
 * share one card with a count, after the placements. Cards leave out details that are absent or
 * that tell nothing apart.
 */
import { usePlacementPlaces } from '@/blocks/declarations/placement/usePlacementLocations'
import { usePlacements } from '@/blocks/placements/usePlacements'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { compact } from '@/core/util/lists'
import { LaborRelation } from '@/domain/enums/people'
import { useEnumAttributes } from '@/domain/enums/useEnumAttributes'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Worker } from '@/domain/records/people'
import type { Placement } from '@/domain/records/shifts'
import { isDeclaredByAgency } from '@/domain/shifts/flowConfigurations'
import { useEndedShifts } from '@/domain/shifts/useEndedShifts'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaItem } from '@/ui/lists/MetaList'
import { useDeclarablePlacements } from './useDeclarablePlacements'

const { declarations } = workerAppRoutes

/** The booked shifts that are over, as far as the worker can get at their hours. */
const useShiftsToDeclare = (worker: Worker) =>
  useEndedShifts(worker).filter(({ flow_configuration }) => !isDeclaredByAgency(flow_configuration))

/** Where a worker can declare hours: the placements, then the shifts that were planned. */
export function WorkerPlacementCards({ worker }: { worker: Worker }) {
  const { t } = useI18n('modules.declarations.dashboard.declare')
  // Only placements that pass both filters are compared later on, so one without a card never
  // causes a distinction on another.
  const placements = useDeclarablePlacements(usePlacements({ worker, onlyActive: true }))
  const { length: count } = useShiftsToDeclare(worker)
  // Picks other wording for the card of shifts when placements stand above it.
  const situation = placements.length ? 'has-placements' : 'no-placements'
  return (
    <>
      {placements.map((placement) => (
        <PlacementCard key={placement.id} placement={placement} placements={placements} />
      ))}
      {count > 0 && (
        <CardListItem
          icon="clock"
          title={t(`${situation}.title`)}
          body={t(`${situation}.body`)}
          warning={t('status', { count })}
          linkTo={declarations.declare}
        />
      )}
    </>
  )
}

interface PlacementCardProps {
  /**
   * Has to be in the list below as well, since the comparison counts it among those at its client.
   */
  placement: Placement
  /** All that have a card. */
  placements: readonly Placement[]
}

/** What tells a placement from others at the same client, in which hours are paid differently. */
function useDifferences({ placement, placements }: PlacementCardProps): MetaItem[] {
  const { word } = useI18n()
  const { formatDate } = useLocale()
  const titleOf = useTitleOfRole()
  const describeEnum = useEnumAttributes()
  const { client_id, role, role_id, type, valid_from } = placement
  // A placement matches itself, so one that is alone at its client shows no differences.
  const hasRole = (other: Placement) => other.role_id === role_id
  // Two placements without a type count as having the same relation, as both sides are undefined.
  const hasRelation = (other: Placement) => other.type?.labor_relation === type?.labor_relation
  const atClient = placements.filter((other) => other.client_id === client_id)
  // the later one may come with a raise
  const beginsOtherwise = atClient.some(
    (other) => hasRole(other) && hasRelation(other) && other.valid_from !== valid_from,
  )
  // Role and relation appear as soon as they vary among the client's placements: with roles 2 and
  // 3, both cards name theirs. The first day appears only if another placement has the same role
  // and relation but starts on a different date, such as 1 January against 1 March.
  return compact([
    !atClient.every(hasRole) && role && { key: 'role', icon: modelIcons.role.icon, label: titleOf(role) },
    !atClient.every(hasRelation) &&
      type && { key: 'relation', ...describeEnum(LaborRelation, type.labor_relation) },
    beginsOtherwise && {
      key: 'valid-from',
      icon: 'calendar',
      label: word('from-date', { date: formatDate(valid_from) }),
    },
  ])
}

function PlacementCard({ placement, placements }: PlacementCardProps) {
  const { t } = useI18n('modules.declarations.dashboard.placement')
  const { formatDate } = useLocale()
  const { id, client, valid_through, settings } = placement
  const places = usePlacementPlaces(placement, useNameOfLocation({ isBesideClient: true }))
  const differences = useDifferences({ placement, placements })
  const { max_hours_per_week, max_hours_per_shift, auto_extend_with_x_days } = settings
  // Several places get an entry each below the text, besides the other title; a single one is
  // named in the texts only.
  const hasSeveral = places.length > 1
  const names = { client: client?.name, locations: places.join(', ') }
  // Tests for a number rather than a truthy value, so a maximum of 0 is still shown while null and
  // undefined give false, which compact drops. The format has optional decimals: 40 stays "40",
  // and 32.5 becomes "32,5" in Dutch.
  const describeHours = (key: string, hours: number | null | undefined) =>
    typeof hours === 'number' && {
      key,
      icon: 'clock' as const,
      label: t(key, { hours: formatNumber(hours, '0.[00]') }),
    }
  // The last day is shown only if the placement doesn't extend itself: with 7 days of extension
  // that date would move on, whereas null or 0 days leaves it standing.
  return (
    <CardListItem
      icon="calendar-plus"
      title={t(hasSeveral ? 'multiple-locations.title' : 'single-location.title', names)}
      body={t('body', names)}
      meta={compact([
        ...differences,
        ...(hasSeveral ? places.map((label) => ({ key: label, icon: 'map-marker' as const, label })) : []),
        describeHours('max-hours', max_hours_per_week),
        describeHours('max-hours-per-shift', max_hours_per_shift),
        valid_through &&
          !auto_extend_with_x_days && {
            key: 'valid-through',
            icon: 'calendar' as const,
            label: t('valid-through', { date: formatDate(valid_through) }),
          },
      ])}
      linkTo={declarations.placement(id)}
    />
  )
}
