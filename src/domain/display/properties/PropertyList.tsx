import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { desktopMedia } from '@/ui/layout/breakpoints'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import {
  fontSize,
  fontWeight,
  ownProps,
  radius,
  readableColor,
  space,
  surfaceBackground,
  type Themed,
} from '@/ui/theme/styles'
import { groupProperties, type PropertyEntries } from './propertyGroups'

interface Property {
  /** Names the attribute that labels the value, unless there is a label. */
  key: string
  label?: ReactNode
  icon?: IconName
  value?: ReactNode
}

interface PropertyListProps {
  properties: PropertyEntries<Property>
  small?: boolean
}

/** Labelled values below each other, in titled groups. */
export function PropertyList({ properties, small }: PropertyListProps) {
  const { attr } = useI18n()
  return (
    <Frame small={small}>
      {groupProperties(properties).map((group) => (
        <section key={group.key}>
          {group.label && (
            <PlainHeading element="h4" color="secondary" padding={[2, 3, 1]}>
              {group.label}
            </PlainHeading>
          )}
          <Rows>
            {group.properties.map(({ key, label = attr(key), icon, value }) => (
              <Row key={key}>
                <dt>
                  {icon && <IconGlyph icon={icon} inline />}
                  <span>{label}</span>
                </dt>
                <dd>{value}</dd>
              </Row>
            ))}
          </Rows>
        </section>
      ))}
    </Frame>
  )
}

const Frame = styled('div', ownProps())<{ small?: boolean }>`
  display: flex;
  flex-direction: column;
  overflow: hidden;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  font-size: ${({ small, theme }) => fontSize(small ? 1 : 2)({ theme })};
`

const Rows = styled.dl`
  margin: 0;
`

const labelAbove = ({ theme }: Themed) => `
  flex-direction: column;
  align-items: stretch;
  gap: 0;

  > dt {
    width: auto;
    font-size: 0.85em;
    font-weight: ${fontWeight('bold')({ theme })};
    color: ${readableColor('muted')({ theme })};
  }
`

const Row = styled.div`
  display: flex;
  padding: ${space(2, 3)};
  ${labelAbove}

  &:nth-of-type(even) {
    background: ${surfaceBackground('ListItemOdd')};
  }

  > dd {
    min-width: 0;
    margin: 0;
    overflow-wrap: anywhere;
  }

  ${desktopMedia()} {
    flex-direction: row;
    align-items: baseline;
    gap: ${space(3)};

    > dt {
      flex: none;
      width: 12.5rem;
      font-size: inherit;
      font-weight: inherit;
      color: inherit;
    }
  }

  /* a narrow card on a wide screen */
  @container (max-width: 25rem) {
    ${labelAbove}
  }
`
