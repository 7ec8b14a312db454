import type { CommunicationChannel } from '@/domain/records/enumKeys'
import { useTenantSettings } from '@/domain/store/tenantSettings'

/** The channels on which the tenant sends messages. */
export const useAvailableMessageChannels = (): readonly CommunicationChannel[] =>
  useTenantSettings('Communication').channels
