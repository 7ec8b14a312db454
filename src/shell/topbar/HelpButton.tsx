/*
 * Shows a question mark that opens the app's feedback modal, and nothing if the app supplies no
 * modal. The modal is mounted only while open, inside a Suspense so that it may load late, and a
 * change of pathname closes it.
 */
import { Suspense, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useLocationValue } from '@/core/router/context'
import { useChange } from '@/core/util/useChange'
import { IconButton } from '@/ui/buttons/IconButton'
import { useOfferHelp } from '@/ui/dialogs/offeredHelp'
import { useIsHidden } from '@/ui/overlays/Hideable'
import { useFrameTools } from './tools'

export function HelpButton() {
  const t = useBundleTranslator('components.top-bar')
  const { FeedbackModal } = useFrameTools()
  const [isOpen, setIsOpen] = useState(false)
  const isHidden = useIsHidden()
  // a notification that was tapped opens its page
  useChange(
    useLocationValue(({ pathname }) => pathname),
    () => setIsOpen(false),
  )
  // Stands before the early return because it is a hook; the condition goes in as its argument
  // instead.
  useOfferHelp(Boolean(FeedbackModal) && !isHidden)
  if (!FeedbackModal) return null
  return (
    <>
      <IconButton
        icon="question-circle"
        size="large"
        title={t('feedback')}
        isActive={isOpen}
        onClick={() => setIsOpen(true)}
      />
      {isOpen && (
        <Suspense>
          <FeedbackModal onClose={() => setIsOpen(false)} />
        </Suspense>
      )}
    </>
  )
}
