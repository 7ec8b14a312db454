/*
 * Lays out an editor with navigation beside the open section. The provider turns the children into
 * ordered, grouped sections and shares them through context, from which the layout, its lists and
 * the pane read. The layout also measures the space left for the pane and passes that height on,
 * because the pane places its sections by pixels and draws nothing before the height is known.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { useElementSize } from '@/ui/layout/useElementSize'
import { space } from '@/ui/theme/styles'
import { useDetailsEditor } from './context'
import { DetailsEditorNavItem } from './DetailsEditorNavItem'
import { DetailsEditorProvider, type DetailsEditorProviderProps } from './DetailsEditorProvider'
import { DetailsEditorSectionPane } from './DetailsEditorSectionPane'
import type { DetailsSection } from './sections'

/**
 * `sectionChildren` is left out because the editor fills it with its own children; the provider's
 * `children` are the layout.
 */
interface DetailsEditorProps extends Omit<DetailsEditorProviderProps, 'sectionChildren'> {
  /** `DetailsEditorSection` elements, and a `DeleteModelDetailsSection` where the record may go. */
  children: ReactNode
}

/** A record in sections: their names on one side, the open one on the other. */
export const DetailsEditor = ({ children, ...props }: DetailsEditorProps) => (
  <DetailsEditorProvider {...props} sectionChildren={children}>
    <DetailsEditorLayout />
  </DetailsEditorProvider>
)

function DetailsEditorLayout() {
  const groups = Object.entries(useDetailsEditor()?.groups ?? {})
  const { ref, size } = useElementSize()
  return (
    <Columns>
      <Navigation>
        {groups.map(([group, sections]) => (
          <DetailsEditorNavList key={group} sections={sections} />
        ))}
      </Navigation>
      <PaneSpace ref={ref}>
        <DetailsEditorSectionPane height={size?.height} />
      </PaneSpace>
    </Columns>
  )
}

/**
 * Comparing by identity works because the groups and the active section hold the same objects,
 * made in one render of the provider.
 */
function DetailsEditorNavList({ sections }: { sections: readonly DetailsSection[] }) {
  const activeSection = useDetailsEditor()?.activeSection
  return (
    <NavColumn>
      {sections.map((section) => (
        <DetailsEditorNavItem key={section.id} section={section} isActive={section === activeSection} />
      ))}
    </NavColumn>
  )
}

/**
 * The navigation takes 12.5rem, at most 30% of the width but never under 200px: with a root font
 * of 20px that is 250px in 1000px, and 200px in 600px, where 30% would be 180px.
 */
const Columns = styled.div`
  flex: 1 1 auto;
  display: grid;
  grid-template-columns: clamp(200px, 12.5rem, 30%) minmax(0, 1fr);
  gap: ${space(3)};
  min-height: 0;
  padding: ${space(2)};
  overflow: hidden;

  ${mobileMedia} {
    grid-template: auto minmax(0, 1fr) / minmax(0, 1fr);
  }
`

/**
 * With several groups the first stands at the top and the last at the bottom; a list that is too
 * long scrolls by itself.
 */
const Navigation = styled.nav`
  display: flex;
  flex-direction: column;
  justify-content: space-between;
  gap: ${space(3)};
  min-height: 0;
  overflow: auto;

  ${mobileMedia} {
    flex-direction: row;
    gap: ${space(1)};
  }
`

const NavColumn = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};

  ${mobileMedia} {
    flex-direction: row;
  }
`

/**
 * Its height has to come from the grid and not from its content, since the pane inside is given
 * the height measured here.
 */
const PaneSpace = styled.div`
  min-height: 0;
  overflow: hidden;
`
