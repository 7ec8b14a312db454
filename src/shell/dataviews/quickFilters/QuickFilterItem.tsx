/*
 * Shows one field of the filter as a label above a small input. The field's present condition
 * helps to pick the input, so the item can appear, change or vanish as the filter changes.
 */
import styled from '@emotion/styled'
import { memo } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import { findQuickInput } from './findQuickInput'
import type { QuickInputProps } from './quickInput'
import { useQuickFilterValue } from './useQuickFilterValue'

/** A field of the filter as one small input; other records leave it as it is. */
export const QuickFilterItem = memo(function QuickFilterItem({ option }: QuickInputProps) {
  const { label, icon, options } = option
  const { value: condition } = useQuickFilterValue(option)
  // Only an array is counted, and an empty one qualifies too; options of another form leave this
  // false.
  const hasOneChoice = Array.isArray(options) && options.length <= 1
  const Input = findQuickInput(option, condition)
  // A list with a single choice gives little to pick from, but once the field has a condition it
  // stays visible, so that the condition can be seen and cleared.
  if (!Input || (!condition && hasOneChoice)) return null
  return (
    <Column>
      <Label>
        {icon && <IconGlyph icon={toIconName(icon)} />}
        {label}
      </Label>
      <Input option={option} />
    </Column>
  )
})

const Column = styled.div`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 180px;
`

const Label = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};
  font-size: ${fontSize(1)};
  color: ${readableColor('muted')};
`
