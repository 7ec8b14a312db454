/*
 * The props shared by the small inputs, which makes them interchangeable.
 */
import type { LabeledFilterOption } from '../filterContext'

export interface QuickInputProps {
  option: LabeledFilterOption
}
