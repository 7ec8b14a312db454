/*
 * Holds a light and a dark set of colours, and a list for numbered categories. `Palette` asks for
 * each `ThemeColorName`, so a name added there needs a colour in both sets before the code
 * type-checks.
 */
import type { ThemeColorName } from '@/core/theme/themeInput'

type Palette = Record<ThemeColorName, string>

export const lightColors: Palette = {
  brandBackground: '#ed2c8d',
  primary: '#ed2c8d',
  secondary: '#0094c6',
  tertiary: '#ffd300',
  attention: '#ed2c8d',
  info: '#ffd300',
  warning: '#ff553e',
  danger: '#be1523',
  success: '#22aa3b',
  background: '#eee',
  pageBackground: '#eee',
  windowBackground: '#fff',
  inputBackground: '#fff',
  inputBorder: '#ededed',
  inputFocus: '#999',
  body: '#333',
  light: '#fff',
  dark: '#333',
  border: '#ddd',
  link: '#3a7fea',
  muted: '#666',
  dimmer: '#333',
}

export const darkColors: Palette = {
  brandBackground: '#3a7fea',
  primary: '#3a7fea',
  secondary: '#1562d8',
  tertiary: '#e24bd0',
  attention: '#ffa700',
  info: '#ffa700',
  warning: '#ffa700',
  danger: '#be1523',
  success: '#22aa3b',
  background: '#000',
  pageBackground: '#1f1f1f',
  windowBackground: '#222',
  inputBackground: '#151515',
  inputBorder: '#2a2a2a',
  inputFocus: '#444',
  body: '#eee',
  light: '#eee',
  dark: '#111',
  border: '#fff1',
  link: '#3a7fea',
  muted: '#888',
  dimmer: '#000',
}

/** Colours of numbered categories. */
const indexPalette = [
  '#FF6B6B',
  '#4ECDC4',
  '#1A535C',
  '#FFD166',
  '#8338EC',
  '#3A86FF',
  '#06D6A0',
  '#FF9F1C',
  '#5E2BFF',
] as const

/**
 * Starts over after the ninth colour: index 9 gives the first again, 10 the second. A negative or
 * fractional index ends at the first colour as well, mostly through the fallback.
 */
export const indexColor = (index: number): string =>
  indexPalette[index % indexPalette.length] ?? indexPalette[0]
