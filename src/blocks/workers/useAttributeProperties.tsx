import type { ComponentProps } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { AttributeValue } from '@/domain/attributes/AttributeValue'
import { type FlatAttribute, flattenAttributes, nameChosen } from '@/domain/attributes/definitions'
import { isAttributeListed } from '@/domain/attributes/policies'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import type { PropertySections } from '@/domain/display/properties/PropertySections'
import { ValueDisplay } from '@/domain/display/values/ValueDisplay'
import type { AttributeModel, AttributeType } from '@/domain/records/enumKeys'

export type PropertySectionGroup = ComponentProps<typeof PropertySections>['groups'][number]

interface FilledGroup extends PropertySectionGroup {
  items: NonNullable<PropertySectionGroup['items']>[number][]
}

interface AttributePropertiesInput {
  modelType: AttributeModel
  /** Holds the values, each under its attribute's name. */
  model: object
  /** Comes first; its group "default" takes the attributes that stand in no group. */
  base?: readonly PropertySectionGroup[]
  /** On where the user may have no relationship with the record. */
  hideAttributesOnlyWithRelationship?: boolean
}

/** Their values can't be told without the attribute: a number, or a day of the last century. */
const typesToKnow: readonly AttributeType[] = [
  'modelId',
  'modelIdMultiple',
  'number',
  'currency',
  'boolean',
  'date',
]

/** Adds the tenant's own attributes of a record to groups of its properties. */
export function useAttributeProperties({
  modelType,
  model,
  base,
  hideAttributesOnlyWithRelationship = false,
}: AttributePropertiesInput): readonly PropertySectionGroup[] {
  const configuration = useAttributeConfiguration(modelType)
  const userType = useAuthContext()?.user?.type
  const { tt } = useI18n()
  const { locale } = useLocale()
  if (!configuration) return base ?? []

  const groups = (base ?? [{ key: 'default' }]).map(
    (group): FilledGroup => ({ ...group, items: [...(group.items ?? [])] }),
  )
  const fallback = groups.find(({ key }) => key === 'default') ?? groups[0]
  const values = new Map<string, unknown>(Object.entries(model))

  function findGroup({ groups: around }: FlatAttribute) {
    const outermost = around?.[0]
    if (!outermost) return fallback
    const existing = groups.find(({ key }) => key === outermost.name)
    if (existing) return existing
    const created: FilledGroup = { key: outermost.name, title: tt(outermost.label), items: [] }
    groups.push(created)
    return created
  }

  for (const attribute of flattenAttributes(configuration.model_attributes)) {
    const { name, label } = attribute
    const value = values.get(name)
    if (value === null || value === undefined) continue
    if (!isAttributeListed(attribute, { userType, hideAttributesOnlyWithRelationship })) continue
    findGroup(attribute)?.items.push({
      key: name,
      label: tt(label) || undefined,
      title: typesToKnow.includes(attribute.type) ? (
        <AttributeValue attribute={attribute} value={value} />
      ) : (
        <ValueDisplay name={name} value={nameChosen(attribute, value, locale)} />
      ),
    })
  }
  return groups
}
