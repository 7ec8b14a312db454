/*
 * Draws one surcharge as a clickable block with its title, times, additional rate and value. It
 * doesn't know its own place: the block is positioned absolutely, and the parent passes position
 * and size through style, along with the click handler. Lines that don't fit are cut off with an
 * ellipsis.
 */
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { Percentage } from '@/domain/display/values/Percentage'
import { formatClock } from '@/domain/rates/surcharges/schedule'
import type { SurchargeRule } from '@/domain/records/rates'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { formatCurrency } from '@/ui/money'
import { colorAlpha, fontSize, fontWeight, radius, readableColor, themeColor } from '@/ui/theme/styles'

interface SurchargeBlockProps extends Pick<ComponentProps<'button'>, 'style' | 'onClick'> {
  surcharge: SurchargeRule
}

/** A surcharge on some days in a row, as the week grid shows it. */
export function SurchargeBlock({ surcharge, ...button }: SurchargeBlockProps) {
  const { title, from_time, until_time, additional_rate_key, amount, percentage } = surcharge
  const { additional_rate_agreement_types: types } = useTenantSettings('Salary')
  // Stays undefined without a key, or when the tenant no longer has that type; the block then
  // leaves the rate line out.
  const rateType = types?.find(({ key }) => key === additional_rate_key)
  // An amount goes before a percentage and is shown with its sign. An amount of 0 or null falls
  // through to the percentage, which reads as 100 when that is missing too.
  return (
    <Block type="button" title={title} {...button}>
      {title && <Line>{title}</Line>}
      <Times>{[from_time, until_time].map((time) => time && formatClock(time)).join(' - ')}</Times>
      {rateType && <RateType>{rateType.label}</RateType>}
      <Line>
        {amount ? (
          formatCurrency(amount, { precision: 4, showSign: true })
        ) : (
          <Percentage value={percentage ?? 100} format="0.[00]" />
        )}
      </Line>
    </Block>
  )
}

/**
 * Being an inline-size container lets the times below react to the width of this block rather than
 * that of the screen.
 */
const Block = styled.button`
  position: absolute;
  container-type: inline-size;
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  min-width: 0;
  padding: 0 2px;
  overflow: hidden;
  border: 2px solid ${themeColor('secondary')};
  border-radius: ${radius('small')};
  background: ${colorAlpha('secondary', 0.15)};
  color: ${themeColor('body')};
  font: inherit;
  font-size: ${fontSize(0)};
  line-height: 1.3;
  text-align: center;
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      background: ${colorAlpha('secondary', 0.35)};
    }
  }
`

const Line = styled.span`
  max-width: 100%;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`

/**
 * Hidden in blocks up to 70 pixels wide, which leaves the little room to the title and the value.
 */
const Times = styled(Line)`
  opacity: 0.5;

  /* its place says it too */
  @container (max-width: 70px) {
    display: none;
  }
`

const RateType = styled(Line)`
  font-weight: ${fontWeight('bold')};
  color: ${readableColor('primary')};
`
