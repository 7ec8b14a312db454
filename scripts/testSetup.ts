import { performance } from 'node:perf_hooks'
import { isNativeError } from 'node:util/types'
import { afterEach } from 'vitest'

// Each test file has globals of its own; an error that Node throws is one of its own kind, and yet an error.
Object.defineProperty(Error, Symbol.hasInstance, {
  value(this: unknown, value: unknown) {
    return (
      Function.prototype[Symbol.hasInstance].call(this, value) || (this === Error && isNativeError(value))
    )
  },
})

if (typeof document !== 'undefined') {
  const { cleanup, configure } = await import('@testing-library/react')
  // a busy machine is slow, not wrong
  configure({ asyncUtilTimeout: 15_000 })
  // what the window of the tests lacks
  window.matchMedia ??= () => ({ matches: false }) as MediaQueryList
  Object.defineProperty(window, 'performance', { value: performance, configurable: true, writable: true })
  afterEach(() => {
    cleanup()
    document.body.innerHTML = ''
    localStorage.clear()
    sessionStorage.clear()
  })
}
