/*
 * Renders the fields for the other party of a rate agreement: a client, or a worker together with
 * a payout method. A party that the page hands over is shown read-only, otherwise it is picked.
 * The payout methods on offer follow from the roles chosen in the same form, while the chosen
 * worker only decides whether a warning goes with them. Roles, worker and method are all read from
 * the surrounding form, so these fields must be rendered inside one.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel, useSyncModels, useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { LaborRelation } from '@/domain/enums/people'
import { useOnlyChoice } from '@/domain/rates/fields/useOnlyChoice'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useIsSelfEmployed } from '@/domain/workers/selfEmployed'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { toIconName } from '@/ui/icons/toIconName'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { Callout } from '@/ui/primitives/notices/Callout'
import { WorkerPicker } from '../workers/WorkerPicker'
import type { RateAgreementModelType, RatesContext } from './useRateAgreements'

interface AgreementPartyFieldsProps extends Pick<RatesContext, 'worker' | 'client'> {
  modelType: RateAgreementModelType
}

/** With whom a rate is agreed; one that the page is about is no question. */
export function AgreementPartyFields({ modelType, worker, client }: AgreementPartyFieldsProps) {
  // Returning here also leaves out the payout method, which is asked for a worker's agreement
  // only.
  if (modelType === 'ClientRateAgreement') {
    return (
      <FormField name="client_id">
        {client ? <ReadOnlyValue label={client.name} /> : <ResourceSelect resource="clients" />}
      </FormField>
    )
  }
  return (
    <>
      <FormField name="worker_id">
        {worker ? <ReadOnlyValue label={getWorkerName(worker)} /> : <WorkerPicker />}
      </FormField>
      <PayoutMethodField />
    </>
  )
}

/** The ways to pay a worker that all of the agreement's roles allow. */
function PayoutMethodField() {
  const translateEnum = useTranslateEnum()
  const t = useBundleTranslator('modules.rates.agreement-form.payout-method')
  const [roleIds] = useFieldValue<RecordId[] | null>('rate.role_ids')
  const roles = useSyncModels('roles', roleIds)
  const allMethods = useSyncResource('payoutMethods')
  // A method stays if each of the roles accepts its labor relation. A role without a list accepts
  // them all, one with an empty list accepts none, and without roles every method stays. Of a
  // Salaried and a SelfEmployed method, a role that allows just ['SelfEmployed'] leaves the
  // second.
  const methods = allMethods.filter(({ labor_relation }) =>
    roles.every(
      ({ salary_settings: { allowed_labor_relations } }) =>
        allowed_labor_relations?.includes(labor_relation) ?? true,
    ),
  )
  const [methodId, setMethodId] = useFieldValue<RecordId | null>('payout_method_id')
  const ids = methods.map(({ id }) => id)
  // Gets an id only if exactly one method is left; with none or several it gets undefined. The
  // call has to stay above the early returns, since hooks must run in the same order on each
  // render.
  useOnlyChoice(ids.length === 1 ? ids[0] : undefined, methodId, setMethodId, ids)
  const [workerId] = useFieldValue<RecordId | null>('worker_id')
  const worker = useSyncModel('workers', workerId)
  const isSelfEmployed = useIsSelfEmployed(worker)
  const settings = {
    label: t('open-settings'),
    uri: staffRoutes.settings('payoutMethods').index,
    openLinkInNewTab: true,
  }
  const notice = { variant: 'warning', icon: 'exclamation-triangle', actions: [settings] } as const
  // Without roles nothing was filtered out, so an empty list means that there are no methods at
  // all, and the message must not blame the roles.
  if (!methods.length) return <Callout {...notice} message={t(roles.length ? 'none-for-roles' : 'none')} />
  const relation = isSelfEmployed ? 'SelfEmployed' : 'Salaried'
  const suitsWorker = ({ labor_relation }: PayoutMethod) => labor_relation === relation
  // Without a worker there is nothing to suit, so no warning is given before one is chosen.
  const suitsNone = worker && !methods.some(suitsWorker)
  // The form can hold a method that the roles rule out: with 7 chosen and only 8 left this is
  // false, and the field stays visible below.
  const isOffered = !methodId || methods.some(({ id }) => id === methodId)
  // The question is dropped only if a single method is left, the form holds no other and it
  // doesn't clash with the worker.
  if (methods.length === 1 && isOffered && !suitsNone) return null
  return (
    <>
      {suitsNone && (
        <Callout
          {...notice}
          // there may well be one, which the roles rule out
          message={t(allMethods.some(suitsWorker) ? 'none-for-worker-in-roles' : 'none-for-worker', {
            relation: translateEnum(LaborRelation, relation),
          })}
        />
      )}
      <FormField name="payout_method_id">
        <RadioCardSelect
          options={methods.map(({ id, title, labor_relation }) => ({
            value: id,
            title,
            body: translateEnum(LaborRelation, labor_relation),
            icon: toIconName(LaborRelation.enum[labor_relation].icon),
            color: LaborRelation.enum[labor_relation].color,
          }))}
        />
      </FormField>
    </>
  )
}
