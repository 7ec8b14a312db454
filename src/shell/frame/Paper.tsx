import { ThemeProvider as EngineThemeProvider, Global } from '@emotion/react'
import { type ReactNode, useMemo } from 'react'
import { useBreakpoint, useWindowSize } from '@/ui/layout/breakpoints'
import { PrintingContext } from '@/ui/layout/printing'
import { useThemeContext } from '@/ui/theme/context'
import { buildTheme } from '@/ui/theme/theme'

/** Upright paper is too narrow for a wide layout: no browser shrinks a page endlessly. */
const landscape = '@page { size: landscape; }'

/** In pixels: browsers shrink a page to half its size at most, and cut off what is wider. */
const widestPaper = 1500

/** The page that shows holds cards, which grow where the edge of a sheet moves their rows on. */
const hasCards = ':has([data-key]:not([inert] *))'

/**
 * As wide as in the window, for which it is shrunk; nothing around the frame holds it to one sheet. What lies over the
 * page would be on each of them: a dialog has only the first, menus and messages stay off. So does the canvas
 * that the PDF reader leaves at the end of the page, which takes a sheet of its own.
 */
const printed = (width: number) => `
  @media print {
    html, body { min-width: ${Math.min(width, widestPaper)}px; }
    [data-paper] { min-width: ${width}px; zoom: ${Math.min(1, widestPaper / width)}; }
    body { background: none !important; }
    :has([data-paper]) { position: static !important; overflow: visible !important; }
    [data-paper]${hasCards}, [data-paper] ${hasCards} { overflow: clip visible !important; }
    :has(#layers > [aria-modal]:not([inert])) [data-paper] { min-height: 0 !important; contain: size; overflow: hidden !important; }
    #layers > :not([aria-modal]), .Toastify__toast-container, .hiddenCanvasElement { display: none !important; }
  }
`

/** While the app prints, its colours are those of light mode, and lists are drawn in full. */
export function Paper({ isPrinting, children }: { isPrinting: boolean; children: ReactNode }) {
  const { theme, input, darkMode } = useThemeContext()
  const isDark = isPrinting && darkMode
  const paperTheme = useMemo(() => (isDark ? buildTheme(input, false) : theme), [isDark, input, theme])
  const { width } = useWindowSize()
  const isWide = useBreakpoint('Above', 'md')
  return (
    <PrintingContext value={isPrinting}>
      <EngineThemeProvider theme={() => paperTheme}>
        <Global styles={[isWide && landscape, printed(width)]} />
        {children}
      </EngineThemeProvider>
    </PrintingContext>
  )
}
