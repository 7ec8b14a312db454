/*
 * Lists what is recorded about a client in a dashboard card that links to the edit page. Fixed
 * properties come first, with the financial and contract ones nested in groups, and the client's
 * custom attributes close the list. The signer has a component of its own, because it has to be
 * compared with the signers of the locations.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { AddressDisplay } from '@/domain/address/AddressDisplay'
import { useAttributePropertyList } from '@/domain/attributes/useAttributePropertyList'
import { PropertyList } from '@/domain/display/properties/PropertyList'
import { CreatedAtDisplay } from '@/domain/labels/CreatedAtDisplay'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { Client } from '@/domain/records/people'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { SmallNote } from '@/ui/primitives/text/SmallNote'
import { TextLines } from '@/ui/primitives/text/TextLines'

/** What is known about a client. */
export function ClientInfoCard({ client }: { client: Client }) {
  const { t, word } = useI18n('components.clients.info')
  const customProperties = useAttributePropertyList({ model: client, modelType: 'Client' })
  const { billing_address, billing_email, chamber_of_commerce_number, office_address } = client
  return (
    <DashboardGridItem
      title={t('title')}
      icon="table"
      unpadded
      actions={[
        { key: 'edit', icon: 'edit', title: t('edit'), uri: staffRoutes.clients.show(client.id).edit },
      ]}
    >
      <PropertyList
        properties={[
          { key: 'name', value: client.name },
          { key: 'created_at', value: <CreatedAtDisplay model={client} /> },
          {
            key: 'financial',
            label: word('financial'),
            icon: 'coins',
            properties: [
              { key: 'billing_address', value: <Lines text={billing_address} /> },
              { key: 'billing_email', value: billing_email || <EmptyValue /> },
            ],
          },
          {
            key: 'contracts',
            label: word('contracts'),
            icon: 'signature',
            properties: [
              { key: 'contract_signer_contact_id', value: <ContractSigner client={client} /> },
              { key: 'chamber_of_commerce_number', value: chamber_of_commerce_number || <EmptyValue /> },
              {
                key: 'office_address_id',
                value: office_address ? <AddressDisplay address={office_address} /> : <EmptyValue />,
              },
            ],
          },
          ...customProperties,
        ]}
      />
    </DashboardGridItem>
  )
}

/**
 * An empty string counts as missing too, so a blank address shows the placeholder and not an empty
 * block.
 */
const Lines = ({ text }: { text: string | null | undefined }) =>
  text ? <TextLines>{text}</TextLines> : <EmptyValue />

/** Who signs for the client, and whether some locations have somebody else. */
function ContractSigner({ client }: { client: Client }) {
  const { t } = useI18n('components.clients.info')
  // A client record without locations gets an empty list here, which makes the check below false
  // and keeps the note away.
  const { contract_signer_contact: signer, locations = [] } = client
  // A location without a signer of its own doesn't count as different. If the client's signer is
  // 7, locations with null and 7 give no note, while one with 9 does. If the client has no signer,
  // one location that has one is enough.
  const differsAtLocation = locations.some(
    ({ contract_signer_contact_id: id }) => id && id !== client.contract_signer_contact_id,
  )
  // The link needs the contact's id, so it is made only when the contact record is there.
  return (
    <>
      <UserLabel
        user={signer?.user}
        linkTo={signer && staffRoutes.clients.contacts.show(client.id, signer.id)}
      />
      {differsAtLocation && <SmallNote>{t('contract-signer-at-location-level-set')}</SmallNote>}
    </>
  )
}
