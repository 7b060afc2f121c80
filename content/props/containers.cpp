/*
 * Defines the templates of what can be opened for loot. AddChest gives them a common base of prop,
 * interaction and chest component, and returns the component so that each kind can set its own
 * loot, picture or effects afterwards. The chest type is a template parameter, since rarity boxes
 * and backpacks need components of their own.
 */
#include "content/props/looks/looks.h"
#include "content/props/prop.h"
#include "engine/scene/scene.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/chest_component.h"

namespace Game::Props {

template <class Chest>
static Chest& AddChest(Engine::GameObject& root, const std::string& look, const std::string& entityID) {
  auto& lid = AddProp<InteractableComponent>(root, {look, entityID, TargetClass::Chest});
  lid.Radius = 1;
  auto& chest = root.Add<Chest>();
  chest.Interactable = lid;
  chest.LootImage = "2d/Items/Chest";
  return chest;
}

static Engine::Template PlainContainer(const std::string& look, const std::string& entityID, TypeOfLoot type,
                                       const std::string& prefix = {}) {
  // The prefix changes the template's name but not the look: "First" with "Crate" gives
  // "Containers/FirstCrate", drawn as "Crate". The strings are captured by value, because the
  // builder outlives the arguments.
  return {"Containers/" + prefix + look,
          [=](Engine::GameObject& root) { AddChest<ChestComponent>(root, look, entityID).typeOfLoot = type; }};
}

// The rarity names both the look and the template, so two strongboxes of one rarity would share a
// name even with different entity IDs.
static Engine::Template Strongbox(Rarity rarity, const std::string& entityID = "Strongbox") {
  const std::string look = "Strongbox" + ToText(rarity);
  return {"Containers/" + look, [look, entityID](Engine::GameObject& root) {
            auto& chest = AddChest<RarityContainerComponent>(root, look, entityID);
            RarityLooks looks = AddRarityLooks(root);
            chest.typeOfLoot = TypeOfLoot::Chest;
            chest.RarityVFX = std::move(looks.Idle);
            chest.RarityOpenedVFX = std::move(looks.Opened);
            chest.RaritySFX = std::move(looks.Sounds);
          }};
}

// A guest's device knows a chest's row by its template alone, so each ID has templates of its own.
static const Engine::Template containerTemplates[] = {
    PlainContainer("Crate", "Crate", TypeOfLoot::Wood_Box),
    PlainContainer("Barrel", "Crate", TypeOfLoot::Wood_Box),
    PlainContainer("Crate", "FirstCrate", TypeOfLoot::Wood_Box, "First"),
    PlainContainer("Barrel", "FirstCrate", TypeOfLoot::Wood_Box, "First"),
    PlainContainer("Locker", "Locker", TypeOfLoot::Chest),
    Strongbox(Rarity::Common),
    Strongbox(Rarity::Uncommon),
    Strongbox(Rarity::Rare),
    Strongbox(Rarity::Epic),
    Strongbox(Rarity::Legendary, "GreatStrongbox"),
};

static const Engine::Template lostBackpackTemplate("Containers/LostBackpack", [](Engine::GameObject& root) {
  auto& pack = AddChest<VesselLootComponent>(root, "Backpack", "");
  pack.typeOfLoot = TypeOfLoot::Backpack;
  // Replaces the picture that AddChest has set, so it must come after that call.
  pack.LootImage = "2d/Items/Backpack";
});

}  // namespace Game::Props
