// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Message } from '@/domain/records/messages'
import { SentMessagePage } from './SentMessagePage'

/**
 * Both texts are the same 'Werk' and nothing optional is filled in. The tests spread their own
 * fields over this record, so a value changed here also changes what the cases below start from.
 */
const message: Message = {
  ...{ id: 3, created_at: '2026-05-04 10:00:00', subject: 'Werk', short_message: 'Werk' },
  ...{ hide_from_inbox: false, has_priority: false, attached_file_ids: [], channels: [] },
}

test('a message links to its configuration while there is one', () => {
  // Renders the page anew for each call and returns the href of every link in it. The fields are
  // spread last, so they can replace the configuration id of 6 as well.
  const listLinks = (fields: Partial<Message>) => {
    const { container } = renderForUser(
      <SentMessagePage message={{ ...message, message_configuration_id: 6, ...fields }} />,
    )
    return [...container.querySelectorAll('a')].map((link) => link.getAttribute('href'))
  }
  // An id alone must not give a link: the configuration record itself has to be present on the
  // message.
  expect(listLinks({})).toEqual([])
  const configuration = { id: 6, triggered_by_event: 'Planning' } as Message['configuration']
  expect(listLinks({ configuration })).toEqual(['/instellingen/bericht-configuraties/6'])
})

// Each row lists texts that must appear and texts that must not. 'OnderwerpWerk' is a label
// followed directly by its value, as readText is expected to put no space between them. In that
// row the short text equals the subject, so 'Kort bericht' has to stay away.
test.each<[string, Partial<Message>, shown: string[], hidden: string[]]>([
  ['without a text', { subject: null, short_message: '' }, ['"Bericht zonder onderwerp"'], ['Onderwerp']],
  ['with the same text twice', {}, ['"Werk"', 'OnderwerpWerk'], ['Kort bericht', 'Kanalen', 'postvak']],
  [
    'to two devices',
    { channels: [{ channel: 'PushNotification', address: ['a1', 'b2'], error: 'Expired' }] },
    ['Kanalen', 'Pushmelding', 'Adres: a1, b2', 'Expired', 'postvak'],
    [],
  ],
])('a message %s', (_, fields, shown, hidden) => {
  const text = readText(renderForUser(<SentMessagePage message={{ ...message, ...fields }} />).container)
  for (const part of shown) expect(text).toContain(part)
  for (const part of hidden) expect(text).not.toContain(part)
})

test('the links of a worker’s message lead staff to their own pages', () => {
  // Two kinds of address are covered. The agenda needs the recipient's id 9 in its new path, while
  // the shift keeps its own id 7 and doesn't mention the worker.
  const full_message_html = '<a href="/agenda">Agenda</a><a href="/agenda/dienst/7">Dienst</a>'
  const recipient = { $model: 'Worker', id: 9 } as Message['recipient']
  renderForUser(<SentMessagePage message={{ ...message, full_message_html, recipient }} />)
  const links = ['Agenda', 'Dienst'].map((name) => screen.getByText(name).getAttribute('href'))
  expect(links).toEqual(['/kandidaten/9/kandidaat-agenda', '/diensten/inspecteren/7'])
})
