/*
 * Hands the client to the shared jobs view as its place.
 */
import { JobsOfPlace } from '@/blocks/jobs/JobsOfPlace'
import type { Client } from '@/domain/records/people'

export const ClientJobsTab = ({ client }: { client: Client }) => <JobsOfPlace client={client} />
