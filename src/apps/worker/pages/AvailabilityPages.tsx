// The worker's pages of availability.
import { useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useQueryParamModel } from '@/core/query/useQueryParamModel'
import { useHistory } from '@/core/router/context'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { ApiDate } from '@/domain/records/values'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { backKey, usePageAction } from '@/shell/page/headerActions'
import { Page } from '@/shell/page/Page'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Redirect } from '../../Redirect'
import { useFirstOpenAvailabilityRequest } from '../availability/openRequests'
import { AvailabilityUpdateProvider } from '../availability/wizard/AvailabilityUpdateProvider'
import { AvailabilityUpdateStartForm } from '../availability/wizard/AvailabilityUpdateStartForm'
import { AvailabilityUpdateWizard } from '../availability/wizard/AvailabilityUpdateWizard'

const { availability, dashboard } = workerAppRoutes

/** Leads on to what the worker is asked, or lets them choose a period. */
export function AvailabilityIndexPage() {
  const worker = useAuthenticatedWorker()
  const history = useHistory()
  const request = useFirstOpenAvailabilityRequest(worker)
  const [isChoosing, setIsChoosing] = useState(false)
  // who is choosing days goes on with those, when others are asked for meanwhile
  if (request && !isChoosing) return <Redirect to={availability.update({ aanvraag: request.id })} />
  return (
    <Page>
      <AvailabilityUpdateStartForm
        worker={worker}
        onBegin={() => setIsChoosing(true)}
        onComplete={({ from_date: van, through_date: tot, shift_type_set_id: types }) =>
          history.push(availability.update({ van, tot, types }))
        }
      />
    </Page>
  )
}

function useDateInAddress(name: string): ApiDate | undefined {
  const [date] = useQueryParam({ name, castAs: 'Date' })
  return date && toApiDate(date)
}

/** Asks for the days of a request, or for those that the address names. */
export function AvailabilityUpdatePage() {
  const [round, setRound] = useState(0)
  return <AvailabilityUpdateRound key={round} onRestart={() => setRound(round + 1)} />
}

function AvailabilityUpdateRound({ onRestart }: { onRestart: () => void }) {
  const worker = useAuthenticatedWorker()
  // once it is answered it is open no more, while the thanks still show
  const [firstOpenRequest] = useState(useFirstOpenAvailabilityRequest(worker))
  const ownStart = useDateInAddress('van')
  const ownEnd = useDateInAddress('tot')
  // who chose the days answers nobody, though someone may have asked for others meanwhile
  const askedFirst = ownStart && ownEnd ? undefined : firstOpenRequest
  const [requestInAddress] = useQueryParam({ name: 'aanvraag' })
  const request = useQueryParamModel('availabilityRequests', 'aanvraag') ?? askedFirst
  const shiftTypeSetInAddress = useQueryParamModel('shiftTypeSets', 'types')
  const shiftTypeSetOfRequest = useSyncModel('shiftTypeSets', request?.shift_type_set_id)
  const fromDate = ownStart ?? request?.from_date
  const throughDate = ownEnd ?? request?.through_date
  const { word } = useI18n()
  const isSmall = useIsTouchOrSmallScreen()
  // the page above would only lead back here
  usePageAction(
    isSmall &&
      firstOpenRequest && { key: backKey, icon: 'arrow-left', label: word('go-back'), uri: dashboard },
  )
  if (!fromDate || !throughDate) return <AvailabilityIndexPage />
  return (
    <Page>
      <AvailabilityUpdateProvider
        // a message may lead on from the thanks for one request to the next
        key={`${requestInAddress} ${ownStart} ${ownEnd}`}
        worker={worker}
        request={request}
        shiftTypeSet={shiftTypeSetInAddress ?? shiftTypeSetOfRequest}
        fromDate={fromDate}
        throughDate={throughDate}
      >
        <AvailabilityUpdateWizard redirectTo={dashboard} onRestart={onRestart} />
      </AvailabilityUpdateProvider>
    </Page>
  )
}
