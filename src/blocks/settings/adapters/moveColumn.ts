/** The chosen columns once one is put at a place among them; without a place it is taken away. */
export function moveColumn(columns: readonly string[], name: string, place: number | undefined): string[] {
  const others = columns.filter((column) => column !== name)
  return place === undefined ? others : others.toSpliced(Math.max(place, 0), 0, name)
}
