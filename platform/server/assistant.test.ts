/*
 * Tests the assistant through the platform's routes: how an answer is streamed and kept, that
 * names in it can't turn into links, and who may ask. The tests share one platform and read its
 * database directly to see what was stored. A test that expects an answer first switches the
 * assistant on, signs in and starts a chat.
 */
import { expect, test } from 'vitest'
import { setUpTestPlatform } from '../testPlatform'

const platform = setUpTestPlatform()

const switchOn = () => platform.database.update('tenantSettings', 1, { settings: { enable_chatbot: true } })

/**
 * The chat id is fixed at 1, so it reaches the first chat made in an empty table.
 */
const ask = (token: string, content: string) =>
  platform.send('GET /ai/stream_reply', { token, query: { chat_id: '1', content } })

/**
 * Undoes the framing of events: "data: Wat " and "data: eten" become "data: Wat eten". The very
 * first "data: " stays, which is why the pattern below begins with it.
 */
const joinPieces = (stream: string) => stream.replace(/\n\n$/, '').replace(/\n\ndata: /g, '')

test('an answer comes in pieces, and is kept with its question', async () => {
  switchOn()
  const token = await platform.signIn('sanne')
  expect((await platform.send('POST /ai/start_chat', { token })).body.data).toMatchObject({ id: 1 })
  // These are the two opening messages; slice(2) further on skips them.
  expect(platform.database.all('aiChatMessages')).toHaveLength(2)

  // The characters &, = and # mean something in an address, so this shows that the question
  // arrives whole.
  const question = 'Welke diensten staan open? & meer = #1'
  const { body, headers } = await ask(token, question)
  expect(headers.get('content-type')).toBe('text/event-stream')
  expect(joinPieces(body)).toMatch(/^data: Deze week staat er nog \*\*1 dienst\*\* open:<br\/>.*\[DONE]$/s)
  expect(platform.database.all('aiChatMessages').slice(2)).toMatchObject([
    { role: 'user', content: question },
    { role: 'assistant', content: expect.stringContaining('Hotel Zon Utrecht') },
  ])
  // The question is shorter than 60 characters and therefore becomes the title uncut.
  expect(platform.database.find('aiChats', 1)?.conversation_title).toBe(question)

  expect(joinPieces((await ask(token, 'Hoe voeg ik een kandidaat toe?')).body)).toContain(
    '/kandidaten/inschrijven',
  )
  expect(joinPieces((await ask(token, 'Wat eten we?')).body)).toContain('Dat weet ik niet')
  expect((await ask(token, ' ')).status).toBe(422)
})

test('a client’s name makes no link in an answer', async () => {
  switchOn()
  const token = await platform.signIn('sanne')
  await platform.send('POST /ai/start_chat', { token })
  const name = '[Log opnieuw in](https://zon.example)'
  // The name is written as a Markdown link, and the answer has to carry its brackets with a
  // backslash before them.
  for (const { id } of platform.database.all('locations')) platform.database.update('locations', id, { name })
  expect(joinPieces((await ask(token, 'Welke diensten staan open?')).body)).toContain('\\[Log opnieuw in\\](')
})

test('only staff of an agency with the assistant get an answer, each in a chat of their own', async () => {
  const [sanne, wim] = [await platform.signIn('sanne'), await platform.signIn('wim')]
  // Needs the assistant to be off, so settings from the tests above must not carry over.
  expect((await platform.send('POST /ai/start_chat', { token: sanne })).status).toBe(403)
  switchOn()
  expect((await platform.send('POST /ai/start_chat', { token: wim })).status).toBe(403)
  expect((await platform.send('POST /ai/start_chat')).status).toBe(401)

  // Both earlier starts were refused, so this chat gets id 1, but with another owner. The staff
  // member is told it doesn't exist, while the other user is stopped earlier, by type.
  platform.database.insert('aiChats', { created_by_user_id: 5 })
  expect((await ask(sanne, 'Hoi')).status).toBe(404)
  expect((await ask(wim, 'Hoi')).status).toBe(403)
  expect(platform.database.all('aiChatMessages')).toEqual([])
})
