import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useForm } from '@/ui/forms/engine/useForm'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { ToolPopover } from '../search/ToolPopover'
import { useOpenInNewTab } from '../search/useOpenInNewTab'
import { QuickForm } from './QuickForm'

/** Lets administrators open a link that someone sent them in a tab of their own workspace. */
export function OpenUrlPopover() {
  const t = useBundleTranslator('components.staff-search.uri')
  return (
    <ToolPopover
      title={t('title')}
      icon="dollar-sign"
      windowIcon="dollar"
      color="attention"
      size="md"
      openOnKey="shift.$"
    >
      {(close) => <LinkForm onClose={close} />}
    </ToolPopover>
  )
}

/** The path of an absolute address; its host plays no part, as an agency may have had another. */
function readPath(link: string): string | undefined {
  try {
    const { pathname } = new URL(link)
    // an address without its "https://" reads as one of another kind, which has no path
    return pathname.startsWith('/') ? pathname : undefined
  } catch {
    return undefined
  }
}

function LinkForm({ onClose }: { onClose: () => void }) {
  const t = useBundleTranslator('components.staff-search.uri')
  const openInNewTab = useOpenInNewTab()
  const form = useForm<{ url?: string | null }>({
    staysInApp: true,
    onSubmit({ url }) {
      if (!url) return
      const path = readPath(url)
      if (path) openInNewTab(path)
      else console.warn('This link can not be read', url)
      onClose()
    },
  })
  return (
    <QuickForm form={form} name="url" label={t('placeholder')}>
      <TextInput
        icon="globe"
        autoComplete="off"
        placeholder={t('placeholder')}
        endLabel={<IconGlyph icon="arrow-turn-down-left" />}
      />
    </QuickForm>
  )
}
