import { useRefreshPageAction } from './useRefreshPageAction'

/** Shows a refresh in the header of the page around it, which runs the handler. */
export function RefreshPageActionRegistration({ onAction }: { onAction: () => unknown }) {
  useRefreshPageAction(onAction)
  return null
}
