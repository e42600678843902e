// Here the host takes the changes of a tick through a scene builder, and calls listeners itself.
import { DRAVO_VIEW_VERSION } from '../core/constants'
import type { DravoElement } from '../core/element'
import { host } from '../core/host'
import { toNativeNode } from '../core/native-node'
import type { NativeOp, Protocol } from '../core/protocol'
import { remember } from '../core/remember'
import { translateColor } from '../core/style/colour'

const toHostEventName = remember((name: string) =>
  name === 'onTouchDown' ? 'touchstart' : name.replace(/^on/, '').toLowerCase(),
)

function sendListeners(scene: HostSceneBuilder, { nodeId, events }: DravoElement) {
  for (const { name, isActive, listener } of events ?? []) {
    const hostName = toHostEventName(name)
    scene.removeEventListener(nodeId, hostName, listener)
    if (isActive) scene.addEventListener(nodeId, hostName, listener)
  }
}

function sendBatch(rootViewId: number, ops: NativeOp[]) {
  const scene = new Dravo.SceneBuilder(rootViewId)
  for (const { type, nodes, listening } of ops) {
    if (type === 'create') scene.create(nodes, true)
    else if (type !== 'listen') scene[type](nodes)
    for (const element of listening) sendListeners(scene, element)
  }
  scene.build()
}

const callUIFunction: Protocol['callUIFunction'] = ({ nodeId }, name, params, callback) =>
  host.document.callUIFunction(nodeId, name, params, callback)

export const sceneProtocol: Protocol = {
  version: DRAVO_VIEW_VERSION,
  firstNodeId: 1,
  elements: {},

  sendBatch,
  toDeletion: (element) => toNativeNode(element, {}),
  movesViews: true,
  listenersAreProps: false,

  inheritedStyles: [
    'color',
    'fontSize',
    'fontWeight',
    'fontFamily',
    'fontStyle',
    'textAlign',
    'lineHeight',
  ],
  flexDirection: 'row',
  shownDisplay: 'flex',
  modelProp: 'value',
  readColour: translateColor,

  callUIFunction,
  measure: callUIFunction,

  createAnimation: (options) => new Dravo.Animation(options),
  createSequence: (steps, repeatCount) =>
    new Dravo.AnimationSet({
      children: steps.map((step) => ({ animationId: step.getId(), follow: true })),
      repeatCount,
    }),
  tellsAnimationEventsOnce: false,
  namesAnimatedTag: true,
  pausesKeptAnimations: true,

  statusBarScale: 1,
  backKeyStopsAtTaker: false,
}
