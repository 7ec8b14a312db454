import type { CommunicationChannel } from '@/domain/enums/communication'
import { useTenantSettings } from '@/domain/store/tenantSettings'

const usualChannels: readonly CommunicationChannel[] = ['PushNotification', 'Email']

/** The channels on which the tenant sends messages. */
export const useAvailableMessageChannels = (): readonly CommunicationChannel[] =>
  useTenantSettings('Communication').channels ?? usualChannels
