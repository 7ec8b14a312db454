/*
 * Renders what narrows an agreement down, with its period as the last field. A worker's agreement
 * can be limited to clients, a client's to workers and a labor relation; locations and roles are
 * asked for both. The type of agreement also decides from which form field the locations take
 * their client.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ClientLocationsField } from '@/domain/select/ClientLocationsField'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { ValidityFields } from '@/ui/dates/ValidityFields'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { WorkerPicker } from '../workers/WorkerPicker'
import { LaborRelationSelect } from './LaborRelationSelect'
import type { RateAgreementModelType } from './useRateAgreements'

/** For what work an agreed rate counts, and when. */
export function AgreementValidityFields({ modelType }: { modelType: RateAgreementModelType }) {
  const word = useBundleTranslator('words')
  // The two types keep their clients in different places: a worker's agreement has a list in
  // rate.client_ids, a client's has a single client_id beside the rate. The locations field is
  // given the name of the one that applies.
  const isOfWorker = modelType === 'WorkerRateAgreement'
  return (
    <FormSection sub title={word('validity')} icon="filter">
      <FieldRow>
        {isOfWorker && (
          <FormField name="rate.client_ids" optional>
            <ResourceSelect resource="clients" multiple />
          </FormField>
        )}
        <ClientLocationsField
          name="rate.location_ids"
          clientsName={isOfWorker ? 'rate.client_ids' : 'client_id'}
        />
      </FieldRow>
      {!isOfWorker && (
        <FieldRow>
          <FormField name="rate.worker_ids" optional>
            <WorkerPicker multiple />
          </FormField>
          <FormField name="rate.labor_relation" optional>
            <LaborRelationSelect nullable />
          </FormField>
        </FieldRow>
      )}
      <FormField name="rate.role_ids" optional>
        <ResourceSelect resource="roles" multiple />
      </FormField>
      <ValidityFields />
    </FormSection>
  )
}
