/*
 * Calls `Apis.userLoginLogout()` once, as soon as the module is loaded.
 */
import { Apis } from './app/api/Apis'

Apis.userLoginLogout()
