/*
 * Lists a client's preferences for one invoice method in order of precedence, and ends with the
 * method's own defaults when no preference is general. Each row describes its scope in the title
 * and its settings in the meta items. The edit and delete buttons put the preference in state, and
 * that state opens the matching modal below the list.
 */
import { useState } from 'react'
import { groupingSwitches } from '@/blocks/invoices/invoiceGrouping'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModels } from '@/core/store/readers'
import { numberGoneRecords } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { InvoiceAdapter } from '@/domain/enums/adapters'
import { AutomaticProcessingPreference } from '@/domain/finance/enums'
import { getLocationName } from '@/domain/labels/locationName'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { InvoiceMethod, InvoicePreferences } from '@/domain/records/paymentMethods'
import type { Client, ClientInvoicePreference } from '@/domain/records/people'
import { DeleteModelModal } from '@/shell/deleteModel/DeleteModelModal'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { List } from '@/ui/lists/List'
import type { MetaItem } from '@/ui/lists/MetaList'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Tags } from '@/ui/primitives/Tags'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { ClientInvoicePreferenceModal } from './ClientInvoicePreferenceModal'
import { isGeneralPreference, sortPreferences } from './preferenceRules'

/**
 * The preferences must already be narrowed to this invoice method, since nothing in the list
 * compares their invoice_method_id.
 */
interface ClientInvoicePreferencesListProps {
  client: Client
  invoiceMethod: InvoiceMethod
  /** Those for this method. */
  preferences: readonly ClientInvoicePreference[]
}

/** How one method makes the invoices of a client. */
export function ClientInvoicePreferencesList({
  client,
  invoiceMethod,
  preferences,
}: ClientInvoicePreferencesListProps) {
  const { t, word } = useI18n('components.clients.invoice-preferences')
  // The hook runs once and returns a plain function, which can then be called for any number of
  // rows; calling a hook inside the map would break React's rules when the number of preferences
  // changes.
  const describe = useDescribePreferences(invoiceMethod)
  // Holds the preference as it was when clicked. The modal takes the current one with the same id
  // from the props and falls back on this copy if it has gone from the list.
  const [edited, setEdited] = useState<ClientInvoicePreference>()
  const [deleted, setDeleted] = useState<ClientInvoicePreference>()
  const closeForm = useOwnClose(edited, () => setEdited(undefined))
  const closeQuestion = useOwnClose(deleted, () => setDeleted(undefined))
  // Shared by the rows and the delete question, so the user sees the same description in both; the
  // buttons are added to the rows alone.
  const describeItem = (preference: ClientInvoicePreference) => ({
    key: preference.id,
    icon: 'cog' as const,
    title: isGeneralPreference(preference) ? (
      t('setting-title', { client: client.name })
    ) : (
      <PreferenceScope preference={preference} />
    ),
    meta: describe(preference.preferences),
  })
  // With one preference for location 11, or with none at all, the method's defaults still apply
  // somewhere, so they are shown as a last, locked row without buttons. One general preference
  // makes this null, and a method without defaults makes it undefined; either way there is no such
  // row.
  const usual = preferences.some(isGeneralPreference) ? null : invoiceMethod.default_preferences_client
  return (
    <>
      <List
        rounded
        items={compact([
          ...sortPreferences(preferences).map((preference) => ({
            ...describeItem(preference),
            buttonActions: [
              {
                key: 'edit',
                icon: 'pencil' as const,
                label: word('edit'),
                variant: 'primary' as const,
                plain: true,
                onAction: () => setEdited(preference),
              },
              {
                key: 'delete',
                icon: 'trash' as const,
                label: word('delete'),
                variant: 'danger' as const,
                plain: true,
                onAction: () => setDeleted(preference),
              },
            ],
          })),
          usual && {
            key: 'default',
            icon: 'lock',
            color: 'muted',
            title: t('default-settings'),
            meta: describe(usual),
          },
        ])}
      />
      {edited && (
        <ClientInvoicePreferenceModal
          client={client}
          invoiceMethod={invoiceMethod}
          // a colleague may change it meanwhile
          model={preferences.find(({ id }) => id === edited.id) ?? edited}
          onClose={closeForm}
        />
      )}
      {deleted && (
        <DeleteModelModal
          model={deleted}
          resource="client_invoice_preferences"
          modal={{ onClose: closeQuestion }}
        >
          <List items={[describeItem(deleted)]} />
        </DeleteModelModal>
      )}
    </>
  )
}

/** The locations and roles that a preference is limited to. */
function PreferenceScope({ preference }: { preference: ClientInvoicePreference }) {
  // Ids without a record in the store give no tag here, so the result can be shorter than the list
  // of ids.
  const locations = useSyncModels('locations', preference.location_ids ?? [])
  const roles = useSyncModels('roles', preference.role_ids ?? [])
  const getRoleTitle = useTitleOfRole()
  // Counts the missing locations when none of them could be found. As soon as one is found this is
  // false, and just the found ones are shown.
  const gone = !locations.length && numberGoneRecords(preference.location_ids)
  // Nothing to name at all shows as an empty value rather than an empty row of tags.
  if (!locations.length && !roles.length && !gone) return <EmptyValue />
  return (
    <Tags
      tags={[
        ...locations.map((location) => ({
          ...modelIcons.location,
          key: `location-${location.id}`,
          label: getLocationName(location),
        })),
        ...(gone ? [{ ...modelIcons.location, key: 'gone', label: gone }] : []),
        ...roles.map((role) => ({
          key: `role-${role.id}`,
          icon: toIconName(role.icon ?? undefined) ?? ('tag' as const),
          color: 'tertiary' as const,
          label: getRoleTitle(role),
        })),
      ]}
    />
  )
}

/**
 * Turns the settings into meta items: the processing frequency comes first, then the groupings
 * that are switched on, in the order of groupingSwitches.
 */
function useDescribePreferences({ adapter }: InvoiceMethod) {
  const { t } = useI18n('components.clients.invoice-preferences')
  const translateEnum = useTranslateEnum()
  // An adapter without grouping hides the switches even if they are true in the data. For
  // group_by_location alone, an adapter that can group gives two items and a spreadsheet gives
  // one, the frequency.
  const canGroup = InvoiceAdapter.enum[adapter]?.enableGroupingPreferences
  return (preferences: InvoicePreferences): MetaItem[] => {
    // Unset processing is described as Disabled, so this item is present for every preference.
    const frequency = preferences.automatic_processing ?? 'Disabled'
    return [
      {
        ...AutomaticProcessingPreference.enum[frequency],
        key: 'automatic_processing',
        label: translateEnum(AutomaticProcessingPreference, frequency),
      },
      ...groupingSwitches
        .filter(({ name }) => canGroup && preferences[name])
        .map(({ name, icon, color }) => ({ key: name, icon, color, label: t(name) })),
    ]
  }
}
