/*
 * Watches the latest failures of five user modules. One with NO_PERMISSION makes `isRefused` true,
 * and one with NO_LOGIN opens the login once `signInWhenNeeded` has been called.
 */
import { computed, watch } from 'vue'
import { StatusCode } from '../../core/env'
import { favourites } from '../../pages/user/collect/favourites'
import { myComments } from '../../pages/user/comments/myComments'
import { follows } from '../../pages/user/follow/follows'
import { messages } from '../../pages/user/messages/unreadMessages'
import { myPosts } from '../../pages/user/posts/myPosts'
import { openLogin } from '../signIn'

const failures = [messages, favourites, follows, myPosts, myComments].map(({ failure }) => failure)

export const isRefused = computed(() =>
  failures.some(({ value }) => value?.status === StatusCode.NO_PERMISSION),
)

export const signInWhenNeeded = (): void =>
  failures.forEach((failure) => {
    // The watcher is not immediate: a failure that is already there when it starts opens no login.
    watch(failure, (answer) => answer?.status === StatusCode.NO_LOGIN && openLogin())
  })
