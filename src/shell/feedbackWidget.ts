import type { RouterHistory } from '@/core/router/history'
import { matchPath } from '@/core/router/patterns'

const { VITE_FEEDBACK_WIDGET_URL: scriptUrl, VITE_FEEDBACK_WIDGET_TOKEN: token } = import.meta.env

/**
 * Loads the widget with which people write to the makers; the app does as well without it. It tells them the page's
 * address, so it waits until that holds no secret.
 */
export function injectFeedbackWidget(history: RouterHistory, secretPatterns: readonly string[]): void {
  if (!scriptUrl || !token) return
  const isSecret = () => secretPatterns.some((pattern) => matchPath(pattern, history.location.pathname))
  if (!isSecret()) {
    loadWidget(scriptUrl, token)
    return
  }
  const stopListening = history.listen(() => {
    if (isSecret()) return
    stopListening()
    loadWidget(scriptUrl, token)
  })
}

function loadWidget(scriptUrl: string, token: string): void {
  window.Userback = { ...window.Userback, access_token: token }
  const script = document.createElement('script')
  script.src = scriptUrl
  script.async = true
  const place = document.head ?? document.body
  place.append(script)
}

/** Opens the widget as its own button would; false when it isn't there, as some blockers keep it out. */
export function openFeedbackWidget(): boolean {
  const launcher = document.querySelector<HTMLElement>('.userback-button')
  launcher?.click()
  return launcher !== null
}
