import { useCallback, useEffect, useMemo, useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { WorkerRateCalculationError } from '@/core/errors/coded'
import { useSyncResource, useSyncResources } from '@/core/store/readers'
import type { VatRate } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'
import { listLaborRelations } from '@/domain/shifts/flowConfigurations'
import { useDefaultWorkerHoursVatRate, useLaborRelations } from '@/domain/store/tenantSettings'
import { getErrorCode } from '@/ui/errors/errorDetails'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useWatchFields } from '@/ui/forms/engine/formValues'
import { useRegisteredFields } from '@/ui/forms/engine/useField'
import { isClientRateFixed } from '../client/baseRate'
import { findMarginFormula, getMomentOfRateCalculation } from '../rules/ruleChoice'
import { getUsualVatRate } from '../vat'
import { findById, getAgreedVatRate } from '../worker/agreements'
import type { WorkerRate } from '../worker/workerRate'
import {
  type CalculatedRates,
  isPricedAnew,
  isRateDirty,
  linkClientRate,
  linkWorkerRate,
  listAdditionalRateKeys,
  type RateFields,
  rateFieldNames,
  type ShiftRateFieldsData,
  toRateFields,
} from './shiftRateFields'
import { useClientRateOfFormula, usePayoutOfRelation } from './useDependentRates'
import { useClientRateCalculator, useWorkerRateCalculator } from './useRateCalculators'

/** Reads and writes the rate fields under a path of the form. */
function useRateFieldValues(name: string) {
  const form = useEnclosingForm('useShiftRateFields')
  const { setValue } = form
  const paths = useMemo(() => rateFieldNames.map((field) => `${name}.${field}`), [name])
  useRegisteredFields(form, paths)
  const values = useWatchFields(paths)
  const write = useCallback(
    (changes: Partial<RateFields>) => {
      for (const [field, value] of Object.entries(changes)) setValue(`${name}.${field}`, value)
    },
    [name, setValue],
  )
  const fields = Object.fromEntries(rateFieldNames.map((field, index) => [field, values[index]]))
  // the form holds what was written here or stood on the shift
  return { fields: fields as RateFields, write }
}

type WriteFields = ReturnType<typeof useRateFieldValues>['write']

/** Keeps the margin formula of a shift that nobody is booked on in step with the shift, and gives it. */
function useFittingMarginFormula(shiftData: ShiftRateFieldsData, write: WriteFields) {
  const marginFormulas = useSyncResource('marginFormulas')
  const [usualRelation] = listLaborRelations(shiftData.flow_configuration, useLaborRelations())
  const laborRelation = shiftData.labor_relation ?? usualRelation
  const isFree = isPricedAnew(shiftData)
  const fitting = useMemo(
    () => (isFree ? findMarginFormula({ marginFormulas, shift: shiftData, laborRelation }) : undefined),
    [isFree, marginFormulas, shiftData, laborRelation],
  )
  const storedId = shiftData.exists ? shiftData.margin_formula_id : null
  const nextId = fitting ? fitting.id : storedId
  useEffect(() => {
    // of a new shift, the formula of an earlier place or role must not stay
    if (isFree) write({ margin_formula_id: nextId })
  }, [isFree, nextId, write])
  return fitting
}

const withoutAgreement = ['WorkerRate:MissingRateInformation', 'WorkerRate:CouldNotDeterminePayoutMethod']

/** What there is to say of a shift that keeps its payout: its new rate is for that alone. */
export const payoutIsKept = 'WorkerRate:PayoutIsKept'

/** Whether what is agreed by now pays a shift out in another way than it was booked with. */
function isPaidOtherwise(shift: Shift, calculate: (shift: Shift) => WorkerRate): boolean {
  const { payout_method_id } = shift
  if (!payout_method_id) return false
  try {
    return calculate({ ...shift, payout_method_id: null }).payoutMethod.id !== payout_method_id
  } catch {
    return false
  }
}

/** A booking keeps how it is paid out: what has since been agreed on other pay gives it no rate. */
function explainFailure(failure: unknown, shift: Shift, calculate: (shift: Shift) => WorkerRate): unknown {
  if (!withoutAgreement.includes(getErrorCode(failure) ?? '')) return failure
  if (!isPaidOtherwise(shift, calculate)) return failure
  return new WorkerRateCalculationError('PaidOutInAnotherWay', { shift, worker: shift.worker })
}

/** Gives a function that prices a shift as if it were not booked yet. */
export function useFreshRates(): (shiftData: ShiftRateFieldsData) => CalculatedRates {
  const calculateWorkerRate = useWorkerRateCalculator()
  const calculateClientRate = useClientRateCalculator()
  return useCallback(
    ({ placement, exists, ...fields }) => {
      const shift: Shift = fields
      const { worker } = shift
      const calculate = (priced: Shift) => calculateWorkerRate({ shift: priced, worker, placement })
      let workerRate: WorkerRate
      try {
        workerRate = calculate(shift)
      } catch (failure) {
        throw explainFailure(failure, shift, calculate)
      }
      return {
        workerRate,
        clientRate: calculateClientRate({ shift, worker, placement, workerRate }),
        // a rate that was set at creation goes with the way that was chosen then
        keepsPayout: getMomentOfRateCalculation(shift) === 'Booking' && isPaidOtherwise(shift, calculate),
      }
    },
    [calculateWorkerRate, calculateClientRate],
  )
}

/** Why a shift has no price: a message, or the code of one. */
export const getRateProblem = (failure: unknown): string => getErrorCode(failure) ?? getErrorMessage(failure)

/** The prices in one row of a shift form: typed, linked to each other, or calculated anew. */
export function useShiftRateFields({ name, shiftData }: { name: string; shiftData: ShiftRateFieldsData }) {
  const { fields, write } = useRateFieldValues(name)
  const fittingFormula = useFittingMarginFormula(shiftData, write)
  const resources = useSyncResources('costComponents', 'marginFormulas', 'payoutMethods')
  const workerRateAgreements = useSyncResource('workerRateAgreements')
  const defaultVatRate = useDefaultWorkerHoursVatRate()
  const payoutMethod = findById(resources.payoutMethods, fields.payout_method_id)
  const { labor_relation } = shiftData
  const payTerms = payoutMethod ?? (labor_relation && { labor_relation })
  const calculateRates = useFreshRates()
  const [calculated, setCalculated] = useState<CalculatedRates>()
  const [error, setError] = useState<string>()

  const marginFormula = findById(resources.marginFormulas, fields.margin_formula_id)
  const agreement = findById(workerRateAgreements, fields.worker_rate_agreement_id)
  const agreedVatRate = getAgreedVatRate(agreement, payoutMethod)
  const workerBase = calculated?.workerRate.baseRate
  const clientBase = calculated?.clientRate.baseRate
  const workerKeys = listAdditionalRateKeys(calculated?.workerRate, fields.worker_additional_rates)
  const clientKeys = listAdditionalRateKeys(calculated?.clientRate, fields.client_additional_rates)

  /** Tells whether it went well; what went wrong shows beside the rates. */
  function attempt(change: () => void): boolean {
    try {
      change()
      setError(undefined)
      return true
    } catch (failure) {
      setError(getRateProblem(failure))
      return false
    }
  }

  const rateFields = { fields, write }
  useClientRateOfFormula(fittingFormula, shiftData, rateFields, { resources, attempt })
  usePayoutOfRelation(shiftData, rateFields, resources.payoutMethods)

  const recalculate = () =>
    attempt(() => {
      const rates = calculateRates(shiftData)
      write(toRateFields(rates))
      setCalculated(rates)
    })

  return {
    workerRate: fields.worker_rate,
    workerVatRate: agreedVatRate ?? fields.worker_vat_rate ?? getUsualVatRate(payTerms, defaultVatRate),
    /** By the agreement with the worker, which goes before what is chosen. */
    workerVatRateIsFixed: !!agreedVatRate,
    workerAdditionalRates: fields.worker_additional_rates,
    enabledAdditionalWorkerRateKeys: workerKeys,
    workerRateIsDirty: isRateDirty(fields.worker_rate, workerBase, shiftData.worker_rate),
    /** Without a value it is the calculated or stored rate again, if any, as for the client's. */
    setWorkerRate: (value?: Money | null) => {
      const rate = value ?? workerBase ?? shiftData.worker_rate
      if (typeof rate !== 'number') return write({ worker_rate: null })
      attempt(() => write(linkWorkerRate(rate, { marginFormula, resources })))
    },
    setWorkerAdditionalRate: (key: string, value?: Money | null) => {
      if (!workerKeys.includes(key)) return
      write({ worker_additional_rates: { ...fields.worker_additional_rates, [key]: value || 0 } })
    },
    setWorkerVatRate: (worker_vat_rate: VatRate) => write({ worker_vat_rate }),

    clientRate: fields.client_rate,
    /** What is typed wouldn't be billed. */
    clientRateIsFixed:
      !!marginFormula &&
      !isPricedAnew(shiftData) &&
      isClientRateFixed(marginFormula, shiftData, resources.costComponents),
    clientRateIncludesVat: !!fields.client_rate_includes_vat,
    clientAdditionalRates: fields.client_additional_rates,
    enabledAdditionalClientRateKeys: clientKeys,
    clientRateIsDirty: isRateDirty(fields.client_rate, clientBase, shiftData.client_rate),
    setClientRate: (value?: Money | null) => {
      const rate = value ?? clientBase ?? shiftData.client_rate
      if (typeof rate !== 'number') return write({ client_rate: null })
      attempt(() => write(linkClientRate(rate, { marginFormula, resources })))
    },
    setClientAdditionalRate: (key: string, value?: Money | null) => {
      if (!clientKeys.includes(key)) return
      write({ client_additional_rates: { ...fields.client_additional_rates, [key]: value || 0 } })
    },

    ratesAreLinked: marginFormula?.source_rate === 'WorkerRate',
    /** Only for a shift that exists, with the worker whose agreements count. */
    recalculate: shiftData.exists && shiftData.worker ? recalculate : undefined,
    /** A message, or the code of one. */
    error:
      error ??
      (calculated?.keepsPayout ? payoutIsKept : undefined) ??
      (isPricedAnew(shiftData) && !fittingFormula ? 'NoMarginFormulaFound' : undefined),
  }
}
