/*
 * Collects the profile's defence buildings and, once started, loads the ground for them in the
 * background. The ground's key comes from the player's faction; what is spawned for it goes below
 * this object, onto the homebase layer and to its offset.
 */
#include "game/homebase/scene/base_defense_component.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/records/characters/faction_data.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/loading/spawn.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void BaseDefenseComponent::OnStarted() {
  MoreAsync::FireAndForgetTask(LoadArtzone());
}

void BaseDefenseComponent::InitializeListBuildings(const PlayerHomebase& homebase) {
  // Empties the list first, so that another call doesn't enter the buildings twice.
  BaseBaseComponent::InitializeListBuildings(homebase);
  for (const auto& building : homebase.Buildings) {
    if (KindOf(building->Data()) == BuildingKind::Defense) Buildings.push_back(building);
  }
}

Engine::Task<> BaseDefenseComponent::LoadArtzone() {
  const FactionData* faction = FindProfile() ? Profile().Identity.Faction() : nullptr;
  const std::string key =
      faction && !faction->BaseDefenceArtzone().empty() ? faction->BaseDefenceArtzone().front() : "";
  // Tested before Artzone is looked at, so a faction without a ground turns the object off even
  // when Artzone is set.
  if (key.empty()) co_return Object().SetActive(false);

  const Engine::Ref<Engine::GameObject> artzone = co_await SpawnBelow(Artzone.empty() ? key : Artzone, Object());
  // A failed spawn leaves the object active, and the log names the faction's key even if Artzone
  // was used in its place.
  if (!artzone) co_return Engine::Log::Error("Couldn't setup base defense artzone for {0}", key);
  Engine::Log::Information("Was able to load {0}", key);
  GameObjectExtentions::SetLayerRecursively(*artzone, GameLayers::Homebase);
  artzone->Transform.SetLocalPosition(BaseDefenseArtzoneOffset);
}

}  // namespace Game
