import { apiUrlOverrideKey, productionApiUrl } from '@/core/api/config'

export interface Backend {
  title: string
  url: string
}

/** The back-ends to choose from; the local one only on a page that is served locally itself. */
export function listBackends({ hostname, port }: Pick<Location, 'hostname' | 'port'>): Backend[] {
  const { VITE_ACCEPTANCE_API_URL: acceptance = 'https://api.acceptatie.dovrania.example/v1' } = import.meta
    .env
  return [
    { title: 'Productie', url: productionApiUrl },
    { title: 'Acceptatie', url: acceptance },
    ...(port === '5001' ? [{ title: 'Lokaal', url: `http://${hostname}:8800/v1` }] : []),
  ]
}

/** Starts the app again on another back-end. */
export function setDebugApiUrl(url: string): void {
  localStorage.setItem(apiUrlOverrideKey, url)
  window.location.reload()
}
