import { groupBy, sortBy } from 'es-toolkit'
import { Children, type ComponentProps, isValidElement, type ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { FormSectionProps } from '@/ui/forms/FormSection'
import type { IconName } from '@/ui/icons/iconNames'
import { DeleteModelForm } from '../deleteModel/DeleteModelForm'

export interface DetailsEditorSectionProps {
  /** Unique within the editor; opens the section from a link. */
  id: string
  title: string
  icon?: IconName
  color?: ThemeColorName
  /** The section belongs to the record's form; an object holds settings of its frame. */
  form?: true | FormSectionProps
  /** By default "form" for the sections of the form, and "other". */
  group?: string
  /** Shows the children without a frame. */
  transparent?: boolean
  /** Leaves the title out of the frame. */
  hideHeader?: boolean
  children?: ReactNode
}

export interface DetailsSection extends DetailsEditorSectionProps {
  group: string
  /** Its place in the order of the editor. */
  index: number
}

type CollectedSection = Omit<DetailsSection, 'index'>

export const formGroup = 'form'

type DeleteFormProps = ComponentProps<typeof DeleteModelForm>

/** Describes a section of the `DetailsEditor` around it; draws nothing itself. */
export const DetailsEditorSection = (_: DetailsEditorSectionProps) => null

/** Adds a section to the `DetailsEditor` around it in which its record can be deleted. */
export const DeleteModelDetailsSection = (props: DeleteFormProps) => <DeleteModelForm {...props} />

/** The sections that stand among the children, however deep. */
export function collectDetailsEditorSections(
  children: ReactNode,
  word: (key: string) => string,
): CollectedSection[] {
  const sections: CollectedSection[] = []
  Children.forEach(children, (child) => {
    if (!isValidElement<{ children?: ReactNode }>(child)) return
    if (child.type === DetailsEditorSection) {
      const props = child.props as DetailsEditorSectionProps
      sections.push({ ...props, group: props.group ?? (props.form ? formGroup : 'other') })
    } else if (child.type === DeleteModelDetailsSection) {
      sections.push({
        id: 'verwijderen',
        title: word('delete'),
        icon: 'trash',
        color: 'danger',
        group: 'other',
        children: <DeleteModelForm {...(child.props as DeleteFormProps)} />,
      })
    } else {
      sections.push(...collectDetailsEditorSections(child.props.children, word))
    }
  })
  return sections
}

/** The form first, then the other groups by name; each group keeps the order of its sections. */
export const orderSections = (sections: readonly CollectedSection[]): DetailsSection[] =>
  sortBy(sections, [({ group }) => group !== formGroup, 'group']).map((section, index) => ({
    ...section,
    index,
  }))

export type SectionGroups = Record<string, DetailsSection[]>

/** Ordered sections by group; the groups keep that order. */
export const groupSections = (sections: readonly DetailsSection[]): SectionGroups =>
  groupBy(sections, ({ group }) => group)
