/*
 * Shows cards for the workers whom the client currently deals with, nearest shift first and up to
 * a maximum. Relationships are narrowed to the known ones, grouped by worker, narrowed again by
 * the chosen location, sorted and cut off. When someone falls outside what is shown, a button
 * leads to the table with everyone. If there are only workers outside the known group, a message
 * replaces the cards.
 */
import { isNumber } from 'es-toolkit'
import { WorkerCardsGrid } from '@/blocks/workers/WorkerCardsGrid'
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import type { RecordId } from '@/domain/records/values'
import { useRelationships, viewerRoles } from '@/domain/relationships/useRelationships'
import { useClientContactLocations } from '@/domain/shifts/permissions'
import { Page } from '@/shell/page/Page'
import { useKeptState } from '@/shell/routes/useKeptState'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Row } from '@/ui/primitives/layout/Row'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Select } from '@/ui/select/Select'
import { groupByWorker, isAtLocation, isKnown, sortByNearestShift } from './clientWorkers'
import { useLocationOptions } from './useLocationOptions'

const maxCards = 12

/** The workers whom the client has to do with now. */
export function ClientWorkersPage() {
  const { t, attr } = useI18n('client.workers.index')
  // Null means that no location is chosen. The guard is there because a kept value comes from
  // outside the types and has to be checked for being a number.
  const [locationId, setLocationId] = useKeptState<RecordId | null>('location', null, isNumber)
  const hasSeveralLocations = useClientContactLocations(viewerRoles).length > 1
  const relationships = useRelationships()
  const known = groupByWorker(relationships.filter(isKnown))
  // who worked here longer ago, or only responded
  const hasOnlyOthers = !known.length && groupByWorker(relationships).length > 0
  // Made from all known workers and not from those at the chosen location, so that choosing one
  // doesn't take the other options away.
  const options = useLocationOptions(known)
  // One relationship at the location is enough, and the worker keeps the others too, so the sort
  // below still sees the relationships elsewhere.
  const atLocation = known.filter(({ relationships }) => relationships.some(isAtLocation(locationId)))
  // The cut has to come after the sort, or the nearest shifts could be lost. Of 15 workers 12
  // remain, and 15 > 12 brings up the button; so does a location that leaves 2 of 5.
  const shown = sortByNearestShift(atLocation, useToday()).slice(0, maxCards)
  return (
    <Page type="Content">
      <Flex vertical gap={3} padding={2}>
        {hasSeveralLocations && (
          <div style={{ width: 'min(400px, 100%)' }}>
            <Select<RecordId | null>
              beginLabel={attr('location_id')}
              aria-label={attr('location_id')}
              options={options}
              value={locationId}
              onChange={setLocationId}
            />
          </div>
        )}
        {hasOnlyOthers ? (
          <NoContent message={t('nobody-booked')} />
        ) : (
          <WorkerCardsGrid
            workers={shown.map(({ worker }) => worker)}
            uri={clientRoutes.workers.show}
            locationId={locationId}
            showPools
          />
        )}
        {(hasOnlyOthers || known.length > shown.length) && (
          <Row>
            <Button plain label={t('show-all-workers')} linkTo={clientRoutes.workers.all} />
          </Row>
        )}
      </Flex>
    </Page>
  )
}
