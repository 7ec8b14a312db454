import { useBundleTranslator } from '@/core/i18n/useI18n'
import { StaffSearch } from './StaffSearch'
import { useStaffSearchItems } from './staffSearchItems'
import { ToolPopover } from './ToolPopover'

// on some keyboards the slash needs the shift key
const shortcuts = ['/', 'shift./']

/** The staff's search in the top bar. */
export function StaffSearchPopover() {
  const word = useBundleTranslator('words')
  const readItems = useStaffSearchItems()
  return (
    <ToolPopover title={word('search')} icon="search" size="md" openOnKey={shortcuts}>
      <StaffSearch readItems={readItems} />
    </ToolPopover>
  )
}
