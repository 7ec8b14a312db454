import type { ReactNode } from 'react'
import { compact } from '@/core/util/lists'
import type { IconName } from '@/ui/icons/iconNames'

type Optional<Entry> = Entry | null | undefined | false | ''

/** Properties under a title of their own. */
export interface PropertyGroup<Property> {
  key: string
  label?: ReactNode
  icon?: IconName
  properties: readonly Optional<Property>[]
}

/** Loose properties and groups of them, mixed; empty entries are skipped. */
export type PropertyEntries<Property> = readonly Optional<Property | PropertyGroup<Property>>[]

interface FilledGroup<Property> extends PropertyGroup<Property> {
  properties: Property[]
}

const isGroup = <Property extends object>(
  entry: Property | PropertyGroup<Property>,
): entry is PropertyGroup<Property> => 'properties' in entry

/** The loose properties as one group without a title, then the groups. */
export function groupProperties<Property extends object>(
  entries: PropertyEntries<Property>,
): FilledGroup<Property>[] {
  const all = compact(entries)
  const loose = all.filter((entry): entry is Property => !isGroup(entry))
  const groups = all.filter(isGroup).map((group) => ({ ...group, properties: compact(group.properties) }))
  return [{ key: '::loose', properties: loose }, ...groups]
}
