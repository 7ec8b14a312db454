import { toMerged } from 'es-toolkit'
import type { ThemeInput, ThemePalette } from '@/core/theme/themeInput'
import type { PublicThemeSettings, ThemeSettings } from '@/domain/records/tenantSettings'
import { buildTheme, type Theme } from '@/ui/theme/theme'
import { type ColorGroup, publicThemeColorGroups, themeColorGroups } from './colorGroups'

/** The colours that a form shows, as they are given; one whose shades were chosen too keeps those. */
const pickColors = ({ colors }: Theme, groups: readonly ColorGroup[], given: ThemePalette = {}) =>
  Object.fromEntries(
    groups.flatMap((group) =>
      group.colors.map((name) => {
        const { base } = colors[name]
        const chosen = given[name]
        return [name, typeof chosen === 'object' && chosen.base === base ? chosen : base]
      }),
    ),
  )

/** What the theme's form starts from: each stored colour, else that of the running app, shown or not. */
export function buildThemeFormData(stored: Partial<ThemeSettings>, running: ThemeInput): ThemeSettings {
  const look = toMerged(running, stored.theme ?? {})
  return {
    logo_file_ids: [],
    logo_dark_mode_file_ids: [],
    ...stored,
    theme: {
      ...stored.theme,
      colors: { ...look.colors, ...pickColors(buildTheme(look), themeColorGroups, look.colors) },
      colorsDarkMode: {
        ...look.colorsDarkMode,
        ...pickColors(buildTheme(look, true), themeColorGroups, look.colorsDarkMode),
      },
    },
  }
}

/** The same for the public pages, which are always light. */
export function buildPublicThemeFormData(
  stored: Partial<PublicThemeSettings>,
  running: ThemeInput,
): PublicThemeSettings {
  const look = toMerged(running, stored.theme ?? {})
  const theme = buildTheme(look)
  const { radii, space, fontSizes, fontWeights, fonts, shadows } = theme
  // colours that aren't shown stay as they are: where some are stored, the app's don't count on these pages
  const kept = stored.theme?.colors ?? running.colors
  return {
    theme: {
      colors: { ...kept, ...pickColors(theme, publicThemeColorGroups, look.colors) },
      ...{ radii, space, fontSizes, fontWeights, fonts },
      shadows: { default: shadows.default, card: shadows.card },
    },
    font_css: stored.font_css ?? '',
    favicon_file_id: stored.favicon_file_id ?? null,
    logo_file_ids: stored.logo_file_ids ?? null,
  }
}
