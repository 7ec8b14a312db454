import { isTypingTarget } from '../keyboard/shortcuts'
import { cannotHover } from '../layout/breakpoints'
import { controls } from '../lists/rowPress'

/** Older browsers don't say what made a click. */
type Click = MouseEvent & { pointerType?: string }

/** What a press hits, and what that says: a button may have become another one, and a menu may be open by now. */
interface Hit {
  element: Element | null
  words?: string
  /** What the press chooses or takes away, where several options or chips have the same words. */
  subject?: string | null
}

/**
 * In milliseconds: as long as systems wait for the second tap of a double one, and at most for a second click. Who taps
 * through days or steps that they know does so some three times a second.
 */
const [quick, longest] = [300, 1000]

/** In milliseconds: what opens within them is what the press was for. */
const atOnce = 200

let lastClickAt = Number.NEGATIVE_INFINITY

/** Whether somebody has just clicked or tapped. */
export const hasJustClicked = (): boolean => performance.now() - lastClickAt <= atOnce

/** In pixels: two taps are never in quite the same place. */
const near = 25

const isTouch = ({ pointerType }: Click) => (pointerType ? pointerType !== 'mouse' : cannotHover())

/** Whether a click follows the last one so quickly that both may be meant for what that one hit. */
function isRepeated(event: Click, last: Click | undefined): boolean {
  const { detail, timeStamp, clientX, clientY } = event
  // a mouse counts its clicks, a touch screen may take each tap of a double one for the first
  const isCounted = !isTouch(event)
  if (detail === 1 && isCounted) return false
  if (!last) return detail > 1
  // a disabled button makes no click, but the press on it counts: this may be the first that is heard there
  if (Math.hypot(clientX - last.clientX, clientY - last.clientY) >= near) return false
  return timeStamp - last.timeStamp <= (detail === 2 && isCounted ? longest : quick)
}

/** Where a chosen option leaves the list, the next one takes its place, and its element. */
const pressable = `${controls}, [role="option"]`

function findHit({ target }: Event): Hit {
  if (!(target instanceof Element)) return { element: null }
  const control = target.closest(pressable)
  if (!control) return { element: target }
  // the browser passes a click on a label on
  const element = control instanceof HTMLLabelElement ? (control.control ?? control) : control
  if (isTypingTarget(element)) return { element }
  const states = ['aria-label', 'aria-expanded', 'aria-pressed'].map((name) => element.getAttribute(name))
  if (element.matches('[role="option"]')) return { element, words: 'option', subject: element.textContent }
  // the button of a chip says by its label what it takes away
  const labels = (element.getAttribute('aria-labelledby')?.split(' ') ?? []).map(
    (id) => document.getElementById(id)?.textContent,
  )
  return { element, words: [element.textContent, ...states].join(), subject: labels.join() }
}

const isSame = (hit: Hit, last: Hit | undefined) =>
  hit.element === last?.element && hit.subject === last?.subject

/** Who goes on after a double click means each button of that name: tabs and rows are closed one after the other. */
const isMeant = (hit: Hit, last: (Hit & { event: Click }) | undefined) =>
  hit.words === last?.words && (isSame(hit, last) || (last?.event.detail ?? 0) > 2)

/** A key that went down, and how often it did in a row. */
interface KeyPress extends Hit, Pick<KeyboardEvent, 'key' | 'timeStamp'> {
  count: number
  /** The field that someone is typing in, also once something else has taken the focus. */
  text?: Element | null
}

/** The keys that press buttons. */
const pressKeys = ['Enter', ' ']

/** Other keys end the typing, or move on from it. */
const typingKeys = /^(.|Shift|Backspace)$/u

/** A switch is an input too, but its keys are no text. */
const takesText = (target: EventTarget | null) =>
  isTypingTarget(target) && !(target instanceof HTMLInputElement && target.type === 'checkbox')

/** Who types looks up late: a window that has come over the text gets the rest of the sentence. */
function isForTextBelow({ element }: Hit, text: KeyPress['text']): boolean {
  const openWindow = element?.closest('[aria-modal]')
  return Boolean(openWindow && text && !openWindow.contains(text))
}

/** The focus moves to what a press has opened. From field to field, and through rows, people go on with one key. */
const isKeyMeant = (hit: Hit, last: Hit, count: number) =>
  hit.words === last.words && (isSame(hit, last) || !hit.words || count > 2)

/**
 * Many people click everything twice, or hold a key for long. The second click counts only for what the first has hit,
 * such as a button that leads one month on. What has come under the finger since, in a window, a page or the next step,
 * nobody has read yet.
 */
export function dropStrayPresses(): () => void {
  /** The last click that counted. */
  let last: (Hit & { event: Click }) | undefined
  /** The one before, whether it counted or not. */
  let previous: Click | undefined
  let begun: KeyPress | undefined

  function handleClick(event: Click) {
    // those of keys, and of the app itself, have no count
    if (!event.detail) return
    lastClickAt = event.timeStamp
    const hit = findHit(event)
    // the third of three quick ones mustn't agree to what the first has asked
    const before = hit.words === last?.words ? last?.event : previous
    previous = event
    if (isRepeated(event, before) && !isMeant(hit, last)) drop(event)
    else last = { event, ...hit }
  }

  function handleKeyDown(event: KeyboardEvent) {
    const { key, target, repeat, timeStamp } = event
    const hit = findHit(event)
    if (repeat) {
      const isText = isTypingTarget(target) && !(target instanceof HTMLInputElement)
      // held down it makes new lines in a text; a form would be sent again as soon as it has been saved
      if (key === 'Enter' && !(isText && hit.element === begun?.element)) drop(event)
      return
    }
    const before = key === begun?.key && timeStamp - begun.timeStamp <= quick ? begun : undefined
    const count = (before?.count ?? 0) + 1
    const typesOn = begun && timeStamp - begun.timeStamp <= longest
    const text = takesText(target) ? hit.element : typesOn ? begun?.text : undefined
    const isRepeatedElsewhere = before && !isKeyMeant(hit, before, count)
    const isStray = pressKeys.includes(key) && (isRepeatedElsewhere || isForTextBelow(hit, text))
    begun = {
      ...(isStray && before ? before : hit),
      key,
      timeStamp,
      count,
      text: typingKeys.test(key) ? text : undefined,
    }
    if (isStray) drop(event)
  }

  // before any control hears of it
  document.addEventListener('click', handleClick, true)
  document.addEventListener('keydown', handleKeyDown, true)
  return () => {
    document.removeEventListener('click', handleClick, true)
    document.removeEventListener('keydown', handleKeyDown, true)
  }
}

function drop(event: Event): void {
  event.preventDefault()
  event.stopPropagation()
}
