import { toMerged } from 'es-toolkit'
import type { ThemeInput } from '@/core/theme/themeInput'
import type { PublicThemeSettings, ThemeSettings } from '@/domain/records/tenantSettings'
import { buildTheme, type Theme } from '@/ui/theme/theme'
import { type ColorGroup, publicThemeColorGroups, themeColorGroups } from './colorGroups'

const pickColors = ({ colors }: Theme, groups: readonly ColorGroup[]) =>
  Object.fromEntries(groups.flatMap((group) => group.colors.map((name) => [name, colors[name].base])))

/** What the theme's form starts from: each stored colour, else that of the running app, shown or not. */
export function buildThemeFormData(stored: Partial<ThemeSettings>, running: ThemeInput): ThemeSettings {
  const look = toMerged(running, stored.theme ?? {})
  return {
    logo_file_ids: [],
    logo_dark_mode_file_ids: [],
    ...stored,
    theme: {
      ...stored.theme,
      colors: { ...look.colors, ...pickColors(buildTheme(look), themeColorGroups) },
      colorsDarkMode: { ...look.colorsDarkMode, ...pickColors(buildTheme(look, true), themeColorGroups) },
    },
  }
}

/** The same for the public pages, which are always light. */
export function buildPublicThemeFormData(
  stored: Partial<PublicThemeSettings>,
  running: ThemeInput,
): PublicThemeSettings {
  const theme = buildTheme(toMerged(running, stored.theme ?? {}))
  const { radii, space, fontSizes, fontWeights, fonts, shadows } = theme
  // colours that aren't shown stay as they are: where some are stored, the app's don't count on these pages
  const kept = stored.theme?.colors ?? running.colors
  return {
    theme: {
      colors: { ...kept, ...pickColors(theme, publicThemeColorGroups) },
      ...{ radii, space, fontSizes, fontWeights, fonts },
      shadows: { default: shadows.default, card: shadows.card },
    },
    font_css: stored.font_css ?? '',
    favicon_file_id: stored.favicon_file_id ?? null,
    logo_file_ids: stored.logo_file_ids ?? null,
  }
}
