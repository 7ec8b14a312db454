// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { FeedbackProvider } from '../feedback/FeedbackProvider'
import { renderInTheme } from '../primitives/renderInTheme'
import { ActionButton } from './ActionButton'
import { ActionIconButton } from './ActionIconButton'
import { ActionContext } from './context'

// The `context` prop goes before the `ActionContext` around the button: the label says Anna, not
// Bo. The button's own `onClick` is dropped, because the action's handlers are spread after the
// props.
test('a control shows and runs its action for its own context, once at a time', async () => {
  let finish: (value: unknown) => void = () => {}
  const onAction = vi.fn(() => new Promise((resolve) => (finish = resolve)))
  const onExecuted = vi.fn()
  const ownClick = vi.fn()
  const action = { label: ({ name }: { name: string }) => `Call ${name}`, onAction }
  renderInTheme(
    <ActionContext value={{ name: 'Bo' }}>
      <ActionButton action={action} context={{ name: 'Anna' }} onExecuted={onExecuted} onClick={ownClick} />
    </ActionContext>,
  )
  const button = screen.getByRole('button', { name: 'Call Anna' })
  fireEvent.click(button)
  // The promise is still open at this second click, so it must not start another run.
  fireEvent.click(button)
  await act(async () => finish(5))
  expect(onAction).toHaveBeenCalledExactlyOnceWith({ name: 'Anna' }, expect.anything())
  expect(onExecuted).toHaveBeenCalledWith(5, { name: 'Anna' }, action)
  expect(ownClick).not.toHaveBeenCalled()
})

test.each([
  { Control: ActionButton, kind: 'a button' },
  { Control: ActionIconButton, kind: 'an icon button' },
])(
  '$kind has the focus while it runs, and again after the dialog that says what went wrong',
  async ({ Control }) => {
    // Replaced by the promise's `reject` once the action runs, so the test decides when it fails.
    let fail = (_: string) => {}
    const action = { label: 'Save', onAction: () => new Promise((_, reject) => (fail = reject)) }
    renderInTheme(
      <FeedbackProvider>
        <Control action={action} />
      </FeedbackProvider>,
    )
    const button = screen.getByRole('button', { name: 'Save' })
    await userEvent.click(button)
    expect(document.activeElement).toBe(button)
    // Still running here. The button may not be disabled meanwhile, as a disabled one can't keep
    // the focus.
    expect(button).toHaveProperty('disabled', false)
    await act(async () => fail('Not saved'))
    screen.getByText('Not saved')
    // Closes the dialog with the message, after which the focus has to return to the button.
    await userEvent.keyboard('{Escape}')
    expect(screen.queryByRole('dialog')).toBeNull()
    expect(document.activeElement).toBe(button)
  },
)

test('an icon button runs on each of its triggers, for the context around it', () => {
  const onAction = vi.fn()
  // Without a label the button is named by the title, and without an icon it falls back on
  // "question".
  const action = { title: 'Help', trigger: ['onClick', 'onFocus'], onAction }
  const { container } = renderInTheme(
    <ActionContext value="around">
      <ActionIconButton action={action} />
    </ActionContext>,
  )
  const button = screen.getByRole('button', { name: 'Help' })
  expect(container.querySelector('[data-icon=question]')).not.toBeNull()
  // A focus alone starts the action, as "onFocus" is among the triggers; with no `context` prop it
  // gets "around" from the provider.
  fireEvent.focus(button)
  expect(onAction).toHaveBeenCalledExactlyOnceWith('around', expect.anything())
})
