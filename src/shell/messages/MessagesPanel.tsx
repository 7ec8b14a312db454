/*
 * Puts the first eight unarchived messages in a scrolling box, above a button that leads to the
 * page with all of them. The context delivers them newest first, so cutting the list off keeps the
 * latest; without a context the list is empty and shows its notice.
 */
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { useMessages } from '@/domain/messages/context'
import { Button } from '@/ui/buttons/Button'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Row } from '@/ui/primitives/layout/Row'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { MessageList } from './MessageList'

const mostMessages = 8

/** The latest messages, with the way to all of them. */
export function MessagesPanel() {
  const t = useBundleTranslator('modules.messages')
  const messages = useMessages()?.unarchivedMessages ?? []
  return (
    <>
      <Messages height="60vh" minHeight={200}>
        <MessageList messages={messages} limit={mostMessages} />
      </Messages>
      <Row fill={false} margin={[2, 3]}>
        <Button plain label={t('view-all-messages')} icon="inbox" linkTo={commonRoutes.messages.index} />
      </Row>
    </>
  )
}

/**
 * The height of 60vh suits the popover; on mobile the limit is lifted.
 */
const Messages = styled(ScrollBox)`
  ${mobileMedia} {
    /* the window has the whole screen */
    max-height: none;
  }
`
