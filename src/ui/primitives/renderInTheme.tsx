import { cleanup, render } from '@testing-library/react'
import { createStore, Provider } from 'jotai'
import type { ReactElement } from 'react'
import { afterEach } from 'vitest'
import { windowSizeAtom } from '@/core/layout/layoutState'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { ThemeProvider } from '../theme/ThemeProvider'

interface TestScreen {
  width?: number
  /** The device has a mouse. */
  canHover?: boolean
}

afterEach(cleanup)

/** For tests: draws an element on a screen of its own, with a theme and a history. */
export function renderInTheme(element: ReactElement, { width = 1400, canHover = true }: TestScreen = {}) {
  window.matchMedia = (query) =>
    Object.assign(new EventTarget(), {
      matches: query.includes('hover: none') && !canHover,
      media: query,
      onchange: null,
      addListener: () => {},
      removeListener: () => {},
    }) as MediaQueryList
  // the test browser claims a touch screen
  Reflect.deleteProperty(Document.prototype, 'ontouchstart')
  const store = createStore()
  store.set(windowSizeAtom, { width, height: 900, availableHeight: 900 })
  const history = createMemoryHistory('/start?page=2')
  const result = render(element, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <Router history={history}>
          <ThemeProvider>{children}</ThemeProvider>
        </Router>
      </Provider>
    ),
  })
  return { ...result, history }
}
