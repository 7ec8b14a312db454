import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'

/** The folders of src in the order in which they may import: each from itself and those before it. */
const order = ['core', 'ui', 'domain', 'shell', 'blocks', 'features', 'apps']

const importPattern =
  /(?:^|\n)\s*(?:import|export)\b[^'"\n;]*?(?:\{[^}]*\}[^'"\n]*?)?from\s*['"]([^'"]+)['"]/g
const barePattern = /(?:^|\n)\s*import\s*['"]([^'"]+)['"]/g
const laterPattern = /\bimport\(\s*['"]([^'"]+)['"]/g

function sourceFiles(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.tsx?$/.test(name) && !name.endsWith('.d.ts'))
    .map((name) => join(folder, name))
}

function resolveImport(from: string, target: string): string | undefined {
  if (!target.startsWith('.') && !target.startsWith('@/')) return undefined
  const path = target.startsWith('@/') ? join('src', target.slice(2)) : join(dirname(from), target)
  return ['', '.ts', '.tsx']
    .map((ending) => path + ending)
    .find((file) => /\.\w+$/.test(file) && existsSync(file))
}

function importsOf(file: string, patterns: RegExp[]): string[] {
  const text = readFileSync(file, 'utf8')
  return patterns
    .flatMap((pattern) => [...text.matchAll(pattern)])
    .map((match) => resolveImport(file, match[1] ?? ''))
    .filter((path) => path !== undefined)
}

const topFolder = (file: string) => relative('src', file).split('/')[0] ?? ''

/** The section of features that a file belongs to: what two of them need is a block, or a rule of the domain. */
const sectionOf = (file: string) =>
  topFolder(file) === 'features' ? relative('src', file).split('/')[1] : undefined

/** Each circle once, as the list of its files. */
function findCircles(imports: Map<string, string[]>): string[][] {
  const circles: string[][] = []
  const done = new Set<string>()
  const path: string[] = []
  function visit(file: string): void {
    const start = path.indexOf(file)
    if (start >= 0) circles.push([...path.slice(start), file])
    if (start >= 0 || done.has(file)) return
    path.push(file)
    for (const next of imports.get(file) ?? []) visit(next)
    path.pop()
    done.add(file)
  }
  for (const file of imports.keys()) visit(file)
  return circles
}

/** What breaks the import rules, a line each. */
export function checkImports(): string[] {
  const files = sourceFiles('src')
  const imports = new Map(files.map((file) => [file, importsOf(file, [importPattern, barePattern])]))
  // code fetched when first needed keeps the order too; only a circle through it does no harm
  const allImports = new Map(
    files.map((file) => [file, [...(imports.get(file) ?? []), ...importsOf(file, [laterPattern])]]),
  )
  const wrongWay = files.flatMap((file) =>
    (allImports.get(file) ?? [])
      .filter((target) => order.indexOf(topFolder(target)) > order.indexOf(topFolder(file)))
      .filter(() => order.includes(topFolder(file)))
      .map((target) => `${file} imports ${target}: ${topFolder(file)} comes before ${topFolder(target)}`),
  )
  const acrossSections = files.flatMap((file) =>
    (allImports.get(file) ?? [])
      .filter((target) => sectionOf(file) && sectionOf(target) && sectionOf(file) !== sectionOf(target))
      .map((target) => `${file} imports ${target}: sections of features don't import each other`),
  )
  return [
    ...wrongWay,
    ...acrossSections,
    ...findCircles(imports).map((circle) => `circle: ${circle.join(' → ')}`),
  ]
}
