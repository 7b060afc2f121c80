#pragma once

#include "engine/base/date.h"
#include "engine/base/handle.h"

namespace Game {

class CategoryData;

// What static data asks about a building of the player's base.
class IOwnedBuilding : public virtual Engine::Referable {
 public:
  virtual CategoryData* SubCategory() const = 0;
  virtual int Level() const = 0;
  virtual bool Revealed() const = 0;  // the player has seen it finished
  virtual bool IsBuilding(Engine::DateTime currentTime) const = 0;
};

// What static data asks about the player. The profile component answers; without one, these are the answers of
// an empty profile.
class IPlayerFacts : public virtual Engine::Referable {
 public:
  virtual int HQLevel() const { return 0; }  // of the headquarters
  virtual int GetBuildingLevel(CategoryData* /*subCategory*/) const { return 0; }
  virtual int GetBuildingCount(CategoryData* /*subCategory*/) const { return 0; }  // unfinished ones too
  virtual const IOwnedBuilding* FindBuilding(CategoryData* /*subCategory*/) const { return nullptr; }  // the first one
  virtual int GetWeaponUnlockLevel(CategoryData* /*subCategory*/) const { return 0; }
  virtual int GetStorageCapacity(CategoryData* subCategory) const;
  virtual bool UnlocksAllBuildings() const { return false; }  // a setting of the debug menu
  virtual Engine::DateTime GetServerTime() const { return Engine::DeviceClock::Utc(); }
};

const IPlayerFacts& PlayerFacts();

}  // namespace Game
