/*
 * Stores uploaded files, serves their bytes and offers a PDF form of them. A file lives in two
 * places that belong together: a row in the files table and its bytes in agency.contents under the
 * row's id. Both GET routes go through requireFile, which finds the row and checks that the user
 * may see it before bytes are read. Uploads and first conversions are stored by storeFile within
 * writeAs.
 */
import { randomBytes } from 'node:crypto'
import { z } from 'zod'
import type { FileRecord } from '@/domain/records/documents'
import { readLines } from '../../contractText'
import { writePdf } from '../../data/files'
import type { TableRecords } from '../../tables'
import type { Answer } from '../http/answers'
import { notFound, parseBody } from '../http/refusal'
import type { UploadedFile } from '../http/requests'
import { type Route, type UserContext, userRoute } from '../http/routing'
import { createAccess } from '../records/access'
import { answerRecord } from '../records/documents'
import { sourceOf } from '../records/resources'
import { writeAs } from '../writing'

/** Keeps the bytes and gives the record that names them. To be called within a write. */
export function storeFile(
  { agency, user }: Pick<UserContext, 'agency' | 'user'>,
  { bytes, name, type }: UploadedFile,
): FileRecord {
  // Takes the last dot with the letters or digits after it: "cv.final.pdf" gives ".pdf", while
  // "README" gives an empty extension.
  const extension = /\.[A-Za-z0-9]+$/.exec(name)?.[0] ?? ''
  // Twelve random bytes make 24 hex characters, so two uploads with the same name still get
  // different paths.
  const file = agency.database.insert('files', {
    name,
    size: bytes.length,
    mime_type: type || 'application/octet-stream',
    path: `${randomBytes(12).toString('hex')}${extension}`,
    created_by_user_id: user.id,
  })
  // The insert has to come first, because the bytes are filed under the id it hands out.
  agency.contents.set(file.id, bytes)
  return file
}

function requireFile({ agency, parameters, user }: UserContext): TableRecords['files'] {
  const { database } = agency
  const name = parameters.file ?? ''
  // Digits alone are taken as an id, anything else as a stored path, which is searched for among
  // all rows.
  const file = /^\d+$/.test(name)
    ? database.find('files', name)
    : database.all('files').find(({ path }) => path === name)
  // A file that doesn't exist and one this user may not see get the same 404, so the answer
  // doesn't tell them apart.
  if (!file || !createAccess(database, user).canSee('files', file))
    throw notFound('Dit bestand bestaat niet (meer).')
  return file
}

function answerFile(context: UserContext): Answer {
  const file = requireFile(context)
  const bytes = context.agency.contents.get(file.id)
  if (!bytes) throw notFound('Dit bestand is leeg.')
  // Presence is what counts: "?download=0" gives an attachment too.
  const disposition = context.query.has('download') ? 'attachment' : 'inline'
  return {
    bytes,
    type: file.mime_type,
    headers: {
      'content-disposition': `${disposition}; filename*=UTF-8''${encodeURIComponent(file.name)}`,
      // an uploaded page or drawing must not run scripts on the API's address
      'content-security-policy': 'sandbox',
      'x-content-type-options': 'nosniff',
    },
  }
}

/** The file itself when it is a PDF, else pages with its text. */
async function convertToPdf(context: UserContext): Promise<Answer> {
  const file = requireFile(context)
  if (file.mime_type === 'application/pdf') return answerRecord(sourceOf(context), 'files', file)
  // "rooster.docx" becomes "rooster.pdf"; a name without an extension just gets ".pdf" added.
  const name = `${file.name.replace(/\.\w+$/, '')}.pdf`
  const { database, contents } = context.agency
  const bytes = writePdf('', await readLines(file, contents.get(file.id)))
  // An earlier conversion is recognised by its path, the source's path plus ".pdf". Looking after
  // the await, right before the write, keeps two requests at once from each storing a copy.
  const known = database.all('files').find((one) => one.path === `${file.path}.pdf`)
  // storeFile gives a random path, so the update replaces it, in the same write, with the one the
  // lookup above searches for.
  const pdf =
    known ??
    writeAs(context, () =>
      database.update('files', storeFile(context, { name, type: 'application/pdf', bytes }).id, {
        path: `${file.path}.pdf`,
      }),
    )
  return answerRecord(sourceOf(context), 'files', pdf)
}

const upload = z.object({
  file: z.object({ name: z.string(), type: z.string(), bytes: z.instanceof(Uint8Array) }),
})

export const fileRoutes: Route[] = [
  userRoute('POST /actions/upload_file', (context) => {
    const { file } = parseBody(upload, context.body)
    return answerRecord(
      sourceOf(context),
      'files',
      writeAs(context, () => storeFile(context, file)),
    )
  }),
  userRoute('GET /files/:file(\\d+)/as-pdf', convertToPdf),
  userRoute('GET /files/:file+', answerFile),
]
