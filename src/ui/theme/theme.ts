/*
 * Builds a complete theme from a stored one that may lack fields or hold nonsense. buildTheme lays
 * the usable entries over the defaults field by field, so a bad value costs only itself. The
 * palette of the chosen mode then goes through readPaletteEntry, which turns each colour into a
 * base with nine shades. Shades are remembered at module level per colour and mode, and shared by
 * later themes.
 */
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
import { isObject } from '@/core/util/isObject'
import { chroma } from './chroma'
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

/**
 * The fallback for what a given theme lacks. The lists are overlaid by position, so an entry put
 * in between moves the ones that stored themes replace.
 */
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
  // A luminance of 0 to 1 becomes a place from 0 to 10, and steps runs from 7 for black to 14 at
  // place 7, so it is never 0. With a luminance of 0.5 the place is 5 and steps is 12: 500 is the
  // colour itself, 100 is 4/12 lighter and 900 is 4/12 darker.
  const position = Math.round(base.luminance() * 10)
  const steps = 14 - Math.abs(position - 7)
  const shades = shadeNumbers.map((number): [ColorShade, string] => {
    const distance = (number - position) / steps
    // A negative amount makes darken lighten, so dark mode runs the scale the other way: there 100
    // is the darkest.
    return [`${number}00`, base.darken(darkMode ? -distance : distance).hex()]
  })
  return { base: base.hex(), ...Object.fromEntries(shades) } as ColorShades
}

const rememberedShades = new Map<string, ColorShades>()

/**
 * Needs a colour that chroma can read, as chroma throws on others; buildTheme filters those out
 * first. The object is shared by all who ask for the same key, so it must not be changed.
 */
function readShades(color: string, darkMode: boolean): ColorShades {
  const key = `${color} ${darkMode}`
  const shades = rememberedShades.get(key) ?? buildShades(color, darkMode)
  rememberedShades.set(key, shades)
  return shades
}

const isText = (value: unknown): value is string => typeof value === 'string' && value !== ''
const isColor = (value: unknown): value is string => isText(value) && chroma.valid(value)
/**
 * Number(null) is 0, hence the check of the type first. A text such as '1.5' counts too and stays
 * a text.
 */
const isSize = (value: unknown): boolean =>
  typeof value === 'number' || isText(value) ? Number.isFinite(Number(value)) : false

/** The entries given over those there, but for what can't be used: an agency's theme may hold anything. */
const overlay = <Values extends object>(
  values: Values,
  given: unknown,
  isUsable: (value: unknown) => boolean,
): Values => ({
  ...values,
  ...(isObject(given) && Object.fromEntries(Object.entries(given).filter(([, value]) => isUsable(value)))),
})

/** In fields with letters of 0 nobody can type, so nobody could sign in. */
const isFontSize = (value: unknown): boolean => isSize(value) && Number(value) > 0

/**
 * Object.values gives whole-number keys in rising order, so the list keeps its order; usable
 * entries beyond the defaults come at the end.
 */
const overlayList = (values: readonly number[], given: unknown, isUsable = isSize): number[] =>
  Object.values(overlay(Object.fromEntries(values.entries()), given, isUsable))

/** A colour's shades, or those that were given themselves. */
const readPaletteEntry = (color: string | ColorShades, darkMode: boolean): ColorShades =>
  typeof color === 'string'
    ? readShades(color, darkMode)
    : overlay(readShades(color.base, darkMode), color, isColor)

/**
 * An entry stands or falls by its base; single bad shades are dropped later, in readPaletteEntry.
 */
const isPaletteEntry = (value: unknown): boolean => isColor(isObject(value) ? value.base : value)

export function buildTheme(input?: ThemeInput | null, darkMode = false): Theme {
  const colorsDarkMode = overlay<ThemePalette>(
    defaultTheme.colorsDarkMode,
    input?.colorsDarkMode,
    isPaletteEntry,
  )
  // In dark mode the light colours given have no say: what the dark palette lacks comes from the
  // dark defaults.
  const palette = darkMode ? colorsDarkMode : overlay(defaultTheme.colors, input?.colors, isPaletteEntry)
  const colors = Object.fromEntries(
    Object.entries(palette).map(([name, color]) => [name, readPaletteEntry(color, darkMode)]),
  ) as Theme['colors']
  return {
    colors,
    colorsDarkMode,
    fontSizes: overlayList(defaultTheme.fontSizes, input?.fontSizes, isFontSize),
    fontWeights: overlay(defaultTheme.fontWeights, input?.fontWeights, isSize),
    space: overlayList(defaultTheme.space, input?.space),
    fonts: overlay(defaultTheme.fonts, input?.fonts, isText),
    radii: overlay(defaultTheme.radii, input?.radii, isSize),
    lineHeights: overlay(defaultTheme.lineHeights, input?.lineHeights, isSize),
    shadows: overlay(defaultTheme.shadows, input?.shadows, isText),
    isDarkMode: darkMode,
  }
}
