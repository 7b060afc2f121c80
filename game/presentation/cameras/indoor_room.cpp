/*
 * Finds an active room around a place, measured on the ground plane, so height doesn't matter.
 */
#include "game/presentation/cameras/indoor_room.h"

#include "engine/base/find.h"

namespace Game {

const IndoorRoom* IndoorRoom::Around(Engine::Vector3 place) {
  return Engine::FirstOrNone(AllActive(), [&](const IndoorRoom* room) {
    const Engine::Vector3 away = room->Object().Transform.Position() - place;
    // The default Reach of 5.6 accepts anything nearer than 6.6.
    return glm::length(Engine::Vector2(away.x, away.z)) < room->Reach + 1;
  });
}

}  // namespace Game
