// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, render, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { buildTheme } from '../theme/theme'
import { loadIcons } from './drawings'
import { IconGlyph } from './IconGlyph'
import { toIconName } from './toIconName'

test('glyphs keep their place until the drawings have come, and none stays empty then', async () => {
  const renderGlyphs = () => (
    <ThemeProvider theme={buildTheme()}>
      <IconGlyph />
      <IconGlyph icon="spinner" />
      <IconGlyph icon="calendar-star" title="Open" />
      <IconGlyph icon="calendar-day" regular />
      <IconGlyph icon="square-outline" />
      <IconGlyph icon={toIconName('no-such-icon')} />
    </ThemeProvider>
  )
  const { container, rerender } = render(renderGlyphs())
  const glyphs = () => [...container.querySelectorAll('svg')]
  const paths = () => glyphs().map((svg) => svg.querySelector('path')?.getAttribute('d'))
  // The default question-circle and the spinner are among the first drawings; the other four have
  // an svg but no path until the full set is loaded.
  expect(paths().map(Boolean)).toEqual([true, true, false, false, false, false])

  await act(loadIcons)
  const [question, , , , , unknown] = paths()
  // Six glyphs give five paths, because the unknown name falls back to the question mark of the
  // first glyph.
  expect(new Set(paths()).size).toBe(5)
  expect(unknown).toBe(question)
  expect(container.querySelector('[role=img] title')?.textContent).toBe('Open')

  // a press on one that is replaced would be no click
  const before = glyphs()
  rerender(renderGlyphs())
  // Compares the elements themselves: glyphs that had to wait must go on rendering through
  // AwaitedGlyph, or React would mount new svgs here.
  expect(glyphs().every((svg, index) => svg === before[index])).toBe(true)
})

test('the next start has at once what stood on the first screen, unless a new release may draw it differently', async () => {
  const start = async () => {
    // Drops the module state, so the next import reads its found drawings from localStorage again,
    // as a page load would.
    vi.resetModules()
    return import('./drawings')
  }
  const first = await start()
  // The mounted hook subscribes to the load. Listeners run before the found drawings are written,
  // so this icon is looked up in time to be stored.
  renderHook(() => first.useIconDrawing('calendar-star'))
  await act(first.loadIcons)
  const next = await start()
  // Nothing asked for acorn during the first start, so it wasn't stored, and this start hasn't
  // loaded the full set.
  expect(['calendar-star', 'acorn'].map((icon) => next.findDrawing(icon) !== undefined)).toEqual([
    true,
    false,
  ])
  localStorage.setItem(
    'icons',
    localStorage.getItem('icons')!.replace(/"release":"\w*"/, '"release":"other"'),
  )
  // The stored release no longer equals the running one, so the whole entry is ignored and the
  // icon has to wait again.
  expect((await start()).findDrawing('calendar-star')).toBeUndefined()
})
