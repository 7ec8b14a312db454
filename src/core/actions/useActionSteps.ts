import { useFeedback } from '../feedback/context'
import { useI18n } from '../i18n/useI18n'
import { useHistory } from '../router/context'
import { usePageRoute } from '../routes/pageRoute'
import { useRouteLookup } from '../routes/useRoute'
import { useOptionalSyncContext } from '../store/context'

/** What follows a change on the server. None of it needs the page to be there still. */
export function useActionSteps() {
  const store = useOptionalSyncContext()
  const page = usePageRoute()
  const feedback = useFeedback()
  const history = useHistory()
  const lookUpRoute = useRouteLookup()
  const { t } = useI18n('main.action')

  return {
    getParentPath: () => lookUpRoute('..').path,
    syncStore: () => store?.sync(),
    refetchPage: () => page?.refetch(),
    /** The text, the usual one, or with false none. */
    showSuccess(message: string | false | undefined) {
      if (message !== false) feedback?.toast.success(message ?? t('saved'))
    },
    goTo(path: unknown) {
      if (typeof path === 'string' && path) history.push(path)
    },
  }
}
