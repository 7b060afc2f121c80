/*
 * Opens a buried spot. Reveal either raises one object picked from ItemBurried or drops loot,
 * which SetLoot may have drawn beforehand and which is otherwise drawn at that moment. Then the
 * spot takes on its dug look, and with AutoUse the digger goes on to use what lies there. Both
 * ways share shouldOpenChest: whichever brings out loot or a character clears it, and the last
 * step is skipped.
 */
#include "game/levels/collectibles/shovel_items_component.h"

#include "game/characters/character/character_component.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/loading/spawn.h"

namespace Game {

void ShovelItemsComponent::SetLoot(const std::string& lootTable) {
  const auto group = MetaData().Loot.LoadTable(lootTable);
  // A table that isn't found leaves an empty list, not an unset one, so Reveal doesn't draw again.
  LootItems = group ? MetaData().Loot.DrawFromLootTables(*group) : LootList();
}

Engine::Task<> ShovelItemsComponent::Reveal(Engine::Ref<CharacterComponent> character, bool AutoUse) {
  if (shouldUseItemBurried) {
    co_await RaiseBuriedObject();
  } else {
    if (!LootItems) SetLoot(DefaultLootTable);
    // With nothing to drop the spot keeps its closed look and its icon.
    if (LootItems->empty()) co_return;
    co_await DropLoot(*LootItems);
  }
  ShowAsDug();
  if (!shouldOpenChest || !AutoUse) co_return;

  co_await Engine::NextFrame{};  // what has come out is a target once it has started
  // The digger may have vanished during the waits above.
  if (!character) co_return;
  character->UpdateTargets();
  character->UseInteract(/*forceInteract=*/true);
}

Engine::Task<> ShovelItemsComponent::DropLoot(LootList loot) {
  // Loot hangs below the topmost ancestor, not below the spot.
  Engine::GameObject* root = &Object();
  while (root->Parent()) root = root->Parent();
  const Engine::Vector3 groundPosition = SpawningPoint().Transform.Position() + offsetY * Engine::up;
  for (const auto& [item, quantity] : loot) {
    const auto dropped = co_await SpawnBelow(item->CollectiblePrefab(), root);
    // An item that can't be spawned is skipped; the others still drop.
    if (!dropped) continue;
    dropped->Transform.SetPosition(groundPosition);
    if (auto* collectible = dropped->Get<CollectibleComponent>()) collectible->Fill(item->ID(), quantity);
    shouldOpenChest = false;
  }
}

Engine::Task<> ShovelItemsComponent::RaiseBuriedObject() {
  if (ItemBurried.empty()) co_return;
  const int count = static_cast<int>(ItemBurried.size());
  const int chosen = count == 1 ? 0 : GameRandom::NonDeterministic().Next(0, count);
  const auto found = co_await SpawnBelow(ItemBurried[static_cast<size_t>(chosen)], SpawningPoint());
  if (!found) co_return;
  // A character appears at full size and without the effect, and isn't there to be opened.
  if (found->Get<CharacterComponent>()) {
    shouldOpenChest = false;
    co_return;
  }
  (void)StartRoutine(AnimateVisibility(found));
  co_await PlayVFX(found);
}

Engine::Task<> ShovelItemsComponent::PlayVFX(Engine::Ref<Engine::GameObject> parent) {
  co_await SpawnBelow(VFX, parent);
}

Engine::Routine ShovelItemsComponent::AnimateVisibility(Engine::Ref<Engine::GameObject> item) {
  const Engine::Vector3 finalScale = item->Transform.LocalScale();
  // With nbSteps at 10 the step is 0.1: an object of scale 1 grows for about 10 frames, one of
  // scale 2 for about 20. It grows evenly by its x scale, and the end restores the exact
  // proportions.
  const float step = 1 / static_cast<float>(std::max(1, nbSteps));
  for (float scale = 0; item && scale < finalScale.x; scale += step) {
    item->Transform.SetLocalScale(Engine::Vector3(std::max(scale, 0.001f)));  // colliders need some size
    co_await Engine::NextFrame{};
  }
  if (item) item->Transform.SetLocalScale(finalScale);
}

void ShovelItemsComponent::ShowAsDug() {
  if (Close) Close->SetActive(false);
  if (Open && !shouldHideOnlyTheClose) Open->SetActive(true);
  if (IconHolder) Engine::Destroy(*IconHolder);
}

}  // namespace Game
