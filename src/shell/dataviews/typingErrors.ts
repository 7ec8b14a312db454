/** Of so many parts of a text as there may be errors and one more, one at least is typed well. */
function hasWellTypedPart(text: string, typed: string, mostErrors: number): boolean {
  const length = typed.length / (mostErrors + 1)
  for (let part = 0; part <= mostErrors; part++) {
    if (text.includes(typed.slice(Math.floor(part * length), Math.floor((part + 1) * length)))) return true
  }
  return false
}

/** The characters to change, add or leave out before what is typed stands somewhere in the text. */
function findFewestErrors(text: string, typed: string): number {
  // for each beginning of what is typed, its errors when it ends at the current character
  const errors = Array.from({ length: typed.length + 1 }, (_, length) => length)
  let fewest = typed.length
  for (const character of text) {
    let before = 0
    let shorter = 0
    for (let length = 1; length <= typed.length; length++) {
      const previous = errors[length] ?? 0
      shorter = Math.min(before + (typed[length - 1] === character ? 0 : 1), previous + 1, shorter + 1)
      errors[length] = shorter
      before = previous
    }
    fewest = Math.min(fewest, shorter)
  }
  return fewest
}

/** How wrongly a part of a text is typed; undefined when that is too wrong to be meant. */
export function countTypingErrors(text: string, typed: string, mostErrors: number): number | undefined {
  if (text.includes(typed)) return 0
  if (!mostErrors || !hasWellTypedPart(text, typed, mostErrors)) return undefined
  const errors = findFewestErrors(text, typed)
  return errors <= mostErrors ? errors : undefined
}
