/*
 * Gives the components below it the atoms for the open chat and the drafts, and the promise of a
 * chat being started. They live here so that they outlast the window, which unmounts on closing.
 */
import { type ReactNode, useMemo, useRef } from 'react'
import { useSyncResource } from '@/core/store/readers'
import { useLocalAtom, useLocalAtomFamily } from '@/core/util/useLocalAtom'
import type { RecordId } from '@/domain/records/values'
import { AiChatContext } from './context'
import { sortByLastUse } from './sortByLastUse'

/** Remembers which chat with the assistant is open, whatever page is; it starts with the one last used. */
export function AiChatProvider({ children }: { children: ReactNode }) {
  // With no chats there is no latest, and the default becomes null.
  const [latest] = sortByLastUse(useSyncResource('aiChats'))
  const currentChatId = useLocalAtom<RecordId | null>({ key: 'currentAiChatId', default: latest?.id ?? null })
  const draft = useLocalAtomFamily<RecordId, string>({ key: 'aiChatDraft', default: '' })
  const starting = useRef<Promise<void>>(undefined)
  const context = useMemo(() => ({ atoms: { currentChatId, draft }, starting }), [currentChatId, draft])
  return <AiChatContext value={context}>{children}</AiChatContext>
}
