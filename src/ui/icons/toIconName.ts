import type { IconName } from './iconNames'

/** An icon's name out of loosely typed data, such as an enum's meta; an unknown one gets a neutral drawing. */
export const toIconName = (name: string | undefined): IconName | undefined => name as IconName | undefined
