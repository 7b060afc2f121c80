#include "engine/device/screen.h"

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<bool> isKeptAwake;

bool Screen::IsKeptAwake() {
  return *isKeptAwake;
}
void Screen::KeepAwake() {
  *isKeptAwake = true;
}

}  // namespace Engine
