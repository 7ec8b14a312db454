/*
 * Edits the surcharges held in one form field: those that the week grid can draw appear there, the
 * others in a list, and both open the same modal. The list lives in the form and `opened` only
 * remembers which surcharge the modal is about, so its current contents are looked up by key at
 * each render. Adding opens a draft that joins the list when it is submitted and passes the
 * overlap check. The notices judge the whole list, apart from what is open.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { randomKey } from '@/core/util/randomKey'
import type { SalaryHouse, SurchargeRule } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Button } from '@/ui/buttons/Button'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { useFormData } from '@/ui/forms/useFormData'
import { space } from '@/ui/theme/styles'
import { OtherSurchargesList } from './OtherSurchargesList'
import { SurchargeEditorModal } from './SurchargeEditorModal'
import type { SurchargeRateFieldsProps } from './SurchargeRateFields'
import { SurchargeWeekGrid } from './SurchargeWeekGrid'
import { checkSurchargeOverlap, findMissingStandbyRates, fitsWeekGrid } from './surchargeRules'

export interface SurchargesEditorProps
  extends FormControlProps<SurchargeRule[]>,
    Pick<SurchargeRateFieldsProps, 'allowAdditionalRates'> {}

/**
 * One shared array, so an empty field gives the same reference at each render.
 */
const noSurcharges: SurchargeRule[] = []

/** The surcharges of a version of a salary house. */
export function SurchargesEditor({ allowAdditionalRates, ...controlProps }: SurchargesEditorProps) {
  const t = useBundleTranslator('components.salary.surcharges.editor')
  const { value, onChange, groupAttributes } = useFormControl<SurchargeRule[]>(controlProps)
  const surcharges = value ?? noSurcharges
  const [opened, setOpened] = useState<SurchargeRule>()
  // as it is now: a colleague may change it meanwhile
  const stored = surcharges.find(({ key }) => key === opened?.key)
  // A draft has a key that the list doesn't hold yet. The same goes for an opened surcharge that
  // disappears from the field meanwhile: submitting it then adds it at the end.
  const isNew = !stored
  const others = surcharges.filter((surcharge) => !fitsWeekGrid(surcharge))

  // The given fields come last and so win over the defaults. A drag over Monday from 08:00 to
  // 12:00 opens a draft with days_of_week [1] and those two times.
  const addSurcharge = (fields?: Partial<SurchargeRule>) =>
    setOpened({ key: randomKey(16), title: '', is_cumulative: true, ...fields })

  // Submitting and deleting both end here, so the modal closes once the field has its new list.
  function change(next: SurchargeRule[]) {
    onChange(next)
    setOpened(undefined)
  }

  function handleSubmit(edited: SurchargeRule) {
    const next = isNew
      ? [...surcharges, edited]
      : surcharges.map((surcharge) => (surcharge.key === edited.key ? edited : surcharge))
    // This throws before `change`, so on an overlap the field keeps its old list and the modal
    // stays open. `next` already has the edited surcharge in place of its former self, which it
    // therefore can't overlap.
    checkSurchargeOverlap(next, t)
    change(next)
  }

  return (
    <Column role="group" {...groupAttributes}>
      <SurchargeWeekGrid
        surcharges={surcharges.filter(fitsWeekGrid)}
        onAddSurcharge={(from_time, until_time, days_of_week) =>
          addSurcharge({ from_time, until_time, days_of_week })
        }
        onEditSurcharge={(key) => setOpened(surcharges.find((surcharge) => surcharge.key === key))}
      />
      {!allowAdditionalRates && <NoEffectNotice surcharges={surcharges} />}
      <PaidAsWorkNotice surcharges={surcharges} />
      <div>
        <Button plain icon="plus-circle" label={t('add-surcharge')} onClick={() => addSurcharge()} />
      </div>
      {others.length > 0 && <OtherSurchargesList surcharges={others} onSelect={setOpened} />}
      {opened && (
        <SurchargeEditorModal
          surcharge={stored ?? opened}
          isNew={isNew}
          onSubmit={handleSubmit}
          onDelete={() => change(surcharges.filter(({ key }) => key !== opened.key))}
          onClose={() => setOpened(undefined)}
          allowAdditionalRates={allowAdditionalRates}
        />
      )}
    </Column>
  )
}

/** Copied from a house with other rates, or from when this one had them. */
function NoEffectNotice({ surcharges }: { surcharges: readonly SurchargeRule[] }) {
  const t = useBundleTranslator('components.salary.surcharges.editor')
  // A missing percentage counts as 100: with another rate and no amount, both undefined and 100
  // are listed, and 150 isn't.
  const titles = surcharges
    .filter(({ additional_rate_key, percentage, amount }) =>
      Boolean(additional_rate_key && (percentage ?? 100) === 100 && !amount),
    )
    .map(({ title }) => title)
  if (!titles.length) return null
  return <InfoMessage iconColor="warning" message={t('no-effect', { titles: titles.join(', ') })} />
}

/** The order of the surcharges decides on it, and nothing else shows that. */
function PaidAsWorkNotice({ surcharges }: { surcharges: readonly SurchargeRule[] }) {
  const t = useBundleTranslator('components.salary.surcharges.editor')
  // Read from the surrounding form; while it is undefined the notice can still show.
  const target = useFormData<SalaryHouse['target'] | undefined>('target')
  const titles = findMissingStandbyRates(surcharges).map(({ title }) => title)
  // clients pay the same for standing by as for work
  if (!titles.length || target === 'ClientRate') return null
  return <InfoMessage iconColor="warning" message={t('paid-as-work', { titles: titles.join(', ') })} />
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`
