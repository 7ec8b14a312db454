import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { toArray } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import type { RecordId } from '@/domain/records/values'
import { LocationSelect } from '@/domain/select/LocationSelect'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { ValidityFields } from '@/ui/dates/ValidityFields'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { WorkerPicker } from '../workers/WorkerPicker'
import { LaborRelationSelect } from './LaborRelationSelect'
import type { RateAgreementModelType } from './useRateAgreements'

/** For what work an agreed rate counts, and when. */
export function AgreementValidityFields({ modelType }: { modelType: RateAgreementModelType }) {
  const word = useBundleTranslator('words')
  const isOfWorker = modelType === 'WorkerRateAgreement'
  return (
    <FormSection sub title={word('validity')} icon="filter">
      <FieldRow>
        {isOfWorker && (
          <FormField name="rate.client_ids" optional>
            <ResourceSelect resource="clients" multiple />
          </FormField>
        )}
        <AgreementLocationsField isOfWorker={isOfWorker} />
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

/** Those of the chosen clients; until there is one, all. */
function AgreementLocationsField({ isOfWorker }: { isOfWorker: boolean }) {
  const [clients] = useFieldValue<RecordId | RecordId[] | null>(isOfWorker ? 'rate.client_ids' : 'client_id')
  const clientIds = toArray(clients ?? [])
  const locations = useSyncResource('locations')
  const offeredIds = clientIds.length
    ? locations.filter(({ client_id }) => clientIds.includes(client_id)).map(({ id }) => id)
    : undefined
  const [locationIds, setLocationIds] = useFieldValue<RecordId[] | null>('rate.location_ids')
  useChange(clientIds.join(), () => {
    if (offeredIds && locationIds?.length) setLocationIds(locationIds.filter((id) => offeredIds.includes(id)))
  })
  return (
    <FormField name="rate.location_ids" optional>
      <LocationSelect multiple locationIds={offeredIds} />
    </FormField>
  )
}
