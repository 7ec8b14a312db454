import styled from '@emotion/styled'
import type { ComponentType } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { fontSize, readableColor, space } from '@/ui/theme/styles'
import type { LabeledFilterOption } from '../filterContext'
import { QuickBooleanFilter } from './QuickBooleanFilter'
import { QuickDateFilter } from './QuickDateFilter'
import { QuickGeoDistanceFilter } from './QuickGeoDistanceFilter'
import { QuickTextFilter } from './QuickTextFilter'
import { QuickValueFilter } from './QuickValueFilter'
import type { QuickInputProps } from './quickInput'
import { useQuickFilterValue } from './useQuickFilterValue'

function findInput({
  type,
  options,
  textMode,
}: LabeledFilterOption): ComponentType<QuickInputProps> | undefined {
  if (type === 'Date') return QuickDateFilter
  if (options || type === 'ModelId') return QuickValueFilter
  if (type === 'Text' && textMode === 'Search') return QuickTextFilter
  if (type === 'Boolean' || type === 'DateTimeFlag') return QuickBooleanFilter
  return type === 'GeoDistance' ? QuickGeoDistanceFilter : undefined
}

/** A field of the filter as one small input. */
export function QuickFilterItem({ option }: QuickInputProps) {
  const { key, label, icon, options } = option
  const { value: condition } = useQuickFilterValue({ key })
  const hasOneChoice = Array.isArray(options) && options.length <= 1
  // one input can't show several values
  if ((condition?.values?.length ?? 0) > 1 || (!condition && hasOneChoice)) return null
  const Input = findInput(option)
  return (
    <Column>
      <Label>
        {icon && <IconGlyph icon={toIconName(icon)} />}
        {label}
      </Label>
      {Input && <Input option={option} />}
    </Column>
  )
}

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
