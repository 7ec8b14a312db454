import { isObject } from '@/core/util/isObject'

/** An attribute that comes along as it is when a node is copied: by default "12" would become a number. */
export const textAttribute = (name: string) => ({
  default: null,
  parseHTML: (element: HTMLElement) => element.getAttribute(name),
})

/** An attribute that holds an object, which comes along too. */
export const objectAttribute = (name: string, defaultValue: object | null = null) => ({
  default: defaultValue,
  renderHTML: ({ [name]: value }: Record<string, unknown>) =>
    value ? { [name]: JSON.stringify(value) } : {},
  parseHTML: (element: HTMLElement) => readObject(element.getAttribute(name)),
})

/** What is pasted may come from anywhere. */
function readObject(text: string | null): object | null {
  try {
    const value: unknown = JSON.parse(text ?? 'null')
    return isObject(value) ? value : null
  } catch {
    return null
  }
}
