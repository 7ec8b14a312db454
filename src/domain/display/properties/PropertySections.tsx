/*
 * Stacks sections, each an optional title bar above a `KeyValueList`, and puts the children after
 * the last one. What a section holds besides `key`, `title` and `icon` goes to its list unchanged,
 * so list options are set per section.
 */
import styled from '@emotion/styled'
import type { ComponentProps, ReactNode } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { radius, space, surfaceBackground } from '@/ui/theme/styles'

interface PropertySection extends ComponentProps<typeof KeyValueList> {
  /**
   * Identifies the section to React, so it must be unique among the groups; the list doesn't
   * receive it.
   */
  key: string
  title?: ReactNode
  /**
   * Drawn in the title bar, so it doesn't show without a title.
   */
  icon?: IconName
}

interface PropertySectionsProps {
  groups: readonly PropertySection[]
  /** After the sections. */
  children?: ReactNode
}

/** Lists of labelled values, each under its title. */
export const PropertySections = ({ groups, children }: PropertySectionsProps) => (
  <Flex vertical gap={3}>
    {groups.map(({ key, title, icon, ...list }) => (
      <section key={key}>
        {title && (
          <Header>
            <PlainHeading element="h5" color="secondary" icon={icon}>
              {title}
            </PlainHeading>
          </Header>
        )}
        <KeyValueList {...list} />
      </section>
    ))}
    {children}
  </Flex>
)

/** The title stands above the values, not above their labels. */
const Header = styled.div`
  padding: ${space(2, 3)};
  padding-left: calc(140px + 2 * ${space(3)});
  border-radius: ${radius()};
  background: ${surfaceBackground()};

  @container (max-width: 350px) {
    padding-left: ${space(3)};
    padding-bottom: 0;
  }
`
