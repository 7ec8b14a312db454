/*
 * Runs the signup wizard after the address is confirmed, with signup_state as its only record of
 * progress. stepRoute checks that state, parses the body, lets a save function store its records
 * and then writes the state that function returns. A worker goes from basic information to
 * documents, a client passes through a location first, and a flow without documents skips to the
 * welcome confirmation. Later steps find the records of earlier ones through the user's id, so the
 * order matters. complete_signup closes the wizard and makes the contract.
 */
import { pick } from 'es-toolkit'
import { z } from 'zod'
import { signupFlowHasDocuments } from '@/apps/signup/signupFlow'
import type { UserSignupState } from '@/core/auth/user'
import { addressSchema } from '@/domain/address/schema'
import { buildAttributesSchema } from '@/domain/attributes/schema'
import { toModelClass } from '@/domain/documents/modelClass'
import type { DocumentModelType } from '@/domain/records/enumKeys'
import type { PostalAddress } from '@/domain/records/people'
import type { SignupFlow } from '@/domain/records/settings'
import type { CustomAttributes } from '@/domain/records/values'
import { isValidIban } from '@/ui/validators/iban'
import { type ActionContext, requireRecord } from '../../actions/action'
import { createSignupContract } from '../../actions/contracts'
import { documentValues, readDocumentValues } from '../../actions/documents'
import { tellOfSignup } from '../../actions/signupMessages'
import { checkedBy, saveWorkerDetails, workerDetails } from '../../actions/workerProfile'
import { readTemplates } from '../../contractText'
import { done } from '../http/answers'
import { invalidFields, parseBody, refuse } from '../http/refusal'
import { type Route, type UserContext, userRoute } from '../http/routing'
import { createAccess } from '../records/access'
import { writeAs } from '../writing'

interface StepContext extends ActionContext {
  flow: SignupFlow
}

/**
 * Adds what the save functions and the shared actions need to the request's context. The flow is
 * looked up anew for each step, so a change to the form applies to users who are halfway.
 */
function readContext(context: UserContext): StepContext {
  const { database } = context.agency
  const flow = database.find('signupFlows', context.user.signup_flow_id)
  if (!flow) throw refuse(409, 'Je inschrijving hoort niet bij een inschrijfformulier.')
  return { ...context, flow, database, access: createAccess(database, context.user), now: database.now() }
}

/** A step of the wizard, in its turn; it gives the state that the user is in afterwards. */
const stepRoute = <Body>(
  name: string,
  state: UserSignupState,
  body: z.ZodType<Body>,
  save: (body: Body, context: StepContext) => UserSignupState,
): Route =>
  userRoute(`POST /signup/${name}`, (context) => {
    // Both a step that was done before and one that is still to come are refused, so a repeated
    // request cannot insert a second worker or client.
    if (context.user.signup_state !== state) throw refuse(409, 'Deze stap is al gedaan.')
    const sent = parseBody(body, context.body)
    // The records and the new state are written within one writeAs call. When save throws, the
    // state is not updated, and the user can send the same step again.
    writeAs(context, () => {
      const signup_state = save(sent, readContext(context))
      context.agency.database.update('users', context.user.id, { signup_state })
    })
    return done
  })

/**
 * Shared by the worker and location steps, the last ones before documents.
 */
const stateAfterDetails = (flow: SignupFlow): UserSignupState =>
  signupFlowHasDocuments(flow) ? 'PendingDocuments' : 'PendingWelcomeConfirmation'

/** The agency's own attributes that the flow asks for, once they are as asked. */
function readAttributes(
  { database, flow }: StepContext,
  model: keyof SignupFlow['model_attributes'],
  values: Record<string, unknown>,
  path: string,
): CustomAttributes {
  // A flow that selects nothing for this model gives an empty selection, and an agency without a
  // configuration for it passes undefined on to the schema builder.
  const selection = flow.model_attributes[model] ?? []
  const configuration = database.all('attributeConfigurations').find((one) => one.model === model)
  const schema = buildAttributesSchema({ attributes: configuration?.model_attributes, selection })
  const { error } = schema.safeParse(values)
  if (error) {
    // Each path is put in terms of the request body, so the app can show the message at the right
    // field: path "worker" and issue path ["skills", 0] give "worker.skills.0". Two issues at one
    // path become one entry.
    const paths = error.issues.map((issue) => [path, ...issue.path].join('.'))
    throw invalidFields(Object.fromEntries(paths.map((field) => [field, 'Dit is niet goed ingevuld.'])))
  }
  // Returns the values as they were sent, not as the schema parsed them, and only under the
  // schema's own keys. Other keys in values are dropped, which lets createWorker pass the whole
  // worker.
  return pick(values, Object.keys(schema.shape))
}

/**
 * The path serves two ends: giving it makes the number required, and it names the field in the
 * refusal. Without it an empty number is accepted and stored as null.
 */
function savePhoneNumber({ database, user }: StepContext, phone: string | null | undefined, path?: string) {
  if (path && !phone) throw invalidFields({ [path]: 'Vul je telefoonnummer in.' })
  database.update('users', user.id, { phone_number: phone || null })
}

const text = z.string().nullish()
const attributes = z.record(z.string(), z.unknown()).default({})
/**
 * Used directly for the office address and, in createLocation, only when the location has an
 * address of its own.
 */
const address = checkedBy<PostalAddress>(addressSchema)

const workerBasics = z.object({
  worker: workerDetails.extend({
    user: z.object({ phone_number: text }),
    is_self_employed: z.boolean(),
    company_name: text,
    chamber_of_commerce_number: text,
    iban: text,
    iban_account_holder: text,
    vat_registration_number: text,
  }),
})

function createWorker({ worker }: z.infer<typeof workerBasics>, context: StepContext): UserSignupState {
  const { database, flow, user } = context
  const { is_self_employed } = worker
  const phonePath = flow.display_options.worker_phone_number_required ? 'worker.user.phone_number' : undefined
  savePhoneNumber(context, worker.user.phone_number, phonePath)
  // The number is checked just for the self-employed, the only ones for whom it is stored. Leaving
  // it empty is allowed.
  if (is_self_employed && worker.iban && !isValidIban(worker.iban)) {
    throw invalidFields({ 'worker.iban': 'Dit is geen geldig bankrekeningnummer.' })
  }
  const companyFields = [
    ...(['company_name', 'chamber_of_commerce_number', 'iban'] as const),
    ...(['iban_account_holder', 'vat_registration_number'] as const),
  ]
  // Later entries win, so the fixed fields stand last: neither the details nor the agency's
  // attributes can replace user_id, role_ids or the billing setting. For an employee the company
  // spread is false, which adds nothing.
  database.insert('workers', {
    ...saveWorkerDetails(worker, context),
    ...readAttributes(context, 'Worker', worker, 'worker'),
    // someone who is employed after all may have typed these before
    ...(is_self_employed && pick(worker, companyFields)),
    user_id: user.id,
    role_ids: [],
    is_self_employed,
    labor_relations: [is_self_employed ? 'SelfEmployed' : 'Salaried'],
    self_billing_is_enabled: false,
  })
  return stateAfterDetails(flow)
}

const clientBasics = z.object({
  client_contact_phone_number: text,
  client_contact_model_attributes: attributes,
  name: z.string().min(1, 'Vul de naam van je bedrijf in.'),
  office_address: address,
  client_model_attributes: attributes,
  chamber_of_commerce_number: text,
  billing_address: text,
  billing_email: text,
})

function createClient(sent: z.infer<typeof clientBasics>, context: StepContext): UserSignupState {
  const { database, flow, user } = context
  const { client_contact_phone_number_required: needsPhone } = flow.display_options
  savePhoneNumber(
    context,
    sent.client_contact_phone_number,
    needsPhone ? 'client_contact_phone_number' : undefined,
  )
  // The office address is inserted while this record is being built, because the client needs its
  // id.
  const client = database.insert('clients', {
    ...pick(sent, ['name', 'chamber_of_commerce_number', 'billing_address', 'billing_email']),
    ...readAttributes(context, 'Client', sent.client_model_attributes, 'client_model_attributes'),
    office_address_id: database.insert('addresses', sent.office_address).id,
    created_by_user_id: user.id,
  })
  const { new_client_contact_flags, new_client_contact_is_contract_signer } = flow.security_settings
  // The contact ties the user to the client; requireContact finds it again in the later steps. Its
  // location_roles start empty, as there is no location until createLocation. The flags come from
  // the flow and not from the request.
  const contact = database.insert('clientContacts', {
    ...readAttributes(
      context,
      'ClientContact',
      sent.client_contact_model_attributes,
      'client_contact_model_attributes',
    ),
    client_id: client.id,
    user_id: user.id,
    location_roles: {},
    flags: new_client_contact_flags,
  })
  // Client and contact point to each other, so the signer can be filled in only now that the
  // contact has an id.
  if (new_client_contact_is_contract_signer) {
    database.update('clients', client.id, { contract_signer_contact_id: contact.id })
  }
  return 'PendingLocation'
}

/**
 * The address stays unknown here because it is checked only when the office address is not used.
 * An unfinished address left in the form then does no harm.
 */
const firstLocation = z.object({
  use_client_office_address: z.boolean(),
  name: z.string().min(3, 'Vul minstens 3 tekens in.'),
  location_model_attributes: attributes,
  address: z.unknown().optional(),
})

/** The contact through whom a new client signs up. */
function requireContact({ database, user }: StepContext) {
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === user.id)
  // createClient makes this contact, so a user who did not come through that step has none and is
  // stopped here.
  if (!contact) throw refuse(409, 'Je bedrijf is nog niet bekend.')
  return contact
}

function createLocation(sent: z.infer<typeof firstLocation>, context: StepContext): UserSignupState {
  const { database, flow, user } = context
  const contact = requireContact(context)
  // Using the office address shares its id and makes no second address. In the other case the
  // address is parsed inside an object, so that the path of an error starts with "address".
  const addressId = sent.use_client_office_address
    ? database.find('clients', contact.client_id)?.office_address_id
    : database.insert('addresses', parseBody(z.object({ address }), sent).address).id
  const location = database.insert('locations', {
    ...readAttributes(context, 'Location', sent.location_model_attributes, 'location_model_attributes'),
    client_id: contact.client_id,
    name: sent.name,
    address_id: addressId,
    geo_location: database.find('addresses', addressId)?.geo_location,
    created_by_user_id: user.id,
  })
  // Roles are kept by location id: with location 7 this becomes { 7: roles }. It replaces the
  // empty object that createClient stored.
  const location_roles = { [location.id]: flow.security_settings.new_client_location_roles }
  database.update('clientContacts', contact.id, { location_roles })
  return stateAfterDetails(flow)
}

const sentDocuments = z.object({
  document_types: z.array(
    z.object({ document_type_id: z.number(), documents: z.array(documentValues).default([]) }),
  ),
})

/**
 * Finds the record that a document belongs to, starting from the user, so the request cannot name
 * an owner itself. Any model other than Worker or Client falls through to the client's first
 * location. The result is undefined when there is no such worker or location.
 */
function findOwnerId(model: DocumentModelType, context: StepContext): number | undefined {
  const { database, user } = context
  if (model === 'Worker') return database.all('workers').find(({ user_id }) => user_id === user.id)?.id
  const { client_id } = requireContact(context)
  if (model === 'Client') return client_id
  return database.all('locations').find((location) => location.client_id === client_id)?.id
}

function addDocuments(
  { document_types }: z.infer<typeof sentDocuments>,
  context: StepContext,
): UserSignupState {
  const { database, flow } = context
  // document_types holds lists under keys; the keys do not matter here, so the lists are joined
  // into one.
  const asked = Object.values(flow.document_types).flat()
  for (const { document_type_id, documents } of document_types) {
    const type = requireRecord(context, 'documentTypes', document_type_id)
    const model_id = findOwnerId(type.model_type, context)
    // Refuses a type that the flow does not ask for, and one whose owner does not exist, such as a
    // worker's document sent by a client.
    if (!model_id || !asked.some((one) => one.document_type_id === type.id)) {
      throw invalidFields({ document_types: 'Om dit document is niet gevraagd.' })
    }
    for (const values of documents) {
      // files comes first, so that the values read from the request may replace the empty list.
      // The type and the owner come last and cannot be replaced.
      database.insert('documents', {
        files: [],
        ...readDocumentValues(values, type, context),
        document_type_id,
        model_type: toModelClass(type.model_type),
        model_id,
      })
    }
  }
  // Reached with an empty list as well, in which case nothing is inserted and the wizard moves on.
  return 'PendingWelcomeConfirmation'
}

/** The wizard between a confirmed address and the moment when staff look at the newcomer. */
export const signupStepRoutes: Route[] = [
  stepRoute('create_worker', 'PendingBasicInformation', workerBasics, createWorker),
  stepRoute('create_client', 'PendingBasicInformation', clientBasics, createClient),
  stepRoute('create_location', 'PendingLocation', firstLocation, createLocation),
  stepRoute('add_documents', 'PendingDocuments', sentDocuments, addDocuments),
  userRoute('POST /signup/complete_signup', async (context) => {
    const { agency, user } = context
    const { database } = agency
    // Awaited before writing, since the callback of writeAs below runs without waiting for
    // anything.
    await readTemplates(agency)
    // the app may not have heard that it was done
    if (database.find('users', user.id)?.signup_state === 'PendingWelcomeConfirmation') {
      // The state was read from the database and not from context.user, which dates from before
      // the await. A repeated call finds another state, writes nothing and still gets a normal
      // answer, so there is no second contract.
      const signup_state: UserSignupState = 'PendingStaffValidation'
      writeAs(context, () => {
        database.update('users', user.id, { signup_state })
        const worker = database.all('workers').find(({ user_id }) => user_id === user.id)
        // A client has no worker record, so no message is sent for one here.
        if (worker) tellOfSignup({ database, user, now: database.now() }, worker)
        const step = readContext(context)
        createSignupContract(step.flow, step)
      })
    }
    return done
  }),
]
