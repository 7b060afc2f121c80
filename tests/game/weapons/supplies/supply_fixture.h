/*
 * Gives tests a profile with nothing in it, a carrier to act with, and ways to count what ended up
 * in the backpack or on the ground. The helpers work on the one global Profile(), so the fixture's
 * constructor clears it before a test body runs. A test then fills the backpack through Give,
 * spawns a character through SpawnCarrier and compares the results of Carried and OnTheGround with
 * what it expects.
 */
#pragma once

#include "engine/render/renderers/skinned_renderer.h"
#include "fight_fixture.h"
#include "game/characters/character/character_component.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/backpack/player_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/gear/character_gear_combiner_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"

namespace Game {

inline void EmptyTheProfile() {
  for (const auto& inventory : Profile().Inventories.Backpack) inventory->Empty();
  Profile().Inventories.EquippedGears->Empty();
}

// Sums over the backpack's inventories, so an item split between several of them is counted whole.
// An id found in none gives 0.
inline int Carried(const std::string& id) {
  int quantity = 0;
  for (const auto& inventory : Profile().Inventories.Backpack) quantity += inventory->GetQuantityByItemID(id);
  return quantity;
}

// "Wood 7", sorted
inline std::vector<std::string> OnTheGround() {
  std::vector<std::string> lying;
  for (const auto* each : Engine::Scenes::FindAll<CollectibleComponent>()) {
    // Piles are not merged: two lots of the same item stay two entries, while emptied collectibles
    // are left out.
    if (each->Quantity > 0) lying.push_back(each->ItemID + " " + std::to_string(each->Quantity));
  }
  // The order is that of text, not of numbers, so "Wood 10" comes before "Wood 7".
  std::ranges::sort(lying);
  return lying;
}

inline Engine::GameObject& Make(const std::string& address, Engine::Vector3 position) {
  return Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address), position);
}

// Reads the first skinned mesh without a check, so the character's gear must already be combined.
// The pointer owns nothing and serves for comparing identity.
inline const Engine::Mesh* HeadOf(const CharacterComponent& character) {
  return character.CharacterGearCombinerComponent->SkinnedMeshes()[0]->Mesh().get();
}

// A player who carries nothing.
class SupplyFixture : public FightFixture {
 protected:
  using Lying = std::vector<std::string>;

  SupplyFixture() { EmptyTheProfile(); }

  static Item Give(const std::string& id, int quantity = 1) {
    // An empty result means that nothing was turned away. The item is then looked up by its ID, so
    // the caller gets what the backpack holds.
    EXPECT_TRUE(Profile().Stock.TryAddItem(InventoryType::backpack, MakeItem(id, quantity)).empty());
    return Profile().Inventories.GetBackpackItemByID(id);
  }
  static CharacterComponent& SpawnCarrier(Engine::Vector3 position) {
    CharacterComponent& carrier =
        *Engine::Instantiate(*Engine::Template::Unlisted("Carrier", &BuildCarrier), position).Get<CharacterComponent>();
    // The backpack is set up before the entity is prepared, and the frames run last, so the caller
    // receives a carrier that has already been through its first updates.
    carrier.Backpack->Initialized();
    Await(carrier.PrepareEntity(false));
    RunFrames(8);
    return carrier;
  }

 private:
  static void BuildCarrier(Engine::GameObject& root) {
    Characters::AddCharacter<CharacterComponent>(root, {"Drovask", "Stillwalker", TargetClass::Ally});
    root.Add<CharacterBackpackComponent>();
    root.Add<CharacterGearManagerComponent>();
    root.Add<AIConsumableManager>();
  }
};

}  // namespace Game
