/// <reference types="vite/client" />

interface ImportMetaEnv {
  /** The production API, ending in "/v1". */
  readonly VITE_API_URL?: string
  /** The API on which new versions are tried out. */
  readonly VITE_ACCEPTANCE_API_URL?: string
  readonly VITE_REALTIME_URL?: string
  readonly VITE_PUSHER_APP_KEY?: string
  /** Separated by commas. */
  readonly VITE_ADMIN_EMAILS?: string
  readonly VITE_WEBSITE_URL?: string
  /** The public help centre, ending in a slash. */
  readonly VITE_HELP_CENTRE_URL?: string
  /** Where addresses are looked up. */
  readonly VITE_ADDRESS_SERVICE_URL?: string
  /** Of a map's tiles, with {z}, {x} and {y}, and {s} where there are several servers. */
  readonly VITE_MAP_TILES_URL?: string
  /** A page that shows the way to the address in its parameter `destination`. */
  readonly VITE_DIRECTIONS_URL?: string
  /** The language model that imports ask with the agency's own key. */
  readonly VITE_ASSISTANT_SERVICE_URL?: string
  /** The web analytics server, for example "https://analytics.example/"; without it nothing is tracked. */
  readonly VITE_ANALYTICS_URL?: string
  /** The feedback widget loads only with both. */
  readonly VITE_FEEDBACK_WIDGET_URL?: string
  readonly VITE_FEEDBACK_WIDGET_TOKEN?: string
  /** Of the source that the build was made from; set by the build itself. */
  readonly VITE_COMMIT_HASH: string
  /** JSON of a number for the keys in each file of texts; set by the build itself. */
  readonly VITE_TEXT_KEYS: string
}

declare module 'country-flag-icons/string/3x2/*' {
  const drawing: string
  export default drawing
}

declare module 'chroma-js/src/utils/contrast.js' {
  export { contrast as default } from 'chroma-js'
}
