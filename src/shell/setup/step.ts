/*
 * Describes a step by its key, its marker and a function that draws its contents.
 */
import type { ReactNode } from 'react'
import type { IconName } from '@/ui/icons/iconNames'

export interface Step {
  key: string
  icon: IconName
  title?: string
  /**
   * Called only while the step is active or moving away.
   */
  render: () => ReactNode
}
