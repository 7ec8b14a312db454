/*
 * Stores a message configuration in the demo database for each template and hands back the stored
 * record together with its template. A template's text becomes both a short message and a longer
 * one with a greeting, a button and a closing line; on the way, writeParagraph turns names in
 * braces into data fields. The configurations go in first, because the channel preference that is
 * stored after them for one user needs the id of the booking configuration.
 */
import type { User } from '@/core/auth/user'
import type { CommunicationTargetGroup, MessageCategory } from '@/domain/records/enumKeys'
import type { MessageConfiguration } from '@/domain/records/templates'
import type { RichTextDocument } from '@/ui/richText/document'
import { type Demo, dutch, richText } from '../demo'
import type { CommunicableEventName } from './communicableEvents'

interface Template {
  /**
   * Not unique among the templates: booked and bookedForClient share one event and differ by
   * group.
   */
  event: CommunicableEventName
  group: CommunicationTargetGroup
  category: MessageCategory
  /**
   * Doubles as the title of the preference when the message is optional.
   */
  subject: string
  /** The name of a data field in braces stands for its value. */
  text: string
  /** On the button to the page that it is about. */
  button: string
  /** People may choose how they get it. */
  isOptional?: boolean
}

/**
 * With satisfies, each entry is checked against Template while the keys stay literal, which
 * MessageTopic relies on. An annotation as Record<string, Template> would widen the topics to any
 * string.
 */
const templates = {
  shiftAlert: {
    event: 'Planning\\ShiftAlertRecipientCreated',
    group: 'Worker',
    category: 'ShiftAlert',
    subject: 'Er is werk dat bij je past',
    text: '{message}',
    button: 'Bekijk de diensten',
  },
  newShifts: {
    event: 'Planning\\ShiftsCreatedForWorkerSearchProfile',
    group: 'Worker',
    category: 'Default',
    subject: 'Nieuwe diensten bij jou in de buurt',
    text: 'Er staan nieuwe diensten voor je klaar.',
    button: 'Bekijk de diensten',
  },
  booked: {
    event: 'Planning\\ShiftsBooked',
    group: 'Worker',
    category: 'Confirmation',
    subject: 'Je bent ingepland',
    text: 'Je bent ingepland. Bekijk je agenda voor de tijden en het adres. {notes}',
    button: 'Open je agenda',
    isOptional: true,
  },
  bookedForClient: {
    event: 'Planning\\ShiftsBooked',
    group: 'Client',
    category: 'Confirmation',
    subject: 'Er is iemand voor je ingepland',
    text: 'Er is iemand voor je ingepland. {notes}',
    button: 'Bekijk de boeking',
    isOptional: true,
  },
  availability: {
    event: 'Planning\\AvailabilityRequestRecipientCreated',
    group: 'Worker',
    category: 'Availability',
    subject: 'Wanneer kun je werken?',
    text: 'Vul je beschikbaarheid voor de komende weken in.',
    button: 'Beschikbaarheid invullen',
    isOptional: true,
  },
  approval: {
    event: 'Declarations\\DeclarationsRequireApproval',
    group: 'Client',
    category: 'Default',
    subject: 'Er staan uren klaar om goed te keuren',
    text: 'Bekijk de ingediende uren en keur ze goed.',
    button: 'Uren goedkeuren',
    isOptional: true,
  },
  signup: {
    event: 'Onboarding\\WorkerSignedUp',
    group: 'Planner',
    category: 'Signup',
    subject: 'Iemand heeft zich ingeschreven',
    text: 'Er wacht een nieuwe inschrijving op controle.',
    button: 'Bekijk de kandidaten',
  },
} satisfies Record<string, Template>

export type MessageTopic = keyof typeof templates

export interface DemoMessageConfiguration {
  record: MessageConfiguration
  template: Template
}

/**
 * Splitting on a pattern with a capture group keeps the captured names, so plain text lands on
 * even positions and field names on odd ones. 'Hoi {recipient.first_name}!' gives 'Hoi ',
 * 'recipient.first_name' and '!': a text, a data field and a text.
 */
const writeParagraph = (text: string): RichTextDocument => ({
  type: 'paragraph',
  content: text.split(/\{(.*?)\}/).flatMap((part, index) => {
    // A text that starts or ends with a field yields empty parts. '{message}' splits into '',
    // 'message' and '', and only the data field is kept.
    if (index % 2 === 0) return part ? { type: 'text', text: part } : []
    return { type: 'dataField', attrs: { fieldName: part, icon: 'text', ...dataFieldTexts[part] } }
  }),
})

/**
 * Keyed by the name as written between the braces. A name that is not listed still becomes a data
 * field, but without label and group, as spreading undefined adds nothing. Being declared below
 * writeParagraph does no harm, because it is read only when that function is called.
 */
const dataFieldTexts: { [fieldName: string]: { label: string; group: string | null } } = {
  message: { label: 'Tekst van de oproep', group: null },
  notes: { label: 'Extra informatie bij de boeking', group: null },
  'recipient.first_name': { label: 'Voornaam', group: 'Ontvanger' },
}

const writeFullMessage = ({ text, button }: Template): RichTextDocument => ({
  type: 'doc',
  content: [
    writeParagraph('Hoi {recipient.first_name}!'),
    writeParagraph(text),
    {
      type: 'callToAction',
      attrs: { label: { type: 'Custom', value: null }, url: { type: 'DataField', value: 'url' } },
      content: [{ type: 'text', text: button }],
    },
    writeParagraph('Groet van je planner'),
  ],
})

/**
 * isOptional decides two fields together: booked gets its preference enabled with the subject as
 * title, while signup gets false and null.
 */
function addConfiguration({ database }: Demo, template: Template): DemoMessageConfiguration {
  const record = database.insert('messageConfigurations', {
    triggered_by_event: template.event,
    target_group: template.group,
    channels: ['PushNotification', 'Email'],
    always_use_channels: [],
    hide_from_inbox: false,
    category: template.category,
    enable_communication_preference: template.isOptional ?? false,
    communication_preference_title: template.isOptional ? dutch(template.subject) : null,
    subject_templates: richText(template.subject),
    short_message_templates: { nl: { type: 'doc', content: [writeParagraph(template.text)] } },
    full_message_templates: { nl: writeFullMessage(template) },
  })
  return { record, template }
}

export function addMessageConfigurations(
  demo: Demo,
  userWithPreference: User,
): Record<MessageTopic, DemoMessageConfiguration> {
  // Written out by topic so that the return type guards it: a new key in templates does not
  // compile until it has an entry here.
  const configurations = {
    shiftAlert: addConfiguration(demo, templates.shiftAlert),
    newShifts: addConfiguration(demo, templates.newShifts),
    booked: addConfiguration(demo, templates.booked),
    bookedForClient: addConfiguration(demo, templates.bookedForClient),
    availability: addConfiguration(demo, templates.availability),
    approval: addConfiguration(demo, templates.approval),
    signup: addConfiguration(demo, templates.signup),
  }
  // Narrows the push and email channels of the booking message to email for this user. The booked
  // template is one of those marked optional.
  demo.database.insert('communicationPreferences', {
    user_id: userWithPreference.id,
    message_configuration_id: configurations.booked.record.id,
    channels: ['Email'],
  })
  return configurations
}
