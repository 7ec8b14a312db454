// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { KeyboardShortcutHint } from './KeyboardShortcutHint'
import { KeyLayerContext, useKeyLayer } from './keyLayers'
import { matchesShortcut } from './shortcuts'
import { useClickHandler } from './useClickHandler'
import { useKeyboardShortcut } from './useKeyboardShortcut'

// Every modifier has to agree, not just the named ones: "ctrl.k" fails while Shift is down because
// the event says shift and the shortcut doesn't. The order of the parts is free. "ctrl.ArrowUp"
// fails for another reason: only the event's key is shortened, so "up" is compared with "ArrowUp".
test.each<[string, KeyboardEventInit, boolean]>([
  ['ctrl.k', { key: 'k', ctrlKey: true }, true],
  ['ctrl.k', { key: 'K', ctrlKey: true, shiftKey: true }, false],
  ['shift.k', { key: 'K', shiftKey: true }, true],
  ['up', { key: 'ArrowUp' }, true],
  ['ctrl.ArrowUp', { key: 'ArrowUp', ctrlKey: true }, false],
  ['f.shift.meta', { key: 'F', shiftKey: true, metaKey: true }, true],
])('%s against %o', (shortcut, init, expected) => {
  expect(matchesShortcut(shortcut, new KeyboardEvent('keydown', init))).toBe(expected)
})

/**
 * Takes one key that fields are often left with and one arrow, so that both a shortcut list and
 * the shortened arrow name are exercised.
 */
function Listener({ onKey, allowInInputs }: { onKey: () => unknown; allowInInputs?: boolean }) {
  useKeyboardShortcut(['escape', 'down'], onKey, { allowInInputs })
  return null
}

test('keys typed in a field are left alone unless asked for, and false keeps the browser’s action', () => {
  const shy = vi.fn()
  const bold = vi.fn(() => false)
  render(
    <>
      <Listener onKey={shy} />
      <Listener onKey={bold} allowInInputs />
      <input />
    </>,
  )
  // fireEvent returns false once a listener has prevented the action. The first listener skips the
  // field and the second returns false, so the result stays true.
  expect(fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Escape' })).toBe(true)
  expect([shy, bold].map((listener) => listener.mock.calls.length)).toEqual([0, 1])
  // On the body both run. The first mock returns undefined, which isn't false, so the action is
  // prevented although the second listener declines.
  expect(fireEvent.keyDown(document.body, { key: 'ArrowDown' })).toBe(false)
  expect([shy, bold].map((listener) => listener.mock.calls.length)).toEqual([1, 2])
})

/**
 * The listener names no layer itself: it takes the one from the context around it, as a menu's
 * content would.
 */
function Layer({ isOpen, onKey, children }: { isOpen: boolean; onKey: () => void; children?: ReactNode }) {
  const layer = useKeyLayer(isOpen)
  return (
    <KeyLayerContext value={layer}>
      <Listener onKey={onKey} />
      {children}
    </KeyLayerContext>
  )
}

test('only the topmost open layer gets a key', () => {
  const [page, menu, dialog] = [vi.fn(), vi.fn(), vi.fn()]
  const layers = (isDialogOpen: boolean) => (
    <>
      <Listener onKey={page} />
      <Layer isOpen onKey={menu} />
      {isDialogOpen && <Layer isOpen onKey={dialog} />}
    </>
  )
  // Effects of siblings run in order, so the dialog is pushed after the menu and ends up topmost.
  const { rerender } = render(layers(true))
  fireEvent.keyDown(document.body, { key: 'Escape' })
  // Unmounting the dialog runs its cleanup, which leaves the menu last in the list. The page's
  // listener has the layer null and would match only with no layer open.
  rerender(layers(false))
  fireEvent.keyDown(document.body, { key: 'Escape' })
  expect([page, menu, dialog].map((listener) => listener.mock.calls.length)).toEqual([0, 1, 1])
})

function Control(props: Parameters<typeof useClickHandler>[0]) {
  return (
    <button type="button" onClick={useClickHandler(props)}>
      control
    </button>
  )
}

test('a control leads to its route, also by its shortcut, and to a new tab when asked', () => {
  const { history, rerender } = renderInTheme(<Control linkTo="/a" keyboardShortcut="ctrl.a" />)
  fireEvent.keyDown(document.body, { key: 'a', ctrlKey: true })
  expect(history.location.pathname).toBe('/a')
  rerender(<Control linkTo="/b" openLinkInNewTab />)
  fireEvent.click(screen.getByRole('button'))
  // The tab id is freshly made for each push, so only its type can be checked.
  expect(history.location).toMatchObject({ pathname: '/b', state: { tabId: expect.any(String) } })
})

test('an address that holds a script is not followed', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const script = ['javascript', 'alert(1)'].join(':')
  const { rerender } = renderInTheme(<Control href={script} openLinkInNewWindow />)
  fireEvent.click(screen.getByRole('button'))
  expect(open).not.toHaveBeenCalled()
  // An ordinary address does reach the spy, which shows that the silence before came from the
  // address and not from the setup.
  rerender(<Control href="https://example.com/" openLinkInNewWindow />)
  fireEvent.click(screen.getByRole('button'))
  expect(open).toHaveBeenCalledWith('https://example.com/', '_blank', 'noopener')
})

test('the key caps of alternatives', () => {
  const { container } = renderInTheme(<KeyboardShortcutHint keys={['meta.shift.f', 'escape']} />)
  // One cap each for meta, shift, f and escape; meta shows as an icon, so the text has nothing
  // before its first plus.
  expect(container.querySelectorAll('kbd')).toHaveLength(4)
  expect(container.querySelector('[data-icon=windows]')).not.toBeNull()
  expect(container.textContent).toContain('+ shift+f/escape')
})
