/*
 * Holds the made-up world of four lines of work as plain constants: which roles they have, when
 * people work, and what clients, departments and jobs are called. Nothing is calculated here. Each
 * industry is checked against one interface, and the object at the end gathers them under the keys
 * by which other code names them. Position carries meaning in the roles, because the job titles
 * are written for the first one.
 */
import type { OnCallShiftType } from '@/domain/records/enumKeys'
import type { ApiTime, Money } from '@/domain/records/values'

/**
 * One kind of work with its two hourly prices. The title is Dutch and the second name English; the
 * scale is not unique to a role, as the cook and the forklift driver both have "c".
 */
export interface RoleTemplate {
  title: string
  english: string
  icon: string
  /** Key of a scale of the salary house. */
  scale: string
  /** What the self-employed ask per hour, and what clients pay for them. */
  freelanceRate: Money
  /**
   * Higher than the freelance rate in each role below: 47.5 against 39 leaves 8.5 per hour for the
   * care worker.
   */
  clientRate: Money
}

/**
 * Clock times without a date. When the end is earlier than the start, the shift runs into the next
 * day: 22:45 until 07:15 is eight and a half hours, not a negative length.
 */
export interface ShiftTemplate {
  /**
   * Differs between all shifts below, also across industries, so a night shift is "N" in care but
   * "NP" in the warehouse.
   */
  code: string
  title: string
  from: ApiTime
  until: ApiTime
  /**
   * In minutes, whereas a shift record has its break in hours: 30 here matches 0.5 there.
   */
  minutesBreaktime: number
  /** Shifts on call have these hours in which the worker rests until called. */
  onCall?: { type: OnCallShiftType; from: ApiTime; until: ApiTime }
}

/**
 * What an industry must supply. Put the role that the job titles ask for at the front when
 * changing the roles, or the titles no longer match it.
 */
interface Industry {
  name: string
  shiftTypeSet: string
  roles: RoleTemplate[]
  shifts: ShiftTemplate[]
  clients: string[]
  departments: string[]
  /** What jobs are called, before their town. They ask for the first role. */
  jobs: string[]
}

/**
 * The only industry with shifts on call. In the sleeping shift the worker is up from 21:00 to
 * 23:00 and again from 07:00 to 08:00, with the on-call hours in between; the standby shift is on
 * call from start to end. The early, late and night shifts overlap a little, such as from 15:00 to
 * 15:30, so that together they leave no gap in the day.
 */
const care: Industry = {
  name: 'Zorg',
  shiftTypeSet: 'Zorgdiensten',
  roles: [
    {
      title: 'Verzorgende IG',
      english: 'Care worker',
      icon: 'hand-holding-heart',
      scale: 'fwg35',
      freelanceRate: 39,
      clientRate: 47.5,
    },
    {
      title: 'Verpleegkundige',
      english: 'Nurse',
      icon: 'user-nurse',
      scale: 'fwg45',
      freelanceRate: 46,
      clientRate: 55.5,
    },
    {
      title: 'Woonbegeleider',
      english: 'Residential support worker',
      icon: 'home',
      scale: 'fwg40',
      freelanceRate: 37.5,
      clientRate: 45,
    },
  ],
  shifts: [
    { code: 'V', title: 'Vroege dienst', from: '07:00', until: '15:30', minutesBreaktime: 30 },
    { code: 'L', title: 'Late dienst', from: '15:00', until: '23:00', minutesBreaktime: 30 },
    { code: 'N', title: 'Nachtdienst', from: '22:45', until: '07:15', minutesBreaktime: 30 },
    {
      code: 'S',
      title: 'Slaapdienst',
      from: '21:00',
      until: '08:00',
      minutesBreaktime: 0,
      onCall: { type: 'SleepAtLocation', from: '23:00', until: '07:00' },
    },
    {
      code: 'B',
      title: 'Bereikbaarheidsdienst',
      from: '18:00',
      until: '23:00',
      minutesBreaktime: 0,
      onCall: { type: 'StandByAtHome', from: '18:00', until: '23:00' },
    },
  ],
  clients: [
    ...['Zorgcentrum De Linde', 'Woonzorg Het Anker', 'Verpleeghuis Zonnehof', 'Thuiszorg Nabij'],
    ...['Stichting De Regenboog', 'Residentie Parkzicht', 'Zorggroep Merwe', 'Hospice De Haven'],
    ...['Woongroep De Brug', 'Verpleeghuis Lindenhof', 'Zorgboerderij Het Erf', 'Revalidatie Vooruit'],
  ],
  departments: ['Afdeling Oost', 'Afdeling West', 'Kleinschalig wonen', 'Dagbehandeling'],
  jobs: [
    ...['Verzorgende met hart voor bewoners', 'Verzorgende voor de avonden', 'Verzorgende in een klein team'],
    ...['Verzorgende voor de weekenden', 'Verzorgende voor de nachten', 'Verzorgende met vaste dagen'],
    ...['Verzorgende voor de ochtenden', 'Verzorgende voor invaldiensten'],
  ],
}

/**
 * The two shifts overlap from 15:30 to 16:30, so one worker cannot take both on the same day.
 */
const kitchen: Industry = {
  name: 'Keuken',
  shiftTypeSet: 'Keuken en bediening',
  roles: [
    { title: 'Kok', english: 'Cook', icon: 'utensils', scale: 'c', freelanceRate: 34, clientRate: 42 },
    {
      title: 'Medewerker bediening',
      english: 'Waiting staff',
      icon: 'concierge-bell',
      scale: 'b',
      freelanceRate: 27.5,
      clientRate: 34.5,
    },
  ],
  shifts: [
    { code: 'LU', title: 'Lunchdienst', from: '09:30', until: '16:30', minutesBreaktime: 30 },
    { code: 'DI', title: 'Dinerdienst', from: '15:30', until: '23:30', minutesBreaktime: 30 },
  ],
  clients: [
    ...['Keuken van Loon', 'Bedrijfsrestaurant Blauw', 'Brasserie De Markt', 'Catering Smaakvol'],
    ...['Restaurant Aan de Gracht', 'Centrale Keuken Midden', 'Hotel De Gouden Leeuw', 'Eetcafé Jansen'],
  ],
  departments: ['Keuken', 'Banqueting', 'Terras'],
  jobs: ['Zelfstandig werkend kok', 'Kok voor het weekend', 'Kok voor de lunch', 'Kok met oog voor smaak'],
}

/**
 * The three shifts join without gap or overlap: 8.5, 8.5 and 7 hours make up the full 24, breaks
 * included.
 */
const warehouse: Industry = {
  name: 'Magazijn',
  shiftTypeSet: 'Logistiek',
  roles: [
    {
      title: 'Orderpicker',
      english: 'Order picker',
      icon: 'boxes',
      scale: 'a',
      freelanceRate: 26,
      clientRate: 32.5,
    },
    {
      title: 'Heftruckchauffeur',
      english: 'Forklift driver',
      icon: 'truck-loading',
      scale: 'c',
      freelanceRate: 30,
      clientRate: 37.5,
    },
  ],
  shifts: [
    { code: 'O', title: 'Ochtendploeg', from: '06:00', until: '14:30', minutesBreaktime: 45 },
    { code: 'M', title: 'Middagploeg', from: '14:30', until: '23:00', minutesBreaktime: 45 },
    { code: 'NP', title: 'Nachtploeg', from: '23:00', until: '06:00', minutesBreaktime: 30 },
  ],
  clients: [
    ...['Logistiek Centrum Lage Weide', 'Van Vliet Groothandel', 'Pakketdienst Snelwit', 'Magazijn Noord'],
    ...['Bakkerij-inkoop Samen', 'Tuincentrum De Kas', 'Distributie Rijnmond', 'Webwinkel Thuisbest'],
  ],
  departments: ['Hal A', 'Hal B', 'Expeditie'],
  jobs: [
    ...['Orderpicker voor het drukke seizoen', 'Orderpicker voor de ochtendploeg'],
    ...['Orderpicker met vaste dagen', 'Vroege vogel in het magazijn'],
  ],
}

/**
 * The evening shift ends at 01:00 on the day after it started, eight hours later.
 */
const events: Industry = {
  name: 'Evenementen',
  shiftTypeSet: 'Evenementen',
  roles: [
    {
      title: 'Gastheer/gastvrouw',
      english: 'Host',
      icon: 'users',
      scale: 'b',
      freelanceRate: 26.5,
      clientRate: 34,
    },
    {
      title: 'Barmedewerker',
      english: 'Bartender',
      icon: 'glass-cheers',
      scale: 'a',
      freelanceRate: 25,
      clientRate: 32,
    },
  ],
  shifts: [
    { code: 'D', title: 'Dagevenement', from: '09:00', until: '17:30', minutesBreaktime: 30 },
    { code: 'E', title: 'Avondevenement', from: '17:00', until: '01:00', minutesBreaktime: 30 },
  ],
  clients: [
    ...['Evenementenhal De Werf', 'Theater De Vonk', 'Festival Zomerweide', 'Congrescentrum Plein'],
    ...['Stadion Oost', 'Poppodium Het Perron'],
  ],
  departments: ['Grote zaal', 'Foyer', 'Buitenterrein'],
  jobs: ['Gastvrije collega voor congressen', 'Gastheer of gastvrouw in het theater', 'Gezicht van de foyer'],
}

/**
 * Left without a type annotation on purpose of its keys: with a general record type they would
 * widen to any string. The contents are already checked at each constant.
 */
export const industries = { care, kitchen, warehouse, events }

/**
 * Follows the object above, so a new industry is added there and can then be named everywhere.
 */
export type IndustryName = keyof typeof industries
