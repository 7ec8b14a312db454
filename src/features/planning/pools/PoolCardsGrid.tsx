/*
 * Lays out pools as linked cards, in one column or, on desktop, in several. The caller decides
 * through getLink where each card leads, and its margin and padding go on to the grid.
 */
import styled from '@emotion/styled'
import type { Pool } from '@/domain/records/planning'
import { desktopMedia } from '@/ui/layout/breakpoints'
import { ownProps, type SpaceProps, space, spaceProp } from '@/ui/theme/styles'
import { PoolCard } from './PoolCard'

interface PoolCardsGridProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  pools: readonly Pool[]
  getLink: (pool: Pool) => string
}

export const PoolCardsGrid = ({ pools, getLink, ...box }: PoolCardsGridProps) => (
  <Cards {...box}>
    {pools.map((pool) => (
      <PoolCard key={pool.id} pool={pool} linkTo={getLink(pool)} />
    ))}
  </Cards>
)

/**
 * Desktop columns are at least 360 pixels: 1000 pixels hold two, as three would need 1080 before
 * the gaps. With auto-fill a lone card keeps the width of one column.
 */
const Cards = styled('div', ownProps())<SpaceProps>`
  display: grid;
  grid-template-columns: minmax(0, 1fr);
  gap: ${space(3)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};

  ${desktopMedia()} {
    grid-template-columns: repeat(auto-fill, minmax(360px, 1fr));
  }
`
