/** Spreading takes ten times as long for objects of this size, which counts with thousands of workers. */
export const joinFields = <One extends object, Other extends object>(one: One, other: Other): One & Other =>
  Object.assign({}, one, other)
