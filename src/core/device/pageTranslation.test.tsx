// @vitest-environment jsdom
import { render, screen, waitFor } from '@testing-library/react'
import { Activity } from 'react'
import { beforeAll, expect, test } from 'vitest'
import { keepTranslatedTexts } from './pageTranslation'

type Replace = (text: Text, font: Element) => void

/** A text that was translated, by what stands in its place. */
const originals = new Map<Element, { text: Text; value: string }>()
/**
 * While this is null no translator is at work, and the observer below leaves new texts as they
 * are.
 */
let replace: Replace | null = null

/** Like a browser, this translates every text that appears, with all words of a sentence in its first text. */
function translate() {
  const texts: Text[] = []
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  // All texts are collected before one is replaced: a walker can't go on from a node that has left
  // the page.
  while (walker.nextNode()) texts.push(walker.currentNode as Text)
  // Skips emptied texts and what is inside a FONT element, or each translation would set off the
  // next one.
  const untranslated = texts.filter((text) => text.data !== '' && !text.parentElement?.closest('font'))
  for (const parent of new Set(untranslated.map((text) => text.parentNode))) {
    const sentence = untranslated.filter((text) => text.parentNode === parent)
    // React makes "5", " of ", "14" and " in Delft" separate texts of one paragraph: the first
    // FONT gets "5 OF 14 IN DELFT" and the others stay empty.
    const words = sentence.map((text) => text.data.toUpperCase()).join('')
    for (const text of sentence) {
      const font = document.createElement('font')
      font.innerHTML = `<font>${text === sentence[0] ? words : ''}</font>`
      originals.set(font, { text, value: text.data })
      replace?.(text, font)
    }
  }
}

beforeAll(() => {
  keepTranslatedTexts()
  // The timeout moves the translation to a later task, after keepTranslatedTexts has handled the
  // same changes in its own observer.
  const observer = new MutationObserver(() => setTimeout(() => replace && translate()))
  observer.observe(document.body, { childList: true, characterData: true, subtree: true })
})

interface OfferProps {
  count: number
  isUrgent?: boolean
  isPlaceHidden?: boolean
  place?: string
}

const Offer = ({ count, isUrgent, isPlaceHidden, place }: OfferProps) => (
  <p>
    {isUrgent && <b>today: </b>}
    {count} of {14}
    <Activity mode={isPlaceHidden ? 'hidden' : 'visible'}>{place}</Activity>
  </p>
)

/**
 * Two steps instead of one replacement: the FONT is reported as added before the text is reported
 * as removed.
 */
const insertAndRemove: Replace = (text, font) => {
  text.after(font)
  text.remove()
}
const wrapFirst: Replace = (text, font) => {
  // Taken out first, because the text replaces it inside the FONT; a later task puts it back and
  // drops the text.
  const translation = font.firstChild!
  text.before(font)
  font.replaceChildren(text)
  setTimeout(() => font.replaceChildren(translation))
}

test.each<[string, Replace, showOriginal: (font: Element) => void]>([
  [
    'replaces texts',
    (text, font) => text.replaceWith(font),
    (font) => font.replaceWith(originals.get(font)!.text),
  ],
  ['takes texts out', insertAndRemove, (font) => font.replaceWith(originals.get(font)!.value)],
  [
    'wraps texts',
    wrapFirst,
    (font) => {
      font.before(originals.get(font)!.value)
      font.remove()
    },
  ],
])('a page stays up to date while a browser that %s translates it', async (_, replaceText, showOriginal) => {
  replace = replaceText
  const { rerender } = render(<Offer count={5} place=" in Delft" />)
  const paragraph = screen.getByRole('paragraph')
  const expectText = async (text: string) => {
    await waitFor(() => expect(paragraph.textContent).toBe(text))
    // and so it stays
    await new Promise((resolve) => setTimeout(resolve, 20))
    expect(paragraph.textContent).toBe(text)
  }
  await expectText('5 OF 14 IN DELFT')
  rerender(<Offer count={6} place=" in Breda" />)
  await expectText('6 OF 14 IN BREDA')
  // React keeps the text of a hidden Activity and empties it, so this is a write; leaving out the
  // place, further on, removes the text itself.
  rerender(<Offer count={6} place=" in Breda" isPlaceHidden />)
  await expectText('6 OF 14')
  rerender(<Offer count={6} place=" in Breda" />)
  await expectText('6 OF 14 IN BREDA')
  rerender(<Offer count={6} />)
  await expectText('6 OF 14')
  // React puts the new element before the first text it holds, which fails when that text is no
  // longer in the paragraph.
  rerender(<Offer count={6} isUrgent place=" in Delft" />)
  await expectText('TODAY: 6 OF 14 IN DELFT')

  const showOriginalPage = async () => {
    replace = null
    // Takes the outer FONT elements only; each holds an inner one that goes along with it.
    for (const font of paragraph.querySelectorAll(':scope > font, b > font')) showOriginal(font)
    await expectText('today: 6 of 14 in Delft')
  }
  await showOriginalPage()
  replace = replaceText
  // Called by hand, as the observer only reacts to changes and the page is at rest now.
  translate()
  await expectText('TODAY: 6 OF 14 IN DELFT')
  await showOriginalPage()
  rerender(<Offer count={7} />)
  await expectText('7 of 14')
})

test('a text that the app takes out stays away when a translation beside it goes', async () => {
  replace = null
  const { rerender } = render(<Offer count={5} place=" in Delft" />)
  const paragraph = screen.getByRole('paragraph')
  const font = document.createElement('font')
  paragraph.append(font)
  // Observers report in a microtask, so each of these waits closes a batch: the FONT comes in, the
  // place goes, the FONT goes.
  await Promise.resolve()
  rerender(<Offer count={5} />)
  await Promise.resolve()
  font.remove()
  await Promise.resolve()
  // The FONT came in a batch before the removal, so it isn't taken for the translation of " in
  // Delft", and its going doesn't bring that text back.
  expect(paragraph.textContent).toBe('5 of 14')
})
