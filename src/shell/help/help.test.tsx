// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import type { TenantSettingsByType } from '@/domain/records/tenantSettings'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import FeedbackModal from './FeedbackModal'

// Puts the real window.open back, which renderHelp replaces for each test.
afterEach(() => vi.restoreAllMocks())

/**
 * Renders the modal for a user and an agency. By default the user has no role and the agency has
 * set no contacts, so a test names just what it is about.
 */
function renderHelp(
  authentication: Partial<Authentication> = {},
  settings: Partial<TenantSettingsByType['Communication']> = {},
) {
  const { wrapper: Store } = createTestStore({ tenantSettings: [{ id: 1, type: 'Communication', settings }] })
  // Records the addresses instead of opening them; jsdom has no windows to open.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const onClose = vi.fn()
  // The one method of the feedback context that the modal uses, hence the cast below.
  const showDialog = vi.fn()
  renderInTheme(
    <Store>
      <AuthContext value={authentication as Authentication}>
        <FeedbackContext value={{ showDialog } as unknown as Feedback}>
          <FeedbackModal onClose={onClose} />
        </FeedbackContext>
      </AuthContext>
    </Store>,
  )
  return { open, onClose, showDialog }
}

/**
 * No texts are loaded here, so a button is found by its key in square brackets.
 */
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))

// The address doesn't depend on isStaff: staff reach the front page because they are neither
// worker nor client.
test.each<[who: Partial<Authentication>, path: string]>([
  [{ isWorker: true }, 'category/voor-kandidaten'],
  [{ isClient: true }, 'category/voor-opdrachtgevers'],
  [{ isStaff: true }, ''],
])('the help centre opens for %j at "%s"', async (who, path) => {
  const { open, onClose } = renderHelp(who)
  await press('[kb.title]')
  expect(open.mock.calls.map(([address]) => address)).toEqual([`https://help.dovrania.example/${path}`])
  expect(onClose).toHaveBeenCalledOnce()
})

test('the feedback widget opens when it is there, and is missed when it is not', async () => {
  const { onClose, showDialog } = renderHelp()
  // Nothing on the page has the launcher's class yet, so this press takes the path of the missing
  // widget.
  await press('[userback.title]')
  expect(showDialog).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ message: '[userback.not-loaded]' }),
  )
  expect(onClose).not.toHaveBeenCalled()

  // Puts a launcher on the page while the modal is still open. The second press then has to find
  // it, which shows that the search is done at each press and not once at the start.
  const launcher = document.body.appendChild(document.createElement('button'))
  launcher.className = 'userback-button'
  const handleLaunch = vi.fn()
  launcher.addEventListener('click', handleLaunch)
  await press('[userback.title]')
  // It was added to the body by hand, outside the rendered tree, so unmounting would leave it
  // there for the next test.
  launcher.remove()
  expect(handleLaunch).toHaveBeenCalledOnce()
  // Once over both presses: the first, without a widget, left the modal open.
  expect(onClose).toHaveBeenCalledOnce()
})

test('the agency is reached in the ways that it has set', async () => {
  const { open } = renderHelp({}, { tenant_help_whatsapp_phone_number: '+31612345678' })
  await press('[tenant.title]')
  // The labels would be [email] and [phone], so one pattern rules out both.
  expect(screen.queryByRole('button', { name: /email|phone/ })).toBeNull()
  await press('[whatsapp]')
  // The number keeps its plus sign and has no spaces, as the link takes the stored value and not
  // the formatted one.
  expect(open.mock.calls[0]?.[0]).toBe('https://wa.me/+31612345678')
})

test('an agency without any leaves a text and the way back', async () => {
  const { onClose } = renderHelp()
  await press('[tenant.title]')
  expect(screen.getByText('[generic-text]')).toBeTruthy()
  // The window can have a close button of its own with the same name; the fallback sits in the
  // content and comes last.
  await userEvent.click(screen.getAllByRole('button', { name: '[close]' }).at(-1)!)
  expect(onClose).toHaveBeenCalledOnce()
})
