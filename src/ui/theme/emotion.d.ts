/*
 * Gives the `theme` in Emotion's style functions the application's own type.
 */
import type { Theme as ApplicationTheme } from './theme'

declare module '@emotion/react' {
  export interface Theme extends ApplicationTheme {}
}
