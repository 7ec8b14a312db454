/** How many more fields a path may lead through. */
type Shallower = { 2: 1; 1: 0 }

type FieldName<Value> = Value extends readonly unknown[] ? number | 'length' : keyof Value & string

type PathWithin<Value, Depth> = Value extends object
  ? {
      [Field in keyof Value & FieldName<Value>]:
        | `${Field}`
        | (Depth extends keyof Shallower
            ? `${Field}.${PathWithin<NonNullable<Value[Field]>, Shallower[Depth]>}`
            : never)
    }[keyof Value & FieldName<Value>]
  : never

/** Dotted path into a record, such as "location.address.city"; any text where its fields aren't known. */
export type FieldPath<Value> = [keyof Value] extends [never] ? string : PathWithin<Value, 2>
