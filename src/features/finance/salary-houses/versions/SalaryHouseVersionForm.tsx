/*
 * Lays out the fields of one version, and lets the house around it decide which of them appear.
 * The rate type and target are read from the whole form: the first chooses between a wage table, a
 * rate agreement or neither, the second whether VAT is asked. The fields themselves have short
 * names, which the enclosing name scope places within the version, while direct reads need the
 * full path. Two helpers below draw the wage table and the VAT field from the same form data.
 */
import { type ReactNode, useState } from 'react'
import { BookedRatesNotice } from '@/blocks/rates/BookedRatesNotice'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { VatRate } from '@/domain/finance/enums'
import { RateAgreementRateFields } from '@/domain/rates/fields/RateAgreementRateFields'
import { useVatRateOfRelation, useVatTerms } from '@/domain/rates/fields/vatOfRelation'
import { BreaktimeAlgorithm } from '@/domain/rates/surcharges/breaktime'
import { getUsualVatRate, isBilledAtWorkerVat } from '@/domain/rates/vat'
import type { SalaryHouse, SalaryScale } from '@/domain/records/rates'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { ValidityFields } from '@/ui/dates/ValidityFields'
import { useRowName } from '@/ui/forms/engine/useRowName'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { listShownScales } from '../rates/ratesTable'
import { SalaryRatesEditor } from '../rates/SalaryRatesEditor'
import { CopySurchargesModal } from '../surcharges/CopySurchargesModal'
import { SurchargesEditor } from '../surcharges/SurchargesEditor'

interface SalaryHouseVersionFormProps {
  /** Where the version stands in the form. */
  name: string
  /** Of its tab. */
  title: string
  /** None while it is new. */
  currentSalaryHouse?: SalaryHouse
  /** What a change of the break or a surcharge does: below the break once that is changed, or else above the surcharges. */
  inUseNotice?: ReactNode
}

/** What a salary house pays in one period. Its fields are named within the version. */
export function SalaryHouseVersionForm({
  name,
  title,
  currentSalaryHouse,
  inUseNotice,
}: SalaryHouseVersionFormProps) {
  const t = useBundleTranslator('modules.salary-houses.versions')
  const rateType = useFormData<SalaryHouse['rate_type'] | undefined>('rate_type')
  const target = useFormData<SalaryHouse['target']>('target')
  // Read by its full path, as useFormData is given names from the top of the form here, like
  // 'rate_type' above.
  const breaktime = useFormData<BreaktimeAlgorithm | null | undefined>(`${name}.breaktime_algorithm`)
  // useState keeps the value of the first render, so this is what the break was when the tab was
  // mounted. Choosing that value again makes changesBreaktime false, and the notice moves back to
  // the surcharges.
  const [firstBreaktime] = useState(breaktime)
  // The two places for the notice test this and its opposite, so it is never shown twice.
  const changesBreaktime = breaktime !== firstBreaktime
  // The modal is mounted only while this is true, so each opening starts with fresh state.
  const [isCopying, setIsCopying] = useState(false)
  useRowName(name, title)
  return (
    <FormSection>
      <ValidityFields />
      <FormField name="breaktime_algorithm">
        <EnumRadioCardSelect enumeration={BreaktimeAlgorithm} />
      </FormField>
      {changesBreaktime && inUseNotice}
      {rateType === 'Scales' && <RatesField />}
      {(rateType === 'Fixed' || rateType === 'ShiftTypeSet') && (
        <RateAgreementRateFields
          name="rate_agreement"
          modelType="SalaryHouse"
          salaryHouseRateType={rateType}
        />
      )}
      {target === 'WorkerRate' && rateType !== 'OnlySurcharges' && currentSalaryHouse && (
        <BookedRatesNotice />
      )}
      {target === 'WorkerRate' && <VatField />}
      <FormSection
        sub
        title={t('surcharges.title')}
        icon={modelIcons.surcharge.icon}
        actions={[
          {
            key: 'copy',
            icon: 'copy',
            title: t('copy-surcharges-from-other-salary-house'),
            onAction: () => setIsCopying(true),
          },
        ]}
      >
        {!changesBreaktime && inUseNotice}
        <InfoMessage unimportant markdown message={t('surcharges.intro')} />
        <FormField name="surcharges" hideLabel>
          <SurchargesEditor allowAdditionalRates={rateType !== 'Scales'} />
        </FormField>
        {isCopying && (
          <CopySurchargesModal
            name="surcharges"
            currentSalaryHouse={currentSalaryHouse}
            onClose={() => setIsCopying(false)}
          />
        )}
      </FormSection>
    </FormSection>
  )
}

/**
 * The scales belong to the house and the rates to the version, so all versions share the same
 * scales. Scales that exist but aren't shown give the same message as none at all. The editor gets
 * the full list, not just the shown ones.
 */
function RatesField() {
  const t = useBundleTranslator('modules.salary-houses.versions')
  const scales = useFormData<SalaryScale[] | null | undefined>('scales') ?? []
  return (
    <FormField name="rates" label={t('rates')}>
      {listShownScales(scales).length ? (
        <SalaryRatesEditor scales={scales} />
      ) : (
        <NoContent flex message={t('no-scales-configured')} />
      )}
    </FormField>
  )
}

/**
 * The field may stay empty: the usual rate is then only named as the placeholder and isn't written
 * to the form by this select.
 */
function VatField() {
  const t = useBundleTranslator('modules.salary-houses.versions')
  const nameVatRate = useEnumLabel(VatRate)
  const labor_relation = useFormData<SalaryHouse['labor_relation'] | undefined>('labor_relation')
  const vatTerms = useVatTerms(labor_relation)
  const usualRate = getUsualVatRate(vatTerms, useDefaultWorkerHoursVatRate())
  // Without VAT terms this is falsy, and the general explanation is shown.
  const isBilled = vatTerms && isBilledAtWorkerVat(vatTerms)
  // Called for its effect alone; as a hook it must run at every render, whatever the relation is.
  useVatRateOfRelation(labor_relation)
  return (
    <FormField name="vat_rate" info={t(isBilled ? 'vat-rate.billed' : 'vat-rate.info')} optional>
      <EnumSelect enumeration={VatRate} placeholder={nameVatRate(usualRate)} nullable />
    </FormField>
  )
}
