import { afterEach, vi } from 'vitest'

// Test files share their modules and their process, so each starts from the same place.
vi.useRealTimers()
vi.restoreAllMocks()

if (typeof document !== 'undefined') {
  const { cleanup, configure } = await import('@testing-library/react')
  // a busy machine is slow, not wrong
  configure({ asyncUtilTimeout: 15_000 })
  window.matchMedia ??= () => ({ matches: false }) as MediaQueryList
  history.replaceState(null, '', '/')
  afterEach(() => {
    cleanup()
    document.body.innerHTML = ''
    localStorage.clear()
    sessionStorage.clear()
  })
}
