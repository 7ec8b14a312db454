/*
 * Lays out effective rates as a table with a row for each period, and explains below it how a
 * client's rate was derived. The column definitions come from one hook and carry the header, the
 * cell renderer and the total together, so head, body and foot are drawn from the same list and
 * stay aligned. The same props go on to the explanation, which picks the margin formula and the
 * handling of surcharges from them.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { type EffectiveRatesInput, type RateColumn, useEffectiveRateColumns } from './effectiveRateColumns'
import { MarginFormulaMediationDisplay } from './MarginFormulaMediationDisplay'
import { RateTable } from './RateTable'

/** How the rate of a shift came about: its periods with their surcharges, hours and amounts. */
export function EffectiveRatesTable(props: EffectiveRatesInput) {
  // Rows are keyed by the start of their period, so no two periods in the list may start at the
  // same moment.
  const { rates } = props
  const columns = useEffectiveRateColumns(props)
  // The foot is split here: one blank cell spans the columns before this index, and the cells for
  // totals start at it. With the first total in the fourth column the index is 3, and the blank
  // cell spans three columns. Later columns without a total still get an empty cell, which keeps
  // the others in place.
  const firstTotal = columns.findIndex(({ total }) => total !== undefined)
  return (
    <Flex vertical gap={2}>
      <RateTable checkered noWrap>
        <thead>
          <tr>
            {columns.map(({ key, header, note, help, isNumber }) => (
              <th key={key} className={classOf({ isNumber })}>
                {header} {help}
                {note && <SmallText muted>{note}</SmallText>}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rates.map((rate, index) => (
            <tr key={rate.from.getTime()}>
              {columns.map(({ key, isNumber, render }) => (
                <td key={key} className={classOf({ isNumber })}>
                  {render(rate, index)}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
        <tfoot>
          <tr className="border-top">
            <td colSpan={firstTotal} />
            {columns.slice(firstTotal).map(({ key, total }) => (
              <th key={key} className="text-right">
                {total}
              </th>
            ))}
          </tr>
        </tfoot>
      </RateTable>
      <Explanation {...props} />
    </Flex>
  )
}

/**
 * Shared by head and body cells, so that a number and its header are aligned to the same side.
 */
const classOf = ({ isNumber }: Pick<RateColumn, 'isNumber'>) => (isNumber ? 'text-right' : undefined)

/** What made a client's rate of the worker's. */
function Explanation({ marginFormula, applyWorkerSurcharges }: EffectiveRatesInput) {
  const t = useBundleTranslator('modules.rates.effective-rates')
  // Undefined without a formula as well as for a formula without components, which is why the
  // formula itself is tested first below. An empty list still counts as components and goes to the
  // formula display, not to the text that there are none.
  const components = marginFormula?.configuration.client_rate_components
  return (
    <>
      {marginFormula &&
        (components ? (
          <MarginFormulaMediationDisplay value={components} />
        ) : (
          <InfoLine icon="calculator" text={t('margin-formula.no-client-rate-components')} />
        ))}
      {applyWorkerSurcharges && (
        <InfoLine icon="coins" text={t(`apply-worker-surcharges.${applyWorkerSurcharges}`)} />
      )}
    </>
  )
}

const InfoLine = ({ icon, text }: { icon: IconName; text: string }) => (
  <SmallText muted>
    <IconGlyph icon={icon} inline />
    <span>{text}</span>
  </SmallText>
)
