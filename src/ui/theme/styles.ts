import isPropValid from '@emotion/is-prop-valid'
import { memoize } from 'es-toolkit/function'
import type { ColorShade, ThemeColorName } from '@/core/theme/themeInput'
import { chroma, measureContrast } from './chroma'
import type { Theme } from './theme'

/** What the style engine hands to a style function. */
export interface Themed {
  theme: Theme
}

type StyleFunction<Props = unknown> = (props: Themed & Props) => string

/** A theme colour, or a CSS colour that begins with "#". */
export type ColorValue = ThemeColorName | `#${string}`

/** One index of the theme's space, or up to four in the order top, right, bottom, left. */
export type SpaceValue = number | readonly (number | null | undefined)[]

export interface SpaceProps {
  margin?: SpaceValue
  padding?: SpaceValue
  gap?: SpaceValue
}

export type SurfaceKind =
  | 'OddItem'
  | 'ListItemOdd'
  | 'TableRowOdd'
  | 'Window'
  | 'Drawer'
  | 'ActionList'
  | 'DetailPanel'
  | 'Toast'
  | 'TabButton'
  | 'NoContentYet'
  | 'ShiftEvents'

function readColor(theme: Theme, name: ColorValue, shade: ColorShade = 'base'): string {
  if (name.startsWith('#')) return name
  const shades = theme.colors[name as ThemeColorName]
  if (!shades) throw new Error(`Undefined color: "${name}"`)
  return shades[shade]
}

const rememberedAlphas = new Map<string, string>()

function withAlpha(color: string, alpha: number): string {
  const key = `${color} ${alpha}`
  const translucent = rememberedAlphas.get(key) ?? chroma(color).alpha(alpha).css()
  rememberedAlphas.set(key, translucent)
  return translucent
}

/** Whether dark text reads better than light text on a colour. */
const isLightColor = memoize((color: string) => chroma(color).luminance() >= 0.45)

const readContrast = (theme: Theme, name: ColorValue, shade?: ColorShade) =>
  theme.colors[isLightColor(readColor(theme, name, shade)) ? 'dark' : 'light'].base

export const themeColor =
  (name: ColorValue, shade?: ColorShade): StyleFunction =>
  ({ theme }) =>
    readColor(theme, name, shade)

const readableContrast = 4.5
/** For what is larger than letters: icons, rings, borders. */
const visibleContrast = 3

/** Moves a colour away from the others, in small steps of lightness, until it can be read against each. */
function moveAwayFrom(color: string, others: readonly string[], contrast = readableContrast): string {
  const goesDarker = others.every((other) => chroma(other).luminance() > 0.18)
  const isReadable = (tried: string) => others.every((other) => measureContrast(tried, other) >= contrast)
  let moved = color
  for (let step = 1; step <= 40 && !isReadable(moved); step++) {
    moved = chroma(color)
      .darken(goesDarker ? step / 8 : -step / 8)
      .hex()
  }
  return moved
}

const rememberedMoves = new WeakMap<Theme, Map<string, string>>()

function rememberMove(theme: Theme, key: string, move: () => string): string {
  const moves = rememberedMoves.get(theme) ?? new Map<string, string>()
  rememberedMoves.set(theme, moves)
  const color = moves.get(key) ?? move()
  moves.set(key, color)
  return color
}

/** What text lies on: the page, windows, and the surfaces that are drawn over them. */
function textSurfaces({ colors }: Theme, tint: string, tintOpacity: number): string[] {
  const papers = [colors.pageBackground.base, colors.windowBackground.base]
  return papers
    .flatMap((paper) => [paper, chroma.mix(paper, colors.background.base, 0.4, 'rgb').hex()])
    .map((surface) => chroma.mix(surface, tint, tintOpacity, 'rgb').hex())
}

/**
 * A theme colour for text: as it is where it can be read on the page, else a darker one, or a lighter one
 * at night. `tintOpacity` is how much of the same colour lies under the text.
 */
export const readableColor =
  (name: ColorValue, tintOpacity = 0): StyleFunction =>
  ({ theme }) =>
    rememberMove(theme, `${name} on ${tintOpacity}`, () => {
      const color = readColor(theme, name)
      return moveAwayFrom(color, textSurfaces(theme, color, tintOpacity))
    })

/** `readableColor` for icons, rings and borders, which may be paler than text. */
export const visibleColor =
  (name: ColorValue): StyleFunction =>
  ({ theme }) =>
    rememberMove(theme, `${name} seen`, () => {
      const color = readColor(theme, name)
      return moveAwayFrom(color, textSurfaces(theme, color, 0), visibleContrast)
    })

/** White paper, by day and by night, with the tint of a field on it. */
const paper = '#eeeeee'

/** `readableColor` for what lies on the pages of a document, or on a map. */
export const readableOnPaper =
  (name: ColorValue): StyleFunction =>
  ({ theme }) =>
    rememberMove(theme, `${name} on paper`, () => moveAwayFrom(readColor(theme, name), [paper]))

/** A theme colour to lie under text in its `contrastColor`. */
export const solidColor =
  (name: ColorValue, shade?: ColorShade): StyleFunction =>
  ({ theme }) =>
    rememberMove(theme, `${name} ${shade} under text`, () =>
      moveAwayFrom(readColor(theme, name, shade), [readContrast(theme, name)]),
    )

export const colorAlpha =
  (name: ColorValue, alpha: number, shade?: ColorShade): StyleFunction =>
  ({ theme }) =>
    withAlpha(readColor(theme, name, shade), alpha)

/** The text colour that reads well on a colour. */
export const contrastColor =
  (name: ColorValue, shade?: ColorShade): StyleFunction =>
  ({ theme }) =>
    readContrast(theme, name, shade)

export const fontSize =
  (index: number): StyleFunction =>
  ({ theme }) =>
    `${theme.fontSizes[index]}rem`

/** The size that the `fontSize` prop asks for. */
export const fontSizeProp =
  (standard?: number): StyleFunction<{ fontSize?: number }> =>
  ({ theme, fontSize: index = standard }) =>
    index === undefined ? 'inherit' : `${theme.fontSizes[index]}rem`

export const fontFamily =
  (name: keyof Theme['fonts']): StyleFunction =>
  ({ theme }) =>
    theme.fonts[name]

export const fontWeight =
  (name: keyof Theme['fontWeights']): StyleFunction =>
  ({ theme }) =>
    String(theme.fontWeights[name])

export const lineHeight =
  (name: keyof Theme['lineHeights']): StyleFunction =>
  ({ theme }) =>
    String(theme.lineHeights[name])

export const radius =
  (name: keyof Theme['radii'] = 'default'): StyleFunction =>
  ({ theme }) =>
    `${theme.radii[name]}rem`

export const shadow =
  (name: keyof Theme['shadows'] = 'default'): StyleFunction =>
  ({ theme }) =>
    theme.shadows[name] ?? 'none'

const readSpace = (theme: Theme, indexes: readonly (number | null | undefined)[]) =>
  indexes
    .filter((index) => index !== undefined && index !== null)
    .map((index) => `${index < 0 ? '-' : ''}${theme.space[Math.abs(index)]}rem`)
    .join(' ')

export const space =
  (...indexes: (number | null | undefined)[]): StyleFunction =>
  ({ theme }) =>
    readSpace(theme, indexes)

/** The space that a component's own prop asks for. */
export const spaceProp =
  (name: 'margin' | 'padding' | 'gap', standard?: SpaceValue): StyleFunction<SpaceProps> =>
  ({ theme, ...props }) => {
    const value = props[name] ?? standard
    if (value === undefined) return '0'
    if (typeof value === 'number') return readSpace(theme, [value])
    return value.length ? readSpace(theme, value.slice(0, 4)) : '0'
  }

export const variantColor =
  (standard?: ColorValue): StyleFunction<{ variant?: ColorValue }> =>
  ({ theme, variant = standard }) =>
    variant ? readColor(theme, variant) : 'inherit'

/** @public */
export const variantContrastColor: StyleFunction<{ variant?: ColorValue }> = ({ theme, variant }) =>
  variant ? readContrast(theme, variant) : 'inherit'

const colorDeclaration = (property: string, theme: Theme, value?: ColorValue | 'inherit') => {
  if (!value) return ''
  return `${property}: ${value === 'inherit' ? value : readColor(theme, value)};`
}

/** @public */
export const colorPropStyle: StyleFunction<{ color?: ColorValue | 'inherit' }> = ({ theme, color }) =>
  colorDeclaration('color', theme, color)

/** `colorPropStyle` for text. */
export const readableColorPropStyle: StyleFunction<{ color?: ColorValue | 'inherit' }> = ({
  theme,
  color,
}) => {
  if (!color) return ''
  return `color: ${color === 'inherit' ? color : readableColor(color)({ theme })};`
}

export const backgroundPropStyle: StyleFunction<{ background?: ColorValue | 'inherit' }> = ({
  theme,
  background,
}) => colorDeclaration('background-color', theme, background)

export const borderLine: StyleFunction = ({ theme }) => `1px solid ${theme.colors.border.base}`

export const subtleBorder: StyleFunction = ({ theme }) =>
  `1px solid ${withAlpha(theme.colors.body.base, 0.1)}`

const surfaceOpacity: { [kind in SurfaceKind]?: number } = {
  OddItem: 0.35,
  ListItemOdd: 0.35,
  TableRowOdd: 0.35,
  TabButton: 0.4,
  ShiftEvents: 0.4,
  NoContentYet: 0.1,
}

const windowSurfaces: readonly (SurfaceKind | undefined)[] = [
  'Window',
  'Drawer',
  'ActionList',
  'DetailPanel',
  'Toast',
]

export const surfaceBackground =
  (kind?: SurfaceKind): StyleFunction =>
  ({ theme }) => {
    if (windowSurfaces.includes(kind)) return theme.colors.windowBackground.base
    const opacity = (kind && surfaceOpacity[kind]) ?? (theme.isDarkMode ? 0.2 : 0.33)
    return withAlpha(theme.colors.background.base, opacity)
  }

export const popoverBackground = themeColor('background', '500')
/** @public */
export const translucentBackground = colorAlpha('background', 0.7, '300')
/** @public */
export const primaryBaseColor = themeColor('primary')
/** @public */
export const backgroundBaseColor = themeColor('background')

/** A long word goes on below, at a syllable where the browser knows them; short words and names stay whole. */
export const longWordStyle = `
  overflow-wrap: anywhere;
  hyphens: auto;
  hyphenate-limit-chars: 10 4 5;
`

export const headingFontStyle: StyleFunction = ({ theme }) =>
  `font-family:${theme.fonts.heading};font-weight:${theme.fontWeights.heading};line-height:${theme.lineHeights.heading};`

/**
 * Keeps a component's own props off the page element, also those that are attributes elsewhere:
 * `styled('div', ownProps('color'))`.
 */
export const ownProps = (...names: string[]) => ({
  shouldForwardProp: (name: string) => isPropValid(name) && !names.includes(name),
})
