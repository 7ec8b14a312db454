/*
 * Lists the properties of a location in a dashboard card, with a link to its edit page. Fixed
 * properties come first, then the financial and contract groups, then the custom attributes. The
 * signer is worked out by a component of its own, because it may have to come from the client.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { AddressDisplay } from '@/domain/address/AddressDisplay'
import { useAttributePropertyList } from '@/domain/attributes/useAttributePropertyList'
import { PropertyList } from '@/domain/display/properties/PropertyList'
import { ValueDisplay } from '@/domain/display/values/ValueDisplay'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { CreatedAtDisplay } from '@/domain/labels/CreatedAtDisplay'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { Location } from '@/domain/records/people'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { SmallNote } from '@/ui/primitives/text/SmallNote'

/** What is known about a location. */
export function LocationInfoCard({ location }: { location: Location }) {
  const { t, word } = useI18n('components.locations.info')
  const customProperties = useAttributePropertyList({ model: location, modelType: 'Location' })
  // Empty strings count as missing below, hence `||` instead of `??`. A location with the name ''
  // shows its client's name, or '-' if that is missing too; an empty billing address or email is
  // passed on as null. Without an address its entry is left out altogether.
  const { name, client, client_id, address, cost_center, billing_address, billing_email } = location
  return (
    <DashboardGridItem
      title={t('title')}
      icon="table"
      unpadded
      actions={[
        {
          key: 'edit',
          icon: 'edit',
          title: t('edit'),
          uri: staffRoutes.clients.locations.show(location.id).edit,
        },
      ]}
    >
      <PropertyList
        properties={[
          { key: 'name', value: name || client?.name || '-' },
          { key: 'client_id', value: <ClientLabel id={client_id} link /> },
          address && { key: 'address', value: <AddressDisplay address={address} /> },
          { key: 'created_at', value: <CreatedAtDisplay model={location} /> },
          {
            key: 'financial',
            label: word('financial'),
            icon: 'coins',
            properties: [
              { key: 'cost_center', value: cost_center || <EmptyValue /> },
              { key: 'billing_address', value: <ValueDisplay value={billing_address || null} /> },
              { key: 'billing_email', value: <ValueDisplay value={billing_email || null} /> },
            ],
          },
          {
            key: 'contract',
            label: word('contracts'),
            icon: 'signature',
            properties: [
              { key: 'contract_signer_contact_id', value: <ContractSigner location={location} /> },
            ],
          },
          ...customProperties,
        ]}
      />
    </DashboardGridItem>
  )
}

/** Who signs for the location: without somebody of its own that is who signs for the client. */
function ContractSigner({ location }: { location: Location }) {
  const { t } = useI18n('components.locations.info')
  const { contract_signer_contact: ownSigner, client_id } = location
  // Read from the store by id, before the early return, since hooks must run in the same order at
  // each render.
  const client = useSyncModel('clients', client_id)
  // The location's own signer wins. With none here and one at the client, the client's is shown.
  const signer = ownSigner ?? client?.contract_signer_contact
  if (!signer) return <EmptyValue />
  // The note depends on `ownSigner`, not on `signer`, so it tells from which level the person
  // comes: the key is 'contract-signer-at-location-level-set' or
  // 'contract-signer-at-client-level-set'. The link goes through the client in both cases, because
  // contacts have their pages there.
  return (
    <>
      <UserLabel user={signer.user} linkTo={staffRoutes.clients.contacts.show(client_id, signer.id)} />
      <SmallNote>{t(`contract-signer-at-${ownSigner ? 'location' : 'client'}-level-set`)}</SmallNote>
    </>
  )
}
