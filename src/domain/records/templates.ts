import type { Locale, TranslationValue } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import type { AttributeEntry } from '@/domain/records/attributes'
import type {
  CommunicableEventPhase,
  CommunicationChannel,
  CommunicationTargetGroup,
  CommunicationTemplateValueType,
  MessageCategory,
} from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'
import type { RichTextDocument } from '@/ui/richText/document'

export type TranslatedRichText = { [locale in Locale]?: RichTextDocument | null }

/** Attributes of a "dataField" node. */
export interface DataFieldAttributes {
  /** Dotted path into the event's data. */
  fieldName: string | null
  label: string | null
  group: string | null
  icon: string | null
}

/** A data field's path or a typed text. */
interface TemplateValue {
  type: CommunicationTemplateValueType
  value: string | null
}

/** Attributes of a "callToAction" node. */
export interface CallToActionAttributes {
  label: TemplateValue
  url: TemplateValue
}

/** Attributes of a "widget" node. */
export interface WidgetAttributes {
  id: string | null
  icon: string | null
  title: string | null
  dataPath: string | null
  options: Record<string, unknown> | null
}

/** How the people concerned hear of an event. */
export interface MessageConfiguration extends PlatformRecord {
  /** The `id` of a communicable event, which is its name. */
  triggered_by_event: string
  /** Absent counts as "User". */
  target_group?: CommunicationTargetGroup | null
  /** In order of preference. */
  channels: CommunicationChannel[]
  /** Used beside the preferred channel; never holds the first of `channels`. */
  always_use_channels: CommunicationChannel[]
  hide_from_inbox: boolean
  category: MessageCategory
  enable_communication_preference: boolean
  communication_preference_title?: TranslationValue | null
  communication_preference_description?: TranslatedRichText | null
  subject_templates: TranslatedRichText
  short_message_templates: TranslatedRichText
  full_message_templates: TranslatedRichText
}

/** The channels on which a user wants to get the messages of one configuration. */
export interface CommunicationPreference extends PlatformRecord {
  user_id: RecordId
  message_configuration_id: RecordId
  channels: CommunicationChannel[]

  message_configuration?: MessageConfiguration
}

/** A block of a message that the server draws from the event's data. */
export interface CommunicableEventWidget {
  id: string
  title: string
  icon: string
  color: string
  data_paths: string[]
  options: AttributeEntry[]
}

/** Something that happens on the platform and that messages can be sent about. */
export interface CommunicableEvent {
  /** The same text as `name`. */
  id: string
  /** Such as "Planning\ShiftAlertRecipientCreated". */
  name: string
  title: string
  /** Markdown. */
  description: string
  icon: string
  phase: CommunicableEventPhase
  phase_order: number
  target_group_keys?: CommunicationTargetGroup[] | null
  data_schema: AttributeEntry[]
  widgets: CommunicableEventWidget[]
}
