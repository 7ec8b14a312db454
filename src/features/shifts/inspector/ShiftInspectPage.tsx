/*
 * Reads a shift id from the route, loads that one shift and shows its sections inside a page.
 * Title and content are chosen by parallel checks in the same order: shift, loading, error, not
 * found.
 */
import { useShiftInspector } from '@/blocks/shifts/inspector/useShiftInspector'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { usePageRoute } from '@/core/routes/pageRoute'
import { Page } from '@/shell/page/Page'
import { RefreshPageActionRegistration } from '@/shell/page/RefreshPageActionRegistration'
import { PageErrorView } from '@/shell/routes/PageErrorView'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { Callout } from '@/ui/primitives/notices/Callout'
import { ShiftInspectorSections } from './ShiftInspectorSections'

/** The shift inspector as a page of its own. */
export function ShiftInspectPage() {
  const { t, word } = useI18n('modules.shift-inspector')
  const { formatDate } = useLocale()
  // A missing parameter becomes an empty string and parses to NaN; `12abc` parses to 12.
  const id = Number.parseInt(usePageRoute()?.match.params.shift ?? '', 10)
  const { shifts = [], isLoading, error, refetch } = useShiftInspector([id])
  const [shift] = shifts

  // No title is given on an error.
  function getTitle() {
    if (shift) return t('page-title', { date: formatDate(shift.date) })
    if (isLoading) return word('loading')
    return error ? undefined : word('not-found')
  }

  // The shift is tested first, so one that is already there stays in view while loading or after
  // an error. The key gives another shift fresh sections instead of the former one's state.
  function renderContent() {
    if (shift) return <ShiftInspectorSections key={shift.id} shift={shift} onUpdated={refetch} />
    if (isLoading) return <LoadingOverlay message={word('loading')} />
    if (error) return <PageErrorView error={error} />
    return <Callout icon="binoculars" title={t('not-found.title')} message={t('not-found.message')} />
  }

  return (
    <Page type="Content" title={getTitle()} isLoading={isLoading}>
      <RefreshPageActionRegistration onAction={refetch} />
      {renderContent()}
    </Page>
  )
}
