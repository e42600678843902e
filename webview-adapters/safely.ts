/** The step with its errors kept from the page, which never asked for our script. */
export function safely(tag: string, step: () => void): () => void {
  return () => {
    try {
      step()
    } catch (error) {
      console.error(tag, error)
    }
  }
}
