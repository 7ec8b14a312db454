/*
 * Turns the attributes of a data view into functions that give the parts of a card for one record.
 * Attributes hidden by name fall away and the others are divided by list role: title and body
 * become plain content, while meta, labels and tags become small facts with an icon, a colour and
 * a label. The functions are made anew when the attributes, the hidden names or the roles change,
 * so callers do best to pass the same arrays on each render. Both sorts draw their values with one
 * component, which prefers an attribute's own `render` to the look of its data type.
 */
import { createElement, type ReactNode, useMemo } from 'react'
import { isEnumDefinition } from '@/core/enums/registry'
import { useOptionalSyncResource } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { compact, toArray } from '@/core/util/lists'
import { uniqueId } from '@/core/util/uniqueId'
import type { Role } from '@/domain/records/settings'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { Text } from '@/ui/primitives/text/Text'
import { readCell } from '../table/cellValue'
import { valueKinds } from '../valueKinds'
import { type DataViewAttribute, getAttributeName, type ListRole, resolveFor } from './attribute'
import { CardValue } from './CardValue'

/** A small piece of a card: fits its meta line and its chips alike. */
interface CardFact {
  key: string
  icon?: IconName
  /**
   * Only set for an icon in the meta line whose header is text.
   */
  iconLabel?: string
  color?: ThemeColorName
  label: ReactNode
}

interface AttributeRenderers<Row> {
  getTitle: (row: Row) => ReactNode | readonly ReactNode[]
  getBody: (row: Row) => ReactNode | readonly ReactNode[]
  getMeta: (row: Row) => CardFact[]
  getLabels: (row: Row) => CardFact[]
  getTags: (row: Row) => CardFact[]
}

type KeyedAttribute<Row extends object> = DataViewAttribute<Row> & { key: string }

/** The attributes of a data view as the parts of a card. */
export function useAttributeRenderers<Row extends object>(
  attributes: readonly DataViewAttribute<Row>[],
  hideAttributes?: readonly string[],
): AttributeRenderers<Row> {
  const roles = useOptionalSyncResource('roles')
  return useMemo(() => {
    // Hiding must come before the keys are set. An attribute with key "job" and accessor "job_id"
    // is hidden as "job", but has "job_id" as its key afterwards.
    const shown = attributes
      .filter((attribute) => !hideAttributes?.includes(getAttributeName(attribute) ?? ''))
      .map((attribute): KeyedAttribute<Row> => ({ ...attribute, key: getFactKey(attribute) }))
    const withRole = (role: ListRole) => shown.filter(({ listRole }) => listRole === role)

    function createValues(role: ListRole) {
      const chosen = withRole(role)
      return (row: Row) => {
        // No others means one attribute or none: the one is given without a wrapper, and none
        // gives undefined.
        const [first, ...others] = chosen
        if (!others.length) return first && <AttributeOnCard attribute={first} row={row} />
        // each on its own line
        return chosen.map((attribute) => (
          <div key={attribute.key}>
            <AttributeOnCard attribute={attribute} row={row} />
          </div>
        ))
      }
    }
    // The role is sorted out once, but whether a fact is hidden or empty is asked again for each
    // record.
    function createFacts(role: ListRole) {
      const chosen = withRole(role)
      return (row: Row) =>
        chosen
          .filter((attribute) => !resolveFor(row, attribute.list?.hidden) && hasFact(attribute, row))
          .map((attribute) => buildFact(attribute, row, roles))
    }
    return {
      getTitle: createValues('title'),
      getBody: createValues('body'),
      getMeta: createFacts('meta'),
      getLabels: createFacts('label'),
      getTags: createFacts('tag'),
    }
  }, [attributes, hideAttributes, roles])
}

/**
 * Text in `accessor` goes before `key`, the other way round from `getAttributeName`. With neither,
 * the generated key lasts until the memo is made anew, and React then mounts the value again.
 */
const getFactKey = <Row extends object>({ accessor, key }: DataViewAttribute<Row>): string =>
  typeof accessor === 'string' ? accessor : (key ?? uniqueId())

/** An enum's fact is its value alone: without one a card would keep room for nothing. */
const hasFact = <Row extends object>(attribute: DataViewAttribute<Row>, row: Row): boolean =>
  !isEnumDefinition(attribute.dataType) ||
  Boolean(attribute.list?.render ?? attribute.render) ||
  compact(toArray(readCell(attribute, row))).length > 0

function buildFact<Row extends object>(
  attribute: KeyedAttribute<Row>,
  row: Row,
  roles: readonly Role[],
): CardFact {
  const { key, dataType, list, listRole } = attribute
  // An enum's definition is no string and so has no kind here.
  const kind = typeof dataType === 'string' ? valueKinds[dataType] : undefined
  // The attribute's own icon comes first, then that of the record's role, then the usual one of
  // the data type.
  const icon = resolveFor(row, list?.icon) ?? findRoleIcon(attribute, row, roles) ?? kind?.icon
  const value = <AttributeOnCard attribute={attribute} row={row} />
  // A header of false stays false here, as `??` passes over null and undefined only; that is how a
  // list drops the label which the table still shows.
  const header = isEnumDefinition(dataType) ? undefined : (list?.header ?? attribute.header)
  // For the colour the data type goes before the attribute, unlike for the icon. A header is
  // written out only where no icon stands for it: an amount of 3 reads "Aantal: 3", a job with its
  // icon shows the title alone.
  return {
    key,
    icon,
    // chips are part of the card's name
    iconLabel: icon && listRole === 'meta' && typeof header === 'string' ? header : undefined,
    color: kind?.color ?? resolveFor(row, list?.color),
    label:
      !icon && typeof header === 'string' && header ? (
        <>
          <Text muted>{labelled(header, '')}</Text>
          {value}
        </>
      ) : (
        value
      ),
  }
}

/**
 * Of several roles only the first gives its icon. An unknown role or one without an icon gives
 * undefined, so that the icon of the data type can follow.
 */
function findRoleIcon<Row extends object>(
  attribute: DataViewAttribute<Row>,
  row: Row,
  roles: readonly Role[],
): IconName | undefined {
  if (attribute.dataType !== 'roleId') return undefined
  const [firstId] = toArray(readCell(attribute, row))
  return toIconName(roles.find(({ id }) => id === firstId)?.icon || undefined)
}

interface AttributeOnCardProps<Row extends object> {
  attribute: DataViewAttribute<Row>
  row: Row
}

/**
 * The `render` is mounted as a component of its own, so it may use hooks. A card has no rows or
 * columns, hence index 0 and an empty column where the attribute has no table settings.
 */
function AttributeOnCard<Row extends object>({ attribute, row }: AttributeOnCardProps<Row>) {
  const { table, list, dataType } = attribute
  const value = readCell(attribute, row)
  const render = list?.render ?? attribute.render
  if (!render) return <CardValue value={value} dataType={dataType} />
  return createElement(render, { row, value, rowIndex: 0, column: table || {} })
}
