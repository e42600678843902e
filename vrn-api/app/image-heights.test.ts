import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { host } from '@/host/test/ios'
import { createApp } from '@/renderer'
import { ImgHeightCache } from './image-heights'

it('gives an image the height of its view once measured, also on the next visit', async () => {
  const view = ref()
  const app = createApp({ render: () => h('p', { ref: view }, 'Banner') })
  app.$start(() => app.mount('#root'))
  await host.start()
  await host.layout(host.find('Banner'), { x: 0, y: 0, width: 300, height: 0 })
  const image = { key: 'k', imgSrc: 'a.png', refObj: view.value, defaultValue: 7 }

  host.lack('ImageLoaderModule.getSize')
  expect(await new ImgHeightCache().getHeight(image)).toBe(7)
  host.answer('ImageLoaderModule.getSize', { width: 900, height: 600 })
  expect(await new ImgHeightCache().getHeight(image)).toBe(200)
  expect(await new ImgHeightCache().getHeight({ ...image, refObj: null })).toBe(200)
})
