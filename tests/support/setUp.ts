import type { TestProject } from 'vitest/node'
import { buildApplication } from './buildApplication'

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder of the built application. */
    dist: string
  }
}

/** Once for all journeys: several are walked at a time. */
export async function setup({ provide }: TestProject) {
  provide('dist', await buildApplication())
}
