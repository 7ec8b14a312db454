import type { ReactElement } from 'react'
import type { IconName } from '../icons/iconNames'

/** Buttons draw icons by name; a ready-made element is for menu rows only. */
export const toIconNameOnly = (icon: IconName | ReactElement | undefined): IconName | undefined =>
  typeof icon === 'string' ? icon : undefined
