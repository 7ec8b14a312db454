/*
 * Shows the unread count on an icon button and opens the same framed panel in one of two ways: in
 * a modal on touch or small screens, in a popover elsewhere. One open state serves both, and a
 * change of location resets it, so a message that leads to a page also closes the panel without
 * knowing of it.
 */
import { useEffect, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { useMessages } from '@/domain/messages/context'
import { IconButton } from '@/ui/buttons/IconButton'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Popover } from '@/ui/overlays/Popover'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { MessagesPanel } from './MessagesPanel'

/** The bell of the top bar: tells how many messages are unread, and opens the latest. */
export function MessagesButton() {
  const t = useBundleTranslator('modules.messages.list')
  const unreadCount = useMessages()?.unreadMessages.length ?? 0
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const [isOpen, setIsOpen] = useState(false)
  const history = useHistory()
  // What listen returns becomes the effect's cleanup, so it has to be the function that ends the
  // subscription.
  useEffect(() => history.listen(() => setIsOpen(false)), [history])

  const title = t('title')
  // A count of 0 is passed on as undefined, so the button gets no number instead of a zero.
  const button = {
    icon: modelIcons.message.icon,
    size: 'large',
    title,
    variant: unreadCount ? 'attention' : 'primary',
    count: unreadCount || undefined,
    isActive: isOpen,
  } as const
  const frame = { title, icon: 'bell', size: 'md' } as const

  if (isTouchOrSmall) {
    return (
      <>
        <IconButton {...button} onClick={() => setIsOpen(!isOpen)} />
        <Modal closed={!isOpen} onClose={() => setIsOpen(false)}>
          <Window {...frame}>
            <MessagesPanel />
          </Window>
        </Modal>
      </>
    )
  }
  return (
    <Popover isOpen={isOpen} onToggle={setIsOpen} placement="bottom-end" trigger={<IconButton {...button} />}>
      <Window {...frame}>
        <MessagesPanel />
      </Window>
    </Popover>
  )
}
