/*
 * Drops the values from the last made to the first, including those that a drop makes anew.
 */
#include "engine/base/game_static.h"

namespace Engine {

static LinkedList<GameStaticBase>& Made() {
  static LinkedList<GameStaticBase> made;
  return made;
}

void GameStaticBase::Register() {
  Made().Add(*this);
}

void ResetGameStatics() {
  while (GameStaticBase* last = Made().Back()) {
    last->Leave();
    last->Drop();
  }
}

}  // namespace Engine
