import type { ThemeColorName } from '@/core/theme/themeInput'

/** Colours that are chosen together. */
export interface ColorGroup {
  key: string
  colors: readonly ThemeColorName[]
}

const background: ColorGroup = {
  key: 'background',
  colors: ['background', 'pageBackground', 'border', 'windowBackground', 'brandBackground'],
}
const branding: ColorGroup = { key: 'branding', colors: ['primary', 'secondary', 'tertiary'] }
const forms: ColorGroup = { key: 'forms', colors: ['inputBackground', 'inputBorder'] }
const text: ColorGroup = { key: 'text', colors: ['body', 'muted', 'dark', 'light'] }

/** The colours of the app, by day and by night. */
export const themeColorGroups: readonly ColorGroup[] = [
  background,
  branding,
  { key: 'feedback', colors: ['attention', 'warning', 'danger', 'success'] },
  forms,
  text,
]

/** The colours of the pages that show before anyone signs in. */
export const publicThemeColorGroups: readonly ColorGroup[] = [
  background,
  text,
  branding,
  forms,
  { key: 'feedback', colors: ['warning', 'danger', 'success'] },
]
