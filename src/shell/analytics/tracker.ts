type Instruction = [name: string, ...values: unknown[]]

declare global {
  interface Window {
    /** What the analytics script has to do; until it has loaded the instructions wait here. */
    _paq?: Pick<Instruction[], 'push'>
  }
}

export interface AnalyticsTracker {
  trackPageView: (href: string) => void
  pushInstruction: (...instruction: Instruction) => void
}

const siteId = 1

/** The client of the agency's own web analytics; without a server it tracks nothing. */
export function createAnalyticsTracker(serverUrl: string | undefined): AnalyticsTracker {
  if (!serverUrl) return { trackPageView() {}, pushInstruction() {} }
  const base = serverUrl.replace(/\/*$/, '/')
  window._paq ??= []
  const pushInstruction: AnalyticsTracker['pushInstruction'] = (...instruction) =>
    void window._paq?.push(instruction)
  pushInstruction('setTrackerUrl', `${base}matomo.php`)
  pushInstruction('setSiteId', siteId)

  const script = document.createElement('script')
  script.async = true
  script.src = `${base}matomo.js`
  document.head.append(script)

  return {
    pushInstruction,
    trackPageView(href) {
      pushInstruction('setCustomUrl', new URL(href, window.location.origin).href)
      pushInstruction('trackPageView')
    },
  }
}
