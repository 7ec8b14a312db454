// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { MessageConfiguration } from '@/domain/records/templates'
import MessagePreview from './MessagePreview'

test('a message that was written in one language only is shown to everyone', async () => {
  // Without a text the paragraph stays but has no content: a document that exists and is still
  // empty.
  const write = (text?: string) => ({
    type: 'doc',
    content: [{ type: 'paragraph', content: text ? [{ type: 'text', text }] : undefined }],
  })
  // The Dutch subject is empty and the English one is filled, so the subject as a whole counts as
  // written. The short message has text too, but its channel is not among the channels.
  const configuration = {
    channels: ['Email'],
    subject_templates: { nl: write(), en: write('You are booked') },
    short_message_templates: { nl: write('Staat er niet meer in') },
  } as Partial<MessageConfiguration> as MessageConfiguration
  renderForUser(<MessagePreview configuration={configuration} />, {})
  expect(await screen.findByText('You are booked')).toBeTruthy()
})
