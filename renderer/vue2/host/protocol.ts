// The host's older protocol: batches of records, and modules that are called by name.
import type { DravoElement } from '../../core/element'
import { inputEventData } from '../../core/elements/event-data'
import type { ElementComponent } from '../../core/elements/registry'
import { host } from '../../core/host'
import type { NativeOp, Protocol } from '../../core/protocol'
import { translateColor } from '../../core/style/colour'
import { createAnimation, createSequence } from './animations'
import { finishRecord, toDeletion, viewsIn } from './records'
import { callUIFunction, measure } from './ui-functions'

const { platform, screen } = host.device
const isAndroid = platform.OS === 'android'
const isIOS = platform.OS === 'ios'

const { __GLOBAL__: hostGlobal } = globalThis as { __GLOBAL__?: typeof __GLOBAL__ }
/**
 * Ids of this page start after the last one the host reports: 41 makes the first one 42. Without a
 * whole number there, they start at 1.
 */
const lastHostId = Number.isInteger(hostGlobal?.nodeId) ? hostGlobal!.nodeId! : 0

const batches = host.document as unknown as HostBatches

/**
 * Sends the operations in the order given, then closes the batch that `openBatch` began. Creations
 * go as one list on both platforms; for updates and deletions iOS gets a call for each record.
 */
function sendBatch(rootViewId: number, ops: NativeOp[]) {
  try {
    for (const { type, nodes } of ops) {
      // Of each pair only the record goes to this host; the second part is left out.
      const records = nodes.map(([record]) => record as BatchRecord)
      const name = `${type as 'create' | 'update' | 'delete'}Node` as const
      if (type === 'create' || !isIOS) batches[name](rootViewId, records)
      else for (const record of records) batches[name](rootViewId, [record])
    }
  } finally {
    // Also runs when a call above throws, so that a failed operation doesn't leave the batch open.
    batches.endBatch()
  }
}

function readColour(value: unknown) {
  // A variable is the host's to look up.
  if (typeof value === 'string' && value.includes('var(')) return value as never
  // Android gets the colour as a signed 32-bit number: 4278190335 (0xff0000ff) becomes -16776961.
  return isAndroid ? translateColor(value) | 0 : translateColor(value)
}

/**
 * Shared by `input` and `textarea`. With a screen scale of 3, a reported keyboard height of 900
 * reaches the page as 300; a missing or zero height is left as it is.
 */
const field: Partial<ElementComponent> = {
  processEventData(source, params) {
    const event = inputEventData!(source, params)
    // In physical pixels.
    if (event.keyboardHeight) event.keyboardHeight /= screen.scale
    return event
  },
}

/**
 * Copied over the core's `protocol` when the framework module loads, so a field here replaces the
 * core's field of that name.
 */
export const batchProtocol: Protocol = {
  version: '2.16.3',
  firstNodeId: lastHostId + 1,
  elements: {
    ul: { defaultNativeProps: { numberOfRows: (list: DravoElement) => viewsIn(list).length } },
    li: { eventNamesMap: { disappear: 'onDisAppear' } },
    input: field,
    textarea: field,
    dialog: {
      defaultNativeProps: { transparent: true, immersionStatusBar: true, collapsable: false },
    },
  },

  // Needs a `sendBatch` after it, even one without operations, since only that ends the batch.
  openBatch: () => batches.startBatch(),
  sendBatch,
  finishRecord,
  toDeletion,
  movesViews: false,
  listenersAreProps: true,

  inheritedStyles: [],
  shownDisplay: 'block',
  modelProp: isIOS ? 'text' : 'defaultValue',
  readColour,

  callUIFunction,
  measure,

  createAnimation,
  createSequence,
  tellsAnimationEventsOnce: true,
  namesAnimatedTag: false,
  pausesKeptAnimations: false,

  statusBarScale: isAndroid ? screen.scale : 1,
  backKeyStopsAtTaker: true,
}
