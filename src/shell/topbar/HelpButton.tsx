import { Suspense, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { useFrameTools } from './tools'

export function HelpButton() {
  const t = useBundleTranslator('components.top-bar')
  const { FeedbackModal } = useFrameTools()
  const [isOpen, setIsOpen] = useState(false)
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
