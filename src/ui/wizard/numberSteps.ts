interface NumberedStep {
  key: string
  number: number
  isActive: boolean
  isCompleted: boolean
}

/** Tells of each step how far it is. The current one is known by its place, from 1, or by its key. */
export function numberSteps<Step extends { key?: string; number?: number }>(
  steps: readonly Step[],
  currentStep: number | string,
): (Step & NumberedStep)[] {
  const keys = steps.map(({ key }, index) => key ?? `step${index}`)
  const place = typeof currentStep === 'number' ? currentStep - 1 : keys.indexOf(currentStep)
  const current = steps[place] ? place : 0
  return steps.map((step, index) => ({
    ...step,
    key: keys[index] ?? '',
    number: step.number ?? index + 1,
    isActive: index === current,
    isCompleted: index < current,
  }))
}
