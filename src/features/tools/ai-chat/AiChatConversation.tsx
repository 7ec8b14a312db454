/*
 * Draws one chat: its messages in a scrolling log, a possible failure below them, and the input
 * bar. State and sending come from useConversation, while this component adds the scrolling and
 * the layout. The local questions and answers belong to one chat, so the parent must give each
 * chat its own key; otherwise they would carry over to the next one.
 */
import styled from '@emotion/styled'
import { useRef } from 'react'
import { isApiError } from '@/core/api/errors'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { AiChat } from '@/domain/records/messages'
import { IconButton } from '@/ui/buttons/IconButton'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { UserQuote } from '@/ui/lists/UserQuote'
import { radius, space, surfaceBackground } from '@/ui/theme/styles'
import { AiChatMessageBubble } from './AiChatMessageBubble'
import { useConversation } from './useConversation'

export function AiChatConversation({ chat }: { chat: AiChat }) {
  const t = useBundleTranslator('modules.ai.chat')
  const { messages, draft, setDraft, send, isStreaming, failure } = useConversation(chat)
  const scroller = useRef<HTMLDivElement>(null)

  // Enter and the button both come here. A blank draft, or one sent while an answer is streaming,
  // is ignored by send itself. It also catches a failing answer, so its promise needn't be
  // awaited.
  function handleSend() {
    void send()
    // In a reversed column the top offset 0 is the visual bottom, where the new question appears.
    scroller.current?.scrollTo({ top: 0 })
  }

  // Position is the key, so a bubble stays mounted when the stored message replaces the local
  // copy. Just the last message can be in progress, and only if it is the assistant's: with four
  // messages, that is index 3.
  return (
    <Column>
      <Scroller ref={scroller}>
        <Messages role="log" aria-busy={isStreaming}>
          {messages.map(({ position, role, content }, index) => (
            <AiChatMessageBubble
              key={position}
              role={role}
              content={content}
              isProcessing={isStreaming && role === 'assistant' && index === messages.length - 1}
            />
          ))}
          {failure && (
            <ErrorMessage
              title={t('no-answer')}
              error={isApiError(failure.error) ? failure.error : t('connection-lost')}
            >
              {failure.question && <UserQuote>{failure.question}</UserQuote>}
            </ErrorMessage>
          )}
        </Messages>
      </Scroller>
      <InputBar>
        <TextArea
          autoFocus
          rows={1}
          minHeight={40}
          style={{ maxHeight: 200 }}
          aria-label={t('question')}
          placeholder={t('question')}
          value={draft}
          onChange={(text) => setDraft(text ?? '')}
          onEnter={handleSend}
        />
        <IconButton
          icon="paper-plane"
          size="large"
          title={t('send')}
          isLoading={isStreaming}
          onClick={handleSend}
        />
      </InputBar>
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`

/** Its first place is its end: it stays there while an answer grows, unless someone scrolls back to read. */
const Scroller = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column-reverse;
  min-height: 0;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  overflow: hidden auto;
`

/**
 * The automatic margin takes up the free space below a short conversation, which would otherwise
 * sit at the bottom of the reversed column.
 */
const Messages = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  margin-bottom: auto;
  padding: ${space(3)};
`

const InputBar = styled.div`
  flex: none;
  display: flex;
  align-items: flex-end;
  gap: ${space(2)};
  padding: ${space(2)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`
