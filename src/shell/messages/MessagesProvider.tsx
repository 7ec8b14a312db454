/*
 * Derives the inbox from the stored messages and offers the actions that change it. An action goes
 * to the server first and then waits for a sync, so its effect normally arrives through the store.
 * Marking as read is the exception: local marks are laid over the stored messages at once and
 * lapse when the save fails or the stored list changes. The inbox is sorted anew when the store,
 * the marks or the minute change.
 */
import { sortBy } from 'es-toolkit'
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { postAction } from '@/core/actions/postAction'
import type { ServerActionName, ServerActionRequest } from '@/core/actions/serverActions'
import { parseDate, toApiDateTime } from '@/core/dates/parse'
import { useThisMinute } from '@/core/dates/useToday'
import { messageTrackingParam } from '@/core/push/messageTracking'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useSync } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { isMessageExpired, MessagesContext, type MessagesContextValue } from '@/domain/messages/context'
import type { Message } from '@/domain/records/messages'
import type { RecordId } from '@/domain/records/values'

type IsMarkedAsRead = (id: RecordId) => boolean

function sortIntoInbox(stored: readonly Message[], isMarkedAsRead: IsMarkedAsRead, now: Date) {
  const readAt = toApiDateTime(now)
  const shown = stored.filter((message) => !message.hide_from_inbox)
  // Reversing a stable sort also reverses equal times: messages 1 and 2 of the same moment come
  // out as 2, 1. Marked messages are copied, so the stored records stay as they are.
  const allMessages = sortBy(shown, ['created_at'])
    .reverse()
    .map((message) =>
      !message.read_at && isMarkedAsRead(message.id) ? { ...message, read_at: readAt } : message,
    )
  // Unread messages are taken from these, so one that expires no longer counts, even if it was
  // never read.
  const unarchivedMessages = allMessages.filter((message) => !isMessageExpired(message, now))
  return {
    allMessages,
    unarchivedMessages,
    unreadMessages: unarchivedMessages.filter(({ read_at }) => !read_at),
    archivedMessages: allMessages.filter((message) => isMessageExpired(message, now)),
  }
}

/**
 * Messages that show as read before the store knows it: while that is being saved, and from then on until
 * the stored messages change.
 */
function useReadMarks(stored: readonly Message[]) {
  const [marks, setMarks] = useState<ReadonlyMap<RecordId, 'saving' | readonly Message[] | undefined>>(
    new Map(),
  )
  // A save outlasts the render that started it; through this ref it finds the list of the latest
  // render when it ends, not the one it began with.
  const latest = useRef(stored)
  useEffect(() => {
    latest.current = stored
  }, [stored])

  const markWhile = useCallback(async (ids: readonly RecordId[], save: () => Promise<void>) => {
    // Later entries win in a Map, so each id keeps just its last state.
    const mark = (as?: 'saving' | readonly Message[]) =>
      setMarks((current) => new Map([...current, ...ids.map((id) => [id, as] as const)]))
    mark('saving')
    try {
      await save()
      // The mark now holds for this very list object. Any other list makes the comparison in
      // isMarkedAsRead fail, and the store's own read_at counts again.
      mark(latest.current)
    } catch (error) {
      // Without a value the mark matches neither 'saving' nor a list, so the messages are unread
      // again.
      mark()
      throw error
    }
  }, [])
  const isMarkedAsRead = useCallback(
    (id: RecordId) => {
      const mark = marks.get(id)
      return mark === 'saving' || mark === stored
    },
    [marks, stored],
  )
  return { markWhile, isMarkedAsRead }
}

/** Runs an action on the inbox and waits until the store shows its effect. */
function useMessageAction() {
  const sync = useSync()
  return useCallback(
    async <Name extends ServerActionName>(action: Name, data: ServerActionRequest<Name>) => {
      // The order matters: a sync before the action is done could bring back the old state.
      await postAction(action, data)
      await sync()
    },
    [sync],
  )
}

/** Tells the platform, once a code, that the user came to a page through a message. */
function useCallToActionRegistration(runAction: ReturnType<typeof useMessageAction>) {
  const [code] = useQueryParam({ name: messageTrackingParam })
  const registered = useRef(new Set<string>())
  useEffect(() => {
    if (!code || registered.current.has(code)) return
    // Noted before the request, so a second run of the effect sends nothing, and neither does a
    // failure lead to another try.
    registered.current.add(code)
    // the page itself works without
    runAction('register_message_call_to_action', { code }).catch(() => {})
  }, [code, runAction])
}

/** Holds the signed-in user's inbox. */
export function MessagesProvider({ children }: { children: ReactNode }) {
  const stored = useSyncResource('messages')
  const runAction = useMessageAction()
  const { markWhile, isMarkedAsRead } = useReadMarks(stored)
  // messages expire while nothing changes
  const minute = useThisMinute()
  const inbox = useMemo(
    () => sortIntoInbox(stored, isMarkedAsRead, parseDate(minute)),
    [stored, isMarkedAsRead, minute],
  )
  useCallToActionRegistration(runAction)

  const value = useMemo<MessagesContextValue>(
    () => ({
      ...inbox,
      // Nothing is marked ahead here: the message keeps its place until the store changes.
      archive: (ids) => runAction('archive_messages', { message_ids: ids }),
      markAsRead: (ids) => markWhile(ids, () => runAction('mark_messages_as_read', { message_ids: ids })),
      markAllAsRead: () =>
        markWhile(
          inbox.unreadMessages.map(({ id }) => id),
          () => runAction('mark_all_messages_as_read', undefined),
        ),
    }),
    [inbox, runAction, markWhile],
  )
  return <MessagesContext value={value}>{children}</MessagesContext>
}
