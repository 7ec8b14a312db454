import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Message } from '@/domain/records/messages'
import type { RecordId } from '@/domain/records/values'
import { List, type ListProps } from '@/ui/lists/List'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { MessageListItem } from './MessageListItem'

interface MessageListProps extends Omit<ListProps, 'items' | 'children'> {
  messages: readonly Message[]
  /** Shows no more than the first so many. */
  limit?: number
  noMessagesText?: string
  selectedMessageId?: RecordId
  /** Takes the place of going where a message leads. */
  onClickMessage?: (message: Message) => void
}

/** Fills the popover, which keeps its height without messages. */
const emptyHeight = 176

export function MessageList({
  messages,
  limit,
  noMessagesText,
  selectedMessageId,
  onClickMessage,
  ...list
}: MessageListProps) {
  const t = useBundleTranslator('modules.messages')
  if (!messages.length) {
    return <NoContent margin={2} minHeight={emptyHeight} message={noMessagesText ?? t('no-messages')} />
  }
  return (
    <List {...list}>
      {messages.slice(0, limit).map((message) => (
        <MessageListItem
          key={message.id}
          message={message}
          isActive={message.id === selectedMessageId}
          onClick={onClickMessage}
        />
      ))}
    </List>
  )
}
