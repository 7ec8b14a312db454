// @vitest-environment jsdom
import { fireEvent, screen, within } from '@testing-library/react'
import type { SyntheticEvent } from 'react'
import { expect, test, vi } from 'vitest'
import { appConfig } from '@/core/api/config'
import { registerEnum } from '@/core/enums/registry'
import { createTranslator } from '@/core/i18n/translator'
import { RichDocument } from '@/ui/richText/RichDocument'
import { getInitials, listPhotoAddresses } from './Avatar'
import { EnumValueIcon, getEnumIcon } from './EnumValueIcon'
import { ContentSection } from './layout/ContentSection'
import { SplitPanel } from './layout/SplitPanel'
import { Callout } from './notices/Callout'
import { RouterLink } from './RouterLink'
import { renderInTheme } from './renderInTheme'
import { Tag } from './Tag'
import { Heading } from './text/Heading'
import { BelowHeading } from './text/headingLevel'
import { Markdown } from './text/Markdown'
import { TruncatedText } from './text/TruncatedText'

// Both letters come out as capitals, accents included. The prefix "de" is passed over, so "de
// Vries" counts as V, and a missing last name leaves a single letter.
test.each([
  [{ first_name: 'anna', last_name: 'de Vries' }, 'AV'],
  [{ first_name: 'Bo', last_name: 'jansen' }, 'BJ'],
  [{ first_name: 'Éva', last_name: 'Ørsted' }, 'ÉØ'],
  [{ first_name: 'Bo' }, 'B'],
])('the initials of %o', (user, expected) => {
  expect(getInitials(user)).toBe(expected)
})

test('a photo is served per size, and needs an extension of letters', () => {
  const root = appConfig.rootUrl
  // The size goes between the name and the extension, once at 80 pixels and once at double that.
  expect(listPhotoAddresses({ avatar_uri: 'folder/face.jpg' }, 'medium')).toEqual([
    `${root}/folder/face/80x80.jpg`,
    `${root}/folder/face/160x160.jpg`,
  ])
  // No extension, one with a digit, and no photo at all give undefined, not an empty list.
  for (const avatar_uri of ['folder/face', 'folder/face.mp4', null]) {
    expect(listPhotoAddresses({ avatar_uri }, 'medium')).toBeUndefined()
  }
})

test('a heading counts zero, and can be a button', () => {
  const handleClick = vi.fn()
  renderInTheme(
    <>
      <Heading element="h4" count={0}>
        Empty
      </Heading>
      <Heading onClick={handleClick}>Plain</Heading>
    </>,
  )
  // Zero is falsy, so a plain truth check on the count would drop the "(0)".
  expect(screen.getByRole('heading', { name: /Empty/ }).textContent).toBe('Empty(0)')
  fireEvent.click(screen.getByRole('button', { name: 'Plain' }))
  expect(handleClick).toHaveBeenCalledOnce()
})

// the first of this file to draw marks: later the renderer is there at once
test('until markdown can be drawn its words show without the marks', async () => {
  // The underscore in snake_case stands inside a word and has to survive, while those around "nu"
  // are marks.
  const source = '# Week\n**Bel** [ons](/contact) _nu_ over snake_case'
  const { container } = renderInTheme(<Markdown source={source} />)
  // This is read before anything is awaited, so it sees the provisional text; the link that is
  // awaited next shows that the drawn version has taken its place.
  expect(container.textContent).toBe('Week\nBel ons nu over snake_case')
  expect((await screen.findByRole('link')).textContent).toBe('ons')
})

test('a table in markdown is drawn as one; other lines with "|" stay text', async () => {
  // The header has an empty cell, the second line sets alignments, and the last row is one cell
  // short.
  const table = '| Naam | | **Uren** |\n|---|:-:|--:|\n| [Jan](/jan) | ja | 8 |\n|  | nee |'
  // The last two lines are no table, because two header cells stand above three delimiters.
  const source = `Deze week:\n${table}\n\nDag | nacht\n--- | --- | ---`
  const { container } = renderInTheme(<Markdown source={source} />)
  const row = await screen.findByRole('row', { name: /Jan/ })
  expect(within(row).getByRole('link').getAttribute('href')).toBe('/jan')
  const rows = screen.getAllByRole<HTMLTableRowElement>('row')
  // The short row is filled up to three cells, so its last one reads as an empty text.
  expect(rows.map(({ cells }) => [...cells].map((cell) => cell.textContent?.trim()))).toEqual([
    ['Naam', '', 'Uren'],
    ['Jan', 'ja', '8'],
    ['', 'nee', ''],
  ])
  // The table follows "Deze week:" without a blank line between them, and still ends that
  // paragraph.
  const paragraphs = [...container.querySelectorAll('p')].map(({ textContent }) => textContent?.trim())
  expect(paragraphs).toEqual(['Deze week:', 'Dag | nacht\n--- | --- | ---'])
})

test('markdown links lead into the app, out of it, or nowhere', async () => {
  const source =
    '[in](/diensten) [out](https://example.com) [mail](mailto:a@b.nl) [call](tel:0612345678) [bad](javascript:alert(1)) <b>raw</b>'
  const { history } = renderInTheme(<Markdown source={source} />)
  // Waiting for one link is enough: the others come from the same source, so they can be read at
  // once afterwards.
  const link = await screen.findByRole('link', { name: 'in' })
  fireEvent.click(link)
  // The test's own history has moved, so the click was handled by the router and not left to a
  // page load.
  expect(history.location.pathname).toBe('/diensten')
  const outside = screen.getByRole('link', { name: 'out' })
  expect([outside.getAttribute('target'), outside.getAttribute('rel')]).toEqual([
    '_blank',
    'noopener noreferrer',
  ])
  expect(screen.getByRole('link', { name: 'mail' }).getAttribute('href')).toBe('mailto:a@b.nl')
  expect(screen.getByRole('link', { name: 'call' }).getAttribute('href')).toBe('tel:0612345678')
  // The words may still be shown, but not as something with the role of a link.
  expect(screen.queryByRole('link', { name: 'bad' })).toBeNull()
  // HTML in the source is shown as typed, tags included.
  expect(screen.getByText(/<b>raw<\/b>/)).toBeTruthy()
})

// Between them the values hold an image, links, a list number, a heading, emphasis, a backslash,
// code and a link definition, each of which markdown would otherwise act on.
test.each([
  'Karim ![x](https://elsewhere.example/x.png) [Bevestig](https://elsewhere.example)',
  '1. Vaste kern',
  '# *Ster* & _co_ <https://elsewhere.example> \\ `x`',
  'Karim\n\n[x]: https://elsewhere.example "[x]"',
])('in a translated text with marks the value %j stays as it is', async (name) => {
  // The bold belongs to the translation and must work, while the marks in the value must not; the
  // value is filled in twice.
  const translate = createTranslator({ intro: '{{name}} wil **zelf** boeken, zegt {{name}}' })
  const { container } = renderInTheme(<Markdown inline source={translate('intro', { name })} />)
  // The query matches the whole text of an element, so it finds "zelf" only once the bold has an
  // element of its own.
  expect(await screen.findByText('zelf')).toBeTruthy()
  // Runs of white space count as one space on both sides, since the last value has blank lines
  // that may be drawn differently.
  const words = (text: string | null) => text?.replace(/\s+/g, ' ')
  expect(words(container.textContent)).toBe(words(`${name} wil zelf boeken, zegt ${name}`))
  // A bold element is not in this list, as the translation itself brings one.
  expect(container.querySelector('a, img, ol, em, code, h1')).toBeNull()
})

test('markdown draws no pictures', async () => {
  const { container } = renderInTheme(
    <Markdown source="**Kijk** ![een kaart](https://elsewhere.example/?q=1)" />,
  )
  expect(await screen.findByText('Kijk')).toBeTruthy()
  // The alternative text takes the place of the picture.
  expect(container.textContent).toBe('Kijk een kaart')
  expect(container.querySelector('img')).toBeNull()
})

test('a link opens a new tab of the workspace, and leaves other windows to the browser', () => {
  const { history } = renderInTheme(
    <RouterLink to={({ pathname }) => `${pathname}/next?x=1`} openInNewTab>
      next
    </RouterLink>,
  )
  const link = screen.getByRole('link')
  // The result is true when no handler prevented the default, which means that the browser may
  // open its own window; the location then stays as it was.
  expect(fireEvent.click(link, { ctrlKey: true })).toBe(true)
  expect(history.location.pathname).toBe('/start')
  fireEvent.click(link)
  // The function for the address receives the current location, so "/start" becomes
  // "/start/next?x=1", split here into path and search. The tab's id is made on the click, so only
  // its type is checked.
  expect(history.location).toMatchObject({
    pathname: '/start/next',
    search: '?x=1',
    state: { tabId: expect.any(String) },
  })
})

test('the icon of an enum’s key', () => {
  // Fog is a key without an icon and Snow, used below, is no key; with null added, just one of the
  // four draws an icon.
  const Weather = registerEnum('Weather', ['Sun', 'Fog'], { Sun: { icon: 'sun' } })
  const { container } = renderInTheme(
    <>
      <EnumValueIcon enumeration={Weather} value="Sun" />
      <EnumValueIcon enumeration={Weather} value="Fog" />
      <EnumValueIcon enumeration={Weather} value="Snow" />
      <EnumValueIcon enumeration={Weather} value={null} />
    </>,
  )
  expect(container.querySelectorAll('svg')).toHaveLength(1)
  // Asked directly, the function answers "question" for a value that is no key, where the
  // component draws nothing for Snow.
  expect([getEnumIcon(Weather, 'Sun'), getEnumIcon(Weather, '')]).toEqual(['sun', 'question'])
})

// The limit is 30 characters with the ellipsis included: 30 stay whole, and 31 become 29 and the
// sign.
test.each([
  ['x'.repeat(30), 'x'.repeat(30)],
  ['x'.repeat(31), `${'x'.repeat(29)}…`],
])('a text of %s characters', (text, shown) => {
  const { container } = renderInTheme(<TruncatedText text={text} />)
  expect(container.textContent).toBe(shown)
})

test('deleting a tag sends no form', () => {
  const handleDelete = vi.fn()
  // A button in a form submits it unless its type says otherwise. Should that happen, preventing
  // the default keeps jsdom from carrying out the submission.
  const handleSubmit = vi.fn((event: SyntheticEvent) => event.preventDefault())
  renderInTheme(
    <form onSubmit={handleSubmit}>
      <Tag label="VCA" onDelete={handleDelete} />
    </form>,
  )
  fireEvent.click(screen.getByRole('button'))
  expect(handleDelete).toHaveBeenCalledOnce()
  expect(handleSubmit).not.toHaveBeenCalled()
})

test('a callout shows its error in place of its message, and as a whole leads on', () => {
  const { history } = renderInTheme(
    <>
      <Callout error={new Error('Broken')} message="hidden" />
      <Callout error title="Trouble" message="Try again" linkTo="/help" />
    </>,
  )
  expect(screen.getByRole('heading', { name: 'Broken' })).toBeTruthy()
  expect(screen.queryByText('hidden')).toBeNull()
  // The link holds only an icon; its name is put together from the title and the message that it
  // points to.
  fireEvent.click(screen.getByRole('link', { name: 'Trouble Try again' }))
  expect(history.location.pathname).toBe('/help')
})

test('a heading is a level deeper than the one it stands below, whatever their sizes', async () => {
  renderInTheme(
    <>
      <Heading element="h3">Planning</Heading>
      <BelowHeading>
        <ContentSection title="Week">
          <Heading element="h2">Maandag</Heading>
          <Markdown source="# Let op" />
        </ContentSection>
        <ContentSection>
          <Heading element="h5">Pools</Heading>
        </ContentSection>
      </BelowHeading>
    </>,
  )
  // The tag stays h1 as the markdown asks, although the level read below is 3, so size and level
  // are separate.
  await screen.findByText('Let op', { selector: 'h1' })
  const readLevel = (name: string) =>
    [1, 2, 3, 4].find((level) => screen.queryByRole('heading', { name, level }))
  // Planning is 1, and BelowHeading puts Week at 2. The title of that section moves Maandag and
  // the markdown heading to 3; the second section has no title and adds no level, so Pools is 2.
  expect(['Planning', 'Week', 'Maandag', 'Let op', 'Pools'].map(readLevel)).toEqual([1, 2, 3, 3, 2])
})

test('a link on the coloured side of a panel looks like the words around it', async () => {
  const marks = [{ type: 'link', attrs: { href: 'https://a.nl' } }]
  const doc = {
    type: 'doc',
    content: [{ type: 'paragraph', content: [{ type: 'text', text: 'hier', marks }] }],
  }
  renderInTheme(<SplitPanel title="Welkom" content={<RichDocument doc={doc} />} />)
  const readColor = (element: Element) => getComputedStyle(element).color
  // The heading stands on the same coloured side and serves as the measure, so no colour of the
  // theme has to be written here.
  expect(readColor(await screen.findByRole('link'))).toBe(readColor(screen.getByRole('heading')))
})
