import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import type { PlanningCandidates } from './planningCandidates'

/** Says that nobody knows who comes into question, which is not the same as that nobody does. */
export function FailedSearch({ refresh }: Pick<PlanningCandidates, 'refresh'>) {
  const { t, word } = useI18n('modules.planning.workers')
  return (
    <NoContent
      role="alert"
      icon="exclamation-triangle"
      iconColor="danger"
      message={t('search-failed')}
      padding={2}
    >
      <Button icon="refresh" label={word('retry')} onClick={refresh} />
    </NoContent>
  )
}
