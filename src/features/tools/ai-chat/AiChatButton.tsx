/*
 * Shows a button that opens the assistant in a popover, for staff of an agency whose settings
 * enable it. AiChatButton decides whether the popover exists at all, and AiChatPopover holds
 * whether it is open.
 */
import { Suspense, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { createToolOnDemand } from '@/shell/toolOnDemand'
import { IconButton } from '@/ui/buttons/IconButton'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Popover } from '@/ui/overlays/Popover'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Window } from '@/ui/windows/Window'

/**
 * The dynamic import keeps the window's code apart from the button's; the Suspense around it shows
 * a loader in the meantime.
 */
const AiChatWindow = createToolOnDemand(() => import('./AiChatWindow'))

/** Opens the assistant, where the agency has switched it on. */
export function AiChatButton() {
  const { isStaff } = useAuth()
  const { enable_chatbot: isEnabled } = useTenantSettings('Ai')
  // Leaving out the popover also discards its open state, so it begins closed when the conditions
  // hold again.
  return isStaff && isEnabled ? <AiChatPopover /> : null
}

/** Of its own: switched off and on again, the assistant doesn't open by itself over someone's work. */
function AiChatPopover() {
  const t = useBundleTranslator('modules.ai.chat')
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Popover
      isOpen={isOpen}
      onToggle={setIsOpen}
      placement="bottom-end"
      trigger={
        <IconButton icon={modelIcons.aiChat.icon} size="large" title={t('button')} isActive={isOpen} />
      }
    >
      <Window size="xl">
        <Suspense fallback={<BlockLoader margin={3} />}>
          <AiChatWindow onClose={() => setIsOpen(false)} />
        </Suspense>
      </Window>
    </Popover>
  )
}
