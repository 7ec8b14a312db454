import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useSyncModel } from '@/core/store/readers'
import { toReadableName } from '@/core/text/readableName'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { RoleTags } from '@/domain/labels/RoleTags'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { Avatar } from '@/ui/primitives/Avatar'
import { coverStyle } from '@/ui/primitives/layout/coverStyle'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { Text } from '@/ui/primitives/text/Text'
import { fontSize, headingFontStyle, ownProps, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { WorkerFigures, type WorkerFiguresProps } from './WorkerFigures'
import { WorkerPoolIcons } from './WorkerPoolIcons'
import { WorkerProperties } from './WorkerProperties'

interface WorkerProfileCardProps extends Omit<WorkerFiguresProps, 'workerId'> {
  worker: Pick<Worker, 'id'> | RecordId
  /** Makes the whole card a link. */
  uri?: string
  showPools?: boolean
  showRoles?: boolean
  /** With a larger photo, at the head of a page. */
  asHeader?: boolean
  /** Under what is told of the worker. */
  children?: ReactNode
}

/** A worker as a person; nothing for one that the store doesn't hold. */
export function WorkerProfileCard({
  worker: workerOrId,
  clientId,
  locationId,
  forLocation,
  uri,
  showPools,
  showRoles,
  asHeader = false,
  children,
}: WorkerProfileCardProps) {
  const worker = useSyncModel('workers', typeof workerOrId === 'number' ? workerOrId : workerOrId.id)
  if (!worker) return null
  return (
    <Card>
      <Main>
        <Avatar user={worker.user} size={asHeader ? 'extraLarge' : 'large'} />
        <Info>
          <NameLine>
            <Name isLarge={asHeader}>
              {uri ? (
                <CardLink to={uri}>
                  <FullName worker={worker} />
                </CardLink>
              ) : (
                <FullName worker={worker} />
              )}
            </Name>
            {showPools && <WorkerPoolIcons worker={worker} />}
          </NameLine>
          {showRoles && worker.roles && <RoleTags roles={worker.roles} />}
          <WorkerProperties worker={worker} />
          {children}
        </Info>
        <Figures>
          <WorkerFigures workerId={worker.id} {...{ clientId, locationId, forLocation }} />
        </Figures>
      </Main>
      {uri && <IconGlyph icon="chevron-right" color="muted" />}
    </Card>
  )
}

function FullName({ worker }: { worker: Pick<Worker, 'id' | 'user'> }) {
  const firstName = toReadableName(worker.user?.first_name)
  const otherNames = useNameOfWorker()(worker).slice(firstName.length).trim()
  return (
    <>
      {firstName} <Text muted>{otherNames}</Text>
    </>
  )
}

const Card = styled.article`
  position: relative;
  display: flex;
  align-items: center;
  gap: ${space(3)};
  /* a long role gives way, not the card */
  min-width: 0;
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  font-size: ${fontSize(2)};

  /* what can be pressed or explains itself lies above the link of the whole card */
  button,
  a {
    position: relative;
    z-index: 1;
  }
`

/** The figures come below the rest where there is little room. */
const Main = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2, 3)};
  min-width: 0;
`

const Info = styled.div`
  flex: 1 1 10rem;
  display: flex;
  flex-direction: column;
  justify-content: center;
  gap: ${space(1)};
  min-width: 0;
`

const NameLine = styled.div`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1, 3)};
`

const Name = styled(LevelledHeading, ownProps())<{ isLarge: boolean }>`
  margin: 0;
  font-size: ${({ isLarge, theme }) => fontSize(isLarge ? 5 : 4)({ theme })};
  ${headingFontStyle}
  overflow-wrap: anywhere;
`

const CardLink = styled(RouterLink)`
  &&& {
    position: static;
  }
  ${coverStyle}

  ${hoverMedia} {
    &:hover {
      text-decoration: underline;
    }
  }
`

const Figures = styled.div`
  font-size: ${fontSize(1)};
`
