import { sortBy } from 'es-toolkit'
import { type ReactNode, useState } from 'react'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { usePageRoute } from '@/core/routes/pageRoute'
import { parseIdList } from '@/core/routes/paths'
import type { Shift } from '@/domain/records/shifts'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { Page } from '@/shell/page/Page'
import { PageErrorView } from '@/shell/routes/PageErrorView'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'

interface ShiftsByRouteIdsProps {
  /** Gets the shifts in the order of their times. */
  render: (shifts: readonly Shift[]) => ReactNode
  /** What they must meet beside being listed, as values by field. */
  simpleFilter?: Record<string, unknown>
  include?: string[]
  apiUri?: string
  /** Those of which a change has them read again. */
  resources?: readonly string[]
}

const onlyShifts = ['shifts']

/** A page for the shifts whose ids are in its address: it opens for all of them, and stays for those that are left. */
export function ShiftsByRouteIds(props: ShiftsByRouteIdsProps) {
  const { render, simpleFilter, include, apiUri = '/resources/shifts', resources = onlyShifts } = props
  const { t, word } = useI18n('modules.shifts')
  const ids = parseIdList(usePageRoute()?.match.params.ids ?? '')
  const { records, error, isFresh, isFetching } = useUpToDateApiQuery<Shift>(
    apiUri,
    { filter: filterFromObject({ ...simpleFilter, id: ids }), include, pageSize: 10_000 },
    resources,
    { isEdited: true },
  )
  // a form would start from what an earlier visit left in the cache, and write it back
  const isLoading = !isFresh && isFetching
  const [hasOpened, setHasOpened] = useState(false)
  const isComplete = records !== undefined && records.length >= ids.length
  if (!hasOpened && isFresh && isComplete) setHasOpened(true)

  function renderContent() {
    if (isLoading) return <LoadingOverlay message={word('loading')} />
    if (!isFresh || !records) return <PageErrorView error={error} />
    if (!records.length || !(hasOpened || isComplete)) {
      return <IllustrationMessage image="NotFound" title={t('missing', { count: ids.length })} />
    }
    return render(sortBy(records, ['starts_at']))
  }

  return (
    <Page type="Form" isLoading={isLoading}>
      {renderContent()}
    </Page>
  )
}
