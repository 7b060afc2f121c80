#pragma once

#include "game/data/records/items/item_data.h"

namespace Game {

// One level of a weapon's blueprint, which the player researches in the armory.
class ResearchData : public CraftableItemData, public virtual IXPValue {
 public:
  int ArmoryLevel() const { return armoryLevel_; }  // that the armory needs
  int XPGain() const override { return xpGain_; }

  static void Describe(Engine::ClassDescription<ResearchData>& about);

 private:
  int armoryLevel_ = 0;
  int xpGain_ = 0;
};

// An entry of the research menu.
struct ResearchItemData {
  ResearchData* Research = nullptr;
  bool HasHQLevel = false;      // the player's headquarters are high enough
  bool HasArmoryLevel = false;  // and so is the armory
};

}  // namespace Game
