// Runs a TypeScript file of the project in Node: node scripts/run.mjs <file> [arguments]
import { resolve } from 'node:path'
import { prepare } from './prepare.mjs'

const [node, , file, ...rest] = process.argv
const path = resolve(file)
prepare()

const { runnerImport } = await import('vite')
process.argv = [node, path, ...rest]
await runnerImport(path, { resolve: { tsconfigPaths: true } })
