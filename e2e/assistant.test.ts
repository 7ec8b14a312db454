/*
 * Puts a question to the assistant in the browser and follows the answer as it grows. `watchTexts`
 * leaves an observer in the page that collects the texts of the conversation, so it has to be
 * attached before the question goes out. A second question gets a reply that stops after one
 * piece: what was typed must then be in the field again, and after a reload the stored chat shows
 * the first answer without the second question.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

const openAssistant = (page: Page) => page.getByRole('button', { name: 'Vraag de assistent' }).click()

/** Gives the function that tells how many different texts an element has had. */
async function watchTexts(element: Locator) {
  // The set stays in the page, and the handle points to it while the observer goes on adding; a
  // plain `evaluate` would hand over a copy from the moment of attaching.
  const texts = await element.evaluateHandle((watched) => {
    const seen = new Set<string | null>()
    const options = { childList: true, characterData: true, subtree: true }
    new MutationObserver(() => seen.add(watched.textContent)).observe(watched, options)
    return seen
  })
  return () => texts.evaluate((seen) => seen.size)
}

test('a question is answered bit by bit, stays when the connection breaks, and the chat is kept', async () => {
  const page = await app.openPage('/')
  await signIn(page, 'staff')
  await openAssistant(page)
  await page.getByRole('button', { name: 'Nieuw gesprek' }).click()
  await page.getByRole('listitem').getByText('Gesprek zonder titel').waitFor()
  const conversation = page.getByRole('log')
  await expect.poll(() => conversation.textContent()).toBe('')

  const countStates = await watchTexts(conversation)
  const input = page.getByRole('textbox', { name: 'Stel je vraag' })
  await input.fill('Hoe voeg ik een kandidaat & klant toe?')
  await input.press('Enter')
  const link = conversation.getByRole('link', { name: 'kandidaat toevoegen' })
  await link.waitFor()
  await conversation.getByText('De kandidaat krijgt daarna een mail').waitFor()
  expect(await countStates()).toBeGreaterThan(3)
  // the stored messages have taken the place of those of this window
  await page.getByRole('listitem').getByText('Hoe voeg ik een kandidaat & klant toe?').waitFor()
  expect(await link.count()).toBe(1)

  // The stream ends after one event, which the window has to take for a broken connection.
  await page.route('**/ai/stream_reply*', (route) =>
    route.fulfill({ contentType: 'text/event-stream', body: 'data: Deze week\n\n' }),
  )
  await input.fill('Welke diensten staan open?')
  await page.getByRole('button', { name: 'Vraag versturen' }).click()
  await conversation.getByRole('alert').getByText('De verbinding viel weg').waitFor()
  expect(await input.inputValue()).toBe('Welke diensten staan open?')
  expect(await conversation.getByText('Deze week').count()).toBe(0)

  await page.reload()
  await openAssistant(page)
  await link.waitFor()
  expect(await conversation.getByText('Welke diensten').count()).toBe(0)
})
