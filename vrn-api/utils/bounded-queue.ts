/** First in, first out, with room for so many items. */
export class BoundedQueue<T> {
  private queue: T[] = []

  constructor(readonly capacity = Infinity) {}

  enqueue(item: T) {
    if (this.isFull()) throw new Error('Queue has reached max capacity, unable to enqueue any more')
    this.queue.push(item)
  }

  dequeue() {
    if (this.isEmpty()) console.warn('Queue is empty, unable to dequeue any more')
    return this.queue.shift()
  }

  empty() {
    this.queue = []
  }

  getQueueData = () => this.queue
  size = () => this.queue.length
  isEmpty = () => !this.size()
  isFull = () => this.size() >= this.capacity
}

const BATCH_SIZE = 8

const qvsQueue = new BoundedQueue<object>()

/** The reports that wait to be sent. */
export const QvsQueueStore = {
  getQvsQueue: () => qvsQueue,

  /** Takes the oldest of them out as one batch. */
  constructReportQueue(count = BATCH_SIZE) {
    const batch = new BoundedQueue<object>(Math.min(count, BATCH_SIZE))
    while (!batch.isFull() && !qvsQueue.isEmpty()) batch.enqueue(qvsQueue.dequeue()!)
    return batch
  },
}
