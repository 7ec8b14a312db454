/*
 * Edits a map of roles by location, either with one row of roles for all locations with access and
 * a switch for each location, or with a row for each. Both ways read and write the same field of
 * the form, so what one changes the other shows. Beside that field the editor remembers the chosen
 * way, the last roles that gave any access, and what each location had before all were made the
 * same. Those memories let a user look at another choice and return without losing rights.
 */
import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { useCallback, useRef, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { Client } from '@/domain/records/people'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { modelIcons } from '@/ui/icons/modelIcons'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Heading } from '@/ui/primitives/text/Heading'
import { space } from '@/ui/theme/styles'
import { type NamedLocation, useNamedLocations } from '../namedLocations'
import { LocationRolesRow } from './LocationRolesRow'
import {
  findChosenLocations,
  getFirstRoles,
  giveRoles,
  hasDifferentRoles,
  type LocationRoles,
} from './locationRoles'
import { useLocationRolesField } from './useLocationRolesField'

const texts = 'components.clients.contacts.roles-editor'

interface LocationRolesEditorProps {
  /** Of the map with roles by location, in the form. */
  name: string
  client: Client
  /** Those that the contact has, as the store holds them. */
  stored?: LocationRoles
}

/** What a contact may do at the client's locations: the same everywhere, or chosen for each. */
export function LocationRolesEditor({ name, client, stored }: LocationRolesEditorProps) {
  const { t } = useI18n(texts)
  const { t: label } = useI18n('components.client-contact-fields')
  const locations = useNamedLocations(client)
  const field = useLocationRolesField(name, locations, stored)
  // once there is no access left, what there was can come back
  const [lastRoles, setLastRoles] = useState(field.roles)
  const hasAccess = findChosenLocations(locations, field.roles).length > 0
  // Setting state during the render makes React render again at once, before its children. The
  // comparison ends this, as long as field.roles stays the same object while nothing changes.
  if (hasAccess && field.roles !== lastRoles) setLastRoles(field.roles)
  const differs = hasDifferentRoles(locations, field.roles)
  // Only the value at the first render counts here; the line below takes in later ones.
  const [isApart, setIsApart] = useState(differs)
  // also when a colleague has made them differ meanwhile
  const isPerLocation = isApart || differs
  /** What each location had, and what all got in its place. */
  const left = useRef<{ roles: LocationRoles; shared: LocationRoles }>(undefined)

  // Here next is true for roles by location, and false for the same roles everywhere.
  function handleMode(next: boolean) {
    setIsApart(next)
    const chosen = findChosenLocations(locations, field.roles)
    // With Edit at 1 and View at 2 this is Edit at both. On the way back it is worked out again
    // from the present roles: if it still equals the earlier one, nothing was changed in between
    // and the old map returns; with a third location switched on it differs, and the present roles
    // stay.
    const shared = giveRoles(chosen, getFirstRoles(locations, field.roles))
    const earlier = left.current
    // Kept only while the roles are the same everywhere; going back by location uses it up.
    left.current = next ? undefined : { roles: field.roles, shared }
    if (!next) field.setRoles(shared)
    // who only had a look gets back what each location had
    else if (earlier && isEqual(shared, earlier.shared)) field.setRoles(earlier.roles)
  }

  // These are two components, so a change between them mounts the other afresh, and hiding
  // locations starts switched off again.
  const Editor = isPerLocation ? RolesPerLocation : SameRoles
  // A single location cannot differ from others, so the choice between the two ways is left out
  // then.
  return (
    <Column>
      {locations.length > 1 && (
        <FieldLayout hideLabel label={label('roles')}>
          <RadioCardSelect
            value={isPerLocation}
            onChange={handleMode}
            options={[
              {
                value: false,
                title: t('complex-mode.no.title'),
                body: t('complex-mode.no.body'),
                icon: 'list-check',
                color: 'primary',
              },
              {
                value: true,
                title: t('complex-mode.yes.title'),
                body: t('complex-mode.yes.body'),
                icon: 'table-cells',
                color: 'tertiary',
              },
            ]}
          />
        </FieldLayout>
      )}
      <Editor {...field} lastRoles={lastRoles} locations={locations} />
    </Column>
  )
}

interface EditorProps extends ReturnType<typeof useLocationRolesField> {
  /** Those that there were when there was access last. */
  lastRoles: LocationRoles
  locations: readonly NamedLocation[]
}

/** From how many locations on it helps to see those with access only. */
const manyLocations = 4

function RolesPerLocation({ locations, roles, setRolesAt }: EditorProps) {
  const { t } = useI18n(texts)
  const [hidesOthers, setHidesOthers] = useState(false)
  const chosen = findChosenLocations(locations, roles)
  // With access nowhere or everywhere there is nothing useful to hide, and all rows show even if
  // the toggle was on. Its state is kept, so it works again once, say, 2 of 4 have access.
  const canHide = chosen.length > 0 && chosen.length < locations.length
  // Stays the same function while setRolesAt does, so rows need not get a new one at each render.
  // The location is optional because a row can also stand for all locations, as in SameRoles.
  const handleChange = useCallback(
    (next: ClientContactLocationRole[], location?: NamedLocation) =>
      location && setRolesAt(location.id, next),
    [setRolesAt],
  )
  return (
    <>
      {canHide && locations.length >= manyLocations && (
        <Toggle
          label={t('hide-unselected-locations')}
          labelIcon="arrows-to-dotted-line"
          isChecked={hidesOthers}
          onChange={setHidesOthers}
        />
      )}
      <Table>
        <tbody>
          {(hidesOthers && canHide ? chosen : locations).map((location) => (
            <LocationRolesRow
              key={location.id}
              location={location}
              value={roles[location.id] ?? noRoles}
              onChange={handleChange}
            />
          ))}
        </tbody>
      </Table>
    </>
  )
}

/**
 * One array for all locations without an entry, so that their rows get the same value at each
 * render. Being shared, it must not be changed in place.
 */
const noRoles: ClientContactLocationRole[] = []

/** From how many locations on they can be chosen all at once. */
const tiresomeLocations = 6

function SameRoles({ locations, roles, lastRoles, setRoles, setRolesAt }: EditorProps) {
  const { t, word } = useI18n(texts)
  const chosen = findChosenLocations(locations, roles)
  // Once no location has access, chosen is empty; this still tells which had it last. The row
  // below writes to these, so View after none reaches the same locations again. Without any it is
  // disabled, as there is nobody to give a role.
  const lastChosen = findChosenLocations(locations, lastRoles)
  const lastShared = getFirstRoles(locations, lastRoles)
  // What a location gets when it is switched on: the roles held last, such as Edit with
  // FinancialContact, or just Edit when there were none.
  const rolesOfNext = lastShared.length ? lastShared : (['Edit'] satisfies ClientContactLocationRole[])
  // Decides whether the button gives access to all or takes it from all.
  const hasAll = chosen.length === locations.length
  return (
    <>
      <EvenTable>
        <tbody>
          <LocationRolesRow
            value={getFirstRoles(locations, roles)}
            disabled={!lastChosen.length}
            onChange={(next) => setRoles(giveRoles(lastChosen, next))}
          />
        </tbody>
      </EvenTable>
      <Heading element="h3" icon={modelIcons.location.icon}>
        {t('locations')}
      </Heading>
      {locations.length >= tiresomeLocations && (
        <div>
          <LinkButton
            label={word(hasAll ? 'deselect-all' : 'select-all')}
            onClick={() => setRoles(hasAll ? {} : giveRoles(locations, rolesOfNext))}
          />
        </div>
      )}
      <Switches>
        {locations.map((location) => (
          <Toggle
            key={location.id}
            label={<span>{location.name}</span>}
            isChecked={chosen.includes(location)}
            onChange={(isChosen) => setRolesAt(location.id, isChosen ? rolesOfNext : undefined)}
          />
        ))}
      </Switches>
    </>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
`

/**
 * On a small screen the table and its body are laid out as blocks.
 */
const Table = styled.table`
  border-collapse: collapse;

  ${mobileMedia} {
    display: block;

    > tbody {
      display: block;
    }
  }
`

/** A choice keeps its width while others come and go. */
const EvenTable = styled(Table)`
  table-layout: fixed;
  width: 100%;
`

/**
 * Columns are at least 16rem wide, but no wider than the container asks: in one of 12rem the
 * minimum becomes 12rem, and nothing sticks out.
 */
const Switches = styled.div`
  display: grid;
  grid-template-columns: repeat(auto-fill, minmax(min(100%, 16rem), 1fr));
  gap: ${space(2, 4)};
`
