import { readStoredText } from '../util/persistentValue'

export interface AppConfig {
  /** Base address of the platform's API, ending in "/v1". */
  apiUrl: string
  /** Where translation bundles are read. */
  localesUrl: string
  /** Base address of avatars and favicons. */
  rootUrl: string
  /** The mobile app that serves every tenant. */
  defaultAppId: string
  broadcastDriver: 'pusher'
  mercureUrl: string
  pusherAppKey: string
  /** Address of the realtime server, "wss://host[:port]"; by default the API's host. */
  realtimeUrl: string
  /** Settings of product analytics and error monitoring; without a token neither is used. */
  posthog: { token: string | null }
  sentryDsn: string | null
  environment: string
  /** Shows the server's error bodies in error dialogs. */
  debug: boolean
  appName: string
  developmentMode: boolean
  /** Seconds in the background after which the mobile app locks its token. */
  mobileAutoLockTimeout: number
  /** E-mail addresses of the staff users who count as administrators. */
  adminEmails: string[]
  /** Address of a map's tiles, with {z}, {x} and {y}, and {s} where there are several servers. */
  mapTilesUrl: string
  /** The page of a maps service that shows the way to a `destination`. */
  directionsUrl: string
  /** Base address of the public register of Dutch addresses. */
  addressServiceUrl: string
  /** Base address of the language model that imports ask with the agency's own key. */
  assistantServiceUrl: string
  /** The product's own website. */
  websiteUrl: string
  /** The start page of the public help centre, ending in a slash. */
  helpCentreUrl: string
}

const settings = import.meta.env ?? {}

export const apiUrlOverrideKey = 'debug_apiUrl'

/** The hidden choice of a developer first, then the local platform of a local page, then production. */
export function chooseApiUrl(override: string | null, host: string, production: string): string {
  if (override !== null) return override
  const local = /^(localhost|\d+\.\d+\.\d+\.\d+):5001$/.exec(host)
  return local ? `http://${local[1]}:8800/v1` : production
}

export function buildConfig(apiUrl: string): AppConfig {
  const rootUrl = apiUrl.replace('/v1', '')
  return {
    apiUrl,
    localesUrl: apiUrl.replace('/v1', '/locales'),
    rootUrl,
    defaultAppId: 'nl.dovrania.app',
    broadcastDriver: 'pusher',
    mercureUrl: `${rootUrl}/.well-known/mercure`,
    pusherAppKey: settings.VITE_PUSHER_APP_KEY ?? '5d1f0c7a9be24e3f8a60',
    realtimeUrl: settings.VITE_REALTIME_URL ?? rootUrl.replace(/^http/, 'ws'),
    posthog: { token: null },
    sentryDsn: null,
    environment: 'production',
    debug: false,
    appName: 'Dovrania',
    developmentMode: false,
    mobileAutoLockTimeout: 60,
    adminEmails: (settings.VITE_ADMIN_EMAILS ?? '').split(',').filter(Boolean),
    mapTilesUrl: settings.VITE_MAP_TILES_URL ?? `${rootUrl}/tiles/{z}/{x}/{y}.png`,
    directionsUrl: settings.VITE_DIRECTIONS_URL ?? 'https://www.google.com/maps/dir/',
    addressServiceUrl: settings.VITE_ADDRESS_SERVICE_URL ?? rootUrl,
    assistantServiceUrl: settings.VITE_ASSISTANT_SERVICE_URL ?? rootUrl,
    websiteUrl: settings.VITE_WEBSITE_URL ?? 'https://www.dovrania.example',
    helpCentreUrl: settings.VITE_HELP_CENTRE_URL ?? 'https://help.dovrania.example/',
  }
}

export const productionApiUrl: string = settings.VITE_API_URL ?? 'https://api.dovrania.example/v1'

export const appConfig = buildConfig(
  chooseApiUrl(readStoredText(apiUrlOverrideKey), globalThis.location?.host ?? '', productionApiUrl),
)
