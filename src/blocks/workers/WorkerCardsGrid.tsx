import styled from '@emotion/styled'
import type { ComponentProps, ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { mediaFrom } from '@/ui/layout/breakpoints'
import { DrawnWhenNear } from '@/ui/layout/DrawnWhenNear'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { space } from '@/ui/theme/styles'

interface WorkerCardsGridProps extends Omit<ComponentProps<'div'>, 'children'> {
  workers: readonly Worker[]
  /** Tells only of the work for this client, or at this location. */
  clientId?: RecordId | null
  locationId?: RecordId | null
  /** The page of a worker. */
  uri?: (workerId: RecordId) => string
  showRoles?: boolean
  showPools?: boolean
  /** More on each card. */
  renderBody?: (worker: Worker) => ReactNode
}

/** A page has so many at once: each card goes through the work of all workers, which takes a minute for thousands. */
const cardsAtOnce = 50

/** Workers as cards, with what they have worked so far. */
export function WorkerCardsGrid({
  workers,
  clientId,
  locationId,
  uri,
  showRoles,
  showPools,
  renderBody,
  ...box
}: WorkerCardsGridProps) {
  const { t } = useI18n('components.workers.cards')
  if (!workers.length) return <NoContent message={t('no-workers')} />
  return (
    <Cards {...box}>
      {workers.map((worker, index) => (
        <DrawnWhenNear key={worker.id} height={250} atOnce={index < cardsAtOnce}>
          <WorkerProfileCard
            worker={worker}
            clientId={clientId}
            locationId={locationId}
            forLocation={Boolean(locationId)}
            uri={uri?.(worker.id)}
            showPools={showPools}
            showRoles={showRoles}
          >
            {renderBody?.(worker)}
          </WorkerProfileCard>
        </DrawnWhenNear>
      ))}
    </Cards>
  )
}

const Cards = styled.div`
  display: grid;
  gap: ${space(3)};

  ${mediaFrom('md')} {
    grid-template-columns: repeat(auto-fill, minmax(360px, 1fr));
  }
`
