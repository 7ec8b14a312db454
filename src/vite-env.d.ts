/// <reference types="vite/client" />

interface ImportMetaEnv {
  /** The production API, ending in "/v1". */
  readonly VITE_API_URL?: string
  readonly VITE_REALTIME_URL?: string
  readonly VITE_PUSHER_APP_KEY?: string
  /** Separated by commas. */
  readonly VITE_ADMIN_EMAILS?: string
  readonly VITE_WEBSITE_URL?: string
}
