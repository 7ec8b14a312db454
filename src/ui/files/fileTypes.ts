import type { IconName } from '../icons/iconNames'

interface FileKind {
  /** The entry for the browser's file picker. */
  accept: string
  /** Tells files whose type the device doesn't know. */
  name: RegExp
}

const fileKinds = {
  Archive: { accept: '.zip', name: /\.zip$/i },
  Audio: { accept: 'audio/*', name: /\.(mp3|m4a|wav|ogg|aac|flac)$/i },
  Image: { accept: 'image/*', name: /\.(png|jpe?g|gif|webp|svg|heic|heif|avif|bmp|tiff?)$/i },
  PDF: { accept: 'application/pdf', name: /\.pdf$/i },
  Spreadsheet: { accept: '.xlsx,.xls', name: /\.xlsx?$/i },
  Video: { accept: 'video/*', name: /\.(mp4|mov|webm|avi|mkv|m4v)$/i },
  WordDocument: { accept: '.docx', name: /\.docx$/i },
} satisfies Record<string, FileKind>

export type FileType = keyof typeof fileKinds

/** Whether every kind of file will do; where a type is one that only a newer platform knows, it decides. */
const takesAnyFile = (types: readonly FileType[]): boolean =>
  !types.length || types.some((type) => !Object.hasOwn(fileKinds, type))

/** What the file picker may offer; nothing when every kind of file will do. */
export const listAcceptEntries = (types: readonly FileType[] = []): string | undefined =>
  takesAnyFile(types) ? undefined : types.map((type) => fileKinds[type].accept).join(',')

const isOfKind = ({ accept, name }: FileKind, file: File) =>
  name.test(file.name) || (accept.includes('/') && file.type.startsWith(accept.replace('*', '')))

export const isAllowedFile = (file: File, types: readonly FileType[] = []): boolean =>
  takesAnyFile(types) || types.some((type) => isOfKind(fileKinds[type], file))

interface NamedFile {
  name?: string | null
  mime_type?: string | null
}

const imageTypes = ['image/png', 'image/jpeg', 'image/gif', 'image/webp', 'image/svg+xml']

/** Whether a stored file is an image: its type decides, or else its name. */
export function isImageFile({ mime_type: type, name }: NamedFile): boolean {
  return type ? imageTypes.includes(type) : /\.(png|jpe?g|gif|webp|svg)$/i.test(name ?? '')
}

/** A drawing could hold a script: it is only shown once it has been saved. */
export const hasPreview = (file: NamedFile): boolean =>
  isImageFile(file) && !/svg/i.test(file.mime_type || (file.name ?? ''))

const iconsByExtension: { [extension: string]: IconName } = {
  png: 'image',
  jpeg: 'image',
  jpg: 'image',
  gif: 'image',
  pdf: 'file-pdf',
  doc: 'file-word',
  docx: 'file-word',
  xls: 'file-excel',
  xlsx: 'file-excel',
}

export function fileIconForName({ name }: Pick<NamedFile, 'name'>): IconName {
  const extension = /\.([a-z]+)$/i.exec(name ?? '')?.[1]?.toLowerCase() ?? ''
  return iconsByExtension[extension] ?? 'file'
}
