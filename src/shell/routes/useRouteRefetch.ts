import { usePageRoute } from '@/core/routes/pageRoute'

const doNothing = async () => {}

/** Gives the function that runs the page's own reads again; outside a page it does nothing. */
export const useRouteRefetch = (): (() => Promise<unknown>) => usePageRoute()?.refetch ?? doNothing
