import { observable, untracked } from 'mobx'
import { Scope, type Type } from './Scope'

/**
 * The life of the signed-in account, between the pages' and the process's. What is registered here is made anew for
 * each person, nobody included, and ends when they sign out or somebody else signs in. Whoever lives longer than that,
 * as the tabs do, looks it up each time (`get cart() { return find(Cart) }`); views and reactions hear of the change.
 */
export class Account extends Scope {
  /** The id of who is signed in; "" for nobody. */
  @observable accessor person = ''

  constructor(parent: Scope) {
    super('account', parent)
    // The screen has been drawn already, so objects that are made now needn't wait for it.
    this.ready()
  }

  override find<T>(type: Type<T>): T {
    void this.person
    // An object may read observable values while it is made. Whoever looks it up mustn't depend on those values.
    return untracked(() => super.find(type))
  }

  change(person: string) {
    if (person === this.person) return
    this.restart()
    this.person = person
  }
}
