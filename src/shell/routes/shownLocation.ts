import { useEffect, useMemo, useState } from 'react'
import { hasWaitingForms, waitForForms } from '@/core/actions/waitingForms'
import { useHistory, useLocation } from '@/core/router/context'
import type { RouterLocation } from '@/core/router/location'
import { matchPath } from '@/core/router/patterns'
import type { PageCode, PageDefinition } from '@/core/routes/definition'
import { useRoutesContext } from '@/core/routes/RoutesProvider'
import { flattenRoutes, joinKeys } from '@/core/routes/registry'
import { compact } from '@/core/util/lists'
import { isSamePath, listSubPages } from '../subnav/subPages'

/** The first page that takes an address, with the part of the address that is its own. */
export function findPage(flatRoutes: readonly PageDefinition[], pathname: string) {
  for (const page of flatRoutes) {
    const match = matchPath(page.path, pathname, !page.rendersSubPages)
    if (match) return { page, url: match.url }
  }
}

/** Where a path leads in the end, when its page sends on. */
export function findEnd(flatRoutes: readonly PageDefinition[], path: string): string {
  const redirectTo = flatRoutes.find((page) => isSamePath(page.path, path))?.redirectTo
  return redirectTo ? findEnd(flatRoutes, redirectTo) : path
}

/** The code still to come for an address: that of its page, and of the sub-page inside it. */
function listMissingCode(flatRoutes: readonly PageDefinition[], pathname: string): PageCode[] {
  const page = findPage(flatRoutes, pathname)?.page
  const subPages = page?.rendersSubPages ? listSubPages(page) : []
  const subPage = subPages.find(({ path }) => matchPath(path, pathname))
  return compact([page?.code, subPage?.code]).filter((code) => !code.isLoaded())
}

/** Fetches the code of the page at an address, before an app shows. */
export function loadPageAt(routes: PageDefinition[], pathname: string): Promise<unknown> {
  const flatRoutes = flattenRoutes(joinKeys(routes))
  const target = findPage(flatRoutes, pathname)?.page.redirectTo ?? pathname
  return Promise.all(listMissingCode(flatRoutes, target).map((code) => code.load()))
}

/**
 * The address whose page shows: the one before, while the code of the next page is on its way, or a form that was
 * submitted there isn't yet.
 */
export function useShownLocation(): { location: RouterLocation; isLeaving: boolean } {
  const { flatRoutes } = useRoutesContext()
  const history = useHistory()
  const location = useLocation()
  const missing = useMemo(
    () => listMissingCode(flatRoutes, location.pathname),
    [flatRoutes, location.pathname],
  )
  const [shown, setShown] = useState(location)
  const isReady = missing.every((code) => code.isLoaded()) && !hasWaitingForms(history)
  if (isReady && shown !== location) setShown(location)

  useEffect(() => {
    if (isReady) return
    let isCurrent = true
    // a page whose code doesn't come tells so itself
    void Promise.allSettled([waitForForms(history), ...missing.map((code) => code.load())]).then(() => {
      if (isCurrent) setShown(location)
    })
    return () => {
      isCurrent = false
    }
  }, [isReady, missing, history, location])

  return { location: isReady ? location : shown, isLeaving: !isReady && shown !== location }
}
