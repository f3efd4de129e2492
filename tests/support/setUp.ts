import type { TestProject } from 'vitest/node'
import { buildApplication } from './buildApplication'

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder of the built application. */
    dist: string
  }
}

/** Builds the application once for all journeys, because several of them run at the same time. */
export async function setup({ provide }: TestProject) {
  provide('dist', await buildApplication())
}
