// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { TranslatedDocument } from './TranslatedDocument'
import { renderForUser } from './testSurroundings'

// The emptied texts are still objects, so looking only for a missing translation would stop at one
// of them and never reach the German text.
test('a text that was emptied gives way to that of another language', async () => {
  // Without text the paragraph stays, but has no content.
  const write = (text?: string) => ({
    type: 'doc',
    content: [{ type: 'paragraph', content: text ? [{ type: 'text', text }] : undefined }],
  })
  renderForUser(<TranslatedDocument text={{ nl: write(), en: write(), de: write('Willkommen') }} />, {})
  expect(await screen.findByText('Willkommen')).toBeTruthy()
})
