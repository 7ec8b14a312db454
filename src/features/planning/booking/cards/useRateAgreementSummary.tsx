/*
 * Gives a function that describes a rate agreement in one line, built from whichever parts apply:
 * the scale or hourly amount, VAT, locations, clients, roles and validity. The hook reads the
 * lists that the agreement's ids refer to, and the function looks the ids up in them. A salary
 * house or scale that can't be found shows as a warning within the line, so the other parts still
 * appear.
 */
import { Fragment, type ReactNode, useCallback } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { RateAgreementType } from '@/domain/finance/enums'
import { getLocationName } from '@/domain/labels/locationName'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { useValidityText } from '@/domain/rates/displays/useRateAgreementDescription'
import type { ClientRateAgreement, WorkerRateAgreement } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import { IconLabel } from '@/ui/primitives/IconLabel'

const Missing = ({ text }: { text: string }) => (
  <IconLabel icon="exclamation-triangle" color="danger" labelColor="danger" label={text} />
)

/** Gives one line that tells rate agreements apart: what they pay, for whom and when. */
export function useRateAgreementSummary(): (
  agreement: WorkerRateAgreement | ClientRateAgreement,
) => ReactNode {
  const { word } = useI18n()
  const salaryHouses = useSyncResource('salaryHouses')
  const locations = useSyncResource('locations')
  const clients = useSyncResource('clients')
  const roles = useSyncResource('roles')
  const titleOf = useTitleOfRole()
  const translateEnum = useTranslateEnum()
  const validityText = useValidityText()

  // The function stays the same between renders until a list or a translator changes. What it uses
  // from the hook has to be among the dependencies, or it would go on describing agreements with
  // old names.
  return useCallback(
    ({ rate, valid_from, valid_through }) => {
      function describeScale({ salary_house_id, scale_key, scale_step }: RateAgreement): ReactNode {
        const house = salaryHouses.find((each) => each.id === salary_house_id)
        if (!house) return <Missing text="Salary house not found" />
        const scale = house.scales?.find(({ key }) => key === scale_key)
        if (!scale) return <Missing text="Scale not found" />
        // The type is tested rather than the truth of the value, so a step 0 is still named.
        return typeof scale_step === 'number'
          ? `${scale.title} (${word('salary-step-x', { step: scale_step })})`
          : scale.title
      }
      // Names come in the order of the records, not of the ids, and an id without a record is
      // passed over. Missing ids match nothing and give an empty text.
      function listNames<Model extends { id: RecordId }>(
        records: readonly Model[],
        ids: readonly RecordId[] | null | undefined,
        nameOf: (record: Model) => string,
      ): string {
        return records
          .filter((record) => ids?.includes(record.id))
          .map(nameOf)
          .join(', ')
      }
      const parts = compact<ReactNode>([
        rate.type === 'SalaryHouse' && describeScale(rate),
        rate.type === 'Fixed' && word('per-hour', { rate: formatCurrency(rate.fixed_rate) }),
        rate.vat_is_included && word('including-vat'),
        listNames(locations, rate.location_ids, getLocationName),
        listNames(clients, rate.client_ids, ({ name }) => name),
        listNames(roles, rate.role_ids, (role) => titleOf(role)),
        validityText(valid_from, valid_through),
      ])
      // An agreement with nothing to tell is still named, by its type, so that a link made of it
      // has a text.
      if (!parts.length) return translateEnum(RateAgreementType, rate.type)
      // Parts can be elements, such as the warning above, so they can't be joined as strings; each
      // part after the first brings its own comma.
      return parts.map((part, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the parts never move
        <Fragment key={index}>
          {index > 0 && ', '}
          {part}
        </Fragment>
      ))
    },
    [salaryHouses, locations, clients, roles, titleOf, translateEnum, validityText, word],
  )
}
