/*
 * Reads and changes which chat is open, and starts new ones. The current id and the pending start
 * come from the context, so all callers under one provider share them.
 */
import { useAtom } from 'jotai'
import { apiPost } from '@/core/api/request'
import { useFeedback } from '@/core/feedback/context'
import { useSync } from '@/core/store/context'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import type { AiChat } from '@/domain/records/messages'
import type { RecordId } from '@/domain/records/values'
import { useAiChatContext } from './context'

interface AiChatControl {
  /** The open chat; none when there is none, or when it is gone. */
  chat: AiChat | null
  selectChat: (id: RecordId | null) => void
  startNewChat: () => Promise<void>
}

export function useAiChat(): AiChatControl {
  const { atoms, starting } = useAiChatContext()
  const [currentId, setCurrentId] = useAtom(atoms.currentChatId)
  const chats = useSyncResource('aiChats')
  const sync = useSync()
  const feedback = useFeedback()

  // Syncs before selecting, because the new chat is found by its id in the store. Clearing the
  // pending start after success or failure allows another.
  async function startChat() {
    try {
      const { records } = await apiPost('/ai/start_chat', { isToldBySender: true })
      await sync()
      if (records[0]) setCurrentId(records[0].id)
    } catch (error) {
      void feedback?.showError(error)
    }
    starting.current = undefined
  }

  return {
    chat: useSyncModel('aiChats', currentId),
    selectChat(id) {
      // An id that isn't among the stored chats is ignored; null deselects.
      if (id === null || chats.some((chat) => chat.id === id)) setCurrentId(id)
    },
    startNewChat() {
      // A second call during a start gets the same promise, so no extra chat is made.
      starting.current ??= startChat()
      return starting.current
    },
  }
}
