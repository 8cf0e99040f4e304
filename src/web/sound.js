// A browser lets a page be heard only once somebody has touched it, on phones when the finger leaves; and a page that nobody sees
// is to be silent.
function listen() {
  const sound = Module.SDL2?.audioContext;
  if (sound && sound.state !== "closed")
    (document.hidden ? sound.suspend() : sound.resume()).catch(() => {}); // too early: the next touch tries again
}

for (const touch of ["pointerup", "touchend", "keydown", "visibilitychange"])
  document.addEventListener(touch, listen, true);
