/*
 * Checks how the view tree places, moves and drops views. Each case applies its operations to a
 * fresh copy of the same small tree and compares the nested ids that remain.
 */
import { describe, expect, it } from 'vitest'
import { createViewTree, type NativeView } from './tree'

/**
 * Differs from the ids of the views, and never shows in an outline, which lists only what stands
 * below the root.
 */
const ROOT = 10

const node = (id: number, pId: number, refId?: number): NativeNode => [
  { id, pId, name: 'View', tagName: 'div', props: { style: {} } },
  refId ? { refId, relativeToRef: -1 } : {},
]

/** The ids as nested lists: `[1, [2, 3]]` is view 1 with the children 2 and 3. */
const outline = ({ children }: NativeView): unknown[] =>
  children.flatMap((view) => (view.children.length ? [view.id, outline(view)] : [view.id]))

describe('the view tree', () => {
  // The start of each case: view 1 holds 2 and 3, and 3 holds 4.
  const create = {
    op: 'create',
    nodes: [node(1, ROOT), node(2, 1), node(3, 1), node(4, 3)],
  } as const

  it.each([
    ['keeps the order of creation', [], [1, [2, 3, [4]]]],
    [
      'places only the top of a new subtree before the reference that all its records carry',
      [{ op: 'create', nodes: [node(5, 1, 3), node(6, 5, 3), node(7, 5, 3)] }],
      [1, [2, 5, [6, 7], 3, [4]]],
    ],
    ['moves before a sibling', [{ op: 'move', nodes: [node(3, 1, 2)] }], [1, [3, [4], 2]]],
    [
      'moves to the end without a reference',
      [{ op: 'move', nodes: [node(2, 1)] }],
      [1, [3, [4], 2]],
    ],
    [
      'drops what stands below a deleted view, and what comes for it later',
      [
        { op: 'delete', nodes: [node(3, 1)] },
        { op: 'create', nodes: [node(5, 4)] },
        { op: 'update', nodes: [node(4, 3)] },
      ],
      [1, [2]],
    ],
  ] as const)('%s', (_, ops, expected) => {
    const tree = createViewTree(ROOT)
    // Copying the nodes turns the readonly lists of `as const` into plain arrays.
    for (const op of [create, ...ops]) tree.apply({ ...op, nodes: [...op.nodes] })
    expect(outline(tree.root)).toEqual(expected)
  })
})
