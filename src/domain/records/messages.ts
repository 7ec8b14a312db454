import type { User } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import type { AttributeDefinition } from '@/domain/records/attributes'
import type {
  ActionLogOutputLineType,
  CommunicationChannel,
  MessageCategory,
} from '@/domain/records/enumKeys'
import type { MessageConfiguration } from '@/domain/records/templates'
import type { ApiDateTime, RecordId } from '@/domain/records/values'

/** What became of a message on one channel. */
export interface MessageDelivery {
  channel: CommunicationChannel
  /** Push messages have a list of device tokens. */
  address?: string | string[] | null
  error?: string | null
  sent_at?: ApiDateTime | null
  failed_at?: ApiDateTime | null
  read_at?: ApiDateTime | null
  call_to_action_used_at?: ApiDateTime | null
}

export interface Message extends PlatformRecord {
  /** Absent counts as "Default". */
  category?: MessageCategory | null
  /** May hold HTML, as may the short message. */
  subject?: string | null
  short_message?: string | null
  full_message_html?: string | null
  /** A path in the app. */
  call_to_action_uri?: string | null
  /** Class name, such as "App\Models\ShiftAlertRecipient". */
  related_model_type?: string | null
  related_model_id?: RecordId | null
  message_configuration_id?: RecordId | null
  triggered_by_user_id?: RecordId | null
  read_at?: ApiDateTime | null
  archived_at?: ApiDateTime | null
  expires_at?: ApiDateTime | null
  hide_from_inbox: boolean
  has_priority: boolean
  attached_file_ids: RecordId[]
  call_to_action_used_at?: ApiDateTime | null
  channels: MessageDelivery[]
  action_log_id?: RecordId | null

  triggered_by_user?: User
  configuration?: MessageConfiguration
  /** Only when included, as are the next two. */
  action_log?: ActionLog | null
  recipient?: PlatformRecord | null
  related_model?: PlatformRecord | null
}

export interface ActionLogOutputLine {
  type: ActionLogOutputLineType
  time: string
  message: string
  /** Of errors, as is the line. */
  filename?: string | null
  line?: number | null
}

/** One run of a server action. */
export interface ActionLog extends PlatformRecord {
  /** Class name, beginning with "App\Actions\". */
  action_class: string
  /** Absent when the system started it. */
  started_by_user_id?: RecordId | null
  started_at: ApiDateTime
  completed_at?: ApiDateTime | null
  failed_at?: ApiDateTime | null
  output: ActionLogOutputLine[]
  communicable_events_fired: string[]
  payload: string

  started_by_user?: User | null
  sent_messages?: Message[]
  changes?: ModelChange[]
}

/** One change of a record, with the old and the new value of each attribute. */
export interface ModelChange extends PlatformRecord {
  /** "Create", "Delete" or the name of another method. */
  method: string
  changes?: Record<string, [before: unknown, after: unknown]> | null
  changed_at: ApiDateTime
  /** Class name; in action logs only, as is the id. */
  model_type?: string
  model_id?: RecordId
  by_user_id?: RecordId | null

  by_user?: User | null
  action_log?: Pick<ActionLog, 'action_class'> | null
}

/** A server action that can be run by the clock. */
export interface SchedulableAction {
  /** Class name. */
  name: string
  parameter_schema: AttributeDefinition[]
}

/** "*" means any; Sunday is day 0 of the week. */
export interface CronExpressionFields {
  minute: number | string
  hour: number | string
  dayOfMonth: number | string
  month: number | string
  dayOfWeek: number | string
}

export interface ScheduledAction extends PlatformRecord {
  /** The name of a schedulable action. */
  action_class: string
  /** By name; without parameters absent or an empty list. */
  action_parameters?: Record<string, unknown> | null
  cron_expressions: CronExpressionFields[]
}

/** What staff wrote down about a record. */
export interface Note extends PlatformRecord {
  /** New notes are "Simple". */
  category: string
  message: string
  /** Class name, such as "App\Models\Worker". */
  model_type: string
  model_id: RecordId

  created_by_user?: User
}

export interface AiChat extends PlatformRecord {
  conversation_title?: string | null

  messages?: AiChatMessage[]
}

export interface AiChatMessage extends PlatformRecord {
  ai_chat_id: RecordId
  role: 'user' | 'assistant'
  /** Markdown. The first two messages of a chat are never shown. */
  content: string
  file_ids: RecordId[]
}
