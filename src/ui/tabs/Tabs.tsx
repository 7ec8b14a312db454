import styled from '@emotion/styled'
import { Children, isValidElement, type ReactElement, type ReactNode, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { useFormContext } from '../forms/engine/context'
import { ownProps } from '../theme/styles'
import { opensOnRequest } from './openTab'
import { TabBar } from './TabBar'
import type { TabProps } from './tabRules'
import { WizardFooter } from './WizardFooter'

interface TabsProps {
  /** `Tab` elements; anything without an `id` is left out. */
  children?: ReactNode
  /** The id of the active tab, when the parent holds it. */
  activeTab?: string
  onSelectTab?: (id: string) => void
  startTab?: string
  /** Adds buttons that go through the tabs and end in sending the form. */
  asWizard?: boolean
  hideTabs?: boolean
  /** Grows with its content, in place of filling the space and scrolling. */
  inline?: boolean
  /** Keeps all tabs mounted, as a form does. */
  alwaysRender?: boolean
}

const isTab = (child: ReactNode): child is ReactElement<TabProps> =>
  isValidElement<Partial<TabProps>>(child) && Boolean(child.props.id)

/** Content in tabs. */
export function Tabs({
  children,
  activeTab,
  onSelectTab,
  startTab,
  asWizard = false,
  hideTabs = false,
  inline = false,
  alwaysRender = false,
}: TabsProps) {
  const elements = Children.toArray(children).filter(isTab)
  const tabs = elements.map(({ props }) => props)
  const [chosenId, setChosenId] = useState(startTab)
  const activeId = activeTab ?? chosenId ?? tabs[0]?.id
  const selectTab = onSelectTab ?? setChosenId
  // a form only knows the fields that are mounted
  const keepsAll = useFormContext() !== null || alwaysRender
  const openPanel = useRef<HTMLDivElement>(null)

  /** A pressed button that has no next step goes away: the focus is in the new tab. */
  function stepTo(id: string) {
    flushSync(() => selectTab(id))
    openPanel.current?.focus()
  }

  return (
    <Container inline={inline}>
      {!hideTabs && <TabBar tabs={tabs} activeId={activeId} onSelect={selectTab} />}
      <Content inline={inline}>
        {elements.map((element) => {
          const { id, title } = element.props
          const isActive = id === activeId
          return (
            (isActive || keepsAll) && (
              <Panel
                key={id}
                ref={isActive ? openPanel : opensOnRequest(() => selectTab(id))}
                tabIndex={asWizard ? -1 : undefined}
                role={hideTabs ? undefined : 'tabpanel'}
                aria-label={hideTabs ? undefined : title}
                isActive={isActive}
              >
                {element}
              </Panel>
            )
          )
        })}
      </Content>
      {asWizard && <WizardFooter tabs={tabs} activeId={activeId} onSelect={stepTo} />}
    </Container>
  )
}

const Container = styled('div', ownProps('inline'))<{ inline: boolean }>`
  flex: ${({ inline }) => (inline ? '0 0 auto' : '1 1 auto')};
  display: flex;
  flex-direction: column;
  min-width: 0;
  ${({ inline }) => !inline && 'min-height: 0;'}
`

const Content = styled('div', ownProps('inline'))<{ inline: boolean }>`
  display: flex;
  flex-direction: column;
  ${({ inline }) => !inline && 'flex: 1 1 auto; min-height: 0; overflow: hidden auto;'}
`

const Panel = styled('div', ownProps())<{ isActive: boolean }>`
  display: flex;
  flex-direction: column;
  outline: none;
  ${({ isActive }) =>
    isActive
      ? 'flex: 1 0 auto; height: auto;'
      : 'flex: none; height: 0; overflow: hidden; visibility: hidden;'}
`
