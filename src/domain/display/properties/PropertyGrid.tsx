/*
 * Lays out a record's properties as titled boxes of label and value pairs. Entries go through
 * `groupProperties`, which drops the empty ones and puts the loose properties in front as a group
 * without a title. The grid leaves out groups that end up empty and gives the others a box with
 * columns. Each item takes its label from its own descriptor or the translated attribute name, and
 * hands key and value to `ValueDisplay`, which picks the form.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ValueDisplay } from '@/domain/display/values/ValueDisplay'
import type { IconName } from '@/ui/icons/iconNames'
import { Avatar } from '@/ui/primitives/Avatar'
import { IconBox } from '@/ui/primitives/IconBox'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { fontSize, radius, type SpaceProps, space, surfaceBackground, themeColor } from '@/ui/theme/styles'
import {
  groupProperties,
  type PropertyEntries,
  type PropertyGroup as PropertyGroupOf,
} from './propertyGroups'

export interface PropertyDescriptor {
  /** The attribute's name; tells how the value reads, and labels it unless there is a label. */
  key: string
  /**
   * Left undefined, it becomes the translated name of `key`; null counts as given and leaves the
   * label empty.
   */
  label?: ReactNode
  hideLabel?: boolean
  /**
   * Any type will do, as `ValueDisplay` chooses the form at runtime from the value and the key.
   */
  value?: unknown
  icon?: IconName
  /** Of the icon. */
  color?: ThemeColorName
  /** Whose photo stands before the value. */
  avatar?: User | null
}

interface PropertyGridProps extends Pick<SpaceProps, 'gap' | 'margin'> {
  properties: PropertyEntries<PropertyDescriptor>
  /**
   * Goes with the margin to the outer `Flex`, through the rest props.
   */
  fontSize?: number
}

/** Values of a record with their labels, in as many columns as fit. */
export const PropertyGrid = ({ properties, gap = 2, ...box }: PropertyGridProps) => (
  <Flex vertical gap={gap} {...box}>
    {groupProperties(properties).map(
      (group) => group.properties.length > 0 && <PropertyGroup key={group.key} group={group} />,
    )}
  </Flex>
)

const PropertyGroup = ({
  group: { label, icon, properties },
}: {
  /**
   * This type still allows empty entries, though `groupProperties` has removed them; hence the
   * check on `property` in the loop below.
   */
  group: PropertyGroupOf<PropertyDescriptor>
}) => (
  <PropertyGroupBox>
    {label && (
      <PlainHeading element="h4" color="muted" icon={icon} margin={[0, 0, 2]}>
        {label}
      </PlainHeading>
    )}
    <Columns>
      {properties.map((property) => property && <PropertyItem key={property.key} property={property} />)}
    </Columns>
  </PropertyGroupBox>
)

function PropertyItem({ property }: { property: PropertyDescriptor }) {
  const { attr } = useI18n()
  // `key` has to be unpacked before `label`, whose default reads it.
  const { key, label = attr(key), hideLabel, value, icon, color = 'muted', avatar } = property
  return (
    <Item>
      {icon && <IconBox icon={icon} color={color} />}
      {avatar && <Avatar user={avatar} size="small" />}
      <Texts>
        {!hideLabel && <Label>{label}</Label>}
        <Value>
          <ValueDisplay name={key} value={value} />
        </Value>
      </Texts>
    </Item>
  )
}

export const PropertyGroupBox = styled.div`
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

/**
 * The inner `min` keeps a column from being wider than a box narrower than 14em. Gaps aside, a box
 * of 30em holds two columns of 15em; `auto-fit` collapses unused columns, so a single property
 * gets the full width.
 */
const Columns = styled.div`
  display: grid;
  grid-template-columns: repeat(auto-fit, minmax(min(14em, 100%), 1fr));
  align-items: start;
  gap: ${space(3)};
`

const Item = styled.div`
  display: flex;
  gap: ${space(2)};
  min-width: 0;
`

/**
 * A flex item doesn't shrink below its content by default; zero lets long texts wrap or be cut
 * beside the icon and avatar.
 */
const Texts = styled.div`
  min-width: 0;
`

const Label = styled.div`
  font-size: ${fontSize(1)};
  color: ${themeColor('muted')};
`

const Value = styled.div`
  overflow-wrap: anywhere;
`
