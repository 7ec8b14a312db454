import createCache from '@emotion/cache'
import { createAnalyticsTracker } from './analytics/tracker'

// What lives as long as the page.

export const styleCache = createCache({ key: 'dovrania' })

export const analyticsTracker = createAnalyticsTracker(import.meta.env.VITE_ANALYTICS_URL)
