import styled from '@emotion/styled'
import { useMemo } from 'react'
import { useRelativeDateTime } from '@/core/dates/useRelativeDateTime'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { addMessageTracking, buildMessageTrackingParam } from '@/core/push/messageTracking'
import { useHistory } from '@/core/router/context'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { MessageCategory, toMessageCategory } from '@/domain/enums/messages'
import { useMessages } from '@/domain/messages/context'
import type { Message } from '@/domain/records/messages'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { ListItem } from '@/ui/lists/ListItem'
import { fontWeight, ownProps } from '@/ui/theme/styles'
import { getMessageTitle } from './messageText'
import { useShiftDistance } from './useShiftDistance'

interface MessageListItemProps {
  message: Message
  /** The message that the page shows. */
  isActive?: boolean
  /** Takes the place of going where the message leads. */
  onClick?: (message: Message) => void
}

export function MessageListItem({ message, isActive, onClick }: MessageListItemProps) {
  const { word } = useI18n()
  const categoryLabel = useEnumLabel(MessageCategory)
  const formatSentAt = useRelativeDateTime()
  const worker = useCurrentWorker()
  const shiftDistance = useShiftDistance(message, worker)
  const openMessage = useOpenMessage()
  const title = useMemo(() => getMessageTitle(message), [message])

  const category = toMessageCategory(message.category)
  const { icon, color } = MessageCategory.enum[category]
  const isUnread = !message.read_at
  const rowColor = isUnread ? color : 'muted'

  return (
    <ListItem
      selectionKey={message.id}
      isActive={isActive}
      icon={icon}
      color={rowColor}
      title={<Title isUnread={isUnread}>{title}</Title>}
      labels={[
        category !== 'Default' && {
          key: 'category',
          label: category === 'Worker' && worker ? word('profile') : categoryLabel(category),
          color: rowColor,
          useColorForText: true,
        },
        {
          key: 'sent-at',
          label: formatSentAt(message.created_at, 'past'),
          icon: 'clock',
          color: 'muted',
          useColorForText: true,
        },
      ]}
      tags={[
        isUnread && { key: 'unread', label: word('new'), icon: 'circle-small', color, useColorForText: true },
      ]}
      meta={[shiftDistance && { key: 'city', label: shiftDistance, icon: 'map-marker' }]}
      onClick={() => openMessage(message, onClick)}
    />
  )
}

/** Opens a message, which is read from then on. */
function useOpenMessage() {
  const messages = useMessages()
  const history = useHistory()
  return (message: Message, open?: (message: Message) => void) => {
    // nothing waits for it, and a failure shows by itself: the message is unread again
    if (!message.read_at) messages?.markAsRead([message.id]).catch(() => {})
    if (open) return open(message)
    const { id, call_to_action_uri } = message
    history.push(
      call_to_action_uri
        ? addMessageTracking(call_to_action_uri, buildMessageTrackingParam(message))
        : commonRoutes.messages.show(id),
    )
  }
}

const Title = styled('span', ownProps())<{ isUnread: boolean }>`
  display: -webkit-box;
  -webkit-box-orient: vertical;
  -webkit-line-clamp: 4;
  max-height: 5.625rem;
  overflow: hidden;
  font-weight: ${({ isUnread, theme }) => fontWeight(isUnread ? 'bold' : 'body')({ theme })};
`
