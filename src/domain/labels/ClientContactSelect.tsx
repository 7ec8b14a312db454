/*
 * Offers client contacts as options of a select, narrowed by client and location. Contacts come
 * from the store, pass through findContacts, and become options with a name, the roles at the
 * chosen location and a mail address. The value kept is the contact's id or user_id, as
 * valueAttribute says. Naming a chosen value goes another way: it searches the unfiltered
 * contacts, so a choice outside the current filter can still show a name.
 */
import { useCallback, useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncResource } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { ClientContactLocationRole } from '@/domain/enums/people'
import type { Client, ClientContact, Location } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { getLocationRoles, hasLocationRole } from '@/domain/shifts/rules'
import { toIconName } from '@/ui/icons/toIconName'
import { type SelectOption, sortByLabel } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'

/**
 * The client and location conditions add up: a contact has to meet both. A criterion that is left
 * out or null doesn't narrow the choice.
 */
interface ContactSearch {
  client?: Pick<Client, 'id'> | null
  /** Only contacts with a role at this location; shows their roles there. */
  locationId?: RecordId | null
  /** Only contacts with a role at one of these; none means all. */
  locations?: readonly Pick<Location, 'id'>[] | null
}

/**
 * `options` is left out because the component makes them itself; the other props of Select pass
 * through.
 */
interface ClientContactSelectProps<Value> extends ContactSearch, Omit<SelectProps<Value>, 'options'> {
  /** The field of the contact that is stored. */
  valueAttribute?: 'id' | 'user_id'
}

function findContacts(
  contacts: readonly ClientContact[],
  { client, locationId, locations }: ContactSearch,
): ClientContact[] {
  // A single locationId takes precedence: with locationId 1 and locations 2 and 3, only [1] is
  // searched.
  const locationIds = locationId ? [locationId] : (locations ?? []).map(({ id }) => id)
  // A role at one of the locations is enough. An empty list of ids lifts the condition, so passing
  // `[]` gives contacts of any location and not none.
  return contacts.filter(
    (contact) =>
      (!client || contact.client_id === client.id) &&
      (!locationIds.length || locationIds.some((id) => hasLocationRole(contact, id))),
  )
}

/** A choice among the people who sign in for a client. */
export function ClientContactSelect<Value = unknown>({
  client,
  locationId,
  locations,
  valueAttribute = 'id',
  ...select
}: ClientContactSelectProps<Value>) {
  const t = useBundleTranslator('modules.bookings.create-bookings.card.communication.client-contacts')
  const translateEnum = useTranslateEnum()
  const contacts = useSyncResource('clientContacts')
  // client and locations are compared by identity, so a caller that builds them anew on each
  // render has the options rebuilt each time too.
  const options = useMemo(() => {
    // Roles are shown for a single locationId only; a search by `locations` yields none, as it
    // names no one place to describe. The key, label and icon follow the spread so that they win
    // over fields of the same name in the enum.
    const describeRoles = (contact: ClientContact) =>
      (locationId ? getLocationRoles(contact, locationId) : []).map((role) => ({
        ...ClientContactLocationRole.enum[role],
        key: role,
        label: translateEnum(ClientContactLocationRole, role),
        icon: toIconName(ClientContactLocationRole.enum[role]?.icon),
      }))
    // Sorting comes after the mapping, since the label it sorts by is made there.
    return sortByLabel(
      findContacts(contacts, { client, locationId, locations }).map(
        (contact): SelectOption => ({
          value: contact[valueAttribute],
          label: formatPersonName(contact.user),
          meta: [
            ...describeRoles(contact),
            { key: 'email', icon: 'envelope', label: contact.user?.email || '-' },
          ],
        }),
      ),
    )
  }, [contacts, client, locationId, locations, valueAttribute, translateEnum])

  // who was chosen before may have left since, and can only be taken away when seen
  const getDisplayValue = useCallback(
    (value: unknown) => {
      // A value that matches no contact, or a contact without a user, is shown by its number: 12
      // becomes '#12'.
      const user = contacts.find((one) => one[valueAttribute] === value)?.user
      return user ? formatPersonName(user) : `#${value}`
    },
    [contacts, valueAttribute],
  )
  // The order of props matters: a caller may replace the display function and both placeholders,
  // which stand before the spread, but not the options, which come after it.
  return (
    <Select
      getDisplayValue={getDisplayValue}
      placeholder={t('placeholder')}
      noOptionsPlaceholder={t('no-options')}
      {...select}
      options={options}
    />
  )
}
