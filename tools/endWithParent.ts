/**
 * Arguments of `sh`, to be followed by a command that must not outlive the process that starts it.
 * When that process ends, even if it is killed, the shell's input closes. The shell then ends the
 * command and its child processes. Spawn it `detached`, or `kill 0` would end the caller as well.
 */
export const endWithParent = [
  '-c',
  'exec 3<&0; { cat <&3; kill 0; } >/dev/null 2>&1 & exec "$0" "$@"',
]
