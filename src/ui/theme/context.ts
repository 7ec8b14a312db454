import { createContext, useContext } from 'react'
import type { ThemeInput } from '@/core/theme/themeInput'
import { buildTheme, type Theme } from './theme'

export interface ThemeContextValue {
  /** Dark mode in force. */
  darkMode: boolean
  /** Stores the user's choice. */
  setDarkMode: (darkMode: boolean) => void
  /** Shows another theme until the provider gets a new one: the preview of the theme settings. */
  overrideTheme: (input: ThemeInput) => void
  theme: Theme
  input: ThemeInput
  fontCSS?: string
  /** The logo for the mode in force. */
  logoUrl?: string
}

const nothing = () => {}

export const ThemeContext = createContext<ThemeContextValue>({
  darkMode: false,
  setDarkMode: nothing,
  overrideTheme: nothing,
  theme: buildTheme(),
  input: {},
})

export const useThemeContext = (): ThemeContextValue => useContext(ThemeContext)
