import type { ReactNode } from 'react'
import type { User } from '@/core/auth/user'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '../icons/iconNames'
import type { MetaItem } from '../lists/MetaList'

/** Positions of the first and the last character. */
export type MatchRange = readonly [first: number, last: number]

/** Where a search found its text in an option. */
interface OptionMatch {
  score?: number
  /** Position of the option among all. */
  refIndex: number
  matches: readonly {
    key?: string
    /** Position in a list, such as that of the meta items. */
    refIndex?: number
    indices: readonly MatchRange[]
  }[]
}

/** One choice of a select. */
export interface SelectOption {
  /** What is stored when the option is chosen. */
  value: unknown
  label?: ReactNode
  /** Found by a search too, but not shown. */
  labelForSearch?: string
  icon?: IconName
  color?: ThemeColorName
  avatarForUser?: User
  /** A line of small facts under the label. */
  meta?: readonly (MetaItem | null | undefined | false | '')[]
  /** Gives each fact a line of its own. */
  stacksMeta?: boolean
  count?: number
  /** A small text at the end of the row. */
  info?: ReactNode
  key?: string
  match?: OptionMatch
}

const collator = new Intl.Collator('nl', { numeric: true })

/** By label, with numbers in their own order: "Hal 2" before "Hal 10". */
export const sortByLabel = (options: readonly SelectOption[]): SelectOption[] =>
  [...options].sort((a, b) => collator.compare(String(a.label ?? ''), String(b.label ?? '')))
