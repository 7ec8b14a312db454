const themeColorNameKeys = [
  'brandBackground',
  'primary',
  'secondary',
  'tertiary',
  'attention',
  'info',
  'warning',
  'danger',
  'success',
  'background',
  'pageBackground',
  'windowBackground',
  'inputBackground',
  'inputBorder',
  'inputFocus',
  'body',
  'light',
  'dark',
  'border',
  'link',
  'muted',
  'dimmer',
] as const
export type ThemeColorName = (typeof themeColorNameKeys)[number]

export type ColorShade = 'base' | '100' | '200' | '300' | '400' | '500' | '600' | '700' | '800' | '900'

/** Hex colours. */
export type ColorShades = Record<ColorShade, string>

/** A hex colour, from which the shades are derived, or the shades themselves. */
export type ThemePalette = { [name in ThemeColorName]?: string | ColorShades }

export interface ThemeFontWeights {
  light: number
  body: number
  heading: number
  bold: number
}

export interface ThemeFonts {
  body: string
  heading: string
  fixedWidth: string
}

/** In rem. */
export interface ThemeRadii {
  default: number
  large: number
  small: number
  full: number
}

export interface ThemeLineHeights {
  body: number
  heading: number
  narrow: number
}

export interface ThemeShadows {
  default: string
  card: string
  innerTop?: string
}

/**
 * What a tenant may change of the default theme. Lists and font weights replace the default's as a whole,
 * the other objects entry by entry.
 */
export interface ThemeInput {
  colors?: ThemePalette
  colorsDarkMode?: ThemePalette
  /** Nine sizes in rem. */
  fontSizes?: number[]
  /** Nine lengths in rem. */
  space?: number[]
  fontWeights?: ThemeFontWeights
  fonts?: Partial<ThemeFonts>
  radii?: Partial<ThemeRadii>
  lineHeights?: Partial<ThemeLineHeights>
  shadows?: Partial<ThemeShadows>
}
