import { Suspense, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { useOfferHelp } from '@/ui/dialogs/offeredHelp'
import { useFrameTools } from './tools'

export function HelpButton() {
  const t = useBundleTranslator('components.top-bar')
  const { FeedbackModal } = useFrameTools()
  const [isOpen, setIsOpen] = useState(false)
  useOfferHelp(Boolean(FeedbackModal))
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
