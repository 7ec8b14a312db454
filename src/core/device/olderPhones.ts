// iPhones that stay on iOS 15 lack these, which the app uses: each page and worker imports them first.

/** Loops over a list don't meet it, like the browser's own. */
function addMissing<T extends object, Name extends keyof T>(target: T, name: Name, value: T[Name]) {
  if (!(name in target)) Object.defineProperty(target, name, { value, configurable: true, writable: true })
}

const lists: unknown[] = Array.prototype

addMissing(lists, 'toSorted', function (this: unknown[], compare) {
  return [...this].sort(compare)
})

addMissing(lists, 'toReversed', function (this: unknown[]) {
  return [...this].reverse()
})

addMissing(lists, 'toSpliced', function (this: unknown[], ...change: [start: number, deleteCount: number]) {
  const copy = [...this]
  copy.splice(...change)
  return copy
})

addMissing(lists, 'with', function (this: unknown[], index, value) {
  const copy = [...this]
  copy.splice(index, 1, value)
  return copy
})

addMissing(AbortSignal, 'timeout', (milliseconds) => {
  const controller = new AbortController()
  setTimeout(() => controller.abort(new DOMException('The time is up', 'TimeoutError')), milliseconds)
  return controller.signal
})

export {}
