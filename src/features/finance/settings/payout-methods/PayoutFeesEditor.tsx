/*
 * Edits a list of fees as cards that can be added and deleted. The field array holds the rows, and
 * each card hands its place, such as payout_fees.1, to PayoutFeeFields, which draws the inputs for
 * it.
 */
import styled from '@emotion/styled'
import { WrapRow } from '@/blocks/settings/WrapRow'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { ProfileCard } from '@/domain/display/properties/ProfileCard'
import type { PayoutFee } from '@/domain/records/paymentMethods'
import { Button } from '@/ui/buttons/Button'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { PayoutFeeFields } from './PayoutFeeFields'

/** What a payout method charges, each fee on a card. */
export function PayoutFeesEditor({ name }: { name: string }) {
  const { t, word } = useI18n('settings.payout-method.form.payout-fees')
  const invoiceMethods = useSyncResource('invoiceMethods')
  // The ids serve as React keys and the index as the place in the form: when the first card goes,
  // the second moves to index 0 but keeps its own key.
  const { itemIds, append, remove } = useFieldArray({ name })

  function handleAdd() {
    // The invoice method is filled in when there is no choice to make: with one method of id 6 the
    // fee gets 6, with two or none it gets null.
    const fee: PayoutFee = {
      title: '',
      unit: 'Invoice',
      value_type: 'Percentage',
      value: 0,
      invoice_method_id: invoiceMethods.length === 1 ? invoiceMethods[0]?.id : null,
      vat_rate: 'High',
      fee_category: null,
    }
    append(fee)
  }

  return (
    <>
      {itemIds.length > 0 && (
        <WrapRow wrap>
          {itemIds.map((id, index) => (
            <FeeRow key={id} data-row>
              <ProfileCard
                size="xl"
                title={t('item', { index: index + 1 })}
                actions={[
                  { key: 'delete', icon: 'trash', label: word('delete'), onAction: () => remove(index) },
                ]}
              >
                <PayoutFeeFields name={`${name}.${index}`} />
              </ProfileCard>
            </FeeRow>
          ))}
        </WrapRow>
      )}
      <div>
        <Button plain icon="plus-square" label={t('add')} onClick={handleAdd} />
      </div>
    </>
  )
}

const FeeRow = styled.div`
  max-width: 100%;
`
