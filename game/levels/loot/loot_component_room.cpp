/*
 * Shares a holder's state with the peers of a room and makes the collectibles. Without a
 * SharedView, InstantiateLoot loads the template and makes the object on this machine. With one,
 * only the owner of the holder acts, and the master makes the room object, either at once or when
 * the owner calls him. ReceiveRemoteCalls binds these calls when the component is created;
 * SetDataRPC and SetLooted repeat the owner's setup and the collecting on the other copies.
 */
#include <cmath>

#include "engine/base/log.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/loading/asset_loader.h"

// Who makes the collectibles, and what the copies of a holder hear.
namespace Game {

static Engine::NetworkView* ViewOfHolder(const Engine::GameObject& holder) {
  auto* own = holder.Get<Engine::NetworkView>();
  return own || !holder.Parent() ? own : holder.Parent()->Get<Engine::NetworkView>();
}

Engine::NetworkView* LootComponent::SharedView() const {
  Engine::NetworkView* view = ViewOfHolder(Object());
  // A view without a client counts as none, which sends InstantiateLoot the local way.
  return view && view->Client() ? view : nullptr;
}

void LootComponent::ReceiveRemoteCalls() {
  // Takes the view as it is instead of asking SharedView, so the calls are bound even if there is
  // no client yet.
  Engine::NetworkView* view = ViewOfHolder(Object());
  if (!view) return;
  view->Receive<&LootComponent::SetDataRPC>("SetDataRPC", *this, Engine::CallFrom::Owner);
  view->Receive<&LootComponent::SetLoot>("SetLoot", *this, Engine::CallFrom::Owner);
  view->Receive<&LootComponent::SetLooted>("SetLooted", *this, Engine::CallFrom::Owner);
  view->Receive<&LootComponent::InstantiateNetworkLook>("InstantiateNetworkLook", *this, Engine::CallFrom::Owner);
}

void LootComponent::SetDataRPC(const std::string& id, int level, Rarity rarity, BiomeType biome) {
  // The numbers come from another peer. One that names no rarity or biome is turned away before
  // anything is changed.
  const bool isKnown = Engine::NamesOf<Rarity>().NameOf(static_cast<int>(rarity)) &&
                       Engine::NamesOf<BiomeType>().NameOf(static_cast<int>(biome));
  if (!isKnown) return;
  spawnInfo_.emplace();
  spawnInfo_->ID = id;
  spawnInfo_->Level = level;
  spawnInfo_->Rarity = rarity;
  spawnInfo_->Biome = biome;
  const std::vector<EncounterSpawnableEntityData*> records = MetaData().Encounters.GetEncountersType(id, biome, rarity);
  // The first match is taken. Without one the pointer must become null, or GenerateLoot would go
  // on drawing from an earlier record.
  record_ = records.empty() ? nullptr : records.front();
  GenerateLoot();
}

// For who hasn't seen it happen, as he has joined later: nothing is left to harvest, and it counts for his goal too.
void LootComponent::SetLooted() {
  // Too early to report, since OnStarted has yet to register the harvestable. It finds the flag
  // afterwards and calls this method again.
  if (!isStarted_) {
    isCollected_ = true;
    return;
  }
  // This peer has seen the end for itself and reported it, so its own course goes on undisturbed.
  if (isCollected_) return;
  ReportCollected();
  Hold({});
  if (auto* target = Object().Get<TargetableComponent>()) target->UnregisterTarget();
  if (EnableObjectDeactivation && !Object().Get<BreakableComponent>()) Object().SetActive(false);
}

// It belongs to the scene: the holder may be gone before the template is there.
static Engine::Task<> DropLootLocally(Engine::Ref<Engine::Scene> scene, std::string collectiblePath,
                                      Engine::Vector3 groundPosition, std::string id, int quantity) {
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(collectiblePath);
  // The scene may have ended during the load, and then nothing is made. The parameters are copies
  // because the caller and its references may be gone by now.
  if (!scene) co_return;
  auto* collectible = found ? Engine::Instantiate(*found, groundPosition).Get<CollectibleComponent>() : nullptr;
  if (!collectible) co_return Engine::Log::Error("[LoadLoot - Offline] Can't get collectible: {0}", collectiblePath);
  collectible->Fill(std::move(id), quantity);
}

void LootComponent::InstantiateLoot(const ILootableItem& item, int quantity, Engine::Vector3 groundPosition) {
  const std::string& path = item.CollectiblePrefab();
  Engine::NetworkView* view = SharedView();
  if (!view) {
    return MoreAsync::FireAndForgetTask(DropLootLocally(Object().Scene(), path, groundPosition, item.ID(), quantity));
  }
  // Hits and deaths are handled on the other copies too. Without this line each of them would ask
  // for its own collectibles.
  if (!view->IsMine()) return;
  if (view->Client()->IsMaster()) return InstantiateNetworkLook(path, groundPosition, item.ID(), quantity);
  // An owner who isn't the master asks the others; on all but the master InstantiateNetworkLook
  // returns at once.
  view->Call<&LootComponent::InstantiateNetworkLook>(Engine::CallTarget::Others, path, groundPosition, item.ID(),
                                                     quantity);
}

// What a peer names is believed only as far as the tables agree.
void LootComponent::InstantiateNetworkLook(const std::string& collectiblePath, Engine::Vector3 groundPosition,
                                           const std::string& id, int lootItemValue) {
  const Engine::NetworkView* view = SharedView();
  if (!view || !view->Client()->IsMaster()) return;
  const auto* item = MetaData().Database.GetObjectAs<UsableItemData>(id);
  // The path must be the one the item's own row gives, and the quantity at least 1. A NaN or
  // infinite coordinate makes the length non-finite, so one test covers all three.
  const bool isPossible = item && item->CollectiblePrefab() == collectiblePath && lootItemValue >= 1 &&
                          std::isfinite(glm::length(groundPosition));
  Engine::GameObject* made =
      isPossible ? view->Client()->Objects().InstantiateRoomObject(collectiblePath, groundPosition) : nullptr;
  auto* collectible = made ? made->Get<CollectibleComponent>() : nullptr;
  // Reached alike by a refused request, a failed creation and an object without a
  // CollectibleComponent.
  if (!collectible) {
    return Engine::Log::Error("[LoadLoot - Online] Can't instantiate collectible: {0}", collectiblePath);
  }
  collectible->Fill(id, lootItemValue);
}

}  // namespace Game
