import type { ReactNode } from 'react'
import { StoredItemFields } from '@/blocks/settings/StoredItemFields'
import { useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { useOnOpen } from '@/core/util/useOnOpen'
import { Button } from '@/ui/buttons/Button'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { FormSection } from '@/ui/forms/FormSection'
import type { IconName } from '@/ui/icons/iconNames'

interface RepeatedItemsFieldProps {
  name: string
  newItemData: object | (() => object)
  newItemButtonLabel?: string
  itemHeader?: (index: number) => string
  itemIcon?: IconName
  /** An empty list opens with an item. */
  autoAddFirstItem?: boolean
  /** Asked before the item at a position goes. */
  confirmRemoval?: (index: number) => Promise<boolean>
  /** The fields of an item, named within it. */
  children: ReactNode
}

/** A list in a form whose items have a section each. */
export function RepeatedItemsField({
  name,
  newItemData,
  newItemButtonLabel,
  itemHeader = (index) => `#${index + 1}`,
  itemIcon,
  autoAddFirstItem = false,
  confirmRemoval,
  children,
}: RepeatedItemsFieldProps) {
  const { word } = useI18n()
  const { itemIds, append, removeItem } = useFieldArray({ name })
  const add = () => append(newItemData instanceof Function ? newItemData() : newItemData)
  useOnOpen(() => {
    if (autoAddFirstItem && !itemIds.length) add()
  })
  return (
    <>
      <StoredItemFields list={name} />
      {itemIds.map((id, index) => (
        <FormSection
          key={id}
          sub
          // the only one has no others that Enter would save half-changed
          data-row={itemIds.length > 1 || undefined}
          name={`${name}.${index}`}
          title={itemHeader(index)}
          icon={itemIcon}
          actions={[
            {
              key: 'delete',
              icon: 'trash',
              title: labelled(word('delete'), itemHeader(index)),
              onAction: async () => {
                if (!confirmRemoval || (await confirmRemoval(index))) removeItem(id)
              },
            },
          ]}
        >
          {children}
        </FormSection>
      ))}
      <Button plain icon="plus" label={newItemButtonLabel ?? word('add-item')} onClick={add} />
    </>
  )
}
