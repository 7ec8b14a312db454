import chroma from 'chroma-js'
import type {
  ColorShade,
  ColorShades,
  ThemeColorName,
  ThemeFonts,
  ThemeFontWeights,
  ThemeInput,
  ThemeLineHeights,
  ThemePalette,
  ThemeRadii,
  ThemeShadows,
} from '@/core/theme/themeInput'
import { darkColors, lightColors } from './palettes'

export interface Theme {
  colors: Record<ThemeColorName, ColorShades>
  /** The dark palette as given, for the theme settings. */
  colorsDarkMode: ThemePalette
  fontSizes: number[]
  fontWeights: ThemeFontWeights
  lineHeights: ThemeLineHeights
  space: number[]
  radii: ThemeRadii
  shadows: ThemeShadows
  fonts: ThemeFonts
  isDarkMode: boolean
}

export const defaultTheme = {
  fontSizes: [0.65, 0.72, 0.85, 1, 1.125, 1.33, 1.5, 2, 2.5],
  fontWeights: { light: 400, body: 400, heading: 600, bold: 600 },
  lineHeights: { body: 1.5, heading: 1.33, narrow: 1.125 },
  space: [0, 0.4, 0.66, 0.85, 1.25, 1.75, 4, 8, 16],
  radii: { default: 0.5, large: 0, small: 0.2, full: 99999 },
  shadows: { default: '1px 1px 3px rgba(0, 0, 0, .15)', card: '0 0 6px rgba(0, 0, 0, .125)' },
  fonts: { body: 'Inter', heading: 'Inter', fixedWidth: 'PT Mono' },
  colors: lightColors,
  colorsDarkMode: darkColors,
} satisfies ThemeInput

const shadeNumbers = [1, 2, 3, 4, 5, 6, 7, 8, 9] as const

/** Nine shades around a colour: the lighter it is, the more of them lie on its dark side. */
function buildShades(color: string, darkMode: boolean): ColorShades {
  const base = chroma(color)
  const position = Math.round(base.luminance() * 10)
  const steps = 14 - Math.abs(position - 7)
  const shades = shadeNumbers.map((number): [ColorShade, string] => {
    const distance = (number - position) / steps
    return [`${number}00`, base.darken(darkMode ? -distance : distance).hex()]
  })
  return { base: base.hex(), ...Object.fromEntries(shades) } as ColorShades
}

const rememberedShades = new Map<string, ColorShades>()

function readShades(color: string, darkMode: boolean): ColorShades {
  const key = `${color} ${darkMode}`
  const shades = rememberedShades.get(key) ?? buildShades(color, darkMode)
  rememberedShades.set(key, shades)
  return shades
}

export function buildTheme(input: ThemeInput = {}, darkMode = false): Theme {
  const colorsDarkMode = { ...defaultTheme.colorsDarkMode, ...input.colorsDarkMode }
  const palette = darkMode ? colorsDarkMode : { ...defaultTheme.colors, ...input.colors }
  const colors = Object.fromEntries(
    Object.entries(palette).map(([name, color]) => [
      name,
      typeof color === 'string' ? readShades(color, darkMode) : color,
    ]),
  ) as Theme['colors']
  return {
    colors,
    colorsDarkMode,
    fontSizes: input.fontSizes ?? defaultTheme.fontSizes,
    fontWeights: input.fontWeights ?? defaultTheme.fontWeights,
    space: input.space ?? defaultTheme.space,
    fonts: { ...defaultTheme.fonts, ...input.fonts },
    radii: { ...defaultTheme.radii, ...input.radii },
    lineHeights: { ...defaultTheme.lineHeights, ...input.lineHeights },
    shadows: { ...defaultTheme.shadows, ...input.shadows },
    isDarkMode: darkMode,
  }
}
