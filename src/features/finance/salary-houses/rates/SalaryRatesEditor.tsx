/*
 * Draws the wages as a grid and hands a whole new list of rates to the form control on each edit,
 * keeping no wages in its own state. A typed amount travels from its cell through a context to a
 * ref with the handlers of the latest render, and from there through `setRate` to the control.
 * What is kept here is whether the scales move together: that starts from the first value, is
 * turned on by the toggle, and is turned off by the toggle or by incoming rates that differ. The
 * grid is drawn once `useWasSeen` reports the frame, or for printing.
 */
import styled from '@emotion/styled'
import {
  createContext,
  type KeyboardEvent,
  memo,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { findScaleRate } from '@/domain/rates/worker/scales'
import type { SalaryScale, SalaryScaleRate } from '@/domain/records/rates'
import { ScrollableGrid } from '@/shell/dataviews/table/ScrollableGrid'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { FieldMarksContext } from '@/ui/forms/engine/fieldMarks'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { useIsPrinting } from '@/ui/layout/printing'
import { useWasSeen } from '@/ui/layout/useWasSeen'
import { space } from '@/ui/theme/styles'
import {
  areStepsSynced,
  countEmptyRates,
  listRateRows,
  listScaleSteps,
  listShownScales,
  type RateChange,
  replacesRates,
  setRate,
  syncSteps,
} from './ratesTable'

/** In pixels, for letters of the usual size. */
const sizes = { header: 48, rowHeader: 120, column: 110, row: 42, mostRows: 484 }
/** With the bar to scroll with. */
const toLength = (size: number) => `calc(${size / 16}rem + 16px)`

/**
 * What the cells need from the editor. It goes by context because the grid gets `RateCell` as a
 * component and passes it a column and a row.
 */
interface RatesContextValue {
  rates: readonly SalaryScaleRate[]
  change: (change: RateChange) => void
}

const RatesContext = createContext<RatesContextValue>({ rates: [], change: () => {} })

interface SalaryRatesEditorProps extends FormControlProps<SalaryScaleRate[]> {
  scales: readonly SalaryScale[]
}

/**
 * One array for all renders without a value: a new `[]` each time would make the memos that depend
 * on `rates` run again.
 */
const noRates: SalaryScaleRate[] = []

/** The hourly rates of a version: a column for each scale, a row for each step. */
export function SalaryRatesEditor({ scales, ...controlProps }: SalaryRatesEditorProps) {
  const t = useBundleTranslator('components.salary.salary-house.rates-editor')
  const control = useFormControl<SalaryScaleRate[]>(controlProps)
  const rates = control.value ?? noRates
  // The initializer runs at the first render only, so rates that become equal later don't turn the
  // toggle on.
  const [isSynced, setIsSynced] = useState(() => areStepsSynced(scales, control.value))
  // True when synced scales get rates that syncing would replace: with 15 and 16 in one step, the
  // 16 would become 15. Edits made here don't cause it, as `setRate` writes a synced step in all
  // scales at once. It needs `isSynced`, so setting that to false during the render ends after one
  // more pass.
  const isSetApart = useMemo(() => isSynced && replacesRates({ scales, rates }), [isSynced, scales, rates])
  // by a colleague: it stays apart, also when a half-typed wage happens to be the same
  if (isSetApart) setIsSynced(false)
  const columns = useMemo(() => listShownScales(scales), [scales])
  // A row's key is its step as text, with "null" for the row of scales without steps. It stays the
  // same when a wider range adds rows above.
  const rows = useMemo(() => listRateRows(columns).map((step) => ({ key: String(step), step })), [columns])

  const feedback = useFeedback()
  const emptyCount = countEmptyRates({ scales, rates })

  // Turning the toggle on rewrites the rates, perhaps after a question; turning it off leaves them
  // as they are and only lets the scales differ again.
  async function handleSync(next: boolean) {
    if (next) {
      // Filling empty cells needs no question: a rate of 0 doesn't count as replaced.
      const isAsked = replacesRates({ scales, rates })
      // A refusal returns before `setIsSynced`, so the toggle stays off. Without a feedback
      // context there is no answer, which counts as a refusal too.
      if (isAsked && !(await feedback?.showConfirmDialog(t('confirm-sync-steps')))) return
      // a colleague may have raised wages before the answer
      latest.current?.sync()
    }
    setIsSynced(next)
  }

  // the cells keep it, so that typing draws no cell but those that change
  const latest = useRef<Pick<RatesContextValue, 'change'> & { sync: () => void }>(null)
  // Has no dependency list, so that the handlers hold the rates and the toggle of each latest
  // render. As `setRate` gives back the whole list, a handler with older rates would undo edits
  // made since. A layout effect runs before the browser paints, so the new handlers are in place
  // before anybody sees the new wages.
  useLayoutEffect(() => {
    const table = { scales, rates }
    latest.current = {
      change: (change) => control.onChange(setRate(table, change, isSynced)),
      sync: () => control.onChange(syncSteps(table)),
    }
  })
  // Keeps one identity for the life of the editor, which the `memo` of `RateInput` relies on; the
  // ref leads it to the current handler.
  const change = useCallback((rateChange: RateChange) => latest.current?.change(rateChange), [])
  // the other versions of the house hold hundreds of inputs too
  const frame = useRef<HTMLDivElement>(null)
  const wasSeen = useWasSeen(frame, 500)
  const isPrinting = useIsPrinting()
  // Changes with the rates only, as `change` is stable. All drawn cells then read the context
  // again, but their inputs are skipped where the wage is the same.
  const context = useMemo(() => ({ rates, change }), [rates, change])

  // The frame gets its height before the grid is there, so the page doesn't jump when it appears.
  // Three rows give 48 + 3 * 42 = 174 pixels; from twelve rows on (504) the cap of 484 holds and
  // the grid scrolls.
  return (
    <Column>
      {columns.length > 1 && (
        <FieldMarksContext value={null}>
          <Toggle
            label={t('sync-steps')}
            labelIcon={isSynced ? 'link' : 'link-slash'}
            isChecked={isSynced}
            onChange={handleSync}
          />
        </FieldMarksContext>
      )}
      {emptyCount > 0 && (
        <InfoMessage
          unimportant
          icon="exclamation-triangle"
          iconColor="attention"
          message={t('empty-rates', { count: emptyCount })}
        />
      )}
      <RatesContext value={context}>
        <Frame
          ref={frame}
          onKeyDown={keepFromSending}
          style={{
            height: toLength(sizes.header + Math.min(rows.length * sizes.row, sizes.mostRows)),
            maxWidth: toLength(sizes.rowHeader + columns.length * sizes.column),
          }}
        >
          {(wasSeen || isPrinting) && (
            <ScrollableGrid
              corner={t('scale')}
              columns={columns}
              rows={rows}
              ColumnHeader={ScaleHeader}
              RowHeader={StepHeader}
              Cell={RateCell}
              columnWidth={sizes.column}
              rowHeight={sizes.row}
              columnHeaderHeight={sizes.header}
              rowHeaderWidth={sizes.rowHeader}
              virtualized
              unpadded
            />
          )}
        </Frame>
      </RatesContext>
    </Column>
  )
}

/** Enter takes over a wage: the form would send the others too, before anybody has typed them. */
function keepFromSending(event: KeyboardEvent) {
  // Key presses bubble up from the inputs to the frame, so one handler does for all cells.
  if (event.key === 'Enter') event.preventDefault()
}

/**
 * A step of null is the row for scales without steps.
 */
interface Row {
  step: number | null
}

const ScaleHeader = ({ column: { title } }: { column: SalaryScale }) => (
  <OneLine title={title}>{title}</OneLine>
)

function useStepLabel({ step }: Row) {
  const t = useBundleTranslator('components.salary.salary-house.rates-editor')
  return step === null ? t('no-steps-rate') : t('step', { step })
}

const StepHeader = ({ row }: { row: Row }) => useStepLabel(row)

function RateCell({ column, row }: { column: SalaryScale; row: Row }) {
  const { rates, change } = useContext(RatesContext)
  const label = useStepLabel(row)
  // A scale from step 0 to 2 has no input in the row of step 3, nor in that of null. The check
  // comes after the hooks, which must run in the same order at each render.
  if (!listScaleSteps(column).includes(row.step)) return null
  return (
    <RateInput
      rate={findScaleRate({ rates }, column, row.step)?.hourly_rate ?? 0}
      scaleKey={column.key}
      step={row.step}
      label={`${column.title}, ${label}`}
      onChange={change}
    />
  )
}

interface RateInputProps extends Omit<RateChange, 'hourlyRate'> {
  rate: number
  label: string
  onChange: RatesContextValue['change']
}

/**
 * Apart from `onChange`, which is stable, its props are strings, numbers or null, so the shallow
 * comparison of `memo` skips each cell whose wage and label stay the same.
 */
const RateInput = memo(function RateInput({ rate, scaleKey, step, label, onChange }: RateInputProps) {
  return (
    <Cell>
      <CurrencyInput
        square
        min={0}
        value={rate}
        mutedWhenValueIsZero
        aria-label={label}
        onChange={(hourlyRate: number | null) => onChange({ scaleKey, step, hourlyRate })}
      />
    </Cell>
  )
})

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
`

/**
 * Without `min-width: 0` a flex item doesn't get narrower than its content, and a wide grid would
 * push the page aside instead of scrolling.
 */
const Frame = styled.div`
  display: flex;
  min-width: 0;
`

const OneLine = styled.span`
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;
`

/** Neighbours share a line: the cell cuts off what is outside of it. */
const Cell = styled.div`
  display: flex;
  flex: none;
  height: calc(${sizes.row / 16}rem + 1px);
  margin: -1px 0 0 -1px;

  > * {
    min-height: 0;
  }
`
