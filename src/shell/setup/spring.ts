/** A CSS easing that moves like a spring of mass 1, let go at rest. */
export function springEasing(stiffness: number, damping: number, seconds: number): string {
  const decay = damping / 2
  const frequency = Math.sqrt(stiffness - decay ** 2)
  const steps = 40
  const positions = Array.from({ length: steps + 1 }, (_, step) => {
    const time = (step / steps) * seconds
    const swing = Math.cos(frequency * time) + (decay / frequency) * Math.sin(frequency * time)
    return (1 - Math.exp(-decay * time) * swing).toFixed(4)
  })
  return `linear(${positions.slice(0, -1).join(', ')}, 1)`
}
