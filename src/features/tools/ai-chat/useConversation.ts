import { sortBy } from 'es-toolkit'
import { useAtom, useStore } from 'jotai'
import { useEffect, useRef, useState } from 'react'
import { useSync } from '@/core/store/context'
import type { AiChat, AiChatMessage } from '@/domain/records/messages'
import { useAiChatContext } from './context'
import { streamReply } from './replyStream'

interface ShownMessage extends Pick<AiChatMessage, 'role' | 'content'> {
  /** Its place in the conversation: it stays the same when the stored message takes over from the local copy. */
  position: number
}

/** A question of this window, with as much of its answer as has come. */
interface Exchange {
  position: number
  question: string
  reply: string
}

interface ReplyFailure {
  error: unknown
  /** Absent when it stands in the input again. */
  question?: string
}

/** They instruct the assistant. */
const hiddenMessages = 2

const toMessages = ({ position, question, reply }: Exchange): ShownMessage[] => [
  { position, role: 'user', content: question },
  { position: position + 1, role: 'assistant', content: reply },
]

/** The messages of a chat, with what is being typed, asked and answered. */
export function useConversation({ id, messages: storedMessages = [] }: AiChat) {
  const draftAtom = useAiChatContext().atoms.draft(id)
  const [draft, setDraft] = useAtom(draftAtom)
  const store = useStore()
  const sync = useSync()
  const [exchanges, setExchanges] = useState<Exchange[]>([])
  const [isStreaming, setIsStreaming] = useState(false)
  const [failure, setFailure] = useState<ReplyFailure>()
  const request = useRef<AbortController>(undefined)
  useEffect(() => () => request.current?.abort(), [])

  const stored = sortBy(storedMessages, ['id'])
    .slice(hiddenMessages)
    .map(({ role, content }, position): ShownMessage => ({ position, role, content }))
  const localCopies = exchanges.flatMap(toMessages).filter(({ position }) => position >= stored.length)
  const messages = [...stored, ...localCopies]

  async function send() {
    if (!draft.trim() || request.current) return
    const controller = new AbortController()
    request.current = controller
    const exchange: Exchange = { position: messages.length, question: draft, reply: '' }
    setDraft('')
    setFailure(undefined)
    setIsStreaming(true)
    setExchanges((current) => [...current, exchange])
    try {
      for await (const reply of streamReply(id, draft, controller.signal)) {
        setExchanges((current) => [...current.slice(0, -1), { ...exchange, reply }])
      }
    } catch (error) {
      setExchanges((current) => current.slice(0, -1))
      const hasTypedOn = store.get(draftAtom) !== ''
      if (!hasTypedOn) setDraft(draft)
      // who closed the window knows
      if (!controller.signal.aborted) {
        console.error('The assistant gave no whole answer', error)
        setFailure({ error, question: hasTypedOn ? draft : undefined })
      }
    }
    request.current = undefined
    setIsStreaming(false)
    void sync()
  }

  return { messages, draft, setDraft, send, isStreaming, failure }
}
