import { createContext, useContext } from 'react'
import { parseDate } from '@/core/dates/parse'
import type { Message } from '@/domain/records/messages'
import type { RecordId } from '@/domain/records/values'

/** The signed-in user's inbox. */
export interface MessagesContextValue {
  allMessages: Message[]
  unreadMessages: Message[]
  unarchivedMessages: Message[]
  archivedMessages: Message[]
  markAsRead: (ids: RecordId[]) => Promise<void>
  markAllAsRead: () => Promise<void>
  archive: (ids: RecordId[]) => Promise<void>
}

export const MessagesContext = createContext<MessagesContextValue | null>(null)

/** The inbox; null where there is none. */
export const useMessages = (): MessagesContextValue | null => useContext(MessagesContext)

/** Whether a message is archived, by hand or because its time has passed. */
export const isMessageExpired = (
  { archived_at, expires_at }: Pick<Message, 'archived_at' | 'expires_at'>,
  at: Date = new Date(),
): boolean => !!archived_at || (!!expires_at && at > parseDate(expires_at))
