/*
 * Shows a modal that offers three ways to get help and swaps its content for the agency's contacts
 * when the user picks that one. FeedbackModal holds the one piece of state, which of the two
 * windows is inside the modal, and hands both the same onClose. The help centre and the feedback
 * widget lead out of the modal and close it, the widget only if it could be opened. The contacts
 * replace the list in place, so choosing them must not call onClose.
 */
import { useState } from 'react'
import { appConfig } from '@/core/api/config'
import { useAuth } from '@/core/auth/context'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { Button } from '@/ui/buttons/Button'
import { openInNewWindow } from '@/ui/keyboard/address'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { CardList } from '../dataviews/list/CardList'
import { openFeedbackWidget } from '../feedbackWidget'
import { TenantHelpContacts } from './TenantHelpContacts'

/**
 * Makes onClose required, because the windows inside call it themselves once a choice is done.
 */
interface FeedbackModalProps extends ModalProps {
  onClose: () => void
}

/** Where to get help: the help centre, the agency itself, or the makers of the app. */
export default function FeedbackModal(props: FeedbackModalProps) {
  const [showsContacts, setShowsContacts] = useState(false)
  return (
    <Modal {...props}>
      {showsContacts ? (
        <AgencyContacts onClose={props.onClose} />
      ) : (
        <WaysToGetHelp onClose={props.onClose} onShowContacts={() => setShowsContacts(true)} />
      )}
    </Modal>
  )
}

/** The part of the help centre for each kind of user; staff start at its front page. */
function useHelpCentreAddress(): string {
  // The worker's role is tested first, so someone with both roles gets the part for candidates.
  // The path is appended without a separator, so the configured address has to end in a slash;
  // with an empty path it is used as it is.
  const { isWorker, isClient } = useAuth()
  const path = isWorker ? 'category/voor-kandidaten' : isClient ? 'category/voor-opdrachtgevers' : ''
  return appConfig.helpCentreUrl + path
}

function WaysToGetHelp({ onClose, onShowContacts }: { onClose: () => void; onShowContacts: () => void }) {
  const t = useBundleTranslator('modules.feedback')
  const feedback = useFeedback()
  const helpCentreAddress = useHelpCentreAddress()

  // Opens the window directly within the click, since browsers tend to block one that opens later.
  function handleHelpCentre() {
    openInNewWindow(helpCentreAddress)
    onClose()
  }

  // The modal closes only when the widget reports that it opened. Otherwise it stays behind the
  // dialog, so the user can still pick another way. Outside a feedback provider there is no
  // dialog, and nothing happens.
  function handleWidget() {
    if (openFeedbackWidget()) return onClose()
    // a usual error would advise to press the very button that is missing
    void feedback?.showDialog({
      title: t('userback.title'),
      message: t('userback.not-loaded'),
      card: { icon: 'exclamation-triangle', titleColor: 'danger' },
    })
  }

  return (
    <Window size="md" title={t('title')} icon="comment-smile">
      <CardList
        margin={[0, 3, 3]}
        items={[
          { key: 'kb', icon: 'book', title: t('kb.title'), body: t('kb.body'), onClick: handleHelpCentre },
          {
            key: 'tenant',
            icon: 'comments',
            title: t('tenant.title'),
            body: t('tenant.body'),
            onClick: onShowContacts,
          },
          {
            key: 'userback',
            icon: 'bug',
            title: t('userback.title'),
            body: t('userback.body'),
            onClick: handleWidget,
          },
        ]}
      />
    </Window>
  )
}

/**
 * An empty help text counts as none and gives way to the generic one. The close button is handed
 * over as a fallback, so it shows only when the agency has set no email, phone or WhatsApp number;
 * otherwise the contact buttons take its place.
 */
function AgencyContacts({ onClose }: { onClose: () => void }) {
  const word = useBundleTranslator('words')
  const t = useBundleTranslator('modules.feedback.tenant')
  const { tenant_help_text: text } = useTenantSettings('Communication')
  return (
    <Window size="md" title={t('title')} icon="comments">
      <WindowSection>
        <Markdown source={text || t('generic-text')} />
        <TenantHelpContacts
          vertical
          margin={[3, 0, 0]}
          fallback={<Button plain label={word('close')} onClick={onClose} />}
        />
      </WindowSection>
    </Window>
  )
}
