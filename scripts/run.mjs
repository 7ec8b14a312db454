// Runs a TypeScript file of the project in Node: node scripts/run.mjs <file> [arguments]
import { resolve } from 'node:path'
import { runnerImport } from 'vite'

const [, , file, ...rest] = process.argv
process.argv = [process.argv[0], resolve(file), ...rest]
await runnerImport(resolve(file), { resolve: { tsconfigPaths: true } })
