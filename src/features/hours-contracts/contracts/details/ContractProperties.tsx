/*
 * Shows the properties of a contract in up to three groups: the basics, the signing and the
 * attributes that its type defines. One hook builds the rows of the basics and another turns the
 * attribute definitions of the type into rows with the contract's own values. The component puts
 * the groups together and leaves out the last when it is empty. Rows link to settings, clients,
 * workers and placements where those exist.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModels } from '@/core/store/readers'
import { numberGoneRecords } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { AttributeValue } from '@/domain/attributes/AttributeValue'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { PropertySections } from '@/domain/display/properties/PropertySections'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { ContractSigningStatus } from '@/domain/enums/contracts'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { LocationsLabel } from '@/domain/labels/LocationsLabel'
import { PlacementLabel } from '@/domain/labels/PlacementLabel'
import { RoleLabel } from '@/domain/labels/RoleLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Contract } from '@/domain/records/contracts'
import type { KeyValueItem } from '@/ui/lists/KeyValueList'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Code } from '@/ui/primitives/text/Code'

/** With whom and for what a contract is, how far it is signed, and what its type asks besides. */
export function ContractProperties({ contract }: { contract: Contract }) {
  const { t } = useI18n('modules.contracts.details')
  const basics = useBasics(contract)
  const attributes = useOwnAttributes(contract)
  // The actions are read only to place the log: it is shown here when they are missing or empty,
  // and left to the section of actions otherwise.
  const { signing_method, signing_status, actions, signing_adapter_log: log } = contract
  // compact removes the false that stands in for the attributes group when the type defines none.
  // The other two groups are always there, as each has at least one row that depends on no
  // condition.
  return (
    <PropertySections
      groups={compact([
        { key: 'basics', items: basics },
        {
          key: 'status',
          title: t('signing'),
          items: [
            signing_method && {
              key: 'signing_method_id',
              title: signing_method.title,
              linkTo: staffRoutes.settings('signingMethods').edit(signing_method.id),
            },
            {
              key: 'signing_status',
              body: <EnumValueLabel enumeration={ContractSigningStatus} value={signing_status} />,
              // it stands with the actions, but what failed before anyone could sign has none
              children: log && !actions?.length && (
                <Code block maintainSpaces>
                  {log}
                </Code>
              ),
            },
          ],
        },
        attributes.length > 0 && { key: 'attributes', title: t('attributes'), items: attributes },
      ])}
    />
  )
}

/**
 * Rows may be falsy, because each optional one is written as a condition in its place. That keeps
 * the order in one array, and whoever uses the result must skip the gaps.
 */
function useBasics(contract: Contract): (KeyValueItem | false | undefined | null)[] {
  const { formatDate, formatDateTime } = useLocale()
  const { type, client, worker, roles, placement_id, booking_id, created_at } = contract
  // with their client, which the contract itself needn't be with
  const locations = useSyncModels('locations', contract.location_ids ?? [])
  // This text stands in for locations that the store no longer yields. It is used only if the
  // lookup above finds none at all; with even one location found, the labels are shown instead.
  const gone = numberGoneRecords(contract.location_ids)
  // The id, both dates of validity and the time of creation always have a row, and an open end
  // shows as an empty value. Relations without a record are left out, and so are a placement or
  // booking whose id is null or 0.
  return [
    { key: 'id', title: `#${contract.id}` },
    type && { key: 'type', title: type.title, linkTo: staffRoutes.settings('contractTypes').edit(type.id) },
    client && { key: 'client', body: <ClientLabel client={client} link /> },
    worker && { key: 'worker', body: <WorkerLabel worker={worker} link /> },
    locations.length > 0
      ? { key: 'locations', body: <LocationsLabel locations={locations} /> }
      : gone !== undefined && { key: 'locations', title: gone },
    roles?.length
      ? {
          key: 'roles',
          body: (
            <Flex vertical gap={1}>
              {roles.map((role) => (
                <RoleLabel key={role.id} role={role} />
              ))}
            </Flex>
          ),
        }
      : undefined,
    Boolean(placement_id) && { key: 'placement', body: <PlacementLabel id={placement_id} link /> },
    Boolean(booking_id) && { key: 'booking_id', title: `#${booking_id}` },
    { key: 'valid_from', title: formatDate(contract.valid_from) },
    {
      key: 'valid_through',
      title: contract.valid_through ? formatDate(contract.valid_through) : <EmptyValue />,
    },
    { key: 'created_at', title: formatDateTime(created_at) },
  ]
}

/**
 * The type says which attributes there are, but their values lie on the contract itself under the
 * same names.
 */
function useOwnAttributes(contract: Contract): KeyValueItem[] {
  const { tt } = useI18n()
  // The names are known only at run time, so the contract is turned into a map that can be read by
  // any string. A name that the contract lacks gives undefined, and its row is still made.
  const values = new Map<string, unknown>(Object.entries(contract))
  // The optional chaining covers a contract whose type is gone, passing undefined instead of
  // throwing.
  return flattenAttributes(contract.type?.model_attributes).map((attribute) => ({
    key: attribute.name,
    label: tt(attribute.label),
    title: <AttributeValue attribute={attribute} value={values.get(attribute.name)} />,
  }))
}
