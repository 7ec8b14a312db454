/*
 * Draws the tile for one event and one target group. It is a link to an existing message, a link
 * to the page that makes one, or a faded tile that leads nowhere; isDisabled is looked at first,
 * then whether there is a configuration. The same content goes into either a plain span or a link
 * with a tooltip. For an existing message the tooltip also holds a preview and tags for its
 * channels.
 */
import styled from '@emotion/styled'
import { Suspense } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { CommunicationChannel, CommunicationTargetGroup } from '@/domain/enums/communication'
import type { CommunicableEvent, MessageConfiguration } from '@/domain/records/templates'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { IconBox } from '@/ui/primitives/IconBox'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { Tags } from '@/ui/primitives/Tags'
import {
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  surfaceBackground,
  type Themed,
} from '@/ui/theme/styles'
import { hasCommunicationPreferences } from '../messages/messageConfiguration'

// it comes with the whole editor
const MessagePreview = createPieceOnDemand(() => import('./MessagePreview'))

interface EventMessageTileProps {
  event: CommunicableEvent
  /** Absent where there is no message yet. */
  configuration?: MessageConfiguration
  group?: CommunicationTargetGroup
  linkTo: string
  isDisabled?: boolean
}

/** Leads to an event's message to a target group, or to the page that makes it. */
export function EventMessageTile(props: EventMessageTileProps) {
  // Without a group the tile is drawn as one for User.
  const { event, configuration, group = 'User', linkTo, isDisabled = false } = props
  const { t } = useI18n('modules.events.flow')
  const groupLabel = useEnumLabel(CommunicationTargetGroup)(group)
  const { color = 'info' } = CommunicationTargetGroup.enum[group]
  // Both have to hold: the message has the preference switched on, and its group is one that has
  // preferences. If the flag is on for another group, no cog shows.
  const hasPreference =
    Boolean(configuration?.enable_communication_preference) && hasCommunicationPreferences(group)
  const content = (
    <>
      <TileIcons configuration={configuration} isDisabled={isDisabled} color={color} />
      <Target>
        <IconGlyph icon="arrow-right" />
        <span>{groupLabel}</span>
        {hasPreference && <Faded icon="cog" />}
      </Target>
    </>
  )
  // Returns before the tooltip and link are made, so this tile has no target. It is hidden from
  // screen readers as well, since there is nothing to do with it.
  if (isDisabled) {
    return (
      <DisabledTile color={color} isNew aria-hidden>
        {content}
      </DisabledTile>
    )
  }
  // Serves as the heading of the tooltip and as the accessible name of the link. The visible text
  // names only the group; this adds the event and the action.
  const title = t(configuration ? 'edit-message.title' : 'create-message.title', {
    group: groupLabel,
    event: event.title,
  })
  return (
    <Tooltip
      wide
      color={color}
      icon={configuration ? 'pen' : 'plus-circle'}
      title={title}
      trigger={
        <TileLink to={linkTo} color={color} isNew={!configuration} aria-label={title}>
          {content}
        </TileLink>
      }
    >
      {configuration && <MessageSummary configuration={configuration} hasPreference={hasPreference} />}
    </Tooltip>
  )
}

interface TileIconsProps extends Pick<EventMessageTileProps, 'configuration' | 'isDisabled'> {
  color: ThemeColorName
}

function TileIcons({ configuration, isDisabled, color }: TileIconsProps) {
  // No message yet: a plus invites to make one, a ban says that it can't be done here.
  if (!configuration) return <IconBox icon={isDisabled ? 'ban' : 'plus'} color={color} />
  const icons = configuration.channels.map((channel) => CommunicationChannel.enum[channel].icon)
  // A message without channels would leave the tile without an icon, so it gets a bell.
  return (
    <Icons>
      {(icons.length ? icons : ['bell']).map((icon) => (
        <IconBox key={icon} inverted icon={toIconName(icon)} color={color} />
      ))}
    </Icons>
  )
}

interface MessageSummaryProps {
  configuration: MessageConfiguration
  hasPreference: boolean
}

/** What the message says, and how it comes. */
function MessageSummary({ configuration, hasPreference }: MessageSummaryProps) {
  const { t } = useI18n('modules.events.flow')
  const getChannelLabel = useEnumLabel(CommunicationChannel)
  // The key is widened to string because the preference tag, which is no channel, joins the same
  // list.
  const tags = configuration.channels.map((channel) => ({
    key: channel as string,
    icon: toIconName(CommunicationChannel.enum[channel].icon),
    label: getChannelLabel(channel),
  }))
  if (hasPreference) tags.push({ key: 'preference', icon: 'cog', label: t('has-communication-preference') })
  // Suspense has no fallback, so the preview's place stays empty while it loads. The tags stand
  // outside it and don't have to wait.
  return (
    <>
      <Suspense>
        <MessagePreview configuration={configuration} />
      </Suspense>
      <Tags plain tags={tags.map((tag) => ({ ...tag, color: 'muted' }))} />
    </>
  )
}

interface TileLook {
  color: ThemeColorName
  isNew: boolean
}

/**
 * The theme helpers return functions, hence the second call with the theme. This look is used for
 * tiles with a message and for the hover of new ones.
 */
const filledStyle = ({ color, theme }: TileLook & Themed) => `
  background: ${solidColor(color)({ theme })};
  color: ${contrastColor(color)({ theme })};
`

/**
 * A new tile has the surface background and muted text until it is hovered. A tile with a message
 * is filled from the start, so hovering sets the same colours again.
 */
const tileStyle = (props: TileLook & Themed) => `
  display: flex;
  /* beside many channels the group has no room */
  flex-wrap: wrap;
  align-items: center;
  justify-content: space-between;
  gap: ${space(1, 2)(props)};
  width: 200px;
  padding: ${space(2)(props)};
  border-radius: ${radius()(props)};
  font-size: ${fontSize(1)(props)};
  ${
    props.isNew
      ? `background: ${surfaceBackground()(props)}; color: ${readableColor('muted')(props)};`
      : filledStyle(props)
  }

  ${hoverMedia} {
    &:hover {
      ${filledStyle(props)}
    }
  }
`

const TileLink = styled(RouterLink, ownProps('color'))<TileLook>(tileStyle)

/**
 * Without pointer events the hover style from tileStyle doesn't apply either, so the tile stays
 * faded and unfilled.
 */
const DisabledTile = styled('span', ownProps('color'))<TileLook>`
  ${tileStyle}
  opacity: 0.2;
  pointer-events: none;
`

const Icons = styled.span`
  display: flex;
  gap: ${space(1)};
`

/**
 * The automatic margin pushes the group to the right edge, also when it wraps to a line of its
 * own.
 */
const Target = styled.span`
  display: inline-flex;
  margin-left: auto;
  align-items: center;
  gap: ${space(1)};
  min-width: 0;
`

const Faded = styled(IconGlyph)`
  opacity: 0.5;
`
