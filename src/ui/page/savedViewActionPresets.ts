/*
 * Gives each mode of the saved-view dialog an icon and a theme colour; the record type makes a
 * newly added mode fail type checking until it has both.
 */
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '../icons/iconNames'

export type SavedViewActionMode = 'create' | 'save' | 'copy' | 'delete'

/** How each thing that the saved-view dialog does looks. */
export const savedViewActionPresets: Record<SavedViewActionMode, { icon: IconName; color: ThemeColorName }> =
  {
    create: { icon: 'plus-circle', color: 'primary' },
    save: { icon: 'save', color: 'primary' },
    copy: { icon: 'copy', color: 'secondary' },
    delete: { icon: 'trash', color: 'danger' },
  }
