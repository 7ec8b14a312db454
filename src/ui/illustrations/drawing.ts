/** What a drawing is given; its still shapes are made once and shared by all its instances. */
export interface DrawingProps {
  /** The colour of the accents: the tenant's own. */
  primaryColor: string
}
