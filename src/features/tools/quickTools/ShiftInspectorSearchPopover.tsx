import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ToolPopover } from '../search/ToolPopover'
import { ShiftInspectorSearch } from './ShiftInspectorSearch'

/** Takes staff to a shift of a day that they know. */
export function ShiftInspectorSearchPopover() {
  const t = useBundleTranslator('components.staff-search.shift-inspector')
  return (
    <ToolPopover title={t('title')} icon="calendar-week" size="md" openOnKey="ctrl./">
      <ShiftInspectorSearch />
    </ToolPopover>
  )
}
