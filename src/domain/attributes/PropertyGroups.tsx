/*
 * Draws the facts of a record as sections, each with a list and, if its group has a label, a
 * heading. Entries are grouped by groupProperties, and their labels, values and icons are then
 * mapped to list items.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { groupProperties, type PropertyEntries } from '@/domain/display/properties/propertyGroups'
import { List } from '@/ui/lists/List'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'
import type { RecordFact } from './useAttributePropertyList'

/** The facts of a record in lists, each group under its title. */
export function PropertyGroups({ properties }: { properties: PropertyEntries<RecordFact> }) {
  const { attr } = useI18n()
  // Dropped here, as a group without properties would leave its heading above an empty list.
  const groups = groupProperties(properties).filter((group) => group.properties.length > 0)
  // React renders nothing for true or false, so booleans go through YesNoLabel. A property without
  // a label is named by attr from its key.
  return (
    <Flex vertical gap={3}>
      {groups.map((group) => (
        <section key={group.key}>
          {group.label && (
            <PlainHeading element="h4" color="secondary" margin={[0, 0, 2]}>
              {group.label}
            </PlainHeading>
          )}
          <List
            rounded
            items={group.properties.map(({ key, label, value, icon }) => ({
              key,
              label: label ?? attr(key),
              title: typeof value === 'boolean' ? <YesNoLabel value={value} /> : value,
              icon,
            }))}
          />
        </section>
      ))}
    </Flex>
  )
}
