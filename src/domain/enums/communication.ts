/*
 * Describes how messages reach people: the groups that get them, the channels they go through, how
 * their values are filled in and the phase an event belongs to. Channels carry the most logic,
 * since they also hold a sort order and the template fields they need. Those field names are
 * derived from the MessageConfiguration record, which ties this metadata to the shape of the
 * stored templates.
 */
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import {
  communicableEventPhaseKeys,
  communicationChannelKeys,
  communicationTargetGroupKeys,
  communicationTemplateValueTypeKeys,
} from '@/domain/records/enumKeys'
import type { MessageConfiguration } from '@/domain/records/templates'
import { modelIcons } from '@/ui/icons/modelIcons'

/** Who gets the messages of an event. */
export const CommunicationTargetGroup = registerEnum(
  'CommunicationTargetGroup',
  communicationTargetGroupKeys,
  {
    Worker: { icon: modelIcons.worker.icon, color: 'primary', hasCommunicationPreferences: true },
    Client: { icon: modelIcons.client.icon, color: 'secondary' },
    Planner: { icon: 'user-cowboy', color: 'tertiary' },
    TenantAdmin: { icon: 'desktop', color: 'tertiary' },
    User: { icon: 'user', color: 'info' },
  },
)
export type CommunicationTargetGroup = KeyOf<typeof CommunicationTargetGroup>

/**
 * Picks the fields of MessageConfiguration whose names end in "_templates". Renaming such a field
 * in the record makes the lists below fail to compile, instead of leaving a name that matches
 * nothing.
 */
type MessageTemplateField = Extract<keyof MessageConfiguration, `${string}_templates`>

interface CommunicationChannelMeta extends EnumMeta {
  /** Lists of channels go by this, not by the order of the keys. */
  sortOrder: number
  /**
   * Fields of the message configuration that belong to this channel. Email names two, SMS and
   * PushNotification share short_message_templates, and SiteNotification has an empty list, so
   * code that loops over it must accept no fields at all.
   */
  requiredTemplates: readonly MessageTemplateField[]
}

/**
 * Sorted by sortOrder the channels run PushNotification (2), Email (5), SMS (10), SiteNotification
 * (50), an order that a test in enums.test.ts fixes. The gaps leave room to put a new channel
 * between two others without renumbering.
 */
const channels: Record<(typeof communicationChannelKeys)[number], CommunicationChannelMeta> = {
  Email: {
    icon: 'envelope',
    color: 'primary',
    sortOrder: 5,
    requiredTemplates: ['subject_templates', 'full_message_templates'],
  },
  SMS: { icon: 'sms', color: 'tertiary', sortOrder: 10, requiredTemplates: ['short_message_templates'] },
  PushNotification: {
    icon: 'mobile-signal',
    color: 'secondary',
    sortOrder: 2,
    requiredTemplates: ['short_message_templates'],
  },
  SiteNotification: { icon: 'browser', color: 'muted', sortOrder: 50, requiredTemplates: [] },
}

/**
 * The metadata goes in with its declared type, so sortOrder and requiredTemplates can be read for
 * a key that is known only at run time.
 */
export const CommunicationChannel = registerEnum('CommunicationChannel', communicationChannelKeys, channels)
export type CommunicationChannel = KeyOf<typeof CommunicationChannel>

/** How a value in a message is filled in. */
export const CommunicationTemplateValueType = registerEnum(
  'CommunicationTemplateValueType',
  communicationTemplateValueTypeKeys,
  {
    DataField: { icon: 'pen-field', color: 'primary' },
    Custom: { icon: 'text', color: 'secondary' },
  },
)
export type CommunicationTemplateValueType = KeyOf<typeof CommunicationTemplateValueType>

/** Where in the work of an agency an event happens. */
export const CommunicableEventPhase = registerEnum('CommunicableEventPhase', communicableEventPhaseKeys, {
  Onboarding: { icon: 'user-plus', color: 'info' },
  Planning: { icon: 'calendar', color: 'primary' },
  Declarations: { icon: modelIcons.declaration.icon, color: 'secondary' },
  Documents: { icon: modelIcons.document.icon, color: 'secondary' },
  Contracts: { icon: 'file-signature', color: 'secondary' },
  Invoices: { icon: modelIcons.invoice.icon, color: 'secondary' },
  Authentication: { icon: 'shield', color: 'info' },
  Other: { icon: 'ellipsis', color: 'muted' },
})
export type CommunicableEventPhase = KeyOf<typeof CommunicableEventPhase>
