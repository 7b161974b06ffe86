/*
 * Plays the animation of a like once, as SVG inside the given container. The caller gets the
 * lottie animation back and can stop or destroy it.
 */
import type { AnimationItem } from 'lottie-web'
import lottie from 'lottie-web/build/player/lottie_light'
import {
  likeAnimationBottomDark,
  likeAnimationBottomLight,
  likeAnimationComment,
  likeAnimationPost,
} from '../../assets/likeAnimations'
import type { LikeType } from './types'

/**
 * `bottomLike` has no entry: its drawing depends on `isDark` and is picked in `playLike`.
 */
const drawings: { [type in LikeType]?: object } = {
  topicLike: likeAnimationPost,
  commentLike: likeAnimationComment,
  childCommentLike: likeAnimationComment,
}

export function playLike(
  container: Element,
  type: LikeType,
  isDark: boolean,
  speed: number,
): AnimationItem {
  const animation = lottie.loadAnimation({
    container,
    renderer: 'svg',
    loop: false,
    autoplay: false,
    animationData: drawings[type] ?? (isDark ? likeAnimationBottomDark : likeAnimationBottomLight),
  })
  // Autoplay is off so that the speed is set before playing starts.
  animation.setSpeed(speed)
  animation.play()
  return animation
}
