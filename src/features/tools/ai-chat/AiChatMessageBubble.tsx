/*
 * Draws one message as Markdown beside the mark of its sender. The role picks the avatar or the
 * assistant's icon, and as a data attribute it also switches the styles: the user's messages stand
 * to the right on a background of their own.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useAuth } from '@/core/auth/context'
import type { AiChatMessage } from '@/domain/records/messages'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Avatar } from '@/ui/primitives/Avatar'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'

interface AiChatMessageBubbleProps extends Pick<AiChatMessage, 'content'> {
  role?: AiChatMessage['role']
  /** There is more to come. */
  isProcessing?: boolean
}

export function AiChatMessageBubble({
  content,
  role = 'assistant',
  isProcessing = false,
}: AiChatMessageBubbleProps) {
  // The avatar is that of whoever is signed in; the message itself supplies just its role and
  // content.
  const { user } = useAuth()
  return (
    <Bubble data-role={role}>
      {role === 'user' ? (
        <Avatar user={user} size="small" aria-hidden={false} />
      ) : (
        <AssistantMark>
          <IconGlyph icon={modelIcons.aiChat.icon} color="attention" />
        </AssistantMark>
      )}
      <Content>
        <Markdown source={content} />
        {isProcessing && <LoadingIndicator variant="muted" />}
      </Content>
    </Bubble>
  )
}

/**
 * Without an end frame the animation runs to the bubble's normal style. It plays on mounting, so a
 * bubble that changed its key would fade in again.
 */
const enter = keyframes`
  from {
    opacity: 0;
    transform: translateY(-5px);
  }
`

const Bubble = styled.div`
  display: flex;
  gap: ${space(2)};
  max-width: 95%;
  animation: ${enter} 200ms ease-out;

  &[data-role='user'] {
    align-self: flex-end;
    padding: ${space(2)};
    border-radius: ${radius()};
    background: ${surfaceBackground()};

    /* the lines as they were typed */
    p {
      white-space: pre-line;
    }
  }
`

/** As large as the user's photo, so that all texts begin at the same height. */
const AssistantMark = styled.span`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 32px;
  height: 32px;
  font-size: ${fontSize(4)};
`

/**
 * The zero minimum lets long words or wide content shrink within the flex row instead of
 * stretching the bubble.
 */
const Content = styled.div`
  min-width: 0;
  padding-top: 0.35em;
`
