/*
 * Shows one table row where a contact's main role at a location is chosen, with a yes/no choice
 * for the extra roles beside it. The current roles are not kept here: the row derives what it
 * shows from `value`, and a change goes out through `onChange` as a complete new list, worked out
 * by `withMainRole` or `withExtraRole`. Only the list from before a step down is remembered, in a
 * ref, so that stepping up again can restore it.
 */
import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { memo, useRef } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { ClientContactLocationRole } from '@/domain/enums/people'
import { YesNoSelect, type YesNoSelectProps } from '@/ui/inputs/choices/YesNoSelect'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Text } from '@/ui/primitives/text/Text'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { space } from '@/ui/theme/styles'
import type { NamedLocation } from '../namedLocations'
import {
  type ExtraRole,
  extraRoles,
  getMainRole,
  type MainRole,
  mainRoles,
  withExtraRole,
  withMainRole,
} from './locationRoles'

type Roles = ClientContactLocationRole[]

interface LocationRolesRowProps {
  /** Absent in a row for all chosen locations at once. */
  location?: NamedLocation
  value: Roles
  /**
   * Takes the full new list, not the difference. The row hands its `location` back, so one
   * function can serve many rows. `isEqual` compares functions by identity, so passing a new
   * function at each render would undo the `memo`.
   */
  onChange: (roles: Roles, location?: NamedLocation) => void
  disabled?: boolean
}

const extraRoleLooks: Record<ExtraRole, YesNoSelectProps & { text: string }> = {
  DeclarationApproval: {
    text: 'declaration-approval',
    icon: 'calendar-check',
    iconColor: 'secondary',
  },
  FinancialContact: { text: 'financial-contact', icon: 'money-bill', iconColor: 'tertiary' },
}

/** What a contact may do at a location, in a row of a table. */
export const LocationRolesRow = memo(function LocationRolesRow({
  location,
  value,
  onChange,
  disabled,
}: LocationRolesRowProps) {
  const t = useBundleTranslator('components.clients.contacts.roles-editor')
  const mainRole = getMainRole(value)
  // False for 'View' and null without a main role. An extra role that is held shows even then, but
  // can't be newly given.
  const canHaveMore = mainRole && mainRole !== 'View'
  /** To come back after a look at less access. */
  const earlier = useRef<Roles>(undefined)
  // With ['Edit', 'FinancialContact'], choosing 'View' stores that list and sends ['View'].
  // Choosing 'Edit' next leaves the ref alone, as `canHaveMore` is false by then, and builds
  // ['Edit', 'FinancialContact'] from it.
  function handleMainRole(role: MainRole | null) {
    if (canHaveMore) earlier.current = value
    onChange(withMainRole(earlier.current ?? value, role), location)
  }
  const describe = (label: string) => (location ? labelled(label, location.name) : label)
  return (
    <Row>
      {location && <Name scope="row">{location.name}</Name>}
      <Cell>
        <EnumSelect<MainRole | null, ClientContactLocationRole>
          enumeration={ClientContactLocationRole}
          only={mainRoles}
          nullOption={{ icon: 'ban', label: <Text muted>{t('no-access')}</Text> }}
          beginLabel={t('main-role')}
          aria-label={describe(t('main-role'))}
          readOnly={disabled}
          value={mainRole}
          onChange={handleMainRole}
        />
      </Cell>
      {extraRoles.map((role) => {
        const { text, ...look } = extraRoleLooks[role]
        return (
          <Cell key={role}>
            {/* signup flows and the role grid give more to others too: it shows, and can be taken away */}
            {(canHaveMore || value.includes(role)) && (
              <YesNoSelect
                {...look}
                muteNo
                beginLabel={t(text)}
                aria-label={describe(t(text))}
                readOnly={disabled}
                value={value.includes(role)}
                onChange={(isHeld) => onChange(withExtraRole(value, role, Boolean(isHeld)), location)}
              />
            )}
          </Cell>
        )
      })}
    </Row>
  )
}, isEqual)

const Row = styled.tr`
  ${mobileMedia} {
    display: flex;
    flex-direction: column;
    padding: ${space(2, 0)};
  }
`

const Name = styled.th`
  padding: ${space(1, 3, 1, 0)};
  font-weight: inherit;
  text-align: left;
`

/**
 * A cell without its yes/no choice has no child nodes, so `:empty` matches and drops it from the
 * stacked mobile layout. On wider screens it stays, which keeps the columns aligned.
 */
const Cell = styled.td`
  padding: ${space(1, 2, 1, 0)};

  ${mobileMedia} {
    padding-right: 0;
  }

  &:empty {
    ${mobileMedia} {
      display: none;
    }
  }
`
