/** Copies with the fields of both: spreading takes many times as long for objects as large as records. */
export const joinFields = <One extends object, Other extends object>(one: One, other: Other): One & Other =>
  Object.assign({}, one, other)
