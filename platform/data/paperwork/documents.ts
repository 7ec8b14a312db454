/*
 * Defines five types of document and gives workers, clients and locations papers of those types.
 * addDocumentTypes comes first, as addDocuments needs the records it returns. The files are made
 * once and shared, while dates and verification are drawn for each document.
 */
import type { DocumentType, FileRecord } from '@/domain/records/documents'
import type { DocumentCategory, DocumentModelType } from '@/domain/records/enumKeys'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { modelClassOf } from '../../tables'
import { addDays, atTime } from '../calendar'
import { type Demo, dutch, mostPaperwork } from '../demo'
import { addPdf, addPicture, drawCard } from '../files'
import type { DemoLocation } from '../people/clients'
import type { DemoStaff } from '../people/staff'
import type { DemoWorker } from '../people/workers'
import { custom } from '../settings/attributes'

export interface DemoDocumentTypes {
  identity: DocumentType
  conduct: DocumentType
  diploma: DocumentType
  clientTerms: DocumentType
  houseRules: DocumentType
}

export function addDocumentTypes({ database }: Demo): DemoDocumentTypes {
  // Given settings are spread last and so win over the defaults. Workers may add documents to
  // their own profile types but not to those of clients or locations, and identity papers are
  // hidden from relations.
  const add = (
    title: string,
    model: DocumentModelType,
    category: DocumentCategory,
    settings: Partial<DocumentType['settings']> = {},
    attributes: DocumentType['model_attributes'] = [],
  ) =>
    database.insert('documentTypes', {
      title: dutch(title),
      model_type: model,
      category,
      visible_to_relations: category !== 'ID',
      model_attributes: attributes,
      settings: { workerCanCreate: model === 'Worker', dateValidationType: 'ShiftDate', ...settings },
    })
  // Used both as the name of the attribute and as the setting that points to it. addDocuments
  // reads that setting to find the field for the diploma's title, so the two must stay equal.
  const diplomaTitle = custom('opleiding')
  return {
    identity: add('Identiteitsbewijs', 'Worker', 'ID', {
      hasValidUntil: true,
      requiresStaffVerification: true,
      maxNumberOfFiles: 2,
      allowedFileTypes: ['Image', 'PDF'],
    }),
    conduct: add('Verklaring omtrent gedrag', 'Worker', 'Certificate', {
      hasValidFrom: true,
      requiresStaffVerification: true,
    }),
    diploma: add('Diploma', 'Worker', 'Education', { titleAttribute: diplomaTitle }, [
      { type: 'text', name: diplomaTitle, label: dutch('Opleiding', 'Education') },
    ]),
    clientTerms: add('Algemene voorwaarden', 'Client', 'Contract'),
    houseRules: add('Huisregels', 'Location', 'Other', { hasValidUntil: true }),
  }
}

/** Papers of workers, clients and locations; some are about to expire or wait to be checked. */
export function addDocuments(
  demo: Demo,
  types: DemoDocumentTypes,
  {
    workers,
    locations,
    staff,
  }: { workers: readonly DemoWorker[]; locations: readonly DemoLocation[]; staff: DemoStaff },
): void {
  const { database, random, today } = demo
  // These five files serve all documents below. A document lists the id, name and type of its
  // file, so hundreds of them need no copies.
  const card = addPicture(demo, 'identiteitskaart', drawCard())
  const certificate = addPdf(demo, 'verklaring', 'Verklaring omtrent gedrag', ['Geen bezwaren gevonden.'])
  const diploma = addPdf(demo, 'diploma', 'Diploma', ['Uitgereikt aan een geslaagde kandidaat.'])
  const terms = addPdf(demo, 'voorwaarden', 'Algemene voorwaarden', [
    'Deze voorwaarden gelden voor al ons werk.',
  ])
  const rules = addPdf(demo, 'huisregels', 'Huisregels', ['Draag je badge zichtbaar.'])

  // Dates are optional because diplomas and terms have none; the fields are then absent from the
  // record.
  const add = (
    type: DocumentType,
    owner: 'workers' | 'clients' | 'locations',
    ownerId: RecordId,
    { id, name, mime_type }: FileRecord,
    dates: { valid_from?: ApiDate; valid_until?: ApiDate } = {},
  ) => {
    // Added 10 to 200 days ago. About 85% are verified, at the moment of adding and by the
    // planner; the others have null for both and wait to be checked.
    const addedAt = atTime(addDays(today, -random.integer(10, 200)), '14:00')
    const isVerified = random.chance(0.85)
    database.insert('documents', {
      created_at: addedAt,
      updated_at: addedAt,
      model_type: modelClassOf(owner),
      model_id: ownerId,
      document_type_id: type.id,
      files: [{ id, name, mime_type }],
      verified_at: isVerified ? addedAt : null,
      verified_by_user_id: isVerified ? staff.planner.id : null,
      ...dates,
      ...(type === types.diploma && { [types.diploma.settings.titleAttribute ?? '']: 'Mbo niveau 3' }),
    })
  }

  // Caps the number of workers with papers; those further down the list get none.
  for (const { id, industry } of workers.slice(0, mostPaperwork)) {
    // Ranges from 20 days past its end to almost seven years ahead, so a few cards have expired.
    add(types.identity, 'workers', id, card, { valid_until: addDays(today, random.integer(-20, 2500)) })
    // Below this line is for care workers: a certificate of conduct for each, and a diploma for
    // about half of them.
    if (industry !== 'care') continue
    add(types.conduct, 'workers', id, certificate, { valid_from: addDays(today, -random.integer(10, 700)) })
    if (random.chance(0.5)) add(types.diploma, 'workers', id, diploma)
  }
  // A location without a name leads to terms for its client, one with a name gets house rules of
  // its own, valid for another 300 days.
  for (const { id, client, record } of locations) {
    if (!record.name) add(types.clientTerms, 'clients', client.id, terms)
    else add(types.houseRules, 'locations', id, rules, { valid_until: addDays(today, 300) })
  }
}
