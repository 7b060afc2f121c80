#pragma once

#include "engine/base/date.h"
#include "engine/base/handle.h"

namespace Game {

class CategoryData;
class UsableItemData;

// What static data asks about an item that the player owns.
class IOwnedItem : public virtual Engine::Referable {
 public:
  virtual UsableItemData* Data() const = 0;      // while the item is upgraded, still that of the level before
  virtual UsableItemData* NextData() const = 0;  // none at the last level
  virtual int Level() const = 0;
};

// And about a building of the player's base.
class IOwnedBuilding : public virtual Engine::Referable {
 public:
  virtual CategoryData* SubCategory() const = 0;
  virtual int Level() const = 0;
  virtual bool Revealed() const = 0;  // the player has seen it finished
  virtual bool IsBuilding(Engine::DateTime currentTime) const = 0;
};

// What static data asks about the player. The profile component answers; until there is one, these are the answers of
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
