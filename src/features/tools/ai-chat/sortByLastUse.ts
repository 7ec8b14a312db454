import { sortBy } from 'es-toolkit'
import type { AiChat } from '@/domain/records/messages'

/** The newest first; of equal times the one that was listed last. */
export const sortByLastUse = (chats: readonly AiChat[]): AiChat[] => sortBy(chats, ['updated_at']).reverse()
