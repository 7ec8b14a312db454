/*
 * Renders one event as a row, with its icon, title and description on one side and tiles for its
 * messages on the other. Each shown group gets its messages, or one tile in place of the first.
 * Messages to groups without a column come after these, and a menu offers to make a message for
 * the groups that listMissingGroups gives. The row changes nothing itself: its tiles and actions
 * lead to other pages.
 */
import styled from '@emotion/styled'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { CommunicableEventPhase, CommunicationTargetGroup } from '@/domain/enums/communication'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { mediaBelow } from '@/ui/layout/breakpoints'
import { MoreActionsButton } from '@/ui/menus/MoreActionsButton'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { borderLine, fontSize, fontWeight, readableColor, space } from '@/ui/theme/styles'
import { readTargetGroup } from '../messages/messageConfiguration'
import { EventMessageTile } from './EventMessageTile'
import {
  type EventWithMessages,
  isForGroup,
  listMissingGroups,
  messageConfigurationCreateUri,
} from './eventFlow'

interface CommunicableEventRowProps {
  event: EventWithMessages
  /** The groups with a column of their own. */
  shownGroups: readonly CommunicationTargetGroup[]
}

const { edit } = staffRoutes.settings('messageConfigurations')

/** An event with a tile for everyone who hears, or could hear, about it. */
export function CommunicableEventRow({ event, shownGroups }: CommunicableEventRowProps) {
  const { t } = useI18n('modules.events.flow')
  const getGroupLabel = useEnumLabel(CommunicationTargetGroup)
  const { title, icon, description, phase, message_configurations } = event
  // With a column for User only, a message to another group ends up here and gets its tile after
  // the columns, instead of being left out of the row.
  const others = message_configurations.filter(
    ({ target_group }) => !shownGroups.includes(readTargetGroup(target_group)),
  )
  // The actions lead to the same create address as an empty tile does, and take the colour of
  // their group.
  const createActions = listMissingGroups(event, shownGroups).map((group) => ({
    key: group,
    icon: 'plus' as const,
    variant: CommunicationTargetGroup.enum[group].color,
    label: t('create-message-short', { group: getGroupLabel(group) }),
    uri: messageConfigurationCreateUri(event, group),
  }))
  // The bolt has the colour of the phase only if the event has a message; a muted bolt marks an
  // event that nobody is told about.
  return (
    <Row>
      <About>
        <IconGlyph
          icon="bolt-lightning"
          color={message_configurations.length ? CommunicableEventPhase.enum[phase].color : 'muted'}
        />
        <div>
          <Title>
            <IconGlyph icon={toIconName(icon)} inline /> {title}
          </Title>
          <Description>
            <Markdown source={description} fontSize={1} />
          </Description>
        </div>
      </About>
      <Tiles>
        {shownGroups.map((group) => (
          <EventTargetTiles key={group} event={event} group={group} />
        ))}
        {others.map((configuration) => (
          <EventMessageTile
            key={configuration.id}
            event={event}
            configuration={configuration}
            group={readTargetGroup(configuration.target_group)}
            linkTo={edit(configuration.id)}
          />
        ))}
        <MoreActionsButton actions={createActions} />
      </Tiles>
    </Row>
  )
}

interface EventTargetTilesProps {
  event: EventWithMessages
  group: CommunicationTargetGroup
}

/** The event's messages to one group, or the way to the first. */
function EventTargetTiles({ event, group }: EventTargetTilesProps) {
  const configurations = event.message_configurations.filter(({ target_group }) => target_group === group)
  // Without a configuration the tile draws itself as new. If the event isn't for this group, the
  // tile still takes its place but is disabled.
  if (!configurations.length) {
    return (
      <EventMessageTile
        event={event}
        group={group}
        linkTo={messageConfigurationCreateUri(event, group)}
        isDisabled={!isForGroup(event, group)}
      />
    )
  }
  // The array has no element around it, so the tiles are flex items of Tiles itself and wrap along
  // with the others.
  return configurations.map((configuration) => (
    <EventMessageTile
      key={configuration.id}
      event={event}
      configuration={configuration}
      group={group}
      linkTo={edit(configuration.id)}
    />
  ))
}

const Row = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(3)};
  padding: ${space(2, 3)};
  border-top: ${borderLine};

  ${mediaBelow('md')} {
    flex-direction: column;
    align-items: stretch;
  }
`

/**
 * Takes 40% of the row and neither grows nor shrinks. Below md the row turns into a column, where
 * that basis would set the height, so it is dropped there.
 */
const About = styled.div`
  flex: 0 0 40%;
  display: flex;
  gap: ${space(3)};
  min-width: 0;

  ${mediaBelow('md')} {
    flex: none;
  }
`

const Title = styled(LevelledHeading)`
  margin: 0;
  font-size: ${fontSize(2)};
  font-weight: ${fontWeight('bold')};
`

const Description = styled.div`
  color: ${readableColor('muted')};
`

/**
 * Takes the width that is left; min-width 0 lets it become narrower than its content.
 */
const Tiles = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;
`
