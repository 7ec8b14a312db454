/*
 * Shows a client's contacts as rows, its locations as columns, and the roles held at each crossing
 * as icons. Headers and cells get no more than their row and column, so the function that opens a
 * cell and the link to a contact reach them by context. A click stores the contact's id with the
 * location; the dialog shows for as long as that contact is found among the rows. Roles that the
 * dialog has saved are handed on to the caller.
 */
import styled from '@emotion/styled'
import { sortBy } from 'es-toolkit'
import { createContext, memo, useCallback, useContext, useMemo, useState } from 'react'
import { formatPersonName } from '@/core/titles/personName'
import { ClientContactLocationRole } from '@/domain/enums/people'
import { LabelLink } from '@/domain/labels/LabelLink'
import type { Client, ClientContact } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { getLocationRoles } from '@/domain/shifts/rules'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { ScrollableGrid } from '@/shell/dataviews/table/ScrollableGrid'
import { hoverMedia, useBreakpoint } from '@/ui/layout/breakpoints'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { colorAlpha, space } from '@/ui/theme/styles'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { type NamedLocation, useNamedLocations } from '../namedLocations'
import { EditLocationRolesDialog } from './EditLocationRolesDialog'

interface ClientContactRoleGridProps {
  client: Client
  /** The page of a contact. */
  editContactUri?: (contact: ClientContact) => string
  /** Called after a change is saved. */
  onUpdateRoles?: (
    contact: ClientContact,
    location: NamedLocation,
    roles: readonly ClientContactLocationRole[],
  ) => void
}

interface GridActions extends Pick<ClientContactRoleGridProps, 'editContactUri'> {
  open: (contactId: RecordId, location: NamedLocation) => void
}

/**
 * The default opens nothing, for a cell drawn without a provider around it.
 */
const GridContext = createContext<GridActions>({ open: () => {} })

/** What each contact of a client may do at each of its locations; a cell opens to change it. */
export function ClientContactRoleGrid({ client, editContactUri, onUpdateRoles }: ClientContactRoleGridProps) {
  const contacts = useSyncFilteredModels('clientContacts', { client_id: client.id })
  // Lower case puts "anna" before "Bert"; compared as they are, capitals would come first.
  const rows = useMemo(
    () => sortBy(contacts, [({ user }) => formatPersonName(user).toLowerCase()]),
    [contacts],
  )
  const locations = useNamedLocations(client)
  // Undefined while no cell is open. The location is kept whole, but the contact by its id only.
  const [edited, setEdited] = useState<{ contactId: RecordId; location: NamedLocation }>()
  const close = useOwnClose(edited, () => setEdited(undefined))
  // Has no dependencies, as it only sets state, so it stays the same function from render to
  // render.
  const open = useCallback<GridActions['open']>(
    (contactId, location) => setEdited({ contactId, location }),
    [],
  )
  // A new object makes every header and cell that reads the context render again, and memo does
  // not stop that; hence the stable function above.
  const actions = useMemo(() => ({ open, editContactUri }), [open, editContactUri])
  // as it is now: a colleague may have changed it
  const editedContact = rows.find(({ id }) => id === edited?.contactId)
  // On a narrow screen the names get 150 in place of 250, which leaves more room for the
  // locations.
  const isPhone = useBreakpoint('OrBelow', 'md')
  return (
    <GridContext value={actions}>
      <ScrollableGrid
        columns={locations}
        rows={rows}
        ColumnHeader={LocationHeader}
        RowHeader={ContactHeader}
        Cell={RolesCell}
        columnWidth={125}
        rowHeight={60}
        columnHeaderHeight={70}
        rowHeaderWidth={isPhone ? 150 : 250}
        virtualized
        unpadded
      />
      {edited && editedContact && (
        <EditLocationRolesDialog
          contact={editedContact}
          location={edited.location}
          onClose={(contact, location, roles) => {
            close()
            // Roles come along only after a save. An empty list counts as well, since it is
            // truthy: taking away the last role is reported too.
            if (roles) onUpdateRoles?.(contact, location, roles)
          }}
        />
      )}
    </GridContext>
  )
}

/**
 * The text is cut off after three lines, so the title holds the full name.
 */
const LocationHeader = ({ column }: { column: NamedLocation }) => (
  <HeaderText title={column.name}>{column.name}</HeaderText>
)

/**
 * Without editContactUri the link gets no target, and the name still shows.
 */
function ContactHeader({ row }: { row: ClientContact }) {
  const { editContactUri } = useContext(GridContext)
  return (
    <>
      <LabelLink to={editContactUri?.(row)}>
        <OneLine>{formatPersonName(row.user)}</OneLine>
      </LabelLink>
      <OneLine>
        <SmallText muted title={row.user?.email}>
          {row.user?.email}
        </SmallText>
      </OneLine>
    </>
  )
}

/**
 * Renders again only for another row, column or context value. The icons alone do not say where
 * they belong, and a cell without roles is empty, so the label names the contact and the location.
 */
const RolesCell = memo(function RolesCell({ row, column }: { row: ClientContact; column: NamedLocation }) {
  const { open } = useContext(GridContext)
  return (
    <CellButton
      type="button"
      data-row-control={column.id}
      aria-label={`${formatPersonName(row.user)}, ${column.name}`}
      onClick={() => open(row.id, column)}
    >
      {getLocationRoles(row, column.id).map((role) => (
        <EnumValueIcon key={role} enumeration={ClientContactLocationRole} value={role} />
      ))}
    </CellButton>
  )
})

const HeaderText = styled.span`
  display: -webkit-box;
  -webkit-box-orient: vertical;
  -webkit-line-clamp: 3;
  overflow: hidden;
  text-align: center;
  overflow-wrap: break-word;
`

/**
 * Cuts a long name or email off with an ellipsis; wrapped text would not fit a row of a fixed 60
 * high.
 */
const OneLine = styled.span`
  display: block;
  overflow: hidden;
  white-space: nowrap;
  text-overflow: ellipsis;
`

/**
 * The focus outline is drawn 2px within the edge, so it needs no room around the button.
 */
const CellButton = styled.button`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  cursor: pointer;

  &:focus-visible {
    outline-offset: -2px;
  }

  ${hoverMedia} {
    &:hover {
      background: ${colorAlpha('body', 0.1)};
    }
  }
`
