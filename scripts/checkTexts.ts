/*
 * Finds texts that the code asks for but the Dutch locale files lack. findUsedTexts parses a
 * source and walks its tree once, in order: declarations record constants and translators, and the
 * calls, fields and columns that follow are turned into paths with their help. checkTexts does
 * this for the files under src and compares the paths with those of the locale files. A part known
 * only at run time becomes "*" and matches by what stands around it.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { type ESTree, parseSync, Visitor } from 'vite'

type Code = ESTree.Node | null | undefined

/** Every text as "bundle.path.to.it". A test sees to it that all languages have the same. */
function listTexts(): string[] {
  // In components.json, { form: { new: "…" } } gives "components.form.new".
  const listUnder = (value: object | string, path: string): string[] =>
    typeof value === 'string'
      ? [path]
      : Object.entries(value).flatMap(([key, child]) => listUnder(child, `${path}.${key}`))
  return readdirSync('locales/nl').flatMap((file) =>
    listUnder(JSON.parse(readFileSync(join('locales/nl', file), 'utf8')), file.replace('.json', '')),
  )
}

const nameOf = (code: Code): string => {
  // A chain is joined by dots, as in "i18n.t"; code that is no plain name gives an empty string.
  if (code?.type === 'MemberExpression') return `${nameOf(code.object)}.${nameOf(code.property)}`
  return code?.type === 'Identifier' || code?.type === 'JSXIdentifier' ? code.name : ''
}

/** The texts that an expression may give, as far as they stand in it; "*" is what the code fills in. */
function readTexts(code: Code): string[] {
  switch (code?.type) {
    case 'Literal':
      return typeof code.value === 'string' ? [code.value] : []
    case 'TemplateLiteral':
      // `kinds.${kind}.title` has the fixed parts "kinds." and ".title", which join to
      // "kinds.*.title".
      return [code.quasis.map(({ value }) => value.cooked).join('*')]
    case 'ConditionalExpression':
      return [code.consequent, code.alternate].flatMap(readTexts)
    case 'JSXExpressionContainer':
      return readTexts(code.expression)
    default:
      return []
  }
}

function findProperty(object: Code, name: string): Code {
  const properties = object?.type === 'ObjectExpression' ? object.properties : []
  return properties.flatMap((each) =>
    each.type === 'Property' && nameOf(each.key) === name ? each.value : [],
  )[0]
}

const lastPart = (path: string) => path.slice(path.lastIndexOf('.') + 1)

/** The paths of the texts that code asks for by name. */
export function findUsedTexts(source: string): string[] {
  const used: string[] = []
  const constants: { [name: string]: string | undefined } = {}
  // by the name of a translator the texts that it reads; those of a function go with it
  let translators: { [name: string]: string | undefined } = { word: 'words', attr: 'attributes' }

  const enterFunction = () => {
    // The new layer inherits from the outer one: a function sees the translators around it, while
    // those it declares vanish when its layer is dropped on leaving.
    translators = Object.create(translators)
  }
  const leaveFunction = () => {
    translators = Object.getPrototypeOf(translators)
  }

  function readTranslator({ id, init }: ESTree.VariableDeclarator): void {
    if (init?.type !== 'CallExpression') return
    const [argument] = init.arguments
    // A hook without an argument reads "main". An argument that is neither a text nor a known
    // constant leaves the reference undefined, and readCall passes over the calls of that
    // translator.
    const reference = argument ? (readTexts(argument)[0] ?? constants[nameOf(argument)]) : 'main'
    const hook = nameOf(init.callee)
    if (hook === 'useBundleTranslator') translators[nameOf(id)] = reference
    if (hook !== 'useI18n') return
    // `const i18n = useI18n()` is stored as "i18n.t", and `{ t: text }` under its local name
    // "text".
    if (id.type !== 'ObjectPattern') translators[`${nameOf(id)}.t`] = reference
    else
      for (const each of id.properties)
        if (each.type === 'Property' && nameOf(each.key) === 't') translators[nameOf(each.value)] = reference
  }

  function readCall({ callee, arguments: [key, params] }: ESTree.CallExpression): void {
    const name = nameOf(callee)
    // The full name goes first, so that "i18n.t" finds its own entry; the last part alone lets a
    // call such as i18n.word find "word".
    const reference = translators[name] ?? translators[lastPart(name)]
    if (reference === undefined || findProperty(params, 'defaultValue')) return
    for (const text of readTexts(key)) {
      used.push(`${reference}.${text}`)
      // A count may need either form, so both must exist.
      if (findProperty(params, 'count')) used.push(`${reference}.${text}_plural`)
    }
  }

  /** A field without a label is called by its name. */
  function readField({ name, attributes }: ESTree.JSXOpeningElement): void {
    if (!['FormField', 'FormInlineField'].includes(nameOf(name))) return
    const read = (attribute: string) =>
      attributes.flatMap((each) =>
        each.type === 'JSXAttribute' && nameOf(each.name) === attribute ? [each.value] : [],
      )[0]
    if (read('label')) return
    // The name "address.street" asks for "attributes.street".
    for (const text of readTexts(read('labelName') ?? read('name'))) used.push(`attributes.${lastPart(text)}`)
  }

  /** So is a column without a header. */
  function readColumn(object: ESTree.ObjectExpression): void {
    // Visits every object in the source, not just columns; one without an accessor yields nothing.
    if (findProperty(object, 'header')) return
    for (const text of readTexts(findProperty(object, 'accessor'))) used.push(`attributes.${lastPart(text)}`)
  }

  new Visitor({
    FunctionDeclaration: enterFunction,
    'FunctionDeclaration:exit': leaveFunction,
    ArrowFunctionExpression: enterFunction,
    'ArrowFunctionExpression:exit': leaveFunction,
    VariableDeclarator(declarator) {
      // Comes before the readers of later calls, since useI18n(namespace) is looked up here by the
      // constant's name.
      constants[nameOf(declarator.id)] = readTexts(declarator.init)[0]
      readTranslator(declarator)
    },
    CallExpression: readCall,
    JSXOpeningElement: readField,
    ObjectExpression: readColumn,
  }).visit(parseSync('code.tsx', source).program)
  return used
}

/** The texts that the code asks for and that nobody has written, a line each. */
export function checkTexts(): string[] {
  const texts = listTexts()
  const known = new Set(texts)
  const exists = (path: string) => {
    if (!path.includes('*')) return known.has(path)
    const [start = '', ...rest] = path.split('*')
    const end = rest.at(-1) ?? ''
    // Only the ends count: "form.kinds.*.title" is met by "form.kinds.day.title".
    return texts.some((text) => text.startsWith(start) && text.endsWith(end))
  }
  return readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.tsx?$/.test(name) && !/\.test\.|\.d\.ts$|gallery/.test(name))
    .map((name) => join('src', name))
    .flatMap((file) =>
      [...new Set(findUsedTexts(readFileSync(file, 'utf8')))]
        .filter((path) => !exists(path))
        .map((path) => `${file} asks for the text ${path}, which doesn't exist`),
    )
}
