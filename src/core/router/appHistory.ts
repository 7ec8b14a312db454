import { createBrowserHistory, type RouterHistory } from './history'

let history: RouterHistory | undefined

/** The one browser history of the page. */
export function getAppBrowserHistory(): RouterHistory {
  history ??= createBrowserHistory()
  return history
}
