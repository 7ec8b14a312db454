import { resolve } from 'node:path'

/** What the bundler tells of a module: what it needs before it runs, and what it asks for later. */
interface ModuleGraph {
  getModuleInfo: (id: string) => {
    importedIds: readonly string[]
    dynamicallyImportedIds: readonly string[]
  } | null
}

/** Heavy packages that some screens load: they import nothing of the app, so a release leaves them as they are. */
const packageGroups: [name: string, ids: RegExp][] = [
  ['icons', /@fortawesome|ui[\\/]icons[\\/]extraIcons/],
  ['editor', /@tiptap|prosemirror|linkifyjs|orderedmap|rope-sequence|w3c-keyname/],
  ['phone', /libphonenumber-js|react-phone-number-input/],
  ['dragging', /@dnd-kit|signals-core/],
  ['sheets', /[\\/]hucre[\\/]/],
  ['pdf', /pdfjs-dist/],
]

/** Every module that comes along with one, itself included. */
function findModules(graph: ModuleGraph, entry: string, found = new Set<string>()): Set<string> {
  if (found.has(entry)) return found
  found.add(entry)
  for (const id of graph.getModuleInfo(entry)?.importedIds ?? []) findModules(graph, id, found)
  return found
}

/** Tells which heavy packages come along with a module, save the icons, which every page has. */
function createWeigher(graph: ModuleGraph) {
  const known = new Map<string, string>()
  return function weigh(id: string): string {
    const weight = known.get(id)
    if (weight !== undefined) return weight
    // a module that leads back to itself adds nothing
    known.set(id, '')
    const own = packageGroups.find(([name, ids]) => name !== 'icons' && ids.test(id))?.[0]
    const below = graph.getModuleInfo(id)?.importedIds ?? []
    const parts = new Set(own ? [own] : below.flatMap((each) => weigh(each).split('-')).filter(Boolean))
    const sum = [...parts].sort().join('-')
    known.set(id, sum)
    return sum
  }
}

/** Every screen that the modules can lead to, with all that comes along with it. */
function findScreens(graph: ModuleGraph, ids: Iterable<string>, screens = new Map<string, Set<string>>()) {
  for (const id of ids) {
    for (const entry of graph.getModuleInfo(id)?.dynamicallyImportedIds ?? []) {
      if (screens.has(entry)) continue
      const modules = findModules(graph, entry)
      screens.set(entry, modules)
      findScreens(graph, modules, screens)
    }
  }
  return screens
}

/** Where clients and workers come in, newcomers and who signs a contract too. */
const portalEntries = [
  'apps/client/ClientApp',
  'apps/worker/WorkerApp',
  'apps/signup/SignupApp',
  'apps/signing/PublicSigningPage',
  'shell/sign-in/SignInScreens',
]

/** What clients and workers can come to need. */
function findPortalModules(graph: ModuleGraph): Set<string> {
  const portals = portalEntries.flatMap((name) => [...findModules(graph, resolve(`src/${name}.tsx`))])
  return new Set([
    // what stands around every app
    ...findModules(graph, resolve('src/apps/start/WorkingApp.tsx')),
    ...portals,
    ...[...findScreens(graph, portals).values()].flatMap((modules) => [...modules]),
  ])
}

/**
 * Names the file of each module. What several screens need lies in files that import only those before them:
 * the start, the sign-in page, the rest of all apps, that of the staff's. A module that one screen needs comes with that screen.
 */
function nameModules(graph: ModuleGraph): Map<string, string> {
  const names = new Map<string, string>()
  const assign = (ids: Iterable<string>, nameOf: (id: string) => string | undefined) => {
    for (const id of ids) {
      const name = names.has(id) ? undefined : nameOf(id)
      if (name) names.set(id, name)
    }
  }
  const start = findModules(graph, resolve('src/apps/start/main.tsx'))
  assign(start, (id) => (id.includes('node_modules') ? 'packages' : 'start'))

  const screens = findScreens(graph, start)

  for (const id of new Set([...screens.values()].flatMap((modules) => [...modules]))) {
    const group = packageGroups.find(([, ids]) => ids.test(id))?.[0]
    if (group) assign(findModules(graph, id), () => group)
  }
  assign(findModules(graph, resolve('src/shell/sign-in/SignInScreens.tsx')), () => 'sign-in')

  const pages = [...screens].filter(([entry]) => /src[\\/](apps|features)[\\/]|WorkingApp/.test(entry))
  const uses = new Map<string, number>()
  for (const [, modules] of pages) for (const id of modules) uses.set(id, (uses.get(id) ?? 0) + 1)
  const portalModules = findPortalModules(graph)
  const weigh = createWeigher(graph)
  assign(uses.keys(), (id) => {
    if ((uses.get(id) ?? 0) <= 1) return undefined
    // a page that needs none of the heavy packages doesn't wait for them
    return [portalModules.has(id) ? 'shared' : 'staff', weigh(id)].filter(Boolean).join('-')
  })
  return names
}

/** The texts that the platform may lack, in one file for each language. */
function nameTexts(id: string): string | null {
  const language = /[\\/]locales[\\/](\w+)[\\/]\w+\.json\?raw$/.exec(id)?.[1]
  return language ? `texts-${language}` : null
}

let names: Map<string, string> | undefined

/** Which modules share a file, so that pages load few and a release renews only what it changed. */
export const fileGroups = {
  // by default a group also takes all that its modules import, out of the groups of others
  includeDependenciesRecursively: false,
  groups: [
    {
      debugName: 'files of several screens',
      name(id: string, graph: ModuleGraph): string | null {
        names ??= nameModules(graph)
        return names.get(id) ?? nameTexts(id)
      },
    },
  ],
}
