import { configure } from 'mobx'

// Fields change by plain assignment.
configure({ enforceActions: 'never' })
