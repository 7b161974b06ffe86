/*
 * Joins the route arrays of the sibling modules into one flat list, so that whatever serves
 * requests needs a single import. A module's routes take part once its array is spread here; its
 * own order is kept.
 */
import type { Route } from '../call'
import { activityRoutes } from './activities'
import { commentRoutes } from './comments'
import { homeRoutes } from './home'
import { listRoutes } from './lists'
import { mediaRoutes } from './media'
import { inboxRoutes } from './messages'
import { moderationRoutes } from './moderation'
import { peopleRoutes } from './people'
import { postRoutes } from './posts'
import { queueRoutes } from './queues'
import { searchRoutes } from './search'
import { serviceRoutes } from './service'
import { writingRoutes } from './writing'

export const allRoutes: Route[] = [
  ...postRoutes,
  ...commentRoutes,
  ...listRoutes,
  ...homeRoutes,
  ...peopleRoutes,
  ...mediaRoutes,
  ...serviceRoutes,
  ...moderationRoutes,
  ...queueRoutes,
  ...writingRoutes,
  ...searchRoutes,
  ...inboxRoutes,
  ...activityRoutes,
]
