import { AiChatButton } from '@/features/tools/ai-chat/AiChatButton'
import { OpenShiftByIdPopover } from '@/features/tools/quickTools/OpenShiftByIdPopover'
import { OpenUrlPopover } from '@/features/tools/quickTools/OpenUrlPopover'
import { ShiftInspectorSearchPopover } from '@/features/tools/quickTools/ShiftInspectorSearchPopover'
import { StaffSearchButton } from '@/features/tools/search/StaffSearchButton'
import { StaffSearchPopover } from '@/features/tools/search/StaffSearchPopover'
import type { FrameTools } from '@/shell/topbar/tools'

/** What only staff have in the bars around their pages. */
export const staffTools: FrameTools = {
  AiChatButton,
  OpenShiftByIdPopover,
  OpenUrlPopover,
  ShiftInspectorSearchPopover,
  StaffSearchPopover,
  StaffSearchButton,
}
