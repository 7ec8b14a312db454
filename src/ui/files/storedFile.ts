import { type HttpResponse, httpClient, RequestFailure } from '@/core/api/client'
import { toApiError } from '@/core/api/errors'
import { apiGet } from '@/core/api/request'
import { buildApiUrl } from '@/core/api/url'
import { filterFromObject } from '@/core/filter/query'
import { toReadableName } from '@/core/text/readableName'

interface FileReference {
  id: number
  path?: string | null
  name?: string | null
}

/** A file's record, or its id. */
export type StoredFile = number | FileReference

export interface FileContent {
  content: Blob
  name: string
}

// content from outside that may be opened within the app: nothing in which a script could run
const viewableTypes = ['application/pdf', 'image/png', 'image/jpeg', 'image/gif', 'image/webp']

export const isViewable = ({ type }: Blob): boolean => viewableTypes.includes(type)

function readName({ headers }: HttpResponse): string | undefined {
  const said = headers.get('Content-Disposition') ?? ''
  // for old browsers a server may also give a plain name, in which letters are missing
  const encoded = /filename\*=UTF-8''([^;]+)/i.exec(said)?.[1]
  const [, quoted, plain] = /filename=(?:"([^"]*)"|([^;]+))/i.exec(said) ?? []
  try {
    return encoded ? decodeURIComponent(encoded) : (quoted ?? plain)
  } catch {
    return undefined
  }
}

/** Any other type than those is taken away, so that a browser saves the content and never opens it. */
function toSafeBlob({ data, headers }: HttpResponse): Blob {
  const type = headers.get('Content-Type')?.split(';')[0]?.trim().toLowerCase() ?? ''
  return new Blob([data as Uint8Array<ArrayBuffer>], {
    type: viewableTypes.includes(type) ? type : 'application/octet-stream',
  })
}

/** For content without a name; the ending says what opens it. */
function inventName({ type }: Blob): string {
  const ending = viewableTypes.includes(type) ? `.${type.split('/')[1]}` : ''
  return `bestand${ending}`
}

async function findName(id: number): Promise<string | undefined> {
  const options = { filter: filterFromObject({ id: [id] }), isToldBySender: true }
  const { records } = await apiGet('/resources/files', options).catch(() => ({ records: [] }))
  return records[0]?.name
}

/**
 * Reads content from an address of the API, with the user's authorisation; fails with an `ApiError`. It may come
 * without a name: servers can keep that from pages of another address.
 */
export async function fetchContent(
  url: string,
  findOtherName?: () => string | Promise<string | undefined>,
): Promise<FileContent> {
  try {
    const response = await httpClient.send({
      url,
      method: 'GET',
      headers: new Headers(),
      responseType: 'bytes',
    })
    const content = toSafeBlob(response)
    const name = readName(response) ?? (await findOtherName?.())
    return { content, name: name || inventName(content) }
  } catch (error) {
    throw error instanceof RequestFailure ? toApiError(error) : error
  }
}

export const getFileId = (file: StoredFile): number => (typeof file === 'number' ? file : file.id)

/** The address of a file's content, which answers only to a request with the user's authorisation. */
export function buildFileUrl(file: StoredFile): string {
  const path = typeof file === 'number' || !file.path ? String(getFileId(file)) : file.path
  return buildApiUrl(`/files/${path.split('/').map(encodeURIComponent).join('/')}`)
}

/** Reads a file's content. */
export async function fetchFile(file: StoredFile): Promise<FileContent> {
  const knownName = typeof file === 'object' && file.name
  const answer = await fetchContent(buildFileUrl(file), () => knownName || findName(getFileId(file)))
  return { ...answer, name: toReadableName(knownName || answer.name) }
}
