/** Begins a page at its heading, for the keyboard and for who has it read aloud. */
export function focusHeading(area: HTMLElement): void {
  const heading = area.querySelector<HTMLElement>('h1') ?? area
  heading.tabIndex = -1
  heading.focus({ preventScroll: true })
}
