import { type ComponentType, lazy } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'

interface ToolProps {
  onClose?: () => void
}

/**
 * What a tool of the bars opens, with code that is fetched when first needed. No page's error screen is around it:
 * when the code doesn't come, a dialog says so and the pages stay.
 */
export const createToolOnDemand = <Props extends ToolProps>(
  importTool: () => Promise<{ default: ComponentType<Props> }>,
) =>
  lazy<ComponentType<Props>>(() =>
    importTool().catch((error) => {
      console.warn(error)
      return { default: MissingTool }
    }),
  )

function MissingTool({ onClose }: ToolProps) {
  const t = useBundleTranslator('errors')
  const feedback = useFeedback()
  useOnOpen(() => {
    void feedback?.showError(t('missing-screen'))
    onClose?.()
  })
  return null
}
