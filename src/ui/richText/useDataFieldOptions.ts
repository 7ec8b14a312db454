/*
 * Turns the tree of data fields from the surrounding provider into a flat list of select options.
 * The tree is walked first, then filtered, and only what remains gets a label, a path, an icon and
 * the colour of its group.
 */
import { useState } from 'react'
import { getAttributeTypeIcon } from '@/core/enums/attributes'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { toIconName } from '../icons/toIconName'
import type { SelectOption } from '../select/option'
import { type DataField, useDataFieldAttributes } from './messageEvent'

const groupColors: readonly ThemeColorName[] = [
  'primary',
  'secondary',
  'tertiary',
  'success',
  'danger',
  'warning',
  'info',
]

interface PlacedField {
  field: DataField
  groups: readonly DataField[]
}

/**
 * Goes depth first and keeps the order of the tree. A group gives no entry itself but joins the
 * groups of what is below it; an empty one disappears.
 */
const listFields = (entries: readonly DataField[], groups: readonly DataField[] = []): PlacedField[] =>
  entries.flatMap((entry) =>
    entry.type === 'group'
      ? listFields(entry.attributes ?? [], [...groups, entry])
      : { field: entry, groups },
  )

interface DataFieldOption extends SelectOption {
  /** The field's path in the event's data. */
  value: string
  label: string
  /** The labels of the groups around it. */
  group?: string
}

/** The data fields that can be inserted here; those of one group have one colour. */
export function useDataFieldOptions(isWanted: (field: DataField) => boolean = () => true): DataFieldOption[] {
  const { attributes } = useDataFieldAttributes()
  const { tt, attr } = useI18n()
  // Lives as long as the component, so a group keeps its colour when the fields change.
  const [colorsByGroup] = useState(() => new Map<string, ThemeColorName>())

  // A new group takes the next colour, and the eighth starts over with the first. Fields outside a
  // group share the empty key, and so a colour.
  function chooseColor(group: string): ThemeColorName {
    const color = colorsByGroup.get(group) ?? groupColors[colorsByGroup.size % groupColors.length]!
    colorsByGroup.set(group, color)
    return color
  }

  const getLabel = ({ label, name }: DataField) => (label && tt(label)) || attr(name, { defaultValue: name })

  return listFields(attributes)
    .filter(({ field }) => isWanted(field))
    .map(({ field, groups }) => {
      // Names make the path, labels the heading: "shift.worker.email" stands under "Dienst -
      // worker".
      const names = groups.map(({ name }) => name)
      const group = groups.map(getLabel).join(' - ') || undefined
      return {
        label: getLabel(field),
        value: [...names, field.name].join('.'),
        icon: toIconName(getAttributeTypeIcon(field.type)),
        color: chooseColor(names.join('/')),
        group,
        meta: group ? [{ label: group }] : undefined,
      }
    })
}
