#pragma once

#include "engine/scene/component.h"
#include "game/profile/map/level_actors.h"

namespace Game {

// Tells the profile, which lies below the levels, whom their events name. A global component.
class LevelActorsComponent : public Engine::Component, public ILevelActors {
 public:
  bool IsMainCharacter(const CharacterComponent* character) const override;
  bool IsRarityContainer(const ChestComponent* container) const override;
};

}  // namespace Game
