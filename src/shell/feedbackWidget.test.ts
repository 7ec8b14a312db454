// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { createMemoryHistory } from '@/core/router/history'

afterEach(() => vi.unstubAllEnvs())

test('the feedback widget hears of no address that lets its holder in', async () => {
  vi.stubEnv('VITE_FEEDBACK_WIDGET_URL', 'https://widget.example/widget.js')
  vi.stubEnv('VITE_FEEDBACK_WIDGET_TOKEN', 'token')
  // The widget module reads its two settings once, as it loads, so it is imported after the stubs;
  // earlier it would find no address and never load the widget.
  const { injectFeedbackWidget } = await import('./feedbackWidget')
  const countScripts = () => document.querySelectorAll('script[src^="https://widget.example"]').length
  const history = createMemoryHistory('/wachtwoord/secret')

  injectFeedbackWidget(history, ['/wachtwoord/:token'])
  history.replace('/wachtwoord/other')
  expect(countScripts()).toBe(0)
  history.push('/')
  history.push('/agenda')
  // The count stays 1 after a second open page, since the listener stops itself.
  expect(countScripts()).toBe(1)
})
