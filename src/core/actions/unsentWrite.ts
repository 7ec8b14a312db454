/** A write that its form kept back: what it shows has changed, and its user looks first. */
export class UnsentWrite extends Error {
  override readonly name = 'UnsentWrite'
}
