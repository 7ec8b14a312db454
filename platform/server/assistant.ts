/*
 * Runs a chat assistant for staff of agencies that have it switched on. Starting a chat stores it
 * with two opening messages; a question then names that chat, and its answer goes out word by word
 * before the exchange is stored. The user, the chat and the question are checked before the stream
 * begins, because a status can't be changed once the head is written.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { answerQuestion } from '../assistantAnswers'
import type { TableRecords } from '../tables'
import { settingsOf } from '../tenantSettings'
import { json } from './http/answers'
import { forbidden, invalidFields, notFound } from './http/refusal'
import { type Route, type UserContext, userRoute } from './http/routing'
import { createAccess } from './records/access'
import { writeAs } from './writing'

const longestTitle = 60

/** Milliseconds between two pieces of an answer. */
const pause = 25

function requireAssistant({ agency, user }: UserContext): void {
  if (user.type !== 'Staff') throw forbidden()
  if (!settingsOf(agency.database, 'Ai').enable_chatbot) throw forbidden('De assistent staat niet aan.')
}

function requireChat({ agency: { database }, query, user }: UserContext): TableRecords['aiChats'] {
  const chat = database.find('aiChats', query.get('chat_id'))
  // Someone else's chat gets the same 404 as one that doesn't exist.
  if (!chat || !createAccess(database, user).canSee('aiChats', chat)) throw notFound()
  return chat
}

/** The two messages with which every chat begins: nobody is shown them. */
function startChat(context: UserContext) {
  const { database } = context.agency
  const chat = database.insert('aiChats', { conversation_title: null, created_by_user_id: context.user.id })
  // An empty saved message falls back on the default too, because of || instead of ??.
  const instructions =
    settingsOf(database, 'Ai').initial_message || 'Je helpt planners van een uitzendbureau.'
  addExchange(context, chat.id, instructions, 'Begrepen.')
  return chat
}

/**
 * Writes both messages together, so a chat alternates between user and assistant. Both callers run
 * it within writeAs.
 */
function addExchange({ agency }: UserContext, ai_chat_id: number, question: string, answer: string): void {
  const message = { ai_chat_id, file_ids: [] }
  agency.database.insert('aiChatMessages', { ...message, role: 'user', content: question })
  agency.database.insert('aiChatMessages', { ...message, role: 'assistant', content: answer })
}

/**
 * Each line needs its own prefix, as readers of an event stream skip lines without a known field:
 * "a\nb" becomes "data: a" and "data: b". The blank line after them ends the event.
 */
const toEvent = (data: string) => `${data.replace(/^/gm, 'data: ')}\n\n`

/** An exchange is kept once the whole answer has gone out. */
async function* streamAnswer(context: UserContext, chat: TableRecords['aiChats'], question: string) {
  const { database } = context.agency
  const answer = answerQuestion(database, question)
  // Blank lines travel as <br/>, while the stored answer keeps them. A piece is a word with the
  // whitespace after it, so "Wat eten we" goes out as "Wat ", "eten " and "we", and joining the
  // pieces restores the spacing.
  for (const piece of answer.replaceAll('\n\n', '<br/>').match(/\S+\s*/g) ?? []) {
    yield toEvent(piece)
    await wait(pause)
  }
  // If the reader disconnects, writeAnswer leaves its loop, which ends this generator at a yield,
  // and nothing is stored.
  writeAs(context, () => {
    addExchange(context, chat.id, question, answer)
    // The first question names the chat, cut to 60 characters; a title that is already there
    // stays.
    const title = chat.conversation_title || question.trim().slice(0, longestTitle)
    database.update('aiChats', chat.id, { conversation_title: title })
  })
  // Sent after the write, so whoever receives it can count on the exchange being stored.
  yield toEvent('[DONE]')
}

export const assistantRoutes: Route[] = [
  userRoute('POST /ai/start_chat', (context) => {
    requireAssistant(context)
    const { id, conversation_title, updated_at } = writeAs(context, () => startChat(context))
    return json({ data: { type: 'ai_chats', id, attributes: { conversation_title, updated_at } } })
  }),
  userRoute('GET /ai/stream_reply', (context) => {
    requireAssistant(context)
    const chat = requireChat(context)
    const question = context.query.get('content') ?? ''
    if (!question.trim()) throw invalidFields({ content: 'Stel een vraag.' })
    // The generator does nothing until writeAnswer starts reading from it.
    return { stream: streamAnswer(context, chat, question) }
  }),
]
