#pragma once

#include "game/weapons/gear/player_gear_combiner_component.h"

namespace Game {

// Dresses the character that menus show. From Init on it is the player, until it is told to wear something else.
class CharacterGearPreviewComponent : public PlayerGearCombinerComponent {
 public:
  void SetEquipedGear(const Items& equippedGears);  // exactly these
  void ClearEquiped();

 private:
  void ProcessBone(const Engine::SkinnedRenderer& source, Engine::SkinnedRenderer& target) override;
  Engine::SkinnedRenderer& FindSMR(const std::string& name) override;
};

}  // namespace Game
