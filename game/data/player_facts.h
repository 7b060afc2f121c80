#pragma once

#include "engine/base/date.h"
#include "engine/base/handle.h"

namespace Game {

class CategoryData;

// What static data asks about the player. The profile component answers; until there is one, these are the answers of
// an empty profile.
class IPlayerFacts : public virtual Engine::Referable {
 public:
  virtual int HQLevel() const { return 0; }  // of the headquarters
  virtual int GetBuildingLevel(CategoryData* /*subCategory*/) const { return 0; }
  virtual int GetWeaponUnlockLevel(CategoryData* /*subCategory*/) const { return 0; }
  virtual int GetStorageCapacity(CategoryData* subCategory) const;
  virtual Engine::DateTime GetServerTime() const { return Engine::DeviceClock::Utc(); }
};

const IPlayerFacts& PlayerFacts();

}  // namespace Game
