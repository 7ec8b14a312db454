/*
 * Turns a matched route into a drawn page. The loaded resources are joined with the store's live
 * record, and the outcome decides between the not-found page, an error with a retry, the loading
 * screen and the page itself. Going to another address keeps the earlier page up until the next
 * load is there, so the match on show may lag behind the one passed in.
 */
import { Suspense, useEffect, useMemo } from 'react'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import type { RouteMatch } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { OpenFormsContext, useRecordOfOpenForm } from '@/core/routes/openForms'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { useIsStoreOutdated } from '@/core/store/context'
import { useSyncModel } from '@/core/store/readers'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { useTabContext } from '../tabs/context'
import { BreadcrumbProvider } from './BreadcrumbProvider'
import { DeletedRecordNotice } from './DeletedRecordNotice'
import { NotFoundPage } from './NotFoundPage'
import { PageErrorBoundary } from './PageErrorBoundary'
import { PageErrorView } from './PageErrorView'
import { PageLoadingScreen } from './PageLoadingScreen'
import { PageRetryButton } from './PageRetryButton'
import { PageScreen } from './PageScreen'
import { ShownPage } from './ShownPage'
import { useIsReadRecordDeleted } from './useIsReadRecordDeleted'
import { usePageLoad } from './usePageLoad'

interface RoutePageProps {
  page: PageDefinition
  match: RouteMatch
}

/** The store's record that a page is about; null for a page about none. */
function usePageRecord({ syncModel }: PageDefinition, { params }: RouteMatch) {
  // Three results: null for a page without a record, undefined for a record that isn't there, else
  // the record. An address without the parameter also gives null; "abc" gives NaN as its id.
  const parameter = params[syncModel?.param ?? 'id']
  const id = Number.parseInt(parameter ?? '', 10)
  const record = useSyncModel(syncModel?.resource, id)
  const kept = useKeptRecord(record, id)
  return syncModel && parameter !== undefined ? kept : null
}

function useTabIsLoading(isLoading: boolean) {
  const setLoading = useTabContext()?.setLoading
  useEffect(() => {
    if (!isLoading) return
    setLoading?.(true)
    // Also runs when the page goes away halfway through loading, or the tab would keep its loading
    // mark.
    return () => setLoading?.(false)
  }, [isLoading, setLoading])
}

/** Reads what a page needs and shows it, or what stands in its way. */
export function RoutePage({ page, match }: RoutePageProps) {
  const { load, isLoading, refetch } = usePageLoad(page, match)
  // The load carries the match it was made for, so records and address change together.
  const shownMatch = load?.match ?? match
  const loaded = load && 'resources' in load ? load.resources : undefined
  const stored = usePageRecord(page, shownMatch)
  const isReadDeleted = useIsReadRecordDeleted(loaded, shownMatch.url)
  // A record found deleted is passed on as undefined, like one gone from the store; an open form
  // can still hold on to its own copy.
  const { record, isDeleted, openForms } = useRecordOfOpenForm(
    isReadDeleted ? undefined : stored,
    shownMatch.url,
  )
  const recordName = page.syncModel?.as ?? 'model'
  // The store's record comes last and wins from a loaded one of the same name.
  const resources = useMemo(
    () => (loaded && record ? { ...loaded, [recordName]: record } : loaded),
    [loaded, record, recordName],
  )
  const isOutdated = useIsStoreOutdated()
  useTabIsLoading(isLoading && !load)

  // what was just saved is there after the next sync that succeeds
  const isMissing = record === undefined && !isOutdated
  // Comes before the check for errors, so a missing record shows as not found even when the load
  // failed too.
  if (isMissing || (load && 'isNotFound' in load)) {
    return (
      <ShownPage>
        <NotFoundPage />
      </ShownPage>
    )
  }
  if (load && 'error' in load) {
    return (
      <PageErrorView error={load.error}>
        <PageRetryButton onClick={refetch} isLoading={isLoading} />
      </PageErrorView>
    )
  }
  // Also reached when the record is absent while the store is outdated. The key restarts the wait
  // for the slow message at another address.
  if (!resources || record === undefined)
    return <PageLoadingScreen key={match.url} message={page.loadingMessage} />

  // Compared by identity: the load's match differs from the current one as long as the next page
  // isn't ready. The key below is the shown address, so going from record 7 to 9 starts the screen
  // with fresh state.
  const isLeaving = shownMatch !== match
  return (
    <PageRouteProvider
      key={shownMatch.url}
      route={page}
      match={shownMatch}
      resources={resources}
      refetch={refetch}
    >
      <BreadcrumbProvider>
        {isLeaving && isLoading && <ProgressBar positionAbsolute />}
        <PageErrorBoundary>
          <Suspense fallback={<LoadingScreen />}>
            <ShownPage isLeaving={isLeaving}>
              {isDeleted && <DeletedRecordNotice />}
              <OpenFormsContext value={openForms}>
                <PageScreen page={page} resources={resources} />
              </OpenFormsContext>
            </ShownPage>
          </Suspense>
        </PageErrorBoundary>
      </BreadcrumbProvider>
    </PageRouteProvider>
  )
}
