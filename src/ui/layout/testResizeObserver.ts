/** For tests: nothing has a size there, nor changes it. */
export class SilentResizeObserver {
  observe() {}
  unobserve() {}
  disconnect() {}
}
