/*
 * Edits the form's VAT amount, either typed or by a button for a percentage, which keeps being
 * applied when the total changes.
 */
import { useEffect, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { roundToCents } from '@/domain/rates/money'
import { getVatPercentage } from '@/domain/rates/vat'
import { vatRateKeys } from '@/domain/records/enumKeys'
import type { Money } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { Flex } from '@/ui/primitives/layout/Flex'

/**
 * Zero rates get no button.
 */
const percentages = vatRateKeys.map(getVatPercentage).filter((percentage) => percentage > 0)

/** An amount of VAT, with the usual percentages at hand: one that is chosen follows the form's total amount. */
export function VatAmountInput() {
  const { word } = useI18n()
  const [total] = useFieldValue<Money | null>('total_amount')
  const [vat, setVat] = useFieldValue<Money | null>('vat_amount')
  const [chosen, setChosen] = useState<number>()
  // Choosing 21% at a total of 400 sets 84, and changing the total to 200 then makes it 42. An
  // empty total counts as 0.
  useEffect(() => {
    if (chosen) setVat(roundToCents(((total ?? 0) * chosen) / 100))
  }, [chosen, total, setVat])

  // Typing lets go of the percentage, or the next total would overwrite the amount.
  function handleType(amount: Money | null) {
    setChosen(undefined)
    setVat(amount)
  }

  // Worked out from the amounts, so a typed 42 on 200 also lights 21%. A total of 0 is kept out of
  // the division.
  const current = total === 0 ? 0 : Math.round(((vat ?? 0) / (total ?? 1)) * 100)
  return (
    <Flex vertical fill gap={1}>
      <CurrencyInput value={vat} onChange={handleType} />
      <Flex gap={1} role="group" aria-label={word('vat')}>
        {percentages.map((percentage) => (
          <Button
            key={percentage}
            size="small"
            plain={percentage !== current}
            aria-pressed={percentage === current}
            label={`${percentage}%`}
            onClick={() => setChosen(percentage)}
          />
        ))}
      </Flex>
    </Flex>
  )
}
