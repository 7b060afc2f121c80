#pragma once

#include <memory>
#include <vector>

#include "engine/scene/game_object.h"

namespace Game {

class IInventoryItem;
class WeaponComponent;
class WeaponInstance;

// Makes the objects of weapon items below an anchor, and keeps the list of them.
class WeaponManagerBaseComponent : public Engine::Component {
 public:
  using WeaponItem = std::shared_ptr<WeaponInstance>;
  using WeaponList = std::vector<Engine::Ref<WeaponComponent>>;
  using AddedWeapon = Engine::Task<Engine::Ref<WeaponComponent>>;  // none when it couldn't be made

  Engine::Ref<Engine::GameObject> weapons;  // the anchor: a hand, or a tower's top

  const WeaponList& Weapons() const { return weapons_; }

  // Only makes the object: it is in no list yet.
  virtual AddedWeapon AddEquippable(WeaponItem equipableInstance);
  virtual void RemoveEquippable(const IInventoryItem* instance) { RemoveFrom(weapons_, instance); }

 protected:
  template <class List, class Test>
  static WeaponComponent* FindFirst(const List& list, Test test) {
    for (const auto& weapon : list) {
      if (weapon && test(*weapon)) return weapon.Get();
    }
    return nullptr;
  }
  static WeaponComponent* FindHolding(const WeaponList& list, const IInventoryItem* item);
  static void RemoveFrom(WeaponList& list, const IInventoryItem* item);  // and destroys its object

  WeaponList weapons_;
};

}  // namespace Game
