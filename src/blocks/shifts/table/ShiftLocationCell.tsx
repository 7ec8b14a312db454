/*
 * Shows a shift's location as a link, with an icon for its job before it and its client below.
 * Location and job are looked up in the store by the ids on the shift, and the client comes along
 * with the location. The user's type decides where the location links to, and the data context
 * decides whether the client is worth a line.
 */
import styled from '@emotion/styled'
import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useSyncModel } from '@/core/store/readers'
import { useTitleOfJob } from '@/domain/labels/jobTitle'
import { LabelLink } from '@/domain/labels/LabelLink'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useLabelTarget } from '@/domain/labels/recordPage'
import type { Client } from '@/domain/records/people'
import type { Job, Shift } from '@/domain/records/shifts'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconWithTooltip } from '@/ui/overlays/IconWithTooltip'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { space } from '@/ui/theme/styles'

const unknownName = 'UNKNOWN'

/** Where a shift is, for which client, and whether it belongs to a job. */
export function ShiftLocationCell({ row: shift }: { row: Shift }) {
  // Workers go to the shift in their own calendar, such as /agenda/dienst/5 for shift 5, instead
  // of the page of the location.
  const isWorker = useAuthContext()?.user?.type === 'Worker'
  // On a page about one client its name would be the same in each row, so the line is dropped
  // there.
  const isOfClient = useDataContext()?.context === 'Client'
  const location = useSyncModel('locations', shift.location_id)
  const job = useSyncModel('jobs', shift.job_id)
  const nameOfLocation = useNameOfLocation({ isBesideClient: true })
  // A location without a name of its own still goes to nameOfLocation as long as its client has
  // one; only when both are missing or empty does the fallback show.
  const name = location?.name || location?.client?.name ? nameOfLocation(location) : unknownName
  const page = useLabelTarget('locations', location, {
    link: true,
    linkTo: isWorker ? workerAppRoutes.calendar.shift(shift.id) : undefined,
  })
  // This return has to come after the hooks above, since React needs them to run in the same order
  // on each render, also once the location arrives.
  if (!location) return null
  return (
    <Lines>
      <Line>
        {job && <JobIcon job={job} />}
        <LabelLink to={page}>
          <IconLabel {...modelIcons.location} label={name} />
        </LabelLink>
      </Line>
      {!isOfClient && <ClientLine client={location.client} />}
    </Lines>
  )
}

function JobIcon({ job }: { job: Job }) {
  const { locale } = useLocale()
  const page = useLabelTarget('jobs', job, { link: true })
  const title = useTitleOfJob()(job)
  return (
    <IconWithTooltip {...modelIcons.job} linkTo={page} tooltip={{ icon: modelIcons.job.icon, title }}>
      {translateValue(job.short_description, locale)}
    </IconWithTooltip>
  )
}

function ClientLine({ client }: { client: Client | undefined }) {
  const page = useLabelTarget('clients', client, { link: true })
  const name = client?.name || unknownName
  // Without a page to link to, the name gets the client icon instead of a link.
  return (
    <SmallText muted>
      {page ? (
        <LabelLink to={page}>{name}</LabelLink>
      ) : (
        <IconLabel icon={modelIcons.client.icon} label={name} />
      )}
    </SmallText>
  )
}

const Lines = styled.div`
  display: flex;
  flex-direction: column;
  align-items: flex-start;
`

const Line = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  max-width: 100%;
`
