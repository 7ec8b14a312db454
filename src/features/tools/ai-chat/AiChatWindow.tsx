/*
 * Shows the open chat beside a list of recent ones, or a way to start a chat when there is none.
 * On opening without a chat it starts one, with a loader until that attempt ends. Choosing or
 * starting a chat changes the shared current id, after which useAiChat returns another chat and
 * the conversation is mounted anew under its key.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSync } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { useOnOpen } from '@/core/util/useOnOpen'
import type { AiChat } from '@/domain/records/messages'
import { CardList } from '@/shell/dataviews/list/CardList'
import { ActionButton } from '@/ui/actions/ActionButton'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { Heading } from '@/ui/primitives/text/Heading'
import { space } from '@/ui/theme/styles'
import { AiChatConversation } from './AiChatConversation'
import { sortByLastUse } from './sortByLastUse'
import { useAiChat } from './useAiChat'

const mostChats = 10

/** The conversation with the assistant, beside the earlier ones. */
export default function AiChatWindow() {
  const t = useBundleTranslator('modules.ai.chat')
  const { chat, startNewChat } = useAiChat()
  // Starts as true without a chat, so that the first render shows the loader instead of the start
  // button.
  const [isStarting, setIsStarting] = useState(!chat)
  useOnOpen(async () => {
    if (chat) return
    // A failed start is reported inside startNewChat and doesn't reject, so the next line runs
    // either way and the button for another attempt can appear.
    await startNewChat()
    setIsStarting(false)
  })
  const startAction = {
    icon: 'message-plus',
    label: t('start-new-chat'),
    plain: true,
    onAction: startNewChat,
  } as const

  // This is also reached when the open chat disappears later; then the button shows, and no new
  // chat starts by itself.
  if (!chat) {
    if (isStarting) return <BlockLoader message={t('starting-new-chat')} margin={3} />
    return (
      <NoContent icon="messages" margin={3}>
        <ActionButton action={startAction} />
      </NoContent>
    )
  }
  return (
    <Columns>
      <AiChatConversation key={chat.id} chat={chat} />
      <Side>
        <Heading element="h5" color="muted">
          {t('previous-chats')}
        </Heading>
        <PreviousChats current={chat} />
        <ActionButton action={startAction} />
      </Side>
    </Columns>
  )
}

function PreviousChats({ current }: { current: AiChat }) {
  const t = useBundleTranslator('modules.ai.chat')
  const { formatAgo } = useLocale()
  const sync = useSync()
  const { selectChat } = useAiChat()
  // Sorted before it is cut, so that the ten most recent remain.
  const chats = sortByLastUse(useSyncResource('aiChats')).slice(0, mostChats)
  return (
    <Scroller>
      <CardList
        margin={0}
        items={chats.map(({ id, conversation_title, messages }) => {
          // A chat without messages has no time to show, and its card goes without the clock.
          const lastUse = messages?.at(-1)?.updated_at
          return {
            id,
            icon: 'messages',
            color: id === current.id ? 'primary' : 'muted',
            title: conversation_title || t('untitled-chat'),
            meta: [lastUse && { key: 'last-message', icon: 'clock', label: formatAgo(lastUse) }],
            // The switch doesn't wait for the sync: the chat is already in the store, and newer
            // messages follow.
            onClick() {
              void sync()
              selectChat(id)
            },
          }
        })}
      />
    </Scroller>
  )
}

/**
 * The row may shrink below its content, so a long conversation or list scrolls inside its own
 * column instead of growing the window.
 */
const Columns = styled.div`
  display: grid;
  grid-template-columns: 5fr 2fr;
  grid-template-rows: minmax(0, 1fr);
  gap: ${space(3)};
  height: min(70vh, var(--available-height, 100vh));
  padding: ${space(3)};
  overflow: hidden;
`

const Side = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`

const Scroller = styled.div`
  flex: 1 1 0;
  min-height: 0;
  overflow: auto;
`
