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
  /** Sample ids by the placeholder that they replace in paths: "post" for `{post}`. */
  ids: Record<string, string>
  groups: PlaceGroup[]
}

declare global {
  interface Window {
    sandboxSamples: Samples
  }
}

export const samples = window.sandboxSamples
