import { bytesPerMegabyte } from './fileSize'
import { type FileType, isAllowedFile } from './fileTypes'

export interface FileLimits {
  /** By default any kind. */
  allowedFileTypes?: readonly FileType[]
  /** In megabytes. */
  maxFileSize: number
}

type Refusal = 'wrong-type' | 'too-large'

/** Why a file can't be taken; nothing when it can. */
export function refuseFile(file: File, { allowedFileTypes, maxFileSize }: FileLimits): Refusal | undefined {
  if (!isAllowedFile(file, allowedFileTypes)) return 'wrong-type'
  return file.size > maxFileSize * bytesPerMegabyte ? 'too-large' : undefined
}
