/** Ids are compared as text, since some sources send them as text. */
export type RecordId = number

/** "yyyy-MM-dd" */
export type ApiDate = string

/** "yyyy-MM-dd HH:mm:ss" in Europe/Amsterdam; two of them compare as text. */
export type ApiDateTime = string

/** "HH:mm", in surcharges "HH:mm:ss" */
export type ApiTime = string

/** Euros. */
export type Money = number

export interface GeoPoint {
  type: 'Point'
  /** Longitude, latitude. */
  coordinates: [number, number]
}

/** The fields that a tenant adds to a record, by the names in its attribute definitions. */
export interface CustomAttributes {
  [custom: `custom_${string}`]: unknown
}
