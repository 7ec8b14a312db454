/*
 * Shows a pool as a card, with its type as an icon, its title, tags for its limits, and its
 * counts. The number of workers comes from the pool itself, while open shifts are worked out from
 * the shifts in the store. With linkTo the title holds the link for the card and a chevron appears
 * at the end; without it the card is plain.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { usePoolTitle } from '@/domain/labels/PoolLabel'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import { countOpenPositions } from '@/domain/pools/positions'
import type { Pool } from '@/domain/records/planning'
import { getPoolTypeColor, getPoolTypeIcon } from '@/domain/workers/useWorkerPools'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { MetaList } from '@/ui/lists/MetaList'
import { IconBox } from '@/ui/primitives/IconBox'
import { coverStyle } from '@/ui/primitives/layout/coverStyle'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { Tags } from '@/ui/primitives/Tags'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { fontSize, headingFontStyle, radius, space, surfaceBackground } from '@/ui/theme/styles'

interface PoolCardProps {
  pool: Pool
  /** Makes the whole card a link. */
  linkTo?: string
}

/** A pool with what it is limited to, and how much there is to plan. */
export function PoolCard({ pool, linkTo }: PoolCardProps) {
  const { word } = useI18n()
  const title = usePoolTitle(pool).full
  // A pool without a members list reads as 0 workers.
  return (
    <Card>
      <TypeIcon>
        <IconBox icon={toIconName(getPoolTypeIcon(pool))} color={getPoolTypeColor(pool)} />
      </TypeIcon>
      <Main>
        <Info>
          <Title>{linkTo ? <CardLink to={linkTo}>{title}</CardLink> : title}</Title>
          <PoolValidity pool={pool} />
        </Info>
        <MetaList
          items={[
            // a pool of workers is about people, whatever shifts there are
            pool.pool_type === 'Planning' && <OpenShifts key="open-shifts" pool={pool} />,
            {
              key: 'workers',
              icon: modelIcons.worker.icon,
              label: word('x-workers', { count: pool.members?.length ?? 0 }),
            },
          ]}
        />
      </Main>
      {linkTo && <IconGlyph icon="chevron-right" color="muted" />}
    </Card>
  )
}

/**
 * A component of its own, so that the shifts are read from the store only for pools that show this
 * count, without calling a hook conditionally.
 */
function OpenShifts({ pool }: { pool: Pool }) {
  const { word } = useI18n()
  const shifts = useSyncResource('shifts')
  // The shifts are narrowed to those of the pool before countOpenPositions runs; the number shown
  // is its result, not the length of the list.
  const count = countOpenPositions(shifts.filter((shift) => shiftMatchesPool({ shift, pool })))
  return <MetaList items={[{ icon: 'calendar', label: word('x-open-shifts', { count }) }]} />
}

/** The clients, locations and roles whose shifts belong to the pool. */
function PoolValidity({ pool: { clients = [], location_ids, roles = [] } }: { pool: Pool }) {
  const { tt } = useI18n()
  // Clients and roles come along with the pool, but locations only as ids, so these are looked up
  // in the store.
  const locations = useSyncModels('locations', location_ids)
  const nameOfLocation = useNameOfLocation()
  const { client, location, role } = modelIcons
  // The prefixes keep the keys apart in the joined list: client 5 and location 5 become client-5
  // and location-5. A role falls back on the general role icon when it has none that toIconName
  // can give.
  const tags = [
    ...clients.map(({ id, name }) => ({
      key: `client-${id}`,
      icon: client.icon,
      iconColor: client.color,
      label: name,
    })),
    ...locations.map((one) => ({
      key: `location-${one.id}`,
      icon: location.icon,
      iconColor: location.color,
      label: nameOfLocation(one),
    })),
    ...roles.map(({ id, icon, title }) => ({
      key: `role-${id}`,
      icon: toIconName(icon ?? undefined) ?? role.icon,
      iconColor: role.color,
      label: tt(title),
    })),
  ]
  // For a pool without limits this is false, which React renders as nothing, so no empty list of
  // tags is left behind.
  return tags.length > 0 && <Tags plain tags={tags} />
}

/**
 * The relative position makes the card the frame for whatever is placed absolutely inside it.
 */
const Card = styled.article`
  position: relative;
  display: flex;
  align-items: center;
  gap: ${space(3)};
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  font-size: ${fontSize(1)};
`

/**
 * The icon keeps its size when the title needs room.
 */
const TypeIcon = styled.span`
  flex: none;
  font-size: ${fontSize(4)};
`

/** The counts come below the rest where there is little room. */
const Main = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2, 3)};
  min-width: 0;
`

/**
 * Starts from 16rem and grows. Once the counts no longer fit beside that width, they wrap to the
 * next line.
 */
const Info = styled.div`
  flex: 1 1 16rem;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
`

/**
 * A long name without spaces may break at any letter, so it can't push the card wider.
 */
const Title = styled(LevelledHeading)`
  margin: 0;
  font-size: ${fontSize(3)};
  overflow-wrap: anywhere;
  ${headingFontStyle}
`

/**
 * As the link is laid over the card, pointing anywhere on it underlines the title, on devices that
 * match hoverMedia.
 */
const CardLink = styled(RouterLink)`
  ${coverStyle}

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`
