import type { AttributeEntry } from '@/domain/records/attributes'
import type { CommunicableEventPhase, CommunicationTargetGroup } from '@/domain/records/enumKeys'
import type { CommunicableEvent, CommunicableEventWidget } from '@/domain/records/templates'
import { modelIcons } from '@/ui/icons/modelIcons'
import { dutch } from '../demo'

interface EventFacts {
  title: string
  description: string
  icon: string
  groups: CommunicationTargetGroup[]
  /** The event is about shifts, which a message can list. */
  hasShifts?: boolean
  /** What else a message can tell. */
  data?: AttributeEntry[]
}

const events = {
  'Onboarding\\WorkerSignedUp': {
    title: 'Kandidaat heeft zich ingeschreven',
    description: 'Iemand heeft alle stappen van de inschrijving doorlopen.',
    icon: 'user-plus',
    groups: ['Worker', 'Planner'],
  },
  'Planning\\ShiftsCreatedForWorkerSearchProfile': {
    title: 'Nieuwe diensten die passen',
    description: 'Er zijn diensten bijgekomen die passen bij het **zoekprofiel** van een kandidaat.',
    icon: 'calendar-plus',
    groups: ['Worker'],
    hasShifts: true,
  },
  'Planning\\ShiftAlertRecipientCreated': {
    title: 'Oproep voor diensten',
    description: 'Een planner roept kandidaten op voor open diensten.',
    icon: modelIcons.shiftAlert.icon,
    groups: ['Worker'],
    hasShifts: true,
    data: [{ type: 'longText', name: 'message', label: dutch('Tekst van de oproep') }],
  },
  'Planning\\ShiftsBooked': {
    title: 'Kandidaat ingepland',
    description: 'Een kandidaat is ingepland op een of meer diensten.',
    icon: modelIcons.booking.icon,
    groups: ['Worker', 'Client', 'Planner'],
    hasShifts: true,
    data: [{ type: 'longText', name: 'notes', label: dutch('Extra informatie bij de boeking') }],
  },
  'Planning\\AvailabilityRequestRecipientCreated': {
    title: 'Beschikbaarheid gevraagd',
    description: 'Een planner vraagt wanneer kandidaten kunnen werken.',
    icon: modelIcons.availability.icon,
    groups: ['Worker'],
  },
  'Declarations\\DeclarationsRequireApproval': {
    title: 'Uren wachten op goedkeuring',
    description: 'Er zijn uren ingediend die de klant nog moet goedkeuren.',
    icon: modelIcons.declaration.icon,
    groups: ['Client', 'Planner'],
    hasShifts: true,
  },
} satisfies { [Name in `${CommunicableEventPhase}\\${string}`]: EventFacts }

export type CommunicableEventName = keyof typeof events

const address: AttributeEntry = { type: 'url', name: 'url', label: dutch('Pagina in de app') }

const recipient: AttributeEntry = {
  type: 'group',
  name: 'recipient',
  label: dutch('Ontvanger'),
  attributes: [
    { type: 'text', name: 'first_name', label: dutch('Voornaam') },
    { type: 'text', name: 'last_name', label: dutch('Achternaam') },
  ],
}

const shifts: AttributeEntry = {
  type: 'group',
  name: 'shifts',
  label: dutch('Diensten'),
  attributes: [
    { type: 'number', name: 'count', label: dutch('Aantal diensten') },
    { type: 'date', name: 'first_date', label: dutch('Eerste dag') },
  ],
}

const shiftList: CommunicableEventWidget = {
  id: 'shift-list',
  title: 'Lijst van diensten',
  icon: modelIcons.shift.icon,
  color: 'primary',
  data_paths: ['shifts'],
  options: [{ type: 'boolean', name: 'show_rate', label: dutch('Toon het tarief') }],
}

/** What happens on the platform that messages can be sent about, in the order in which it happens. */
export const communicableEvents: readonly CommunicableEvent[] = Object.entries<EventFacts>(events).map(
  ([name, { groups, hasShifts, data = [], ...facts }], index) => ({
    ...facts,
    id: name,
    name,
    phase: name.split('\\')[0] as CommunicableEventPhase,
    phase_order: index + 1,
    target_group_keys: groups,
    data_schema: [...data, address, recipient, ...(hasShifts ? [shifts] : [])],
    widgets: hasShifts ? [shiftList] : [],
  }),
)
