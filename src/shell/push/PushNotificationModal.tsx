/*
 * Shows one notification in a window, with its text and the icon of its category. If the
 * notification leads somewhere, a button first syncs the store and then opens the target and
 * closes the window; otherwise there is only a button to close it.
 */
import { useState } from 'react'
import type { PushNotification } from '@/core/device/shellServices'
import { useI18n } from '@/core/i18n/useI18n'
import { getNotificationTarget, useOpenTarget } from '@/core/push/usePushNotifications'
import { useSync } from '@/core/store/context'
import { MessageCategory, toMessageCategory } from '@/domain/enums/messages'
import { Button } from '@/ui/buttons/Button'
import { Row } from '@/ui/primitives/layout/Row'
import { Paragraph } from '@/ui/primitives/text/Text'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

interface PushNotificationModalProps {
  notification: PushNotification
  onClose: () => void
}

/** A message that came in while the app was open. */
export function PushNotificationModal({ notification, onClose }: PushNotificationModalProps) {
  const { t, word } = useI18n('modules.push-notification')
  const sync = useSync()
  const openTarget = useOpenTarget()
  // the next notification shows in the same window
  const [opened, setOpened] = useState<PushNotification>()
  // Compares the objects themselves, so the button stops loading as soon as another notification
  // takes this one's place, with nothing to reset. Before the first click `opened` is undefined,
  // which matches no notification.
  const isOpening = opened === notification
  const target = getNotificationTarget(notification)

  // who has closed the message meanwhile stays where they are
  const goToDetails = useOwnClose(notification, () => {
    if (target) openTarget(target)
    onClose()
  })

  // The notification is marked before the wait, which disables the button and keeps a second click
  // from starting another sync.
  async function openDetails() {
    setOpened(notification)
    // The page opens after the sync, so that what the message is about can be in the store by
    // then.
    await sync()
    goToDetails()
  }

  return (
    <Window
      size="sm"
      title={t('modal.title')}
      icon={MessageCategory.enum[toMessageCategory(notification.data.category)].icon}
    >
      <WindowSection>
        <Paragraph>{notification.body}</Paragraph>
        <Row margin={[3, 0, 0]}>
          {target ? (
            <>
              <Button
                label={word('view-details')}
                isLoading={isOpening}
                disabled={isOpening}
                onClick={openDetails}
              />
              <Button plain label={word('close')} onClick={onClose} />
            </>
          ) : (
            <Button label={word('ok')} onClick={onClose} />
          )}
        </Row>
      </WindowSection>
    </Window>
  )
}
