/*
 * Shows tabs, the dashboard grid and the parts a page is built from. Two lists of tab elements
 * feed the tab exhibits: the plain one shows both, the wizard the first list alone. The dashboard
 * and the page parts each keep a little state, to add a card later and to open or close a sidebar,
 * and stand in a box of fixed height.
 */
import { useState } from 'react'
import { Button } from '../../buttons/Button'
import { DashboardGrid } from '../../grid/DashboardGrid'
import { DashboardGridItem } from '../../grid/DashboardGridItem'
import { PageHeaderActionCard } from '../../page/PageHeaderActionCard'
import {
  PageColumn,
  PageContentRow,
  PageHeaderBar,
  PageHeaderSpacer,
  PageSidebarFrame,
  PageSidebarPanel,
  PageSidebarTabs,
} from '../../page/PageLayout'
import { PageSidebarTab } from '../../page/PageSidebarTab'
import { ToolbarFrame } from '../../page/ToolbarFrame'
import { Tab } from '../../tabs/Tab'
import { Tabs } from '../../tabs/Tabs'
import type { Exhibit } from '../exhibit'

/**
 * Elements in an array need a key, which React doesn't pass on as a prop, so the id is given next
 * to it. Two exhibits can share these elements, as an element is a description and holds no state.
 */
const content = [
  <Tab key="general" id="general" title="Algemeen" icon="home">
    De naam en het adres.
  </Tab>,
  <Tab
    key="rates"
    id="rates"
    title="Tarieven"
    icon="coins"
    iconColor="attention"
    titleInSubMenu="Alle tarieven"
  >
    De tarieven.
  </Tab>,
  <Tab key="surcharges" id="surcharges" title="Toeslagen" icon="percent" sub>
    De toeslagen.
  </Tab>,
  <Tab key="documents" id="documents" title="Documenten" icon="file" badge={{ value: 3 }}>
    Drie documenten.
  </Tab>,
]

const more = [
  <Tab key="old" id="old" title="Archief" icon="folder" inactive>
    Wat voorbij is.
  </Tab>,
  <Tab key="settings" id="settings" title="Instellingen" icon="cog" secondary>
    Zelden nodig.
  </Tab>,
]

const TabStates = () => (
  <Tabs inline>
    {content}
    {more}
  </Tabs>
)

/**
 * startTab takes the id of a tab, here the second one, so it has to change along with that id.
 */
const Wizard = () => (
  <Tabs inline asWizard startTab="rates">
    {content}
  </Tabs>
)

const action = { key: 'edit', icon: 'pencil', title: 'Bewerken', onAction: () => {} } as const

/**
 * On wide screens the first three cards are 33, 50 and 17 per cent wide and so add up to a full
 * row, which leaves the next small card to find room below them.
 */
function Dashboard() {
  // The late card comes first in the markup but joins the grid after the others, and it passes no
  // index, so it goes to the end.
  const [hasLate, setHasLate] = useState(false)
  return (
    <div style={{ height: 620 }}>
      <Button label="Nog een kaart" onClick={() => setHasLate(!hasLate)} size="small" />
      <DashboardGrid>
        {hasLate && (
          <DashboardGridItem title="Laat" size="small" color="attention">
            Komt achteraan.
          </DashboardGridItem>
        )}
        <DashboardGridItem title="Vandaag" icon="calendar" size="small" count={0} collapsible>
          <p>Inklappen schuift de rest omhoog.</p>
          <p>Nog een regel.</p>
        </DashboardGridItem>
        <DashboardGridItem title="Reacties" icon="envelope" color="secondary" actions={[action]} isLoading>
          <p style={{ height: 200 }}>Een hoge kaart.</p>
        </DashboardGridItem>
        <DashboardGridItem title="Poules" icon="users" size="extraSmall" draggable>
          Klein.
        </DashboardGridItem>
        <DashboardGridItem title="Vult een gat" size="small" color="tertiary">
          Past onder de eerste.
        </DashboardGridItem>
        <DashboardGridItem title="Alles" size="fullWidth" collapsible collapsedInitially>
          De hele breedte.
        </DashboardGridItem>
      </DashboardGrid>
    </div>
  )
}

/**
 * `as const` keeps the icons as literal types; without it they would widen to string, which is too
 * loose for a prop that takes known icon names.
 */
const panels = [
  { id: 'filters', title: 'Filters', icon: 'filter', count: 0 },
  { id: 'export', title: 'Exporteren', icon: 'download', isLoading: true },
] as const

function PagePieces() {
  // The id of the open panel, or undefined when the sidebar is closed. A click on 'filters' while
  // it is open sets undefined; a click on 'export' switches over. Frame and panel get the same
  // boolean, so they open and close together.
  const [openId, setOpenId] = useState<string>()
  return (
    <div style={{ height: 480 }}>
      <PageColumn>
        <PageHeaderBar>
          <strong>Diensten</strong>
          <PageHeaderSpacer />
          <PageHeaderActionCard
            action={{
              title: 'Dienst plaatsen',
              subTitle: 'Voor deze week',
              icon: 'plus-circle',
              meta: [{ key: 'open', icon: 'clock', label: '4 open', color: 'attention' }],
              onAction: () => {},
            }}
          />
        </PageHeaderBar>
        <ToolbarFrame label="Periode" icon="calendar" height={64}>
          Deze week
        </ToolbarFrame>
        <PageContentRow>
          <div style={{ flex: 1 }}>Inhoud</div>
          <PageSidebarFrame isOpen={Boolean(openId)}>
            <PageSidebarTabs>
              {panels.map((item) => (
                <PageSidebarTab
                  key={item.id}
                  item={item}
                  isActive={item.id === openId}
                  onClick={({ id }) => setOpenId(id === openId ? undefined : id)}
                />
              ))}
            </PageSidebarTabs>
            <PageSidebarPanel isOpen={Boolean(openId)}>Paneel</PageSidebarPanel>
          </PageSidebarFrame>
        </PageContentRow>
      </PageColumn>
    </div>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'Tabs', Component: TabStates },
  { name: 'Tabs as a wizard', Component: Wizard },
  { name: 'DashboardGrid', Component: Dashboard },
  { name: 'Page pieces', Component: PagePieces },
]
