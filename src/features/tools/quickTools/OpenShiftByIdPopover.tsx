/*
 * Asks for a shift number in a popover and opens that shift's page in a new tab. The popover hands
 * its close function to the form, which calls it after opening the tab.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { RecordId } from '@/domain/records/values'
import { useForm } from '@/ui/forms/engine/useForm'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { ToolPopover } from '../search/ToolPopover'
import { useOpenInNewTab } from '../search/useOpenInNewTab'
import { QuickForm } from './QuickForm'

/** Takes administrators to a shift of which they have the number. */
export function OpenShiftByIdPopover() {
  const t = useBundleTranslator('components.staff-search.shift')
  return (
    <ToolPopover title={t('title')} icon="hashtag" color="attention" size="sm" openOnKey="shift.#">
      {(close) => <ShiftNumberForm onClose={close} />}
    </ToolPopover>
  )
}

function ShiftNumberForm({ onClose }: { onClose: () => void }) {
  const t = useBundleTranslator('components.staff-search.shift')
  const openInNewTab = useOpenInNewTab()
  const form = useForm<{ id?: RecordId | null }>({
    staysInApp: true,
    onSubmit({ id }) {
      // An empty field or 0 does nothing and leaves the popover open. With 12, the inspect route
      // of shift 12 opens; whether that shift exists isn't checked here.
      if (!id) return
      openInNewTab(staffRoutes.shifts.inspect(id))
      onClose()
    },
  })
  // The name ties the input to the id that onSubmit receives, so the two must stay the same.
  return (
    <QuickForm form={form} name="id" label={t('placeholder')}>
      <NumberInput
        icon="hashtag"
        min={0}
        precision={0}
        placeholder={t('placeholder')}
        endLabel={<IconGlyph icon="arrow-turn-down-left" />}
      />
    </QuickForm>
  )
}
