// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import chroma from 'chroma-js'
import { beforeAll, expect, test } from 'vitest'
import type { ThemeInput } from '@/core/theme/themeInput'
import { useThemeContext } from './context'
import { readableOnPaper, visibleColor } from './styles'
import { ThemeProvider } from './ThemeProvider'
import { buildTheme } from './theme'

beforeAll(() => {
  // jsdom has no matchMedia; this one matches no query.
  window.matchMedia = () => ({ matches: false }) as MediaQueryList
})

test('what cannot be used of a theme is the default, and the rest of it stays', () => {
  const stored: unknown = {
    colors: {
      primary: '#12',
      secondary: '#123456',
      body: null,
      link: { base: '#0000ff', 300: 'blauw' },
      x: 'y',
    },
    fontSizes: [null, 3, 0],
    radii: { default: 'rond', small: 1 },
    fonts: { body: null, heading: 'Lora' },
    fontWeights: [],
    shadows: null,
  }
  const { colors, fontSizes, ...theme } = buildTheme(stored as ThemeInput)
  const usual = buildTheme()
  // A name such as x would come through with a real colour, but 'y' is none. The link loses only
  // its shade 300, so it equals the shades of '#0000ff' alone.
  expect(colors).toEqual({
    ...usual.colors,
    secondary: expect.objectContaining({ base: '#123456' }),
    link: buildTheme({ colors: { link: '#0000ff' } }).colors.link,
  })
  // Sizes are replaced by position: null leaves 0.65, 3 takes the place of 0.72, and 0 is a number
  // but no usable font size, so 0.85 stays.
  expect(fontSizes).toEqual([0.65, 3, ...usual.fontSizes.slice(2)])
  expect(theme).toMatchObject({
    radii: { ...usual.radii, small: 1 },
    fonts: { ...usual.fonts, heading: 'Lora' },
    fontWeights: usual.fontWeights,
    shadows: usual.shadows,
  })
  expect(buildTheme(null)).toEqual(usual)
})

test.each(['#ffffff', '#ffd300', '#f9d5e5', '#111111'])(
  'an agency with %s as its colour sees its icons',
  (color) => {
    // Dark mode reads colorsDarkMode alone, so the colour has to be given in both palettes.
    const palette = { primary: color }
    for (const isDark of [false, true]) {
      const theme = buildTheme({ colors: palette, colorsDarkMode: palette }, isDark)
      const { pageBackground, windowBackground } = theme.colors
      for (const { base } of [pageBackground, windowBackground])
        expect(chroma.contrast(visibleColor('primary')({ theme }), base)).toBeGreaterThanOrEqual(3)
      // documents stay white at night
      expect(chroma.contrast(readableOnPaper('primary')({ theme }), '#fff')).toBeGreaterThanOrEqual(4.5)
    }
  },
)

test('a preview ends with the theme that it was laid over', () => {
  // The wrapper reads this variable at each render, so rerender() hands the provider a new theme
  // object even when the colour is the same.
  let primary = '#111111'
  const { result, rerender } = renderHook(useThemeContext, {
    wrapper: ({ children }) => <ThemeProvider theme={{ colors: { primary } }}>{children}</ThemeProvider>,
  })
  const readPrimary = () => result.current.theme.colors.primary.base
  act(() => result.current.overrideTheme({ colors: { primary: '#999999' } }))
  // An equal theme in a new object must not end the preview.
  rerender()
  expect(readPrimary()).toBe('#999999')
  primary = '#222222'
  rerender()
  // Back at the first colour the preview must not return: it ended for good when the colour
  // changed.
  primary = '#111111'
  rerender()
  expect(readPrimary()).toBe('#111111')
})
