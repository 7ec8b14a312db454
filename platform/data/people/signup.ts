/*
 * Adds the two signup pages and the people who stopped somewhere along them. The pages have to
 * come first: addWorkerInSignup is handed the worker page, and addPeopleInSignup looks up the page
 * for each user type in the database. A person is a user with a signup state, and those who are
 * past the basic details also get a worker record, or a client with a contact. New users and
 * workers are made by addUser and addWorker.
 */
import type { User, UserSignupState } from '@/core/auth/user'
import type { SignupFlow } from '@/domain/records/settings'
import { type Demo, dutch, richText } from '../demo'
import type { DemoDocumentTypes } from '../paperwork/documents'
import { custom } from '../settings/attributes'
import type { DemoContractTypes } from '../settings/contractTypes'
import { addAddress, pickStreet } from './addresses'
import { addUser, inventName } from './users'
import { addWorker, type DemoWorker, type WorkerSetup } from './workers'

/** A page to sign up for workers, and one for clients. */
export function addSignupFlows(
  { database }: Demo,
  documentTypes: DemoDocumentTypes,
  contractTypes: DemoContractTypes,
): SignupFlow {
  // Both pages carry the same settings, the worker page too, although the keys are about new
  // clients.
  const security = {
    new_client_location_roles: ['Edit' as const, 'PrimaryContact' as const],
    new_client_contact_is_contract_signer: true,
    new_client_contact_can_create_shifts: true,
    new_client_contact_flags: { hide_rates: false, hide_contracts: false },
  }
  // The workers' page ties to the employment contract type. It demands one identity document and
  // accepts several diplomas, without requiring any.
  const workerFlow = database.insert('signupFlows', {
    title: 'Inschrijven als kandidaat',
    user_type: 'Worker',
    slug: 'aan-de-slag',
    is_enabled: true,
    contract_type_id: contractTypes.employment.id,
    display_options: {
      title: dutch('Kom bij ons werken', 'Come and work with us'),
      intro_text: richText('Schrijf je in en kies zelf wanneer je werkt.'),
      fields_title: dutch('Over jou', 'About you'),
      documents_title: dutch('Je documenten', 'Your documents'),
      welcome_text: richText('Welkom! We nemen snel contact met je op.'),
      worker_phone_number_required: true,
    },
    model_attributes: {
      Worker: [
        { name: custom('beroepen'), isRequired: false },
        { name: custom('kledingmaat'), isRequired: true },
      ],
    },
    document_types: {
      Worker: [
        { document_type_id: documentTypes.identity.id, required: true, allow_multiple: false },
        { document_type_id: documentTypes.diploma.id, required: false, allow_multiple: true },
      ],
    },
    security_settings: security,
  })
  database.insert('signupFlows', {
    title: 'Inschrijven als klant',
    user_type: 'Client',
    slug: 'opdrachtgevers',
    is_enabled: true,
    contract_type_id: contractTypes.cooperation.id,
    display_options: {
      title: dutch('Vind snel de juiste mensen', 'Find the right people fast'),
      intro_text: richText('Maak een account en plaats meteen je eerste dienst.'),
      client_title: dutch('Je bedrijf', 'Your company'),
      location_title: dutch('De werkplek', 'The workplace'),
      welcome_text: richText('Welkom! Je kunt nu diensten aanvragen.'),
      display_client_billing_email: true,
      display_client_chamber_of_commerce_number: true,
    },
    model_attributes: { ClientContact: [{ name: custom('functie'), isRequired: false }] },
    document_types: {
      Client: [{ document_type_id: documentTypes.clientTerms.id, required: false, allow_multiple: false }],
    },
    security_settings: security,
  })
  // Only the workers' page is handed back; the clients' page can be found in the table by its user
  // type.
  return workerFlow
}

/** Someone who has still to send their documents. */
export function addWorkerInSignup(demo: Demo, setup: WorkerSetup, flow: SignupFlow): DemoWorker {
  // Takes the first of each. An empty list gives undefined, which stops the run below before a
  // user is inserted.
  const [industry] = demo.industries
  const [region] = demo.regions
  if (!industry || !region) throw new Error('An agency needs an industry and a region')
  const user: User = addUser(demo, {
    type: 'Worker',
    name: { first_name: 'Yara', last_name_prefix: null, last_name: 'Prins' },
    email: `inschrijving@${demo.mailDomain}`,
    signup_state: 'PendingDocuments',
    signup_flow_id: flow.id,
  })
  // With documents as the next step, the basic details must be there already, so the user gets a
  // worker record as well.
  return addWorker(demo, setup, {
    user,
    industry,
    region,
    gender: 'Female',
    laborRelations: ['Salaried'],
    mentorId: null,
    numberOfRoles: 1,
  })
}

/** Where else people stop halfway: after their e-mail address, `inschrijving-` says which step is next. */
const halfway: readonly [name: string, type: SignupFlow['user_type'], signup_state: UserSignupState][] = [
  ['mail', 'Worker', 'PendingEmailVerification'],
  ['gegevens', 'Worker', 'PendingBasicInformation'],
  ['welkom', 'Worker', 'PendingWelcomeConfirmation'],
  ['controle', 'Worker', 'PendingStaffValidation'],
  ['klant', 'Client', 'PendingBasicInformation'],
  ['locatie', 'Client', 'PendingLocation'],
  ['klantdocumenten', 'Client', 'PendingDocuments'],
]

/** Someone for each other step of the wizard. They come last, so that all others keep their numbers. */
export function addPeopleInSignup(demo: Demo, setup: WorkerSetup): void {
  const { database, industries, mailDomain, regions } = demo
  const [industry] = industries
  const [region] = regions
  if (!industry || !region) throw new Error('An agency needs an industry and a region')
  // The signup state drives the rest of the loop: which page is linked, whether the email counts
  // as verified and which records are added besides the user.
  for (const [step, type, signup_state] of halfway) {
    const { gender, name } = inventName(demo)
    // The flow id is left undefined if no page exists for the user type. For the first step
    // email_verified_at is set to null; for the others the spread gets false and adds nothing,
    // which leaves that field to addUser.
    const user = addUser(demo, {
      type,
      name,
      email: `inschrijving-${step}@${mailDomain}`,
      signup_state,
      signup_flow_id: database.all('signupFlows').find(({ user_type }) => user_type === type)?.id,
      ...(signup_state === 'PendingEmailVerification' && { email_verified_at: null }),
    })
    // People at the email or basic information step have told nothing about themselves yet, so
    // mail, gegevens and klant remain a user without further records.
    const hasDetails = !['PendingEmailVerification', 'PendingBasicInformation'].includes(signup_state)
    if (hasDetails && type === 'Worker') {
      const details = { user, industry, region, gender, laborRelations: ['Salaried' as const] }
      // Of the clients that get here, the one at the documents step has passed the location step
      // and gets a location; the one at the location step doesn't.
      addWorker(demo, setup, { ...details, mentorId: null, numberOfRoles: 1 })
    } else if (hasDetails) addClientInSignup(demo, user, signup_state === 'PendingDocuments')
  }
}

/**
 * Unlike a client that addClients makes, this one gets no preferences or rates, only what the
 * wizard has reached.
 */
function addClientInSignup(demo: Demo, user: User, hasLocation: boolean): void {
  const { database, regions } = demo
  // The caller has made sure that there is a region, so the fallback isn't used on that path.
  const address = addAddress(demo, pickStreet(demo, regions[0] ?? 'Midden'))
  const name = `Bakkerij ${user.last_name}`
  const client = database.insert('clients', { name, office_address_id: address.id })
  // Yields false when there is no location yet, and the contact below then gets an empty set of
  // roles, since roles are kept by location id.
  const location =
    hasLocation && database.insert('locations', { client_id: client.id, name, address_id: address.id })
  database.insert('clientContacts', {
    client_id: client.id,
    user_id: user.id,
    location_roles: location ? { [location.id]: ['Edit', 'PrimaryContact'] } : {},
    flags: {},
  })
}
