import type { PlatformRecord } from '@/core/store/record'

type Related = PlatformRecord | readonly PlatformRecord[] | undefined

/** A record as the store holds it, without the related ones: so are those in the lists of another record. */
export type Plain<Model extends PlatformRecord> = {
  [Field in keyof Model as undefined extends Model[Field]
    ? Model[Field] extends Related
      ? never
      : Field
    : Field]: Model[Field]
}
