// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { buildTheme } from '../theme/theme'
import { loadIcons } from './drawings'
import { IconGlyph } from './IconGlyph'
import { toIconName } from './toIconName'

test('glyphs keep their place until the drawings have come, and none stays empty then', async () => {
  const { container } = render(
    <ThemeProvider theme={buildTheme()}>
      <IconGlyph />
      <IconGlyph icon="spinner" />
      <IconGlyph icon="calendar-star" title="Open" />
      <IconGlyph icon="calendar-day" regular />
      <IconGlyph icon="square-outline" />
      <IconGlyph icon={toIconName('no-such-icon')} />
    </ThemeProvider>,
  )
  const paths = () =>
    [...container.querySelectorAll('svg')].map((svg) => svg.querySelector('path')?.getAttribute('d'))
  expect(paths().map(Boolean)).toEqual([true, true, false, false, false, false])

  await act(loadIcons)
  const [question, , , , , unknown] = paths()
  expect(new Set(paths()).size).toBe(5)
  expect(unknown).toBe(question)
  expect(container.querySelector('[role=img] title')?.textContent).toBe('Open')
})
