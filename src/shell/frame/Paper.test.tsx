// @vitest-environment jsdom
import { useTheme } from '@emotion/react'
import { expect, test } from 'vitest'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { buildTheme } from '@/ui/theme/theme'
import { Paper } from './Paper'

/**
 * Draws the colour as text, so that the test can read the theme in use from textContent.
 */
const Ink = () => useTheme().colors.body.base

test('who works in dark mode prints in the colours of light mode', () => {
  // Set before the first drawing, which has to be dark already.
  localStorage.setItem('dovrania-darkmode', 'true')
  const draw = (isPrinting: boolean) => (
    <Paper isPrinting={isPrinting}>
      <Ink />
    </Paper>
  )
  const { container, rerender } = renderInTheme(draw(false))
  expect(container.textContent).toContain(buildTheme({}, true).colors.body.base)
  // Nothing but isPrinting changes, so the other colour comes from that alone.
  rerender(draw(true))
  expect(container.textContent).toContain(buildTheme().colors.body.base)
})
