// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { ActionButton } from './ActionButton'
import { ActionIconButton } from './ActionIconButton'
import { ActionContext } from './context'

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
  const button = screen.getByRole<HTMLButtonElement>('button', { name: 'Call Anna' })
  fireEvent.click(button)
  expect(button.disabled).toBe(true)
  await act(async () => finish(5))
  expect(button.disabled).toBe(false)
  expect(onAction).toHaveBeenCalledExactlyOnceWith({ name: 'Anna' }, expect.anything())
  expect(onExecuted).toHaveBeenCalledWith(5, { name: 'Anna' }, action)
  expect(ownClick).not.toHaveBeenCalled()
})

test('an icon button runs on each of its triggers, for the context around it', () => {
  const onAction = vi.fn()
  const action = { title: 'Help', trigger: ['onClick', 'onFocus'], onAction }
  const { container } = renderInTheme(
    <ActionContext value="around">
      <ActionIconButton action={action} />
    </ActionContext>,
  )
  const button = screen.getByRole('button', { name: 'Help' })
  expect(container.querySelector('[data-icon=question]')).not.toBeNull()
  fireEvent.focus(button)
  expect(onAction).toHaveBeenCalledExactlyOnceWith('around', expect.anything())
})
