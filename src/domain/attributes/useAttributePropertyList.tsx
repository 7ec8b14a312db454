import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import type { PropertyGroup } from '@/domain/display/properties/propertyGroups'
import type { AttributeEntry } from '@/domain/records/attributes'
import type { AttributeModel, AttributeType } from '@/domain/records/enumKeys'
import type { IconName } from '@/ui/icons/iconNames'
import { AttributeValue } from './AttributeValue'
import { type FlatAttribute, flattenAttributes, isAttributeGroup } from './definitions'
import { isAttributeListed } from './policies'
import { useAttributeConfiguration } from './useAttributes'

export interface RecordFact {
  key: string
  /** By default what the attribute of the key is called. */
  label?: ReactNode
  value?: ReactNode
  icon?: IconName
}

/** A fact of a record, or a titled group of them. */
export type Property = RecordFact | PropertyGroup<RecordFact>

interface AttributePropertiesInput {
  /** Holds the values, each under its attribute's name. */
  model: object | null | undefined
  modelType?: AttributeModel
  /** By default those of the model type. */
  attributes?: readonly AttributeEntry[] | null
  /** Come first. */
  properties?: readonly Property[]
  /** Off where everyone who sees the record has a relationship with it. */
  hideAttributesOnlyWithRelationship?: boolean
  /** Leaves out the addresses and numbers that tell whose record it is. */
  hideContactDetails?: boolean
  /** Whose view it is; by default that of the signed-in user. */
  userType?: UserType
}

const contactTypes: readonly AttributeType[] = ['url', 'email', 'phoneNumber']

const isFilledIn = (value: unknown) => value !== null && value !== undefined && value !== ''

/** The attributes of a record that are filled in, as far as the user may see them. */
export function useAttributePropertyList({
  model,
  modelType,
  attributes,
  properties = [],
  hideAttributesOnlyWithRelationship = true,
  hideContactDetails = false,
  userType,
}: AttributePropertiesInput): Property[] {
  const configuration = useAttributeConfiguration(modelType)
  const signedInType = useAuthContext()?.user?.type
  const { tt } = useI18n()
  const listing = { userType: userType ?? signedInType, hideAttributesOnlyWithRelationship }
  const values = new Map<string, unknown>(Object.entries(model ?? {}))

  function listFilled(list: readonly FlatAttribute[]): RecordFact[] {
    return list
      .filter((attribute) => isAttributeListed(attribute, listing))
      .filter(({ type }) => !hideContactDetails || !contactTypes.includes(type))
      .filter(({ name }) => isFilledIn(values.get(name)))
      .map((attribute) => ({
        key: attribute.name,
        label: tt(attribute.label),
        value: <AttributeValue attribute={attribute} value={values.get(attribute.name)} />,
      }))
  }

  const entries = attributes ?? configuration?.model_attributes ?? []
  return [
    ...properties,
    ...entries.flatMap((entry): Property[] => {
      if (!isAttributeGroup(entry)) return listFilled([entry])
      const inner = listFilled(flattenAttributes(entry.attributes))
      return inner.length ? [{ key: entry.name, label: tt(entry.label), properties: inner }] : []
    }),
  ]
}
