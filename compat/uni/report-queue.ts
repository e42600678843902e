const INTERVAL = 500
const AT_A_TIME = 8

/** Spreads reports over time: a screen full of them would hold up the page's own requests. */
export function createReportQueue() {
  const waiting: unknown[] = []
  let timer: unknown

  return {
    enqueue: (report: unknown) => void waiting.push(report),

    handOut(consume: (report: any) => void) {
      clearInterval(timer)
      timer = setInterval(() => {
        for (const report of waiting.splice(0, AT_A_TIME)) {
          try {
            consume(report)
          } catch (error) {
            console.log(error)
          }
        }
      }, INTERVAL)
    },

    stop() {
      clearInterval(timer)
      waiting.length = 0
    },
  }
}
