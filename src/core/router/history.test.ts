// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { createBrowserHistory, createMemoryHistory } from './history'
import { toHref } from './location'

/**
 * The spy still calls the real function and only records the listeners, so that `leavePage` can
 * find them. Without that, histories of earlier tests would go on answering `popstate`.
 */
const listening = vi.spyOn(window, 'addEventListener')

/** A page that has gone hears nothing more. */
function leavePage() {
  for (const [type, listener] of listening.mock.calls) window.removeEventListener(type, listener)
}
afterEach(leavePage)

test('a memory history steps through its entries and drops those ahead on a push', () => {
  const history = createMemoryHistory('/a?x=1#y')
  const seen: string[] = []
  const stop = history.listen((location, action) => seen.push(`${action} ${toHref(location)}`))
  history.push('/b')
  // A query alone keeps the path, so this becomes `/b?c=2`.
  history.push('?c=2')
  history.go(-1)
  history.push({ pathname: '/d', search: '?e=3' })
  // The push of `/d` dropped the entry ahead, so this step is cut down to no step at all and
  // nobody is told.
  history.go(1)
  history.replace('//elders.example/f')
  // Limited to the first entry: from place 2 it lands on 0, not on -7.
  history.go(-9)
  stop()
  history.push('/g')
  expect(seen).toEqual([
    'push /b',
    'push /b?c=2',
    'pop /b',
    'push /d?e=3',
    'replace /elders.example/f',
    'pop /a?x=1#y',
  ])
})

test('the page history follows the browser, and a stopped step back can become a push', async () => {
  const history = createBrowserHistory()
  // The browser moves later than the call, so both the app's location and the address bar are
  // waited for.
  const arrived = async (href: string) =>
    vi.waitFor(() => {
      expect(toHref(history.location)).toBe(href)
      expect(window.location.pathname + window.location.search).toBe(href)
    })
  history.push('/een', { tabId: 'one' })
  history.push('/twee?x=1', { tabId: 'two' })
  expect(history.location.state).toEqual({ tabId: 'two' })
  expect(history.look(-1)?.pathname).toBe('/een')

  // tapped twice
  history.go(-1)
  // Asks for the same place from the same location as the call before, and is ignored. If both
  // counted, the page would end on `/` instead of `/een`.
  history.go(-1)
  await arrived('/een')
  expect(history.location.state).toEqual({ tabId: 'one' })
  expect(history.look(-1)?.pathname).toBe('/')

  // as a workspace does with an entry that names no tab
  const ownSteps: (boolean | undefined)[] = []
  // The returned function runs only after the browser is back where the app stands. Its push
  // passes this same blocker because it now carries a `tabId`.
  const unblock = history.block((location, action, isOwnStep) => {
    if (action === 'pop') ownSteps.push(isOwnStep)
    if (location.state?.tabId) return undefined
    return () => history.push(location, { ...location.state, tabId: 'active' })
  })
  const entries = window.history.length
  const seen = vi.fn()
  history.listen(({ pathname, state }, action) => seen(action, pathname, state?.tabId))
  history.go(-1)
  await arrived('/')
  // Listeners hear the push alone; neither the stopped step nor the way back is reported.
  expect(seen.mock.calls).toEqual([['push', '/', 'active']])
  // the forward entry made room for the new one: nothing was lost behind it
  expect(window.history.length).toBe(entries)
  window.history.back()
  await arrived('/een')
  expect(history.location.state).toEqual({ tabId: 'one' })
  // the app's, and that with the browser's button
  expect(ownSteps).toEqual([true, false])

  // A replace without a `tabId` is held up in the same way and arrives as a push.
  history.replace('/drie')
  expect(seen).toHaveBeenLastCalledWith('push', '/drie', 'active')
  unblock()
})

test('the first page can hold up a step back; one that nothing holds up leaves without a word', async () => {
  // An entry without the app's own state, which the new history numbers as place 0.
  window.history.pushState(null, '', '/eerste')
  let history = createBrowserHistory()
  const seen = vi.fn()
  history.listen(({ pathname }, action) => seen(action, pathname))
  history.replace('/eerste?week=2', { tabId: 'one' })
  const page = history.location
  seen.mockClear()
  const closeMenu = vi.fn()
  const open = () => {
    history.guardFirstPage()
    return history.block((location, action) =>
      action === 'pop' && location.state?.tabId === 'one' ? closeMenu : undefined,
    )
  }
  // Counted before the guard exists; opening the menu twice may add one entry in total.
  const entries = window.history.length

  for (const times of [1, 2]) {
    const stopBlocking = open()
    // This moves onto the guard, the same page once more below the first. The blocker is shown the
    // current location, so it recognises tab `one`; the browser is then sent forward again and the
    // menu closes.
    window.history.back()
    await vi.waitFor(() => expect(closeMenu).toHaveBeenCalledTimes(times))
    stopBlocking()
  }
  expect(history.location).toBe(page)
  expect([history.canGoBack, history.look(-1)]).toEqual([false, undefined])
  // one guard does for all menus, also after a reload
  leavePage()
  // A new history reads its place from the browser's saved entry, which says 1 with the first page
  // at 1. That is how it knows that a guard is already there.
  history = createBrowserHistory()
  history.listen(({ pathname }, action) => seen(action, pathname))
  open()()
  expect(window.history.length).toBe(entries + 1)
  expect(seen).not.toHaveBeenCalled()

  history.push('/tweede')
  expect(history.canGoBack).toBe(true)
  window.history.back()
  await vi.waitFor(() => expect(seen).toHaveBeenLastCalledWith('pop', '/eerste'))
  expect(history.canGoBack).toBe(false)

  // nothing lies below, as in an installed app
  seen.mockClear()
  // With `go` doing nothing, the final step out of the app leads nowhere, and the page stays on
  // the guard's entry.
  const leave = vi.spyOn(window.history, 'go').mockImplementation(() => {})
  history.replace('/eerste?week=3')
  window.history.back()
  await vi.waitFor(() => expect(leave).toHaveBeenCalledWith(-1))
  leave.mockRestore()
  expect(seen.mock.calls).toEqual([['replace', '/eerste']])
  // The guard still held the address from when it was made, `?week=2`; it is rewritten with the
  // current one before the app leaves.
  expect(window.location.search).toBe('?week=3')
  expect(history.canGoBack).toBe(false)
  history.push('/derde')
  expect(history.canGoBack).toBe(true)
  // The guard's entry now serves as the first page, at place 0, and the push lands on 1.
  expect(history.look(-1)?.search).toBe('?week=3')
  history.go(-1)
  await vi.waitFor(() => expect(seen).toHaveBeenLastCalledWith('pop', '/eerste'))
})

test('an address with two slashes at its start is that of the page, and not of another host', async () => {
  // The origin is written out because `//agenda` alone would be read as a host name.
  window.history.pushState(null, '', `${window.location.origin}//agenda?week=3`)
  const history = createBrowserHistory()
  expect(toHref(history.location)).toBe('/agenda?week=3')
  // as an opened menu does, which writes the page's own address
  history.guardFirstPage()
  expect(window.location.pathname).toBe('/agenda')
})
