import type { User } from '@/core/auth/user'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { RecordId } from '@/domain/records/values'
import type { IconName } from '@/ui/icons/iconNames'
import { SearchResultType } from './searchResultType'

/** A fact by which an item is found too. */
export interface SearchItemMeta {
  key: string
  /** What is searched; a fact without it doesn't show. */
  label?: string
  /** What is shown in its place. */
  displayLabel?: string
  icon: IconName
  color?: ThemeColorName
}

/** A page or record that staff can find. */
export interface StaffSearchItem {
  /** Unique among all items. */
  key: string
  type: SearchResultType
  /** Absent for pages. */
  id?: RecordId
  /** Of pages and client contacts. */
  uri?: string
  label: string
  icon?: IconName
  color?: ThemeColorName
  avatarForUser?: User
  meta?: SearchItemMeta[]
}

export interface StaffSearchResult {
  item: StaffSearchItem
  /** From 0, a perfect match, upwards. */
  score: number
  refIndex?: number
  /** The typed words, which are marked where they show. */
  matches?: readonly string[]
}

export const getStaffUri = (item: StaffSearchItem): string =>
  SearchResultType.enum[item.type].getStaffUri(item)
