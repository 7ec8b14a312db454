// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { ThemeContext, type ThemeContextValue } from '../theme/context'
import { buildTheme } from '../theme/theme'
import { Illustration, type IllustrationName, illustrationNames } from './Illustration'
import { IllustrationMessage } from './IllustrationMessage'

// the drawings are fetched, which takes its time on a busy machine
const patience = { timeout: 4_000 }

// Renders two copies of a drawing side by side, since clashing ids only show when both are in one
// document. The waits for the drawings add up, hence the longer limit for the whole test.
test('every drawing differs, carries its accents, and shares no ids with its neighbour', async () => {
  const pictures = new Set<string>()
  for (const name of illustrationNames) {
    const { container, unmount } = render(
      <>
        <Illustration name={name} primaryColor="#123456" />
        <Illustration name={name} />
      </>,
    )
    // Counts the children of both svg elements together: one in each, 2 in all, is not enough yet.
    await waitFor(() => expect(container.querySelectorAll('svg > *').length).toBeGreaterThan(2), patience)
    const [coloured, plain] = [...container.querySelectorAll('svg')].map((svg) => svg.innerHTML)
    expect(coloured).toContain('#123456')
    expect(plain).toContain('#f00')
    // Compares the copies without a colour of their own, so a different accent can't pass for a
    // different drawing.
    pictures.add(plain ?? '')
    const ids = [...container.querySelectorAll('[id]')].map(({ id }) => id)
    expect(new Set(ids).size).toBe(ids.length)
    unmount()
  }
  // Equal drawings fall together in the set and lower its size. Adding a drawing means raising
  // this number.
  expect(pictures.size).toBe(9)
}, 30_000)

/**
 * Gives the same theme to both providers, so that the two ways of reading it agree. The image is a
 * plain string, which lets a test pass a name that doesn't exist.
 */
function message(image: string, darkMode: boolean, title?: string) {
  const theme = buildTheme({}, darkMode)
  const context: ThemeContextValue = {
    ...{ darkMode, theme, input: {} },
    setDarkMode: () => {},
    overrideTheme: () => {},
  }
  return (
    <ThemeContext value={context}>
      <ThemeProvider theme={theme}>
        <IllustrationMessage image={image as IllustrationName} title={title} titleColor="danger">
          Nothing here
        </IllustrationMessage>
      </ThemeProvider>
    </ThemeContext>
  )
}

test('a message follows the theme in force; it shows a heading only with a title', async () => {
  const { container, rerender } = render(message('NoData', false))
  const accents = (color: string) => container.querySelectorAll(`[fill="${color}"]`).length
  await waitFor(() => expect(accents('#ed2c8d')).toBeGreaterThan(0), patience)
  expect(screen.queryByRole('heading')).toBeNull()

  rerender(message('NoData', true, 'Empty'))
  // No waiting here: the drawing is already there, and only its colours change.
  expect([accents('#ed2c8d'), accents('#3a7fea') > 0]).toEqual([0, true])
  expect(screen.getByRole('heading').textContent).toBe('Empty')

  rerender(message('Unknown', true))
  expect(container.querySelector('svg')).toBeNull()
  expect(container.textContent).toBe('Nothing here')
})
