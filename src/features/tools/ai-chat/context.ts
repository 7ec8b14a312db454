import type { PrimitiveAtom } from 'jotai'
import { createContext, type RefObject, useContext } from 'react'
import type { RecordId } from '@/domain/records/values'

export interface AiChatContextValue {
  atoms: {
    currentChatId: PrimitiveAtom<RecordId | null>
    /** What has been typed in a chat and not been sent; it stays when the window closes. */
    draft: (chatId: RecordId) => PrimitiveAtom<string>
  }
  /** The new chat on its way: who closes the window and opens it again waits for the same one. */
  starting: RefObject<Promise<void> | undefined>
}

export const AiChatContext = createContext<AiChatContextValue | null>(null)

export function useAiChatContext(): AiChatContextValue {
  const context = useContext(AiChatContext)
  if (!context) throw new Error('useAiChatContext needs an AiChatProvider')
  return context
}
