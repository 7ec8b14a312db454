/*
 * Asks for the parties of a contract and the work it covers, following the parties and settings of
 * its type. The create and edit forms share it, and its fields read and write the values of the
 * form around it. A settled worker or client appears as plain text, otherwise as a select. Clients
 * and locations depend on each other, so the client select handles both fields and the location
 * field watches the client.
 */
import { usePartiesFilter } from '@/blocks/contracts/form/usePartiesFilter'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { concernsWorker } from '@/domain/contracts/coverage'
import type { ContractType } from '@/domain/records/contracts'
import type { Client, Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useClientWithLocation } from '@/domain/select/useClientWithLocation'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'

interface ContractPartiesSectionProps {
  /**
   * May be absent, as the edit form passes on whatever type the contract has; the section is then
   * empty.
   */
  type: ContractType | null | undefined
  /** When it is settled whom the contract is with. */
  worker?: Worker | null
  /**
   * Affects the display only: the form around it must already hold the matching client_id, because
   * the read-only value sets nothing.
   */
  client?: Client | null
}

/** For whom and for which work a contract is: what is asked follows from its type. */
export function ContractPartiesSection({ type, worker, client }: ContractPartiesSectionProps) {
  const t = useBundleTranslator('components.contracts.contract-form')
  const isOfParties = usePartiesFilter(type)
  // Comes after the hooks, so that their order stays the same when the type appears or disappears.
  if (!type) return null
  const { parties, settings } = type
  // Roles can be given for any type and are merely required by is_role_specific, while booking,
  // placement and job don't show at all unless the type asks for them.
  return (
    <FormSection title={t('sections.parties')} icon="users">
      {concernsWorker(type) && (
        <FormField name="worker_id">
          {worker ? (
            <ReadOnlyValue label={getWorkerName(worker)} />
          ) : (
            <ResourceSelect resource="workers" nullable />
          )}
        </FormField>
      )}
      {parties.includes('Client') && (
        <FormField name="client_id">
          {client ? <ReadOnlyValue label={client.name} /> : <ClientSelect />}
        </FormField>
      )}
      <LocationsField type={type} />
      <FormField name="role_ids" optional={!settings.is_role_specific}>
        <ResourceSelect resource="roles" multiple />
      </FormField>
      {settings.is_booking_specific && (
        <FormField name="booking_id">
          <NumberInput icon="hashtag" min={1} precision={0} />
        </FormField>
      )}
      {settings.is_placement_specific && (
        <FormField name="placement_id">
          <ResourceSelect resource="placements" filter={isOfParties} nullable />
        </FormField>
      )}
      {settings.is_job_specific && (
        <FormField name="job_id">
          <ResourceSelect resource="jobs" filter={isOfParties} nullable />
        </FormField>
      )}
    </FormSection>
  )
}

/**
 * A component of its own, so that the hook that ties the client to the locations runs only where
 * the client can be chosen.
 */
function ClientSelect() {
  const [clientId, changeClient] = useClientWithLocation('client_id', 'location_ids', undefined)
  return (
    <ResourceSelect name="client_id" resource="clients" nullable value={clientId} onChange={changeClient} />
  )
}

/** A contract that no client signs can be for the work at one location all the same. */
function LocationsField({ type }: { type: ContractType }) {
  const [clientId] = useFieldValue<RecordId | null | undefined>('client_id')
  const isOfParties = usePartiesFilter(type)
  const isSpecific = Boolean(type.settings.is_location_specific)
  // With a client among the parties the field waits for a client, and is then optional unless the
  // type is location specific. Without one it shows only for location specific types: Tenant and
  // Worker with the setting off give no field, even if the data holds client 7.
  if (type.parties.includes('Client') ? !clientId : !isSpecific) return null
  return (
    <FormField name="location_ids" optional={!isSpecific}>
      <ResourceSelect resource="locations" filter={isOfParties} multiple />
    </FormField>
  )
}
