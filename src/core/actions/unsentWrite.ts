/** A write that wasn't done, with what its user is to look at first: something has changed, or is wrong. */
export class UnsentWrite extends Error {
  override readonly name = 'UnsentWrite'
}
