import { useActionSteps } from '@/core/actions/useActionSteps'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { usePageAction } from './headerActions'

/** Shows a refresh in the page's header; by default it gets the store's news and the page's own records. */
export function useRefreshPageAction(onRefresh?: () => unknown): void {
  const word = useBundleTranslator('words')
  const { syncStore, refetchPage } = useActionSteps()
  const refreshAll = () => Promise.all([syncStore(), refetchPage()])
  usePageAction({
    key: 'refresh',
    icon: 'refresh',
    label: word('refresh'),
    // the page's own work stands out
    plain: true,
    onAction: () => (onRefresh ?? refreshAll)(),
  })
}
