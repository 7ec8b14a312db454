import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { isEqual } from 'es-toolkit'
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { useActionSteps } from '@/core/actions/useActionSteps'
import { useI18n } from '@/core/i18n/useI18n'
import { parseQuery } from '@/core/query/queryText'
import { useHistory } from '@/core/router/context'
import type { RouterLocation } from '@/core/router/location'
import { useChange } from '@/core/util/useChange'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Button } from '@/ui/buttons/Button'
import { ReadNext } from '@/ui/overlays/ReadNext'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { space } from '@/ui/theme/styles'
import { useAvailabilityPaths } from '../useAvailabilityPaths'
import { AvailabilityDateStep } from './AvailabilityDateStep'
import { AvailabilityDateStrip } from './AvailabilityDateStrip'
import { useAvailabilityUpdate } from './context'

const namespace = 'modules.availability.update'

interface AvailabilityUpdateWizardProps {
  /** Where the thanks lead on to. */
  redirectTo?: string
  /** For who follows a link to this very page from the thanks: there is more to fill in. */
  onRestart?: () => void
}

/** Asks a worker about one date after the other. */
export function AvailabilityUpdateWizard({ redirectTo, onRestart }: AvailabilityUpdateWizardProps) {
  const { dates, currentDate, isSubmitted } = useAvailabilityUpdate()
  const [hasStarted, setHasStarted] = useState(false)
  useWayPastDates(isSubmitted || !hasStarted)
  const column = useRef<HTMLDivElement>(null)
  // the way on stands below the times, from where the next question may be out of sight
  useChange(hasStarted && currentDate, () => column.current?.scrollIntoView?.({ block: 'start' }))
  if (!dates.length) return <PastPeriod />
  if (isSubmitted) return <ThankYou redirectTo={redirectTo} onRestart={onRestart} />
  if (!hasStarted) return <Introduction onStart={() => setHasStarted(true)} />
  return (
    <Column ref={column}>
      <AvailabilityDateStrip />
      <SlideIn key={currentDate}>
        <AvailabilityDateStep date={currentDate} />
      </SlideIn>
    </Column>
  )
}

/** Each date is a step of the way back. Where none of them shows, that leads past all of them at once. */
function useWayPastDates(isShort: boolean) {
  const history = useHistory()
  // as soon as they don't show: someone may be quick to go back
  useLayoutEffect(() => {
    if (!isShort) return
    const read = ({ pathname, search }: RouterLocation) => {
      const { datum, ...others } = parseQuery(search)
      return { datum, page: { pathname, others } }
    }
    let last = read(history.location)
    return history.listen((location, action) => {
      const { datum, page } = last
      last = read(location)
      const isOtherDate = last.datum !== datum && isEqual(last.page, page)
      if (action === 'pop' && isOtherDate && history.canGoBack) history.go(-1)
    })
  }, [history, isShort])
}

function Introduction({ onStart }: { onStart: () => void }) {
  const { t } = useI18n(namespace)
  const { dates } = useAvailabilityUpdate()
  return (
    <Column>
      <Markdown source={t('intro.text', { dayCount: dates.length, count: dates.length })} fontSize={3} />
      <Button size="large" rightIcon="arrow-right" label={t('intro.start')} onClick={onStart} />
    </Column>
  )
}

function ThankYou({ redirectTo, onRestart }: AvailabilityUpdateWizardProps) {
  const { t, word } = useI18n(namespace)
  const { startFromHere, syncStore } = useActionSteps()
  const history = useHistory()
  const restart = useEffectEvent(() => onRestart?.())
  useEffect(() => {
    const { pathname } = history.location
    return history.listen(({ pathname: next, search }, action) => {
      // what opens over the page keeps the date in the address
      if (action === 'push' && next === pathname && !parseQuery(search).datum) restart()
    })
  }, [history])

  async function handleContinue() {
    const goTo = startFromHere()
    await syncStore()
    goTo(redirectTo)
  }

  return (
    <Column>
      <ContentSection>
        <ReadNext>
          <Markdown source={t('thank-you')} fontSize={3} />
        </ReadNext>
        {redirectTo && (
          <ActionButton
            size="large"
            action={{ label: word('continue'), rightIcon: 'arrow-right', onAction: handleContinue }}
          />
        )}
      </ContentSection>
    </Column>
  )
}

/** An old link may ask for days that have gone by. */
function PastPeriod() {
  const { t } = useI18n(`${namespace}.past-period`)
  const { worker } = useAvailabilityUpdate()
  const { update } = useAvailabilityPaths(worker)
  return <Callout icon="calendar" title={t('title')} message={t('message')} linkTo={update} />
}

const Column = styled.div`
  position: relative;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  width: 100%;
  max-width: 560px;
  margin: 0 auto;
  padding: ${space(3)};
`

const slideIn = keyframes`
  from {
    opacity: 0;
    transform: translateX(50px);
  }
`

const SlideIn = styled.div`
  animation: ${slideIn} 250ms ease-out;
`
