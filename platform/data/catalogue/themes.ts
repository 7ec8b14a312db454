/*
 * Builds the look of each brand for day and night, logo included, from a handful of colours. A
 * general palette is laid down first and the brand's own colours go over it, after which the panel
 * and link colours are derived. The logo is drawn as SVG text around the brand's mark and embedded
 * as a data URL, so no image file has to be served. The public theme gets one logo, the app theme
 * a second one for dark mode.
 */
import type { TenantTheme } from '@/core/tenant/tenant'
import type { ThemeInput, ThemePalette } from '@/core/theme/themeInput'

/**
 * All that sets one brand apart; the remaining colours come from the two shared palettes.
 */
interface Brand {
  name: string
  /** How far the name reaches in the logo, whatever font draws it. */
  nameWidth: number
  /** White text must be readable on these two. */
  light: { primary: string; secondary: string; tertiary: string }
  /** Black text must be readable on these three. */
  dark: { primary: string; secondary: string; tertiary: string }
  /** Fills whole panels by night, where the bright colours would dazzle. */
  nightBackground: string
  /** Drawn in a square of 40 by 40. */
  mark: (color: string, accent: string) => string
}

/**
 * The day colours that brands share. A brand's three colours are spread over these, so a key that
 * occurs in both takes the brand's value.
 */
const lightPalette: ThemePalette = {
  attention: '#b5305f',
  info: '#1c6fb0',
  warning: '#b4540a',
  danger: '#b42318',
  success: '#2b7a3d',
  background: '#f0e9df',
  pageBackground: '#f6f1e9',
  windowBackground: '#ffffff',
  inputBackground: '#ffffff',
  inputBorder: '#d9cfc2',
  inputFocus: '#8c7f70',
  body: '#2f2720',
  light: '#ffffff',
  dark: '#2f2720',
  border: '#e0d6c9',
  muted: '#6b6055',
  dimmer: '#2f2720',
}

/**
 * The night counterpart, with the same keys. The dimmer is black here, as the light palette's
 * brown is meant for a bright page.
 */
const darkPalette: ThemePalette = {
  attention: '#ffb3c6',
  info: '#a5d8ff',
  warning: '#ffc078',
  danger: '#ffa8a8',
  success: '#8ce0a0',
  background: '#14110e',
  pageBackground: '#1b1713',
  windowBackground: '#25201b',
  inputBackground: '#181410',
  inputBorder: '#453c33',
  inputFocus: '#8c7f70',
  body: '#f3ece3',
  light: '#f3ece3',
  dark: '#14110e',
  border: '#3a322a',
  muted: '#b5a99c',
  dimmer: '#000000',
}

/**
 * Checked as brands without losing the literal keys, which the type of brand names is read from.
 */
const brands = {
  vlot: {
    name: 'Vlot',
    nameWidth: 54,
    light: { primary: '#c2410c', secondary: '#0b7285', tertiary: '#f2a900' },
    dark: { primary: '#ffb37a', secondary: '#7dd6e0', tertiary: '#ffd166' },
    nightBackground: '#6b2a10',
    // The waves are drawn after the disc, since SVG paints later shapes on top.
    mark: (color, accent) =>
      `<circle cx="20" cy="20" r="19" fill="${color}"/>` +
      `<path d="M7 18q6.5-7 13 0t13 0M7 27q6.5-7 13 0t13 0" fill="none" stroke="${accent}" stroke-width="4" stroke-linecap="round"/>`,
  },
  noorderlicht: {
    name: 'Noorderlicht',
    nameWidth: 168,
    light: { primary: '#5b3fa0', secondary: '#0f766e', tertiary: '#e9a23b' },
    dark: { primary: '#cdb8ff', secondary: '#7fe0cf', tertiary: '#ffd08a' },
    nightBackground: '#35255f',
    mark: (color, accent) =>
      `<path d="M20 1l5 14 14 5-14 5-5 14-5-14L1 20l14-5z" fill="${color}"/><circle cx="20" cy="20" r="4" fill="${accent}"/>`,
  },
} satisfies Record<string, Brand>

export type BrandName = keyof typeof brands

/**
 * Draws the mark at the left, in its square of 40, and the name from x = 50 on.
 */
function drawLogo({ name, nameWidth, mark }: Brand, color: string, accent: string, text: string): string {
  // The name starts at 50 and one unit stays free at its right: a name of 54 makes a logo of 105.
  // The text is stretched or squeezed to that same width, so a substitute font cannot run out of
  // the picture.
  const width = 51 + nameWidth
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="40" viewBox="0 0 ${width} 40">` +
    `${mark(color, accent)}<text x="50" y="30" fill="${text}" font-family="Inter, sans-serif" ` +
    `font-size="28" font-weight="700" textLength="${nameWidth}">${name}</text></svg>`
  // Base64 spares the hashes and quotes in the SVG from being escaped in a URL.
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`
}

/** An agency's colours; each stands out from the other's, by day and by night. */
export function buildBrandTheme(brand: BrandName): ThemeInput {
  const { light, dark, nightBackground } = brands[brand]
  // Order matters: what is derived comes last. By day panels take the primary colour itself, by
  // night the separate darker one; links take the secondary colour in both.
  return {
    colors: { ...lightPalette, ...light, brandBackground: light.primary, link: light.secondary },
    colorsDarkMode: { ...darkPalette, ...dark, brandBackground: nightBackground, link: dark.secondary },
  }
}

export function buildTenantTheme(name: BrandName): {
  public: TenantTheme
  app: TenantTheme & { logo_dark_mode_base64: string }
} {
  const brand: Brand = brands[name]
  const { light, dark } = brand
  // Shared by both results. The copy for the app is shallow, so the two hold the same inner theme
  // object.
  const theme = {
    theme: buildBrandTheme(name),
    font_css: '',
    logo_base64: drawLogo(brand, light.primary, '#ffffff', '#2f2720'),
  }
  // The dark logo swaps its colours: a bright mark with a dark accent, and light letters.
  return {
    public: theme,
    app: { ...theme, logo_dark_mode_base64: drawLogo(brand, dark.primary, '#14110e', '#f3ece3') },
  }
}
