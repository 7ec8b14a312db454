import type { ReactNode } from 'react'
import { usePushNotifications } from '@/core/push/usePushNotifications'
import { Modal } from '@/ui/windows/Modal'
import { PushNotificationModal } from './PushNotificationModal'

/** Receives the user's messages on a phone, and shows those that the phone itself keeps quiet about. */
export function PushNotificationsProvider({ children }: { children: ReactNode }) {
  const { notification, dismiss } = usePushNotifications()
  return (
    <>
      {children}
      {notification && (
        <Modal onClose={dismiss}>
          <PushNotificationModal notification={notification} onClose={dismiss} />
        </Modal>
      )}
    </>
  )
}
