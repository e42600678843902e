// The toolbox without a framework and without a host: its page hands in what reaches outside, and
// decides when the servers are asked and when their answers are shown.
import { readBanner, readCache, readCatalogue, slideAsTool } from './contents'
import { createLayout, type LayoutOptions } from './layout'
import { KEYS, STAT } from './names'
import { createToolOpener, type ToolHost } from './open-tool'
import { mergeLatestTools, readLatestTools, type ToolMatch } from './recent'
import type { BannerRecord, BannerTool, CatalogueAnswer } from './records'
import type { ToolboxStore, ToolCategory, ToolItem } from './records'

interface ToolboxOptions extends LayoutOptions, ToolHost {
  /** For a start without a stored catalogue. */
  builtIn(): ToolCategory[]
  /** Whether a recent tool gives way to the one that was opened. */
  isReplaced: ToolMatch
  writeLatestTools(tools: ToolItem[]): void
  report(name: string, fields: Record<string, unknown>): void
  /** Tells the exposure observer. */
  reportScroll(scrollTop: number): void
  goBack(): void
  share(): void
  discuss(): void
}

export function createToolbox(store: ToolboxStore, options: ToolboxOptions) {
  const { report, storage } = options
  const layout = createLayout(store, options)
  const openTool = createToolOpener(options)
  /** Opened since the last hide. The row of recent tools doesn't change under the finger. */
  const pendingList: ToolItem[] = []

  function open(tool: ToolItem) {
    openTool(tool, () => pendingList.push({ ...tool })).catch(options.onError)
  }

  function showCatalogue(catalogue: ToolCategory[]) {
    if (!catalogue.length) return
    store.miniProgramList = catalogue
    store.tabs = catalogue.map(({ open_tool_first_name }) => ({
      tool_type_id: 0,
      tool_type_name: open_tool_first_name,
      tool_type_seq: 0,
    }))
    store.chosenIndex = Math.min(store.chosenIndex, catalogue.length - 1)
    layout.setCardCount(catalogue.length)
  }

  function showBanner(records?: BannerRecord[]) {
    const slides = readBanner(records)
    if (store.latestSilerDataSource.length && !slides.length) layout.forgetTabTop()
    store.latestSilerDataSource = slides
  }

  return {
    /** Shows the catalogue and the banner that the last start has stored. */
    startFromCaches() {
      const stored = readCatalogue(readCache(storage.getItem(KEYS.catalogue)))
      if (stored.length) layout.restore(stored.length)
      showCatalogue(stored.length ? stored : options.builtIn())
      showBanner(readCache(storage.getItem(KEYS.banner)))
    },

    /** Stores an answer for the next start, unless it is empty; answers its categories. */
    keepCatalogue(answer?: CatalogueAnswer) {
      const catalogue = readCatalogue(answer)
      if (catalogue.length) storage.setItem(KEYS.catalogue, JSON.stringify(answer))
      return catalogue
    },
    showCatalogue,

    keepBanner(records?: BannerRecord[]) {
      storage.setItem(KEYS.banner, records?.length ? JSON.stringify(records) : '')
    },
    showBanner,

    /** Takes the list as the host's storage answers it. */
    showLatestTools(stored: unknown) {
      const tools = readLatestTools(stored)
      if (tools.length) store.latestUseMiniProgramList = tools
    },

    show: () => layout.setVisible(true),

    hide() {
      layout.setVisible(false)
      if (!pendingList.length) return
      const listed = store.latestUseMiniProgramList.map((tool) => ({ ...tool }))
      const tools = mergeLatestTools(listed, pendingList.splice(0), options.isReplaced)
      // First, while they are plain records.
      options.writeLatestTools(tools)
      store.latestUseMiniProgramList = tools
    },

    /** For the events of the screen. */
    listeners: {
      ...layout.listeners,
      onTitleBackClick: () => options.goBack(),
      onTitleShareClick() {
        report(STAT.share, {})
        options.share()
      },
      onHandleSliderClick(slide: BannerTool, index: number) {
        report(STAT.banner, { v1: index, v2: slide.tool_name })
        open(slideAsTool(slide))
      },
      onLatestUseItemClick(tool: ToolItem) {
        report(STAT.recent, { v1: tool.tool_name })
        open(tool)
      },
      onTabClick({ tabName, index }: { tabName: string; index: number }) {
        report(STAT.tabs, { v1: tabName })
        layout.scrollToCard(index)
      },
      onCardItemClick(category: string, tool: ToolItem) {
        report(STAT.tool, { v1: category, v2: tool.tool_name })
        open(tool)
      },
      onHandleDiscussClick() {
        report(STAT.discuss, {})
        options.discuss()
      },
      onScroll(offset: number) {
        options.reportScroll(offset)
        layout.follow(offset)
      },
    },
  }
}
