// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { WorkerRateAgreement } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import { readInStore } from '@/domain/store/readInStore'
import { useRateAgreementSummary } from './cards/useRateAgreementSummary'
import { useSettingsLink } from './notices/useSettingsLink'

test.each([
  ['WorkerRate:NoSalaryBaseComponent', '/instellingen/kostencomponenten'],
  ['ClientRate:MissingMediationAmountComponent', '/instellingen/kostencomponenten'],
  ['ClientRate:MissingMarginFormula', '/instellingen/margeberekeningen'],
  ['ClientRate:MarginFormulaMissingWorkerRateComponents', '/instellingen/margeberekeningen'],
  ['WorkerRate:NoSalaryHouseVersionForShift', '/instellingen/tariefhuizen'],
  ['WorkerRate:CouldNotDeterminePayoutMethod', '/instellingen/uitbetalingsmethodes'],
  ['NoPlacementTypeFound', '/instellingen/plaatingstypes'],
  ['WorkerRate:WorkerRateWasNotSetAtShiftCreation', '/diensten/wijzigen/4-5'],
  ['WorkerRate:MissingRateInformation', undefined],
])('the problem %s is mended at %s', (code, path) => {
  expect(readInStore(() => useSettingsLink(code, [4, 5]), { payoutMethods: [] })?.linkTo).toBe(path)
})

/**
 * The SalaryHouse row below finds its title here: house 1 with scale key a gives Schaal 5, while
 * the step comes from the agreement itself.
 */
const records = {
  salaryHouses: [{ id: 1, scales: [{ key: 'a', title: 'Schaal 5', has_steps: true }] }],
  ...{ locations: [], clients: [], roles: [] },
}

/**
 * A hook can only run while a component renders, so this one calls it and renders what the
 * returned function makes of the agreement.
 */
const Summary = ({ agreement }: { agreement: WorkerRateAgreement }) => useRateAgreementSummary()(agreement)

// Step 0 is there on purpose: it is falsy, yet it has to show as Trede 0.
test.each<[Partial<RateAgreement>, string]>([
  [{ type: 'Fixed', fixed_rate: 17.5 }, '€ 17,50 per uur'],
  [{ type: 'SalaryHouse', salary_house_id: 1, scale_key: 'a', scale_step: 0 }, 'Schaal 5 (Trede 0)'],
])('the agreement %j is told by what it pays', (rate, text) => {
  // Only the id and the rate are filled in; a summary that starts to read other fields of the
  // agreement finds undefined here.
  const agreement = { id: 4, rate } as WorkerRateAgreement
  const { container } = renderForUser(<Summary agreement={agreement} />, records)
  // The currency format puts a non-breaking space after the euro sign. With a string as pattern,
  // replace changes just the first one, so a second would make the comparison fail.
  expect(container.textContent?.replace('\u00a0', ' ')).toBe(text)
})
