import { type ComponentType, lazy, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'

interface ToolProps {
  onClose?: () => void
}

type ImportTool<Props> = () => Promise<{ default: ComponentType<Props> }>

/**
 * What a tool of the bars opens, with code that is fetched when first needed. No page's error screen is around it:
 * when the code doesn't come, a dialog says so and the pages stay.
 */
export const createToolOnDemand = <Props extends ToolProps>(importTool: ImportTool<Props>) =>
  lazy<ComponentType<Props>>(() =>
    importTool().catch((error) => {
      console.warn(error)
      return { default: (props: Props) => <LateTool importTool={importTool} toolProps={props} /> }
    }),
  )

interface LateToolProps<Props> {
  importTool: ImportTool<Props>
  toolProps: Props
}

/** A tool whose code didn't come at first: each time that it is opened there is another try. */
function LateTool<Props extends ToolProps>({ importTool, toolProps }: LateToolProps<Props>) {
  const [Tool, setTool] = useState<ComponentType<Props>>()
  useOnOpen(async () => {
    const tool = await importTool().catch(() => ({ default: MissingTool }))
    setTool(() => tool.default)
  })
  return Tool && <Tool {...toolProps} />
}

function MissingTool({ onClose }: ToolProps) {
  const t = useBundleTranslator('errors')
  const feedback = useFeedback()
  useOnOpen(() => {
    void feedback?.showError(t('missing-screen'))
    onClose?.()
  })
  return null
}
