import type { ReactNode } from 'react'
import { CardListContext } from '@/shell/dataviews/list/cardListContext'
import { Grid } from '@/ui/primitives/layout/Grid'

const notSelectable = { enableSelection: false }

/** What a portal offers as cards: below each other on a phone, two in a row on a wide screen. */
export const PortalCards = ({ children }: { children: ReactNode }) => (
  <CardListContext value={notSelectable}>
    <Grid inline padded role="list" columns={1} lg={2} gap={1}>
      {children}
    </Grid>
  </CardListContext>
)
