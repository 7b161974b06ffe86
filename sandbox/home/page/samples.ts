import type { PlaceGroup } from '../places'

interface Sample {
  id: string
  name: string
  note?: string
  user?: string
}

export interface Samples {
  posts: Sample[]
  users: Sample[]
  /** Ids by the names that the addresses of places use. */
  ids: Record<string, string>
  groups: PlaceGroup[]
}

declare global {
  interface Window {
    sandboxSamples: Samples
  }
}

export const samples = window.sandboxSamples
