import styled from '@emotion/styled'
import type { Message } from '@/domain/records/messages'
import { MessageList } from '@/shell/messages/MessageList'
import { mediaFrom, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { themeColor } from '@/ui/theme/styles'
import { MessageDetails } from './MessageDetails'

interface MessagesLayoutProps {
  messages: readonly Message[]
  selectedMessage?: Message
  onClickMessage: (message: Message) => void
  onArchiveMessage: (message: Message) => unknown
}

/** Messages beside the opened one, which has a small screen to itself. */
export function MessagesLayout({
  messages,
  selectedMessage,
  onClickMessage,
  onArchiveMessage,
}: MessagesLayoutProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  return (
    <Panels>
      {!(isTouchOrSmall && selectedMessage) && (
        <ListPanel ref={showSelectedRow}>
          <MessageList
            messages={messages}
            selectedMessageId={selectedMessage?.id}
            onClickMessage={onClickMessage}
          />
        </ListPanel>
      )}
      {selectedMessage && (
        <MessageDetails
          key={selectedMessage.id}
          message={selectedMessage}
          onArchive={() => onArchiveMessage(selectedMessage)}
        />
      )}
    </Panels>
  )
}

/** Opening a message from the list draws the page anew, from its top. */
function showSelectedRow(list: HTMLElement | null) {
  list?.querySelector('[aria-current]')?.closest('[role="listitem"]')?.scrollIntoView({ block: 'nearest' })
}

/** As high as its place, so that each panel scrolls by itself. */
const Panels = styled.div`
  flex: 1 1 0;
  display: flex;
  min-height: 0;
`

const ListPanel = styled.div`
  flex: 1 1 auto;
  min-width: 0;
  overflow: auto;

  ${mediaFrom('md')} {
    flex: 0 0 500px;
    border-right: 6px solid ${themeColor('border')};
  }
`
