import { registerEnum } from '@/core/enums/registry'
import { iconNames } from './iconNames'

type CatalogueIcon = (typeof iconNames)[number]

const metas = Object.fromEntries(iconNames.map((name) => [name, { icon: name, title: name }])) as {
  [name in CatalogueIcon]: { icon: CatalogueIcon; title: string }
}

/** The icons from which a tenant picks one for a role or a cost component. */
export const Icon = registerEnum('Icon', iconNames, metas)
