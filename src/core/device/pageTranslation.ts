/** A text of the app, emptied, with what a translator shows in its place right behind it. */
interface TranslatedText {
  text: Text
  /** A FONT element, or a new text once the user asked for the original page. */
  translation: Node
  /** What the app last wrote. */
  original: string
}

/** Found by the text as well as by its translation. */
const translatedTexts = new WeakMap<Node, TranslatedText>()

/** The FONT elements that came in just now: extensions that show both languages keep theirs beside a text. */
const newFonts = new Set<Node>()

function setTranslation(translated: TranslatedText, translation: Node): void {
  translatedTexts.delete(translated.translation)
  translated.translation = translation
  translatedTexts.set(translated.text, translated).set(translation, translated)
}

function hideOriginal({ text, translation }: TranslatedText): void {
  // some translators keep the text inside of their element
  if (translation.contains(text)) text.before(text.cloneNode())
  translation.parentNode?.insertBefore(text, translation)
  text.data = ''
}

function showOriginal({ text, translation, original }: TranslatedText): void {
  translatedTexts.delete(text)
  translatedTexts.delete(translation)
  text.data = original
  // put in anew, it is translated again
  if (text.nextSibling === translation) text.parentNode?.replaceChild(text, translation)
  else translation.parentNode?.removeChild(translation)
}

/** Words change places between the texts of a sentence, so these are translated together. */
function showOriginalSentence(translated: TranslatedText): void {
  const siblings = [...(translated.translation.parentNode?.childNodes ?? [])]
  showOriginal(translated)
  for (const sibling of siblings) {
    const other = translatedTexts.get(sibling)
    if (other?.text === sibling) showOriginal(other)
  }
}

/** What to do with each text once all is read: a translator may take several steps at a time. */
type Changes = Map<TranslatedText, typeof hideOriginal | typeof showOriginalSentence>

/** Finds what a translator put in the place of a text that it took out: at once, or just before. */
function findNewTranslation({ target, addedNodes, previousSibling, nextSibling }: MutationRecord) {
  const font = [addedNodes[0], previousSibling, nextSibling].find(
    (node) => node && newFonts.has(node) && !translatedTexts.has(node),
  )
  // editors look after what is typed in them
  const isTyped = font && target instanceof HTMLElement && target.isContentEditable
  return isTyped ? undefined : font
}

function readRemovedText(text: Text, record: MutationRecord, changes: Changes): void {
  const known = translatedTexts.get(text)
  const font = findNewTranslation(record)
  if (font) {
    if (known) {
      showOriginal(known)
      changes.delete(known)
    }
    const translated = { text, translation: font, original: text.data }
    setTranslation(translated, font)
    changes.set(translated, hideOriginal)
  } else if (known) changes.set(known, showOriginalSentence)
}

function readWrittenText(translated: TranslatedText, changes: Changes): void {
  const { data } = translated.text
  if (data !== translated.original) {
    translated.original = data
    changes.set(translated, showOriginalSentence)
  } else if (!changes.has(translated)) {
    // what says the same keeps its translation, or a translator that writes it could go on for ever
    changes.set(translated, hideOriginal)
  }
}

/** Another translation takes the place of one that was taken out, or else the original does. */
function readRemovedTranslation(translated: TranslatedText, record: MutationRecord, changes: Changes): void {
  const change = changes.get(translated)
  if (change === showOriginalSentence) return
  const successor =
    findNewTranslation(record) ?? record.addedNodes[0] ?? (change ? null : record.previousSibling)
  if (successor && successor !== translated.text) setTranslation(translated, successor)
  else changes.set(translated, showOriginalSentence)
}

function followTranslator(records: MutationRecord[]): void {
  const changes: Changes = new Map()
  newFonts.clear()
  for (const record of records) {
    for (const node of record.addedNodes) if (node.nodeName === 'FONT') newFonts.add(node)
    const written = record.type === 'characterData' && translatedTexts.get(record.target)
    if (written && written.text === record.target) readWrittenText(written, changes)
    for (const node of record.removedNodes) {
      const known = translatedTexts.get(node)
      if (known?.translation === node) readRemovedTranslation(known, record, changes)
      else if (node instanceof Text) readRemovedText(node, record, changes)
    }
  }
  for (const [translated, change] of changes) change(translated)
}

/**
 * Browsers that translate a page take its texts out and put FONT elements in their place. React still holds
 * those texts: it would change them unseen, and fail when it removes one or puts something before it. So they
 * go back in, emptied.
 */
export function keepTranslatedTexts(): void {
  const observer = new MutationObserver((records) => {
    followTranslator(records)
    // what was done here is no news
    observer.takeRecords()
  })
  observer.observe(document.documentElement, { childList: true, characterData: true, subtree: true })
}
