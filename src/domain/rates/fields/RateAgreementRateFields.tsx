/*
 * Draws the fields for an agreed hourly rate and keeps their values in step with the rest of the
 * form. The roles in the form, the way of paying and the kind of model decide which salary houses
 * and rate types can be chosen. Hooks then clear a type that is no longer possible, or fill in the
 * one that is left. The chosen type decides which section follows, with VAT and surcharge fields
 * for the worker's or the client's side. All names are relative to the scope set by the outer
 * component.
 */
import type { ReactNode } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel, useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import {
  ClientRateAgreementApplyWorkerRateSurcharges,
  RateAgreementType,
  VatRate,
} from '@/domain/finance/enums'
import { getUsualVatRate, isBilledAtWorkerVat, type VatTerms } from '@/domain/rates/vat'
import type { SalaryHouseRateType } from '@/domain/records/enumKeys'
import type { SalaryHouse } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import { FieldNameScope, useFieldName } from '@/ui/forms/engine/fieldName'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { toIconName } from '@/ui/icons/toIconName'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { FixedRateFields } from './FixedRateFields'
import {
  isClientSide,
  isWorkerSide,
  listRateTypes,
  listSalaryHouses,
  type RateModelType,
} from './rateChoices'
import { SalaryHouseRateFields } from './SalaryHouseRateFields'
import { ShiftTypeSetRateFields } from './ShiftTypeSetRateFields'
import { RateSurchargeSettingsProvider } from './surchargeSettings'
import { useOfferedHouse } from './useOfferedHouse'
import { useOnlyChoice } from './useOnlyChoice'
import { useReturningScale } from './useReturningScale'
import { useVatRateOfRelation } from './vatOfRelation'

interface RateFieldsProps {
  modelType: RateModelType
  /** By which the worker is paid. */
  payoutMethod?: VatTerms | null
  /** What is known of it where no method is chosen. */
  vatTerms?: VatTerms
  /** Of the salary house whose version is edited: decides the type of the rate. */
  salaryHouseRateType?: SalaryHouseRateType | null
  /** Whose lowest and highest rate count, where the rate isn't limited to roles itself. */
  roleId?: RecordId | null
  /** Below the last field: that of the worker's VAT, or of the surcharges that the client pays. */
  children?: ReactNode
}

interface RateAgreementRateFieldsProps extends RateFieldsProps {
  /** Where the rate stands in the form. */
  name: string
}

/** The part of a form for what is agreed on an hourly rate. */
export const RateAgreementRateFields = ({ name, ...props }: RateAgreementRateFieldsProps) => (
  <FieldNameScope name={name}>
    <RateFields {...props} />
  </FieldNameScope>
)

/**
 * A component of its own, because the hooks that read fields by a relative name have to run below
 * the scope that gives them their prefix.
 */
function RateFields(props: RateFieldsProps) {
  const { modelType, payoutMethod, salaryHouseRateType, roleId, children } = props
  // The chosen payout method goes before the terms that were passed in, which count only as long
  // as there is no method.
  const vatTerms = payoutMethod ?? props.vatTerms
  const [type, setType] = useFieldValue<RateAgreementType | null>('type')
  const roleIds = useFormData<RecordId[] | null | undefined>(useFieldName('role_ids'))
  const roles = useSyncModels('roles', roleIds)
  // Apart from the roles above, which come from the form alone: here roleId steps in when the form
  // has null or undefined for its roles. It bounds the rate, but has no say in which salary houses
  // are offered.
  const boundingRoles = useSyncModels('roles', roleIds ?? roleId)
  // Taken from the payout method itself and not from vatTerms, so terms passed in without a method
  // don't narrow the houses or types.
  const laborRelation = payoutMethod?.labor_relation
  const salaryHouses = listSalaryHouses({
    modelType,
    salaryHouses: useSyncResource('salaryHouses'),
    roles,
    laborRelation,
  })
  // An empty rate can be offered when there is more than one payout method, or when the worker is
  // self-employed.
  const types = listRateTypes({
    modelType,
    hasSalaryHouses: salaryHouses.length > 0,
    hasShiftTypeSets: useSyncResource('shiftTypeSets').length > 0,
    canBeEmpty: useSyncResource('payoutMethods').length > 1 || laborRelation === 'SelfEmployed',
  })
  // what another way of paying or another role makes impossible goes, so that the form asks for it
  useChange(types.join(), () => {
    // The hook watches the joined keys, as a text compares by its content where a list would
    // differ by identity. If the types go from Fixed and SalaryHouse to Fixed alone, a chosen
    // SalaryHouse is cleared. For a salary house model the type follows from the house, so this
    // list has no say there.
    if (modelType !== 'SalaryHouse' && type && !types.includes(type)) setType(null)
  })
  // Uses the combined terms, so the relation is known here even when no payout method is chosen.
  useVatRateOfRelation(vatTerms?.labor_relation)
  // its own fields see to it while they show
  useOfferedHouse(type === 'SalaryHouse' ? undefined : salaryHouses)
  // Looks the type of the house up among the agreement types, which also narrows it for
  // TypeScript. It is undefined for null or for a type that has no counterpart.
  const typeOfHouse = RateAgreementType.keys.find((key) => key === salaryHouseRateType)
  const isOfHouse = modelType === 'SalaryHouse' && typeOfHouse !== undefined
  // There are three outcomes: the type of the house when a house is edited, the single type that
  // is left, as with Fixed alone, or undefined when there is a real choice. In the first case the
  // current type is withheld from the hook below, so that it can't stand in the way.
  const onlyType = isOfHouse ? typeOfHouse : types.length === 1 ? types[0] : undefined
  // the house decides, whatever was chosen before
  useOnlyChoice(onlyType, isOfHouse ? undefined : type, setType)
  useReturningScale(salaryHouses, roles[0])

  // The section waits for a type, and None has nothing to fill in. Empty does get a section: no
  // amount, but still the VAT fields and the children.
  return (
    <>
      {modelType !== 'SalaryHouse' && (
        <FormSection>
          <RateTypeField types={types} />
        </FormSection>
      )}
      {type && type !== 'None' && (
        <RateSurchargeSettingsProvider modelType={modelType}>
          <RateSection {...{ modelType, vatTerms, type, salaryHouses, roles, boundingRoles, children }} />
        </RateSurchargeSettingsProvider>
      )}
    </>
  )
}

/**
 * The options follow the types worked out above, so a type that can't be used has no card.
 */
function RateTypeField({ types }: { types: readonly RateAgreementType[] }) {
  const t = useBundleTranslator('modules.rates.agreement-form.rate')
  const translate = useTranslateEnum()
  return (
    <FormField name="type" label={t('type')}>
      <RadioCardSelect
        options={types.map((type) => ({
          value: type,
          title: translate(RateAgreementType, type),
          body: translate(RateAgreementType, type, undefined, 'description'),
          icon: toIconName(RateAgreementType.enum[type].icon),
          color: RateAgreementType.enum[type].color,
        }))}
      />
    </FormField>
  )
}

/**
 * The roles and the bounding roles are passed separately: the first role picks within a salary
 * house, while the bounding ones limit the fixed and shift type rates.
 */
interface RateSectionProps extends Pick<RateFieldsProps, 'modelType' | 'children'> {
  vatTerms: VatTerms | undefined
  type: RateAgreementType
  salaryHouses: readonly SalaryHouse[]
  roles: readonly Role[]
  boundingRoles: readonly Role[]
}

/** What there is to say about a rate of the chosen type. */
function RateSection(props: RateSectionProps) {
  const { modelType, vatTerms, type, salaryHouses, roles, boundingRoles, children } = props
  const title = useEnumLabel(RateAgreementType)(type)
  const { icon, color } = RateAgreementType.enum[type]
  // At most one of the three rate blocks shows. The sides are tested separately from the type, and
  // the surcharge choice is left out for a salary house. The children come last, so that a caller
  // can add to the VAT or surcharge field above them.
  return (
    <FormSection title={<IconLabel icon={toIconName(icon)} color={color} label={title} />}>
      {type === 'Fixed' && <FixedRateFields roles={boundingRoles} />}
      {type === 'ShiftTypeSet' && <ShiftTypeSetRateFields roles={boundingRoles} />}
      {type === 'SalaryHouse' && <SalaryHouseRateFields salaryHouses={salaryHouses} role={roles[0]} />}
      {isWorkerSide(modelType) && <WorkerVatField vatTerms={vatTerms} />}
      {isClientSide(modelType) && <ClientVatField />}
      {isClientSide(modelType) && type !== 'SalaryHouse' && <AppliedSurchargesField />}
      {children}
    </FormSection>
  )
}

function WorkerVatField({ vatTerms }: Pick<RateSectionProps, 'vatTerms'>) {
  const t = useBundleTranslator('modules.rates.agreement-form.rate')
  const nameVatRate = useEnumLabel(VatRate)
  // Shown as the placeholder and not stored: while the field is empty, the user sees the rate that
  // follows from the terms and the tenant's default.
  const usualRate = getUsualVatRate(vatTerms, useDefaultWorkerHoursVatRate())
  const info = t(vatTerms && isBilledAtWorkerVat(vatTerms) ? 'vat-rate.billed' : 'vat-rate.info')
  return (
    <FormField name="vat_rate" label={t('vat-rate.label')} info={info} optional>
      <EnumSelect enumeration={VatRate} placeholder={nameVatRate(usualRate)} nullable />
    </FormField>
  )
}

function ClientVatField() {
  const t = useBundleTranslator('modules.rates.agreement-form.rate')
  // Serves as placeholder and as label of the choice, so an untouched field reads the same as an
  // explicit no.
  const no = t('vat-is-included.no')
  return (
    <FormField name="vat_is_included">
      <YesNoSelect placeholder={no} noLabel={no} yesLabel={t('vat-is-included.yes')} />
    </FormField>
  )
}

function AppliedSurchargesField() {
  const t = useBundleTranslator('modules.rates.agreement-form.rate')
  // Names the placeholder in the same words as the option itself, so the user recognizes it in the
  // list.
  const nameChoice = useEnumLabel(ClientRateAgreementApplyWorkerRateSurcharges)
  return (
    <FormField name="apply_worker_rate_surcharges" info={t('apply-worker-rate-surcharges.info')}>
      <EnumSelect
        enumeration={ClientRateAgreementApplyWorkerRateSurcharges}
        // what counts until something is chosen
        placeholder={nameChoice('All')}
        markdown
      />
    </FormField>
  )
}
