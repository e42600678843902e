/*
 * Importing this installs an Android test host into the global scope.
 */
import { installTestHost } from '.'

export const host = installTestHost({ platform: 'android' })
