interface PageRecord {
  route?: string
  fullPath?: string
  options?: Record<string, any>
}

interface PageComponent {
  /** What mini programs give the page component. */
  $mp?: { page?: PageRecord & { $page?: PageRecord } }
  $page?: PageRecord
}

/** Where the page of a component stands. */
export function getComponentPage({ $mp, $page }: PageComponent) {
  const scope = $mp?.page
  return {
    path: scope?.route || $page?.route || '',
    fullPath: scope?.$page?.fullPath || $page?.fullPath || '',
    query: scope?.options || $page?.options || {},
  }
}
