// White blocks over a skeleton's gray box, which is 614 units wide. What stays gray is the content.

const block = (left: number, top: number, width: number, height: number) =>
  `left:${left}rpx; top:${top}rpx; width:${width}rpx; height:${height}rpx;`

const across = (top: number, height: number) => block(0, top, 614, height)

/** Leaves three columns of this width standing, from `top` on. */
function gaps(top: number, height: number, width: number) {
  const side = (614 / 3 - width) / 2
  const edges = [0, 1, 2, 3].map((third) => (614 * third) / 3)
  return edges.map((edge) => {
    const [left, right] = [Math.max(edge - side, 0), Math.min(edge + side, 614)].map(Math.round)
    return block(left, top, right - left, height)
  })
}

/** Leaves a title's bar. */
export const mineSkeletonHeader = [across(0, 16), block(160, 16, 454, 50), across(64, 18)]

/** Icons above two lines. */
export const mineAssetInnerSkeleton = [
  across(0, 24),
  ...gaps(24, 56, 56),
  across(80, 20),
  ...gaps(100, 80, 120),
  across(132, 20),
  across(180, 30),
]

/** Two lines of tiles. */
export const mineServiceInnerSkeleton = [
  across(0, 24),
  ...gaps(24, 200, 120),
  across(104, 40),
  across(224, 36),
]
