import { type ComponentType, createContext, useContext } from 'react'

/** What the apps put into the bars around the pages; whatever is absent doesn't show. */
export interface FrameTools {
  /** Opens from the help button. */
  FeedbackModal?: ComponentType<{ onClose: () => void }>
  AiChatButton?: ComponentType
  MessagesButton?: ComponentType
  OpenShiftByIdPopover?: ComponentType
  OpenUrlPopover?: ComponentType
  ShiftInspectorSearchPopover?: ComponentType
  StaffSearchPopover?: ComponentType
  /** The staff's search on phones: an entry of the bottom bar. */
  StaffSearchButton?: ComponentType
}

export const FrameToolsContext = createContext<FrameTools>({})

export const useFrameTools = (): FrameTools => useContext(FrameToolsContext)
