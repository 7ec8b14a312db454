/*
 * Shows the jobs at one location through the shared jobs list.
 */
import { JobsOfPlace } from '@/blocks/jobs/JobsOfPlace'
import type { Location } from '@/domain/records/people'

export const LocationJobsTab = ({ location }: { location: Location }) => <JobsOfPlace location={location} />
