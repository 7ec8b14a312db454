/*
 * Renders the events of one phase as a section that opens and closes with its header. The groups
 * with a column are worked out from all events of the phase together and handed to each row, so
 * the rows agree on their columns.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { CommunicableEventPhase } from '@/domain/enums/communication'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { IconBox } from '@/ui/primitives/IconBox'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { CommunicableEventRow } from './CommunicableEventRow'
import { type EventWithMessages, listShownGroups } from './eventFlow'

interface EventPhaseGroupProps {
  phase: CommunicableEventPhase
  events: readonly EventWithMessages[]
}

/** The events of one phase; it starts open when anyone is told about any of them. */
export function EventPhaseGroup({ phase, events }: EventPhaseGroupProps) {
  const getLabel = useEnumLabel(CommunicableEventPhase)
  // The function runs on the first render only. If a first message arrives later through the
  // events, a closed section stays closed until someone clicks it.
  const [isOpen, setIsOpen] = useState(() =>
    events.some(({ message_configurations }) => message_configurations.length > 0),
  )
  const { icon, color } = CommunicableEventPhase.enum[phase]
  const shownGroups = listShownGroups(events)
  // While the section is closed its rows aren't rendered at all, rather than hidden.
  return (
    <Section>
      <Header type="button" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
        <IconBox icon={toIconName(icon)} color={color} filled={isOpen} />
        <Title>{getLabel(phase)}</Title>
        <IconGlyph icon={isOpen ? 'chevron-down' : 'chevron-right'} color="muted" />
      </Header>
      {isOpen &&
        events.map((event) => (
          <CommunicableEventRow key={event.id} event={event} shownGroups={shownGroups} />
        ))}
    </Section>
  )
}

const Section = styled.section`
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Header = styled.button`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  width: 100%;
  padding: ${space(2, 3)};
  text-align: left;
  cursor: pointer;
`

/**
 * Grows into the room between the two icons, which puts the chevron at the right edge.
 */
const Title = styled(LevelledHeading)`
  flex: 1 1 auto;
  margin: 0;
  font-size: ${fontSize(3)};
`
