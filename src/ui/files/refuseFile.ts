import { bytesPerMegabyte } from './fileSize'
import { type FileType, isAllowedFile } from './fileTypes'

export interface FileLimits {
  /** By default any kind. */
  allowedFileTypes?: readonly FileType[]
  /** In megabytes. */
  maxFileSize: number
}

/** Who has too large a photo is told how to make it smaller. */
type Refusal = 'wrong-type' | 'empty' | 'too-large' | 'too-large-photo'

/** Why a file can't be taken; nothing when it can. */
export function refuseFile(file: File, { allowedFileTypes, maxFileSize }: FileLimits): Refusal | undefined {
  if (!isAllowedFile(file, allowedFileTypes)) return 'wrong-type'
  // such as a scan that failed: nobody could read it
  if (!file.size) return 'empty'
  if (file.size <= maxFileSize * bytesPerMegabyte) return undefined
  return isAllowedFile(file, ['Image']) ? 'too-large-photo' : 'too-large'
}
