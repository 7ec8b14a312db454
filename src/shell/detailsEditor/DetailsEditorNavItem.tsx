import styled from '@emotion/styled'
import { useEffect, useRef } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { contrastColor, fontSize, ownProps, radius, space, themeColor } from '@/ui/theme/styles'
import { useDetailsEditor } from './context'
import type { DetailsSection } from './sections'

interface DetailsEditorNavItemProps {
  section: DetailsSection
  isActive: boolean
}

/** Opens a section of the editor. */
export function DetailsEditorNavItem({ section, isActive }: DetailsEditorNavItemProps) {
  const { setActiveSectionId, trackSeenFormSectionIds, seenFormSectionIds } = useDetailsEditor() ?? {}
  const isSeen = trackSeenFormSectionIds && !isActive && seenFormSectionIds?.includes(section.id)
  const element = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    // on a phone they stand in a row that is longer than the screen
    if (isActive) element.current?.scrollIntoView?.({ block: 'nearest', inline: 'nearest' })
  }, [isActive])
  return (
    <Entry
      ref={element}
      type="button"
      color={section.color ?? 'primary'}
      aria-current={isActive || undefined}
      onClick={() => setActiveSectionId?.(section.id)}
    >
      <Icon>
        <IconGlyph icon={section.icon} />
      </Icon>
      <span className="title">{section.title}</span>
      {isSeen && <IconGlyph icon="check-circle" color="success" />}
    </Entry>
  )
}

const Entry = styled('button', ownProps('color'))<{ color: ThemeColorName }>`
  flex: none;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  padding: ${space(2)};
  border-radius: ${radius()};
  font-size: ${fontSize(2)};
  text-align: left;
  cursor: pointer;
  transition: background 0.2s;

  &[aria-current] {
    background: ${({ color, theme }) => themeColor(color)({ theme })};
    color: ${({ color, theme }) => contrastColor(color)({ theme })};
  }

  > .title {
    flex: 1 1 auto;
    min-width: 0;
    overflow: hidden;
    white-space: nowrap;
    text-overflow: ellipsis;
  }

  ${hoverMedia} {
    &:hover > .title {
      text-decoration: underline;
    }
  }
`

const Icon = styled.span`
  flex: none;
  width: 1.5em;
  text-align: center;
`
