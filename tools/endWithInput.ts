/**
 * Arguments of `sh` in front of a command that must not outlive its caller: when the shell's input
 * closes, which even a killed caller causes, the command and all processes it started are ended.
 * Spawn it `detached`, because `kill 0` ends the whole process group.
 */
export const endWithInput = [
  '-c',
  'exec 3<&0; { cat <&3; kill 0; } >/dev/null 2>&1 & exec "$0" "$@"',
]
