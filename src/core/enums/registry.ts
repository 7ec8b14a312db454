import { type ZodType, z } from 'zod/v3'
import type { ThemeColorName } from '../theme/themeInput'

/** What shared display pieces read of a key. */
export interface EnumMeta {
  icon?: string
  color?: ThemeColorName
}

/** A closed set of values; its titles are in the translations under `name`. */
export interface EnumDefinition<Key extends string = string, Meta extends object = EnumMeta> {
  name: string
  /** Accepts exactly the keys. */
  schema: ZodType<Key>
  /** In the order in which they are offered. */
  keys: readonly Key[]
  enum: { readonly [key in Key]: Meta }
}

type FieldName<Meta> = Meta extends unknown ? keyof Meta : never
type FieldValue<Meta, Name> = Meta extends unknown
  ? Name extends keyof Meta
    ? Meta[Name]
    : undefined
  : never

/** The fields of every key's meta; what a key leaves out is undefined there. */
type CombinedMeta<Meta> = EnumMeta & { readonly [name in FieldName<Meta>]: FieldValue<Meta, name> }

type NoFields = Record<never, never>

type MetaOf<Key, Metas> = Metas[keyof Metas] | ([Key] extends [keyof Metas] ? never : NoFields)

/** The type of an enum's keys. */
export type KeyOf<Definition extends EnumDefinition> = Definition['keys'][number]

export function registerEnum<
  const Key extends string,
  const Metas extends { [key in Key]?: object } = NoFields,
>(
  name: string,
  keys: readonly Key[],
  metas?: Metas & { [key in Key]?: EnumMeta },
): EnumDefinition<Key, CombinedMeta<MetaOf<Key, Metas>>> {
  const metaByKey = Object.fromEntries(keys.map((key) => [key, metas?.[key] ?? {}]))
  return {
    name,
    schema: z.enum(keys as readonly [Key, ...Key[]]),
    keys,
    // a key that only a newer platform knows is like one without meta
    enum: new Proxy(metaByKey as Record<Key, CombinedMeta<MetaOf<Key, Metas>>>, {
      get: (known, key) => Reflect.get(known, key) ?? (typeof key === 'string' ? {} : undefined),
    }),
  }
}

export const isEnumDefinition = (value: unknown): value is EnumDefinition =>
  typeof value === 'object' &&
  value !== null &&
  ['name', 'schema', 'keys', 'enum'].every((field) => field in value)
