/*
 * Mounts each skeleton alone and checks the heights of its gray boxes and the first white block on
 * each.
 */
import { expect, test } from 'vitest'
import { host } from '@/host/test/ios'
import { showAlone } from '@/tools/checks/fixtures/feed'
import CSkeletonAnalysis from './c-skeleton-analysis.vue'
import CSkeletonService from './c-skeleton-service.vue'
import CSkeletonWrapColumn from './c-skeleton-wrap-column.vue'

test.each([
  ['columns', CSkeletonWrapColumn, [146, 160]],
  ['analysis', CSkeletonAnalysis, [105]],
  ['tools', CSkeletonService, [130]],
])(
  'the skeleton of the %s is gray boxes with white blocks on them',
  async (_, skeleton, heights) => {
    await showAlone(skeleton, {})
    // Black at an alpha of 8 in 255, which tells the gray boxes from the white blocks.
    const boxes = host.findAll(({ props }) => props.style.backgroundColor === 0x08000000)
    expect(boxes.map(({ props }) => props.style.height)).toEqual(heights)
    for (const { children } of boxes) {
      // The first block spans the box: 614 design units are 307 here.
      expect(children[0].props.style).toMatchObject({
        position: 'absolute',
        backgroundColor: 0xffffffff,
        width: 307,
      })
    }
  },
)
