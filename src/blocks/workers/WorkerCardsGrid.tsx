import styled from '@emotion/styled'
import { type ComponentProps, type ReactNode, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { mediaFrom } from '@/ui/layout/breakpoints'
import { useWasSeen } from '@/ui/layout/useWasSeen'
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

/** A page has so many at once; of a longer list the others are drawn when they come near. */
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
        <CardPlace key={worker.id} isDrawnAtOnce={index < cardsAtOnce}>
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
        </CardPlace>
      ))}
    </Cards>
  )
}

/** Each card goes through the work of all workers: thousands of them would hold up the page for a minute. */
function CardPlace({ isDrawnAtOnce, children }: { isDrawnAtOnce: boolean; children: ReactNode }) {
  const place = useRef<HTMLDivElement>(null)
  // a card that others push down the list stays
  const [wasDrawnAtOnce] = useState(isDrawnAtOnce)
  const wasSeen = useWasSeen(place, 500)
  return wasDrawnAtOnce || wasSeen ? children : <div ref={place} style={{ minHeight: 250 }} />
}

const Cards = styled.div`
  display: grid;
  gap: ${space(3)};

  ${mediaFrom('md')} {
    grid-template-columns: repeat(auto-fill, minmax(360px, 1fr));
  }
`
