import createCache, { type StylisPlugin } from '@emotion/cache'
import { createAnalyticsTracker } from './analytics/tracker'

// What lives as long as the page.

/** Properties that browsers in use may know by an older name only. */
const oldNamed = /^(user-select|hyphens|mask|text-size-adjust|print-color-adjust)/

/** In place of the engine's own rules, which fill all styles with the names of browsers that can't run the app. */
const addOlderNames: StylisPlugin = (element) => {
  const { type, value } = element
  if (type === 'decl' && oldNamed.test(value)) element.return = `-webkit-${value}${value}`
}

export const styleCache = createCache({ key: 'dovrania', stylisPlugins: [addOlderNames] })

export const analyticsTracker = createAnalyticsTracker(import.meta.env.VITE_ANALYTICS_URL)
