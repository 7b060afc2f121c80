/*
 * Stocks a practice room with three fixed spots and a row of nine pickups, placed as children of
 * the object that AddGymSupplies is given. The spots appear when the component is created, while
 * the row waits in a routine until the player's profile has loaded. That routine also listens to
 * the backpack, so that a consumable is equipped as soon as it is inserted.
 */
#include "content/characters/gym_supplies.h"

#include "engine/assets/catalogue.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/profile/player_profile_component.h"

namespace Game::Characters {
namespace {

Engine::GameObject& PutInGym(std::string_view address, Engine::Vector3 position, Engine::GameObject& root) {
  return Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address), position, Engine::noRotation, &root);
}

class GymSupplies final : public Engine::Component {
  void OnCreated() override {
    PutInGym("Spots/BuriedLoot", {2, 0, -3.5}, Object()).Name = "Mound";
    PutInGym("Spots/ColdFire", {-2.5, 0, -3.5}, Object()).Name = "ColdFire";
    PutInGym("Spots/RopeClimb", {9, 0, 3}, Object());
  }
  void OnStarted() override { (void)StartRoutine(LayOut()); }

  Engine::Routine LayOut() {
    while (!FindProfile() || !Profile().IsLoaded) co_await Engine::NextFrame{};
    // Subscribed before the row is laid, so that no pickup from it goes by unnoticed.
    Profile().onBackpackInsertItem.Subscribe(*this, [](auto item, auto) {
      if (item->ItemType() == EItemType::Consumable) Profile().EquipConsumable(item);
    });
    Engine::Vector3 place{-10, 0, -7};
    for (const char* id : {"WardenHelm_01", "WardenCoat_01", "WardenGreaves_01", "HealthPack_01", "FireFlask_01",
                           "JawTrap_01", "Shovel_01", "Torch_01", "Rope_01"}) {
      const UsableItemData& item = *MetaData().GetItemByID(id);
      PutInGym(item.CollectiblePrefab(), place, Object()).Get<CollectibleComponent>()->Fill(id, item.MaximumStack());
      // Nine items take eight steps of 2.5 between them, so the row runs from x = -10 to x = 10.
      place.x += 2.5f;
    }
  }
};

}  // namespace

void AddGymSupplies(Engine::GameObject& root) {
  root.Add<GymSupplies>();
}

}  // namespace Game::Characters
