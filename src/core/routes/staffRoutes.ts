/*
 * Builds the addresses of the staff app, grouped by subject. Fixed pages are plain text, and
 * functions put ids into a path. A record with sub-pages gets a whole table from prefixRoutes, in
 * which `$` is the record's own path; lists of ids pass through toIdText and optional filters
 * through routeWithQuery. Ids go into the path unencoded, so a parameter pattern in place of an id
 * gives the pattern of that page. The lookups in portalAddresses.ts and resourceUri.ts read this
 * table, so a renamed key has to change there too.
 */
import { commonRoutes, settingsSlugs } from './commonRoutes'
import { type PathId, type PathIds, toIdText } from './pathArguments'
import { prefixRoutes, routeWithQuery } from './paths'

/**
 * Follows the keys of `settingsSlugs`: a resource added there is at once accepted by
 * `staffRoutes.settings`.
 */
export type SettingsResourceName = keyof typeof settingsSlugs

// some spellings are odd: bookmarks, stored tabs and saved views hold these very paths

const administration = {
  index: '/administratie',
  declarableShifts: '/administratie/nog-niet-gedeclareerde-shifts',
  approvableDeclarations: '/administratie/goed-te-keuren-declaraties',
  auditDeclarations: '/administratie/declaraties-goedkeuren',
  importDeclarations: '/administratie/declaraties-importeren',
  // Ids are sorted and joined into runs, so 5, 3 and 4 give "/administratie/declaraties/3-5";
  // ready text is put in unchanged.
  viewDeclarations: (ids: PathIds) => `/administratie/declaraties/${toIdText(ids)}`,
  contracts: {
    index: '/administratie/contracten',
    create: routeWithQuery('/administratie/nieuw-contract-aanmaken'),
    // getStaffResourceUri takes this function itself as the page of a contract, so it has to
    // return a path and not a table of sub-pages.
    show: (id: PathId) => `/administratie/contracten/${id}`,
    missing: '/administratie/ontbrekende-contracten',
    expiring: '/administratie/aflopende-contracten',
    unsigned: '/administratie/ongetekende-contracten',
  },
  documents: {
    index: '/administratie/documenten',
    requiringVerification: '/administratie/documenten/ongeverifieerd',
    // "ongeverifieerd" stands in the same place as the id. A route pattern that takes digits only,
    // such as ":id(\d+)", keeps the two pages apart.
    show: (id: PathId) => `/administratie/documenten/${id}`,
  },
  placements: {
    index: '/administratie/plaatsingen',
    create: routeWithQuery('/administratie/plaatsingen/aanmaken'),
    // For id 7, `$` is "/administratie/plaatsingen/7" and `overview` is the same with a "/" at the
    // end. Links from records and portal addresses use `$`.
    show: (id: PathId) =>
      prefixRoutes(`/administratie/plaatsingen/${id}`, {
        overview: '/',
        shifts: '/diensten',
        declareShifts: '/declareren',
        edit: '/wijzigen',
        delete: '/verwijderen',
      }),
  },
  payouts: {
    index: '/administratie/uitbetalingen',
    create: '/administratie/uitbetalingen/start',
    show: (id: PathId) => `/administratie/uitbetalingen/${id}`,
  },
  invoices: {
    index: '/administratie/facturen',
    show: (id: PathId) => `/administratie/facturen/${id}`,
    batches: {
      index: '/administratie/factuur-batches',
      create: '/administratie/factuur-batches/start',
      show: (id: PathId) => `/administratie/factuur-batches/${id}`,
    },
  },
  workerInvoices: {
    index: '/administratie/kandidaatfacturen',
    payable: '/administratie/kandidaatfacturen/te-betalen',
    show: (id: PathId) => `/administratie/kandidaatfacturen/${id}`,
  },
  bankTransactionBatches: {
    index: '/administratie/banktransacties/batches',
    show: (id: PathId) => `/administratie/banktransacties/batches/${id}`,
    create: '/administratie/banktransacties/maak-betaal-batch',
  },
} as const

const clients = {
  index: '/klanten',
  create: '/klanten/inschrijven',
  newSignups: '/klanten/nieuwe-inschrijvingen',
  // Each call builds the whole table again. Code that links many records can do as rememberPage
  // does: call it once with ":id" and put the real ids into the resulting text.
  show: (id: PathId) =>
    prefixRoutes(`/klanten/${id}`, {
      overview: '/',
      timetable: '/agenda',
      shifts: '/shifts',
      locations: '/locaties',
      contacts: '/contactpersonen',
      favoriteWorkers: '/favoriete-kandidaten',
      blacklistedWorkers: '/zwarte-lijst',
      rates: '/tarieven',
      relations: '/relaties',
      placements: '/plaatsingen',
      contracts: '/contacten',
      missingContracts: '/ontbrekende-contracten',
      declaredShifts: '/gedeclareerde-shifts',
      declarableShifts: '/nog-niet-gedeclareerde-shifts',
      auditDeclarations: '/declaraties-goedkeuren',
      invoices: '/facturen',
      fees: '/kosten',
      documents: '/documenten',
      jobs: '/vacatures',
      edit: '/wijzigen',
      delete: '/verwijderen',
    }),
  locations: {
    all: '/klanten/alle-locaties',
    // Takes the client's id, while `show` below takes the location's. For client 5 it gives
    // "/klanten/5/locaties", the same address as `clients.show(5).locations`, so the two have to
    // change together.
    index: (clientId: PathId) => `/klanten/${clientId}/locaties`,
    create: (clientId: PathId) => `/klanten/${clientId}/nieuwe-locatie`,
    createWithoutClient: '/klanten/nieuwe-locatie',
    // The path names the location without its client: location 5 has its jobs at
    // "/klanten/locaties/5/vacatures". The segment "locaties" takes the place where a client's
    // path has its id.
    show: (id: PathId) =>
      prefixRoutes(`/klanten/locaties/${id}`, {
        overview: '/',
        contacts: '/contactpersonen',
        planning: '/planning',
        timetable: '/agenda',
        shifts: '/shifts',
        favoriteWorkers: '/favoriete-kandidaten',
        blacklistedWorkers: '/zwarte-lijst',
        relations: '/relaties',
        reputation: '/reputatie',
        documents: '/documenten',
        placements: '/plaatsingen',
        contracts: '/contacten',
        missingContracts: '/ontbrekende-contracten',
        jobs: '/vacatures',
        declaredShifts: '/gedeclareerde-shifts',
        declarableShifts: '/nog-niet-gedeclareerde-shifts',
        auditDeclarations: '/declaraties-goedkeuren',
        invoices: '/facturen',
        edit: '/wijzigen',
        delete: '/verwijderen',
      }),
  },
  contacts: {
    all: '/klanten/alle-contactpersonen',
    // Gives the same address as `contacts` in the client's own table, and the path of a single
    // contact continues from it.
    index: (clientId: PathId) => `/klanten/${clientId}/contactpersonen`,
    create: (clientId: PathId) => `/klanten/${clientId}/nieuw-contactpersoon`,
    show: (clientId: PathId, contactId: PathId) => `/klanten/${clientId}/contactpersonen/${contactId}`,
  },
} as const

/** From the booking, planning goes on with the pool that it began with. */
const withPool = (path: string, poolId: PathId | null | undefined) =>
  poolId ? `${path}?pool=${poolId}` : path

const shifts = {
  index: '/diensten',
  openShifts: '/diensten/openstaand',
  planning: routeWithQuery('/diensten/planning'),
  // The pool goes into the query and so stays out of the path, where a ":selection(.+)" parameter
  // would take it as part of the selection. Null, undefined, 0 and empty text add no query.
  book: (selection: string, poolId?: PathId | null) => withPool(`/diensten/boeken/${selection}`, poolId),
  alerts: {
    index: '/diensten/alerts',
    // The extra segment "aanmaken" sets a list of shift ids apart from the id of an existing
    // alert, which `show` puts directly after "alerts".
    create: (ids: PathIds) => `/diensten/alerts/aanmaken/${toIdText(ids)}`,
    show: (id: PathId) => `/diensten/alerts/${id}`,
  },
  overview: '/diensten/tabel',
  timetable: '/diensten/agenda',
  create: routeWithQuery('/diensten/aanmaken'),
  createAndBook: routeWithQuery('/diensten/direct-inplannen'),
  import: '/diensten/importeren',
  // An empty list gives empty text, and so "/diensten/wijzigen/" with nothing after the last
  // slash; callers should have at least one id.
  edit: (ids: PathIds) => `/diensten/wijzigen/${toIdText(ids)}`,
  cancel: (ids: PathIds) => `/diensten/annuleren/${toIdText(ids)}`,
  editDeclarations: (ids: PathIds) => `/diensten/declaraties-wijzigen/${toIdText(ids)}`,
  inspect: (id: PathId) => `/diensten/inspecteren/${id}`,
  // Ids 6 and 7 with pool 4 give "/diensten/boeking/6-7?pool=4". findStaffPage passes the id text
  // of a client's address straight on, which works because text isn't encoded again.
  bookingConfirmation: (ids: PathIds, poolId?: PathId | null) =>
    withPool(`/diensten/boeking/${toIdText(ids)}`, poolId),
} as const

const jobs = {
  index: '/vacatures',
  create: routeWithQuery('/vacatures/aanmaken'),
  show: (id: PathId) =>
    prefixRoutes(`/vacatures/${id}`, {
      overview: '/',
      edit: '/wijzigen',
      timetable: '/agenda',
      shifts: '/shifts',
      archive: '/archiveren',
      delete: '/verwijderen',
    }),
} as const

const pools = {
  index: '/pools',
  indexAll: '/pools/alle',
  create: routeWithQuery('/pools/aanmaken'),
  // Not the address that `show` has for planning: pool 4 gives "/pools/planning/4" here and
  // "/pools/4/planning" there. The roster below has two addresses in the same way.
  planning: (id: PathId) => `/pools/planning/${id}`,
  roster: (id: PathId) => `/pools/rooster/${id}`,
  show: (id: PathId) =>
    prefixRoutes(`/pools/${id}`, {
      overview: '/',
      workers: '/kandidaten',
      planning: '/planning',
      roster: '/rooster',
      shifts: '/shifts',
      edit: '/wijzigen',
      delete: '/verwijderen',
    }),
} as const

const workers = {
  index: '/kandidaten',
  create: '/kandidaten/inschrijven',
  import: '/kandidaten/importeren',
  // Several of these pages are the staff side of the worker app's own pages: "/agenda" of worker 9
  // leads to `workerCalendar`, "/kandidaten/9/kandidaat-agenda". `rates` has to stay free of a
  // query, because findAgreementPage appends one that starts with "?".
  show: (id: PathId) =>
    prefixRoutes(`/kandidaten/${id}`, {
      overview: '/',
      timetable: '/agenda',
      shifts: '/shifts',
      findWork: '/zoek-werk',
      documents: '/documenten',
      reputation: '/reputatie',
      declaredShifts: '/gedeclareerde-shifts',
      declareShifts: '/shifts-declararen',
      auditDeclarations: '/correcties-door-klant',
      rates: '/tarieven',
      placements: '/plaatsingen',
      contracts: '/contracten',
      missingContracts: '/ontbrekende-contracten',
      updateAvailability: '/beschikbaarheid-opgeven',
      workerCalendar: '/kandidaat-agenda',
      invoices: '/facturen',
      fees: '/kosten',
      edit: '/wijzigen',
      editCompanyDetails: '/wijzig-bedrijfsgegevens',
      changePassword: '/wachtwoord-wijzigen',
      preferences: '/voorkeuren',
      delete: '/verwijderen',
    }),
  newSignups: '/kandidaten/nieuwe-inschrijvingen',
  unverifiedDocuments: '/kandidaten/ongeverifieerde-documenten',
  expiringDocuments: '/kandidaten/aflopende-documenten',
} as const

/** The paths of the staff app. */
export const staffRoutes = {
  ...commonRoutes,
  newTab: '/nieuw-tabblad',
  administration,
  clients,
  shifts,
  jobs,
  pools,
  reports: {
    index: '/rapporten',
    generate: (id: PathId) => `/rapporten/${id}`,
  },
  // A function because the settings resources share one layout:
  // `settings('placementTypes').edit(2)` gives "/instellingen/plaatingstypes/2".
  settings: (resource: SettingsResourceName) => {
    const index = `/instellingen/${settingsSlugs[resource]}`
    // `edit` keeps `index` in its closure, so it can be passed around on its own, as the table of
    // record pages does.
    return { index, create: `${index}/nieuw`, edit: (id: PathId) => `${index}/${id}` }
  },
  settingsCustom: {
    index: '/instellingen',
    actionLog: {
      index: '/instellingen/actie-log',
      // "actie-log" stands where `settings` puts its slugs, so no slug may have that text.
      show: (id: PathId) => `/instellingen/actie-log/${id}`,
    },
    messageLog: {
      index: '/instellingen/verstuurde-berichten',
      show: (id: PathId) => `/instellingen/verstuurde-berichten/${id}`,
    },
    subscription: '/mijn-dovrania',
  },
  workers,
} as const
