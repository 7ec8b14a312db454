import type { ReactNode } from 'react'
import type { User } from '@/core/auth/user'
import { useSyncModel } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { ClientContactLabel } from './ClientContactLabel'
import { ClientLabel } from './ClientLabel'
import { JobLabel } from './JobLabel'
import { LocationLabel } from './LocationLabel'
import { RoleLabel } from './RoleLabel'
import { UserLabel } from './UserLabel'
import { WorkerLabel } from './WorkerLabel'

interface ModelLinkProps {
  model: PlatformRecord
  /** For a record of another kind; an empty one shows nothing. */
  fallback?: ReactNode
  /** To the record's page, where there is one. */
  link?: boolean
}

/** The label of a record of any kind. */
export function ModelLink({ model, fallback, link }: ModelLinkProps) {
  const { $model, id } = model
  switch ($model) {
    case 'Worker':
      return <WorkerLabel id={id} link={link} />
    case 'User':
      return <UserRecordLabel record={model} />
    case 'ClientContact':
      return <ClientContactLabel id={id} />
    case 'Location':
      return <LocationLabel id={id} link={link} />
    case 'Client':
      return <ClientLabel id={id} link={link} />
    case 'Role':
      return <RoleLabel role={id} />
    case 'Job':
      return <JobLabel id={id} link={link} />
    default:
      return fallback === undefined ? (
        <IconLabel icon="question-circle" label={`${$model} #${id}`} />
      ) : (
        fallback
      )
  }
}

const isUser = (record: PlatformRecord): record is User => 'first_name' in record

/** Not every store holds the users; the record itself may do. */
function UserRecordLabel({ record }: { record: PlatformRecord }) {
  const stored = useSyncModel('users', record.id)
  return <UserLabel user={isUser(record) ? record : stored} />
}
