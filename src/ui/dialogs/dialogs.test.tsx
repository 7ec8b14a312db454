// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, onTestFinished, test, vi } from 'vitest'
import type { DialogProps } from '../actions/action'
import { dropStrayPresses } from '../overlays/strayPresses'
import { renderInTheme } from '../primitives/renderInTheme'
import { Dialog } from './Dialog'
import { useOfferHelp } from './offeredHelp'
import { useDialog } from './useDialog'

const pressEnter = () => userEvent.keyboard('{Enter}')
/**
 * Puts the focus on the last dialog itself, so that Enter reaches no button and the dialog's own
 * handling has to answer.
 */
const leaveButton = () => act(() => screen.getAllByRole('dialog').at(-1)?.focus())

// The results list value, key, index and label. The first row gives no buttons and so gets the
// default Confirm. Labels in brackets are translated keys; "Everyone" comes from an object and
// stays as written.
test.each<{ buttons?: DialogProps['buttons']; press: string; result: unknown[] }>([
  { press: '[ok]', result: [true, 'Confirm', 0, '[ok]'] },
  {
    buttons: ['Delete', 'CancelDelete'],
    press: '[yes-delete]',
    result: [true, 'Delete', 0, '[yes-delete]'],
  },
  { buttons: ['Delete', 'CancelDelete'], press: '[no]', result: [false, 'CancelDelete', 1, '[no]'] },
  {
    buttons: [{ key: 'all', label: 'Everyone', value: 'all' }, 'No'],
    press: 'Everyone',
    result: ['all', 'all', 0, 'Everyone'],
  },
])('the button $press answers', async ({ buttons, press, result }) => {
  // What dropStrayPresses returns runs as the cleanup, so the filter doesn't outlast this test.
  onTestFinished(dropStrayPresses())
  const onResult = vi.fn()
  renderInTheme(<Dialog message="Sure?" buttons={buttons} onResult={onResult} />)
  expect(screen.queryByRole('dialog', { name: 'Sure?' }), 'the message names it').not.toBeNull()
  const button = screen.getByRole('button', { name: press })
  // A detail of 2 marks the second click of a double click, which may land on a dialog that the
  // first one opened.
  fireEvent.click(button, { detail: 2 })
  expect(onResult, 'the click that opened it was a double one').not.toHaveBeenCalled()
  await userEvent.click(button)
  expect(onResult).toHaveBeenCalledExactlyOnceWith(...result)
})

test('Enter presses the focused button, and elsewhere agrees', async () => {
  const onResult = vi.fn()
  renderInTheme(<Dialog message="Sure?" buttons={['Yes', 'No']} onResult={onResult} />)
  // The primary button has the focus from the start because Enter is allowed to confirm.
  expect(document.activeElement).toBe(screen.getByRole('button', { name: '[yes]' }))
  act(() => screen.getByRole('button', { name: '[no]' }).focus())
  await pressEnter()
  // One call only: the button answers with its four values, and the shortcut stays out of it.
  expect(onResult.mock.calls).toEqual([[false, 'No', 1, '[no]']])
  leaveButton()
  await pressEnter()
  // Away from the buttons, Enter gives a bare true, without key, index or label.
  expect(onResult.mock.calls[1]).toEqual([true])
})

test('where Enter may not agree, no second press of it does', async () => {
  const onResult = vi.fn()
  // With this prop the primary button gets no automatic focus either, so an Enter that follows the
  // one that opened the dialog finds nothing to press.
  renderInTheme(<Dialog message="Sure?" buttons={['Delete']} onResult={onResult} disableEnterToConfirm />)
  await pressEnter()
  expect(onResult).not.toHaveBeenCalled()
})

// Runs with and without a title. The answer is false alone, as it comes from closing the modal and
// not from the button CancelDelete, which would add its key, index and label.
test.each([undefined, 'With a title'])('Escape says no, once: %s', async (title) => {
  const onResult = vi.fn()
  renderInTheme(
    <Dialog message="Sure?" title={title} buttons={['Delete', 'CancelDelete']} onResult={onResult} />,
  )
  await userEvent.keyboard('{Escape}')
  expect(onResult).toHaveBeenCalledExactlyOnceWith(false)
})

test('only the topmost dialog hears Enter, and not from a key that is held down', async () => {
  const [lower, upper] = [vi.fn(), vi.fn()]
  renderInTheme(
    <>
      <Dialog message="Lower" onResult={lower} />
      <Dialog message="Upper" onResult={upper} />
    </>,
  )
  const button = screen.getAllByRole('button', { name: '[ok]' })[1]!
  // fireEvent returns false when the default was prevented. A held key thus neither presses the
  // focused button nor answers, which the single call to upper confirms further down.
  expect(fireEvent.keyDown(button, { key: 'Enter', repeat: true }), 'the press is held back').toBe(false)
  leaveButton()
  await pressEnter()
  expect(upper).toHaveBeenCalledExactlyOnceWith(true)
  expect(lower).not.toHaveBeenCalled()
})

test("Enter runs the first button's own action, which leaves the dialog open", async () => {
  const [onAction, onResult] = [vi.fn(), vi.fn()]
  // The label sits inside the action, since an own action replaces everything else about the
  // button.
  const button = { key: 'save', action: { label: 'Save', onAction } }
  renderInTheme(<Dialog message="Sure?" buttons={[button, 'Cancel']} onResult={onResult} />)
  leaveButton()
  await pressEnter()
  expect(onAction).toHaveBeenCalledOnce()
  expect(onResult).not.toHaveBeenCalled()
})

/**
 * Stands in for a help button: it shows nothing and only reports that help is on offer.
 */
function HelpButton() {
  useOfferHelp(true)
  return null
}

// The caller's title "Mine" gives way to the error title. The hint about help appears only once
// something offers it.
test('an error dialog keeps its title; its window and modal follow the caller', async () => {
  const [onResult, onClose] = [vi.fn(), vi.fn()]
  const dialog = <Dialog message="Broken" title="Mine" isError onResult={onResult} modal={{ onClose }} />
  const { rerender } = renderInTheme(dialog)
  expect(screen.queryByText('[hint]'), 'there is no button to point to').toBeNull()
  rerender(
    <>
      {dialog}
      <HelpButton />
    </>,
  )
  screen.getByRole('dialog', { name: '[title]' })
  screen.getByText('[hint]')
  await userEvent.keyboard('{Escape}')
  // The onClose in the modal props takes the place of the dialog's own, so Escape no longer
  // answers false through onResult.
  expect(onClose).toHaveBeenCalledOnce()
  expect(onResult).not.toHaveBeenCalled()
})

/**
 * One click asks two questions without waiting in between. Each answer is added when its promise
 * settles, so the list also shows the order.
 */
function Asker({ answers }: { answers: unknown[] }) {
  const { showDialog, dialogPortal } = useDialog()
  const ask = async (props?: DialogProps) => answers.push(await showDialog(props))
  return (
    <>
      <button type="button" onClick={() => [ask(), ask({ message: 'Really?' })]}>
        Ask
      </button>
      {dialogPortal}
    </>
  )
}

test('a new question of the same component answers the open one', async () => {
  const answers: unknown[] = []
  renderInTheme(<Asker answers={answers} />)
  await userEvent.click(screen.getByRole('button', { name: 'Ask' }))
  // The first question was answered false as soon as the second took its place, before anyone
  // pressed a button.
  expect(answers).toEqual([false])
  screen.getByText('Really?')
  await pressEnter()
  // Enter answers only the question still open, and the portal is empty afterwards.
  expect(answers).toEqual([false, true])
  expect(screen.queryByRole('dialog')).toBeNull()
})
