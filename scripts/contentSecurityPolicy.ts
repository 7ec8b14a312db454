import { type AppConfig, buildConfig } from '@/core/api/config'

/** Of an address with or without a path; "{s}" stands for any of several servers. */
const toOrigin = (address: string) => address.replace('{s}', '*').replace(/^(\w+:\/\/[^/]+).*/, '$1')

/** Where else the app's code comes from, when the build has such settings. */
function listScriptServers(): string[] {
  const { VITE_ANALYTICS_URL, VITE_FEEDBACK_WIDGET_URL } = import.meta.env
  return [VITE_ANALYTICS_URL, VITE_FEEDBACK_WIDGET_URL].filter((address) => address !== undefined)
}

/** The Content-Security-Policy under which the app works with these platforms, and nothing else does. */
export function buildContentSecurityPolicy(apiUrls: string[]): string {
  const configs = apiUrls.map(buildConfig)
  const originsOf = (...keys: (keyof AppConfig & `${string}Url`)[]) =>
    configs.flatMap((config) => keys.map((key) => toOrigin(config[key])))
  const scriptServers = listScriptServers().map(toOrigin)

  const directives = {
    'default-src': ["'none'"],
    // scanned pages of a PDF are read by compiled code
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...scriptServers],
    // components write their styles into the page, and an agency brings its own fonts
    'style-src': ["'self'", "'unsafe-inline'", 'https:'],
    'font-src': ["'self'", 'data:', 'https:'],
    // messages show pictures from anywhere; a platform on this machine has no secure address
    'img-src': [
      "'self'",
      'data:',
      'blob:',
      'https:',
      ...originsOf('rootUrl', 'mapTilesUrl').filter((origin) => origin.startsWith('http:')),
    ],
    'connect-src': [
      "'self'",
      // a picture that is drawn while its page is being left counts as a connection
      'data:',
      'blob:',
      ...originsOf('apiUrl', 'realtimeUrl', 'addressServiceUrl', 'assistantServiceUrl'),
      ...scriptServers,
    ],
    'manifest-src': ["'self'", ...originsOf('rootUrl')],
    'base-uri': ["'self'"],
    'form-action': ["'none'"],
    'frame-ancestors': ["'none'"],
  }
  return Object.entries(directives)
    .map(([name, sources]) => [name, ...new Set(sources)].join(' '))
    .join('; ')
}
