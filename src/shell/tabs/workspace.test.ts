/*
 * Tests the workspace on a memory history, with tabs that are new or restored from a stored state.
 * The first test makes random moves in both the workspace and a simple model, and compares the two
 * after each move. The others each follow one course of events: reopening, stepping back,
 * reloading, disconnecting, maximising and opening a tab. Most begin with `open`, which also
 * connects the workspace; those that test the connection itself do so by hand.
 */
import { expect, test } from 'vitest'
import { createMemoryHistory, type RouterHistory } from '@/core/router/history'
import { toHref } from '@/core/router/location'
import { getTrail } from '../routes/trail'
import type { OpenTabsState } from './openTabs'
import { createWorkspace } from './workspace'

function open(address: string, stored?: OpenTabsState) {
  const browser = createMemoryHistory(address)
  const workspace = createWorkspace(browser, stored)
  const disconnect = workspace.connect()
  return { browser, workspace, disconnect, ...workspace.operations }
}

/**
 * The tab's id travels in the state of the browser's entry, so this shows both whose entry it is
 * and its address.
 */
const shownPlace = ({ location }: RouterHistory) => `${location.state?.tabId} ${toHref(location)}`

/** What a workspace must come down to: a list of visits, and where each tab is. */
function createModel(firstId: string) {
  const places = new Map([[firstId, '/0']])
  const model = { order: [firstId], active: firstId, visits: [{ id: firstId, at: '/0' }], now: 0 }
  function arrive() {
    const { id, at } = model.visits[model.now]!
    // Going back to a visit of a closed tab opens that tab again, at the end of the row.
    if (!model.order.includes(id)) model.order.push(id)
    model.active = id
    places.set(id, at)
  }
  function visit(id: string, at: string) {
    // A new visit drops those ahead: at the first of three, `now` becomes 1, one visit is kept and
    // the new one comes second.
    model.visits = [...model.visits.slice(0, ++model.now), { id, at }]
    arrive()
  }
  function replace(at: string) {
    model.visits[model.now] = { id: model.active, at }
    arrive()
  }
  function step(steps: number) {
    // A step past either end stops there: from the second of three visits, two steps on would be 3
    // and becomes 2.
    model.now = Math.min(Math.max(model.now + steps, 0), model.visits.length - 1)
    arrive()
  }
  function show(id: string) {
    // Showing another tab counts as a new visit to the place where it was, not as a step back;
    // showing the active one changes nothing.
    if (id !== model.active) visit(id, places.get(id)!)
  }
  return Object.assign(model, { places, visit, replace, step, show })
}

function createRandom(seed: number) {
  let value = seed
  return (below: number) => {
    // The same seed gives the same moves, so a failure can be repeated. The product stays under
    // 2^53 and is therefore exact: seed 1 gives 48271, which below 5 is 1.
    value = (value * 48271) % 2147483647
    return value % below
  }
}

test('whatever happens, each navigation ends in one tab and the address is that of the active one', () => {
  for (let seed = 1; seed <= 60; seed++) {
    const random = createRandom(seed)
    const { browser, workspace, ...operations } = open('/0')
    const model = createModel(workspace.getState().activeTab.id)
    for (let step = 0; step < 80; step++) {
      // Five paths recur while the step number keeps each address different, so a visit can't be
      // mistaken for another to the same path.
      const at = `/${random(5)}?step=${step}`
      const { tabs, activeTab } = workspace.getState()
      const tab = tabs[random(tabs.length)]!
      const moves: (() => void)[] = [
        () => {
          activeTab.history.push(at)
          model.visit(activeTab.id, at)
        },
        () => {
          activeTab.history.replace(at)
          model.replace(at)
        },
        () => {
          // from a menu outside the tabs; a replaced entry would lose the tab's last place
          browser[random(2) ? 'push' : 'replace'](at)
          model.visit(activeTab.id, at)
        },
        () => {
          tab.history.push(at, { tabId: `new-${step}` })
          model.visit(`new-${step}`, at)
        },
        () => {
          // a form in a hidden tab that finishes late
          if (tab === activeTab) return
          // Only the hidden tab's own place may change: the model gets no visit, and the browser
          // must stay where it is.
          tab.history.push(at)
          model.places.set(tab.id, at)
        },
        () => {
          // From -2 to 2; with 0 the model is left alone.
          const steps = random(5) - 2
          browser.go(steps)
          if (steps) model.step(steps)
        },
        () => {
          operations.activateTab(tab)
          model.show(tab.id)
        },
        () => {
          const index = model.order.indexOf(tab.id)
          const isClosed = operations.closeTab(tab)
          expect(isClosed).toBe(model.order.length > 1)
          if (!isClosed) return
          // Closing the active tab shows its left neighbour, or the second tab when the first is
          // closed. This comes before the removal below, as the index counts the closed tab too.
          if (tab === activeTab) model.show(model.order[index - 1] ?? model.order[1]!)
          model.order.splice(index, 1)
        },
        () => {
          const index = random(tabs.length)
          operations.moveTab(tab.id, index)
          // Taken out first, then put in: the index is the tab's final place, whichever way it
          // moves.
          model.order.splice(model.order.indexOf(tab.id), 1)
          model.order.splice(index, 0, tab.id)
        },
      ]
      moves[random(moves.length)]!()
      expect(workspace.describe(), `seed ${seed}, step ${step}`).toEqual({
        tabs: model.order.map((id) => ({ id, location: model.places.get(id) })),
        activeTabId: model.active,
      })
      expect(shownPlace(browser)).toBe(`${model.active} ${model.places.get(model.active)}`)
    }
  }
})

const stored = {
  tabs: [{ id: 'a', location: '/een' }, { id: 'b', location: '/twee?x=1' }, { id: 'c' }],
  activeTabId: 'a',
}

// An address that a stored tab has leads to that tab, and `/` to the one stored without a
// location. `/twee` lacks the query of tab b, so it gets a fourth tab with an id of its own.
test.each([
  ['/twee?x=1', ['a', 'b', 'c'], 'b'],
  ['/', ['a', 'b', 'c'], 'c'],
  ['/twee', ['a', 'b', 'c', expect.any(String)], expect.any(String)],
])('reopened at %s, the stored tabs are back', (address, ids, activeId) => {
  const { workspace, browser } = open(address, stored)
  const { tabs, activeTab } = workspace.getState()
  expect(tabs.map(({ id }) => id)).toEqual(ids)
  expect(activeTab.id).toEqual(activeId)
  expect(shownPlace(browser)).toBe(`${activeTab.id} ${address}`)
})

test('a bookmark of a page leads to the tab that shows a view of it', () => {
  const tabs = [
    { id: 'a', location: '/een' },
    { id: 'b', location: '/twee?view=4' },
  ]
  // Here only `view` differs from the stored address, and tab b is taken, unlike with `x` above.
  // No active tab is stored, so the address alone decides.
  const { workspace, browser } = open('/twee', { tabs })
  workspace.connect()
  expect(workspace.describe()).toMatchObject({ tabs: [tabs[0], { id: 'b' }], activeTabId: 'b' })
  expect(browser.location.state?.tabId).toBe('b')
})

test('stepping back on a page returns to its own last place, also after a look at another tab', () => {
  const { workspace, browser, activateTab } = open('/lijst')
  const [first] = workspace.getState().tabs
  first!.history.push('/lijst/1')
  first!.history.push('/lijst/1/wijzigen')
  browser.push('/elders', { tabId: 'other' })
  activateTab(first!)
  // The browser's previous entry is now `/elders` of the other tab, but the step has to end at
  // this tab's own previous place.
  first!.history.go(-1)
  expect(shownPlace(browser)).toBe(`${first!.id} /lijst/1`)
  first!.history.go(-1)
  expect(shownPlace(browser)).toBe(`${first!.id} /lijst`)
})

test('after a reload, too, a page that was gone back to leads on to what lies before it', () => {
  const { browser, workspace, disconnect } = open('/lijst')
  for (const path of ['/lijst/1/wijzigen', '/elders']) workspace.getState().activeTab.history.push(path)
  disconnect()
  // Only each tab's id and location survive the reload, not its trail; the browser still has all
  // three entries.
  const reloaded = createWorkspace(browser, workspace.describe())
  reloaded.connect()
  const { history } = reloaded.getState().activeTab
  // The new trail knows `/elders` alone, so it starts again at `/lijst/1/wijzigen`. The next step
  // finds nothing in it and relies on the browser's history.
  browser.go(-1)
  history.go(-1)
  expect(toHref(browser.location)).toBe('/lijst')
  expect(history.canGoBack).toBe(false)
})

test('a page that navigates before the workspace follows the browser is not forgotten', () => {
  const browser = createMemoryHistory('/')
  const workspace = createWorkspace(browser)
  workspace.getState().activeTab.history.replace('/dashboard')
  // as strict mode does
  workspace.connect()()
  // Connecting anew must find the tab where its page had gone, without making a second one.
  workspace.connect()
  const { tabs, activeTab } = workspace.getState()
  expect(tabs).toHaveLength(1)
  expect(toHref(activeTab.history.location)).toBe('/dashboard')
})

test('a page that is answered after its user has left moves nobody', () => {
  const { browser, workspace, disconnect } = open('/vacatures/aanmaken')
  const { history } = workspace.getState().activeTab
  disconnect()
  browser.replace('/')
  // The tab's history can still be called after the disconnect, but neither the push nor the step
  // back may reach the browser.
  history.push('/vacatures/14')
  history.go(-1)
  expect(toHref(browser.location)).toBe('/')
})

test('only another path ends the maximised view; a move past the end is a move to the end', () => {
  const { workspace, browser, setIsMaximized, moveTab, closeCurrentTab } = open('/een', stored)
  setIsMaximized((isMaximized) => !isMaximized)
  // Another query on the same path keeps the view maximised.
  browser.push('/een?datum=morgen')
  expect(workspace.getState().isMaximized).toBe(true)
  browser.push('/twee')
  expect(workspace.getState().isMaximized).toBe(false)

  expect(moveTab('a', 99)).toBe(true)
  // Tab a is already last of three, so nothing moves and the answer is false.
  expect(moveTab('a', 2)).toBe(false)
  expect(workspace.getState().tabs.map(({ id }) => id)).toEqual(['b', 'c', 'a'])
  closeCurrentTab()
  expect(workspace.getState().activeTab.id).toBe('c')
})

test('who opens a tab comes from another page', () => {
  const { browser, workspace } = open('/0')
  // Looks up the active tab at each call, since the push below makes another tab the active one.
  const readArrival = () => getTrail(workspace.getState().activeTab.history).arrival
  expect(readArrival()).toBeUndefined()
  browser.push('/1', { tabId: 'new' })
  expect(readArrival()).toBe('push')
})
