// @vitest-environment jsdom
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ReactNode, useState } from 'react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { holdPageFor } from '@/core/actions/waitingForms'
import { useHistory } from '@/core/router/context'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { Hideable } from '../overlays/Hideable'
import { Popover } from '../overlays/Popover'
import { dropStrayPresses } from '../overlays/strayPresses'
import { clickAt, pressKeyAt } from '../overlays/testClicks'
import { renderInTheme } from '../primitives/renderInTheme'
import { growProgress } from './indefiniteProgress'
import { Modal, type ModalProps } from './Modal'
import { ProgressBar } from './ProgressBar'
import { useOwnClose } from './useOwnClose'
import { Window } from './Window'
import { useWindowContext } from './windowContext'

/**
 * getByRole throws unless exactly one accessible button has this name, so each click also checks
 * that its button is there and is not ambiguous.
 */
const click = (name: string) => userEvent.click(screen.getByRole('button', { name }))

/**
 * The open state lives outside the modal, so closing unmounts it. `onClose` comes after the spread
 * props and therefore replaces one that a test passes in.
 */
function ModalOfPage({ children, ...props }: ModalProps) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        Open
      </button>
      {isOpen && (
        <Modal {...props} onClose={() => setIsOpen(false)}>
          {children}
        </Modal>
      )}
    </>
  )
}

// The focus starts on the dialog itself, which is no tab stop, so the first Tab reaches the close
// button in the header. There are three stops and four Tabs: the last one has to come round from
// Save to the close button.
test('a modal takes the focus, keeps it and gives it back', async () => {
  renderInTheme(
    <ModalOfPage>
      <Window title="Shift">
        <input aria-label="Name" />
        <button type="button">Save</button>
      </Window>
    </ModalOfPage>,
  )
  await click('Open')
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Shift' }))
  const visited = []
  for (let step = 0; step < 4; step++) {
    await userEvent.tab()
    visited.push(document.activeElement)
  }
  const [name, save] = [screen.getByLabelText('Name'), screen.getByRole('button', { name: 'Save' })]
  const close = screen.getByRole('button', { name: '[close]' })
  expect(visited).toEqual([close, name, save, close])

  // Escape closes from a button but not from a text field, so the same key is pressed twice and
  // only the place of the focus differs.
  act(() => name.focus())
  await userEvent.keyboard('{Escape}')
  expect(screen.queryByRole('dialog'), 'someone who types does not lose the window').not.toBeNull()
  act(() => save.focus())
  await userEvent.keyboard('{Escape}')
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Open' }))
})

type Fate = 'disabled' | 'gone'

/**
 * Goes from 'open' to 'asked' to the given fate. The last step unmounts the modal and, in the same
 * update, disables or removes the button that opened it, so the focus can't simply go back there.
 * The label makes the section a region that the test can find.
 */
function Answer({ fate }: { fate: Fate }) {
  const [state, setState] = useState<Fate | 'open' | 'asked'>('open')
  return (
    <section aria-label="Answer">
      {state !== 'gone' && (
        <button type="button" disabled={state === 'disabled'} onClick={() => setState('asked')}>
          React
        </button>
      )}
      {state === 'asked' && (
        <Modal>
          <button type="button" onClick={() => setState(fate)}>
            Yes
          </button>
        </Modal>
      )}
    </section>
  )
}

test.each<Fate>(['disabled', 'gone'])(
  'the focus stays near a button that is %s after its window',
  async (fate) => {
    renderInTheme(<Answer fate={fate} />)
    await click('React')
    await click('Yes')
    // The section takes no focus by itself; it is the nearest box around the button that is still
    // in the page. The focus is handed back in a microtask after the modal has gone, hence the
    // wait.
    await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('region', { name: 'Answer' })))
  },
)

/**
 * The window stays mounted while its question is open, because `open` is truthy for both values.
 * Sure clears the state and so removes both modals in one update, together with the Delete button
 * to which the question would return the focus.
 */
function WindowWithQuestion() {
  const [open, setOpen] = useState<'window' | 'question'>()
  return (
    <>
      <button type="button" onClick={() => setOpen('window')}>
        Edit
      </button>
      {open === 'question' && (
        <Modal>
          <button type="button" onClick={() => setOpen(undefined)}>
            Sure
          </button>
        </Modal>
      )}
      {open && (
        <Modal>
          <button type="button" onClick={() => setOpen('question')}>
            Delete
          </button>
        </Modal>
      )}
    </>
  )
}

test('a window that goes together with its question gives the focus back to the page', async () => {
  renderInTheme(<WindowWithQuestion />)
  // The clicks have to run one after the other, since each button appears only through the click
  // before it.
  for (const name of ['Edit', 'Delete', 'Sure']) await click(name)
  // Nothing around Delete is left in the page, so the question finds no place for the focus. It
  // stays free for the window, whose own opener, Edit, is still there.
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Edit' })))
})

/**
 * Listens for Escape beside the hidden page. If the hidden modal still took the key, `onEscape`
 * would not be called.
 */
function Page({ onEscape }: { onEscape: () => void }) {
  useKeyboardShortcut('escape', onEscape)
  return <button type="button">Of the page</button>
}

test('a window of a hidden page is out of the way, and is back with the focus where it was', async () => {
  const onEscape = vi.fn()
  // Both states draw the same tree with another flag, so React keeps the modal and its input
  // mounted instead of making new ones.
  const tabs = (isHidden: boolean) => (
    <>
      <Hideable isHidden={isHidden}>
        <Modal>
          <Window title="Shift">
            <input aria-label="Name" />
          </Window>
        </Modal>
      </Hideable>
      <Page onEscape={onEscape} />
    </>
  )
  const { rerender } = renderInTheme(tabs(false))
  await userEvent.type(screen.getByLabelText('Name'), 'Bo')
  rerender(tabs(true))
  // Queries by role leave out what is hidden from assistive technology, so null here does not mean
  // that the dialog has left the document.
  expect(screen.queryByRole('dialog')).toBeNull()
  act(() => screen.getByText('Of the page').focus())
  await userEvent.keyboard('{Escape}')
  expect(onEscape).toHaveBeenCalledOnce()
  expect(document.activeElement).toBe(screen.getByText('Of the page'))

  rerender(tabs(false))
  screen.getByRole('dialog')
  // The input is uncontrolled: what was typed lives in its DOM node alone. Finding it by "Bo"
  // shows that the node has survived, and that the focus is back in it rather than on the dialog.
  expect(document.activeElement).toBe(screen.getByDisplayValue('Bo'))
})

// The modal mounts while its page is hidden, when Elsewhere has the focus, but the user then moves
// on to Back. Only on becoming visible may it note where the focus is to return, so the expected
// place is Back and not Elsewhere.
test('a window that opened in a hidden page leaves the focus where the user came back', async () => {
  const tabs = (isHidden: boolean, isOpen = true) => (
    <>
      <Hideable isHidden={isHidden}>{isOpen && <Modal>Not saved</Modal>}</Hideable>
      <button type="button">Elsewhere</button>
      <button type="button">Back</button>
    </>
  )
  const { rerender } = renderInTheme(tabs(true, false))
  await click('Elsewhere')
  rerender(tabs(true))
  await click('Back')
  rerender(tabs(false))
  expect(document.activeElement).toBe(screen.getByRole('dialog'))
  rerender(tabs(false, false))
  await waitFor(() => expect(document.activeElement).toBe(screen.getByText('Back')))
})

/**
 * Both windows are open from the start, with Two above One. Each `onClose` filters the list of its
 * own render, so two closings need a render between them.
 */
function TwoWindows() {
  const [open, setOpen] = useState(['One', 'Two'])
  return open.map((name) => (
    <Modal key={name} onClose={() => setOpen(open.filter((other) => other !== name))}>
      <Popover trigger={<button type="button">Menu of {name}</button>}>Rows</Popover>
    </Modal>
  ))
}

// The menu, window Two and window One each use up one step back while the address stays at /next;
// only the fourth step reaches /start. The widths cover a narrow and a wide screen.
test.each([390, 1400])('at %s pixels the way back leads out of menus and windows first', async (width) => {
  const { history } = renderInTheme(<TwoWindows />, { width })
  act(() => history.push('/next'))
  await click('Menu of Two')
  for (const place of ['OneTwo /next', 'One /next', ' /next', ' /start']) {
    act(() => history.go(-1))
    const windows = screen.queryAllByRole('dialog').map(({ textContent }) => textContent)
    // Puts the open windows and the path into one string, so a step that closes a window and also
    // leaves the page fails. With no window open it begins with the space.
    expect(`${windows.join('').replaceAll('Menu of ', '')} ${history.location.pathname}`).toBe(place)
  }
})

// `detail` is the click count of the event. The second click of the finger's row still says 1, so
// the count alone can't give the double click away there.
test.each([
  { device: 'a mouse', canHover: true, detail: 2 },
  { device: 'a finger', canHover: false, detail: 1 },
])(
  'the second click of a double one with $device doesn’t reach what the first has laid bare',
  ({ canHover, detail }) => {
    // The function that is returned runs when the test ends, so the filter doesn't reach into the
    // tests that follow.
    onTestFinished(dropStrayPresses())
    const onSend = vi.fn()
    renderInTheme(
      <>
        <button type="button" onClick={onSend}>
          Send
        </button>
        <TwoWindows />
      </>,
      { canHover },
    )
    // Neither click names a position, so both are at 0, 0: the second lands where the first one
    // was, but on another button.
    fireEvent.click(screen.getByText('Menu of Two'), { detail: 1 })
    fireEvent.click(screen.getByText('Send'), { detail })
    expect(onSend).not.toHaveBeenCalled()
    // Away from the earlier clicks, both clicks of a double one count, as they hit the same
    // button: two calls.
    fireEvent.click(screen.getByText('Send'), { detail: 1, clientX: 100 })
    fireEvent.click(screen.getByText('Send'), { detail, clientX: 100 })
    expect(onSend).toHaveBeenCalledTimes(2)
    // the first press there was on a button that was still disabled
    fireEvent.click(screen.getByText('Menu of Two'), { detail: 1 })
    // A count of 2 is not enough to drop a click. The one before it was at 0 and this one is at
    // 100, so it is let through as the third call.
    fireEvent.click(screen.getByText('Send'), { detail: 2, clientX: 100 })
    expect(onSend).toHaveBeenCalledTimes(3)
  },
)

/**
 * React keeps the same button element from step to step and changes only its label, so a quick
 * second tap would already answer the next step.
 */
function Steps({ onSend }: { onSend: () => void }) {
  const [step, setStep] = useState(1)
  return (
    <form>
      <button type="button" onClick={() => (step < 3 ? setStep(step + 1) : onSend())}>
        Step {step}
      </button>
    </form>
  )
}

test('a double tap leads one step on, as do three in a row, and one that comes later another one', () => {
  onTestFinished(dropStrayPresses())
  const onSend = vi.fn()
  renderInTheme(<Steps onSend={onSend} />, { canHover: false })
  const tap = (time: number) => clickAt(time, screen.getByRole('button'))
  // Only the first of these three moves on. The tap at 5400 is dropped too, although it comes 400
  // after the one that counted.
  tap(5000)
  tap(5200)
  tap(5400)
  screen.getByText('Step 2')
  // someone who knows the steps
  tap(5733)
  screen.getByText('Step 3')
  tap(5900)
  expect(onSend).not.toHaveBeenCalled()
  tap(6233)
  expect(onSend).toHaveBeenCalledOnce()
})

/**
 * When a row goes, the next one moves up into its place, so a second click there would close a row
 * that nobody chose.
 */
function Rows() {
  const [rows, setRows] = useState([1, 2, 3, 4, 5, 6])
  return rows.map((row) => (
    <button key={row} type="button" onClick={() => setRows(rows.filter((each) => each !== row))}>
      Close
    </button>
  ))
}

test('a double click closes one of several rows, and who goes on clicking there the next ones', () => {
  onTestFinished(dropStrayPresses())
  renderInTheme(<Rows />, { canHover: true })
  // The numbers are click counts, 250 apart in time. Six rows become five, the click with count 2
  // is dropped, and from count 3 on each click closes one more: 4, 3, 2.
  const left = [1, 2, 3, 3, 3].map((count, index) => {
    clickAt(5000 + index * 250, screen.getAllByText('Close')[0]!, count)
    return screen.getAllByText('Close').length
  })
  expect(left).toEqual([5, 5, 4, 3, 2])
})

test('a double click opens a menu, and Enter that is held down presses a button once', () => {
  onTestFinished(dropStrayPresses())
  const onSend = vi.fn()
  renderInTheme(
    <>
      <Popover trigger={<button type="button">Menu</button>}>Rows</Popover>
      <button type="button" onClick={onSend}>
        More
      </button>
      <textarea aria-label="Text" />
    </>,
  )
  const [menu, more, text] = [
    screen.getByText('Menu'),
    screen.getByText('More'),
    screen.getByLabelText('Text'),
  ]
  clickAt(10_000, menu)
  // The second click must not close the menu again, which the lookup of its rows checks.
  clickAt(10_450, menu, 2)
  screen.getByText('Rows')
  clickAt(20_000, more)
  clickAt(20_150, more, 2)
  // Both clicks count here, since the first one has changed nothing under the pointer.
  expect(onSend).toHaveBeenCalledTimes(2)
  // fireEvent returns false if a handler prevented the default, so true means that the key press
  // was let through.
  const press = (element: Element, repeat: boolean) => fireEvent.keyDown(element, { key: 'Enter', repeat })
  // The repeat in the text field is stopped as well, because Enter went down on the button and is
  // still the same press.
  expect([press(more, false), press(more, true), press(text, true)]).toEqual([true, false, false])
  fireEvent.keyDown(more, { key: 'Tab' })
  // Here Enter goes down in the text field itself, so holding it may repeat.
  expect([press(text, false), press(text, true)], 'new lines').toEqual([true, true])
})

test.each(['Enter', ' '])('pressed twice, "%s" answers nothing that the first press has opened', (key) => {
  onTestFinished(dropStrayPresses())
  renderInTheme(
    <>
      <button type="button">Delete</button>
      <button type="button">Yes</button>
      <input aria-label="One" />
      <input aria-label="Two" />
      <Rows />
    </>,
  )
  const [remove, yes] = [screen.getByText('Delete'), screen.getByText('Yes')]
  const [one, two] = [screen.getByLabelText('One'), screen.getByLabelText('Two')]
  // Each entry is a time, an element and, where it differs from the tested key, another key. The
  // result tells for each press whether it was let through.
  const press = (...presses: [time: number, element: Element, key?: string][]) =>
    presses.map(([time, element, other = key]) => pressKeyAt(time, element, other))
  // The presses at 1150 and 1300 follow too closely on the one that may have opened the question;
  // the one at 1700 comes after a pause of 400.
  expect(press([1000, remove], [1150, yes], [1300, yes], [1700, yes])).toEqual([true, false, false, true])
  // A Tab in between shows that the user moved on deliberately, so the press at 3200 counts
  // despite the short time.
  expect(press([3000, remove], [3100, remove, 'Tab'], [3200, yes]), 'went on').toEqual([true, true, true])
  expect(press([5000, one], [5150, two]), 'from field to field').toEqual([true, true])
  const rows = screen.getAllByText('Close').slice(0, 4)
  const closed = press(...rows.map((row, index): [number, Element] => [7000 + index * 200, row]))
  // Only the second press is dropped, being the first on another button; whoever keeps going at
  // the same pace gets through from the third on.
  expect(closed, 'row after row').toEqual([true, false, true, true])
})

test('who goes on typing answers no window that has come over the text', () => {
  onTestFinished(dropStrayPresses())
  renderInTheme(
    <>
      <input aria-label="Text" />
      <input aria-label="Switch" type="checkbox" />
      <Modal>
        <input aria-label="Own text" />
        <button type="button">Yes</button>
      </Modal>
    </>,
  )
  const [text, toggle, ownText, yes] = [
    screen.getByLabelText('Text'),
    screen.getByLabelText('Switch'),
    screen.getByLabelText('Own text'),
    screen.getByText('Yes'),
  ]
  pressKeyAt(1000, text, 'a')
  // The keys follow each other every 400, from 1400 to 3000, as in ongoing typing. Only the space
  // and Enter would press the button, so only these two are stopped, even 2000 after the last key
  // in the text field.
  const typed = ['n', ' ', 'Shift', 'B', 'Enter'].map((key, index) =>
    pressKeyAt(1400 + index * 400, yes, key),
  )
  expect(typed).toEqual([true, false, true, true, false])
  // This Enter comes 1100 after the previous key, long enough to count as an answer.
  expect(pressKeyAt(4100, yes, 'Enter'), 'after a look at it').toBe(true)
  // Typing in the window's own field, or a key on a checkbox, is no text that the window has
  // interrupted, so the next key on Yes counts.
  pressKeyAt(6000, ownText, 'a')
  expect(pressKeyAt(6400, yes, ' '), 'in the window').toBe(true)
  pressKeyAt(8000, toggle, ' ')
  expect(pressKeyAt(8500, yes, ' '), 'asked by a switch').toBe(true)
})

test.each([
  { props: {}, closes: false },
  { props: { enableClickOnBlockerToClose: true }, closes: true },
])('a click beside the window closes: $closes', async ({ props, closes }) => {
  // React passes clicks up the component tree, so a click in the modal would also reach the row
  // unless the modal stops it.
  const onRowClick = vi.fn()
  renderInTheme(
    // biome-ignore lint/a11y: a row of a list, with its own modal
    <div onClick={onRowClick}>
      <Modal {...props}>
        <Window>Text</Window>
      </Modal>
    </div>,
  )
  fireEvent.click(screen.getByText('Text'))
  expect(screen.queryByRole('dialog')).not.toBeNull()
  fireEvent.click(screen.getByTestId('dimmer'))
  // No `onClose` is given, so in the closing case the modal has to take itself away.
  expect(screen.queryByRole('dialog') === null).toBe(closes)
  expect(onRowClick).not.toHaveBeenCalled()
})

/**
 * Without an `isLoading` prop the second button sets false, which has to override a window whose
 * own prop says true.
 */
function Content({ error, isLoading }: { error?: ReactNode; isLoading?: boolean }) {
  const context = useWindowContext()
  return (
    <>
      <button type="button" onClick={() => context?.setError(error)}>
        Set error
      </button>
      <button type="button" onClick={() => context?.setIsLoading(isLoading ?? false)}>
        Set loading
      </button>
    </>
  )
}

/**
 * The wait is registered under the page's history, the same key by which useCloseWhenSent looks
 * for waiting forms.
 */
function SaveButton({ wait }: { wait: Promise<unknown> }) {
  const history = useHistory()
  return (
    <button type="button" onClick={() => void holdPageFor(history, wait)}>
      Save
    </button>
  )
}

test('a window that is closed while its form waits to be sent stays until it is', async () => {
  // The promise runs its callback at once, so `send` is already the real resolver before anything
  // is drawn.
  let send = () => {}
  const wait = new Promise<void>((resolve) => {
    send = resolve
  })
  renderInTheme(
    <ModalOfPage>
      <Window title="Shift">
        <SaveButton wait={wait} />
      </Window>
    </ModalOfPage>,
  )
  await click('Open')
  await click('Save')
  await click('[close]')
  expect(screen.queryByRole('dialog')).not.toBeNull()
  send()
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
})

test('a window that was closed during its save closes no other when that ends', () => {
  const close = vi.fn()
  const { result, rerender, unmount } = renderHook((isOpen: boolean) => useOwnClose(isOpen, close), {
    initialProps: true,
  })
  // Keeps the closer of the first opening, as a save that is still running would.
  const closeAfterSave = result.current
  // The same value again is still the same opening, so the kept closer works.
  rerender(true)
  closeAfterSave()
  expect(close).toHaveBeenCalledOnce()

  // The value is true again afterwards, but each change has made a new opening, and the closer
  // compares openings rather than values. The old one does nothing, while the current one closes.
  rerender(false)
  rerender(true)
  closeAfterSave()
  expect(close).toHaveBeenCalledOnce()
  result.current()
  expect(close).toHaveBeenCalledTimes(2)
  unmount()
  // Unmounting clears the opening, so even the latest closer has no effect.
  result.current()
  expect(close).toHaveBeenCalledTimes(2)
})

test('what the content says of itself wins over the props of its window', async () => {
  renderInTheme(
    <Window error="From the window" isLoading>
      <Content error="From the content" />
    </Window>,
  )
  expect(screen.getByRole('alert').textContent).toBe('From the window')
  expect(screen.queryByRole('progressbar')).not.toBeNull()
  await click('Set error')
  expect(screen.getByRole('alert').textContent).toBe('From the content')
  await click('Set loading')
  expect(screen.queryByRole('progressbar')).toBeNull()
})

test('an endless progress bar fills, and begins again', () => {
  // 0.5 of a 150 ms step in 1500 ms adds 0.05 to 0.12.
  expect(growProgress(0.12, 1.5, 0.5)).toBeCloseTo(0.17)
  // A full step would add 0.12 and reach 1.11; the cap at exactly 1 is what lets the next call
  // recognise a full bar and start again at 0.01.
  expect(growProgress(0.99, 1.25, 1)).toBe(1)
  expect(growProgress(1, 1.25, 1)).toBe(0.01)
})

test('a progress bar with an end shows its share', () => {
  renderInTheme(<ProgressBar min={0} max={10} value={5} indefinite={false} />)
  const bar = screen.getByRole('progressbar')
  // Assistive technology gets the raw value, 5, while the drawn bar is scaled to its share of the
  // range, 5 / 10.
  expect(bar.getAttribute('aria-valuenow')).toBe('5')
  expect((bar.firstChild as HTMLElement).style.transform).toBe('scaleX(0.5)')
})
