import type { ComponentType } from 'react'

/** What a page's module exports by default. */
export interface PageDefinition<Args = never> {
  /** Registers what the page needs; runs once when the page opens, in the page's own scope. */
  bind?: (args: Args) => void
  view: ComponentType
}

/** Gives a page's module: directly if it is loaded already, else as a promise. */
export type PageLoader = () => Promise<object> | object

export interface RouteOptions<Args> {
  /**
   * Reads the arguments from an address. With it the page can be opened by its address, its text and number
   * arguments stand there, and links and banners can name it.
   */
  address?: { parse(query: unknown): Args }
  /** Opened only for its answer. After a reload nobody waits for that any more: the page stays closed. */
  isQuestion?: boolean
  /**
   * Shows what belongs to the signed-in user: a guest signs in instead of opening it, and nobody else finds it open. It
   * closes with the login; one that ended by itself brings it back when the same user signs in again.
   */
  isPersonal?: boolean
  /** The page's module is large: it is fetched only when the page is opened or is about to be. */
  isLarge?: boolean
  /**
   * Stays in front until it closes itself or its user leaves it, as a call does: other pages open below it, and whoever
   * closes those takes it not along.
   */
  staysInFront?: boolean
  /** May stand directly over a page of the same route. */
  duplicates?: boolean
  transition?: 'slide' | 'none'
}

export interface Route<Args, Result> extends RouteOptions<Args> {
  load: PageLoader
  /** Fetches the module only, ahead of time. `load` may wait for more, such as the user's messages. */
  fetch: PageLoader
  /** Exists for the type checker only. */
  readonly result?: Result
}

/**
 * Importing takes the browser some frames, even for a module that it has. A page that was opened before is drawn in
 * the first frame.
 */
export function remembered(load: () => Promise<object>): PageLoader {
  let known: object | undefined
  const remember = (module: object) => {
    known = module
    return module
  }
  return () => known ?? load().then(remember)
}

/** A route of the table: the arguments its page takes and the result that closing it gives. */
export function route<Args = void, Result = void>(
  load: () => Promise<object>,
  options: RouteOptions<Args> = {},
): Route<Args, Result> {
  const fetch = remembered(load)
  return { load: fetch, fetch, ...options }
}

/** The application's route table registers itself here, so that `to` knows every name. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface Register {}

type Table = Register extends { routes: infer T } ? T : Record<string, Route<unknown, unknown>>
export type RouteName = keyof Table & string
export type RouteArgs<N extends RouteName> = Table[N] extends Route<infer A, unknown> ? A : never
export type RouteResult<N extends RouteName> = Table[N] extends Route<unknown, infer R> ? R : never

/** A page without arguments is opened by its name alone. */
export type ArgsOf<N extends RouteName> =
  void extends RouteArgs<N> ? [args?: RouteArgs<N>] : [args: RouteArgs<N>]

/** Ties a page's binding to the arguments of its route, or routes, of the table. */
export const definePage = <N extends RouteName = never>(
  page: PageDefinition<[N] extends [never] ? void : RouteArgs<N>>,
): PageDefinition => page as PageDefinition
