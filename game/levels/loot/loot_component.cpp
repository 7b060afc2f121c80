/*
 * Draws a holder's loot, holds it until it falls and tells the room of changes. SetData and
 * SetLoot keep the source, draw through GenerateLoot and Hold, and let the owner send the source
 * rather than the drawn list, so each peer draws for itself. OnStarted subscribes to the hits, the
 * death or the interaction that will bring the loot down.
 */
#include "game/levels/loot/loot_component.h"

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/online/rooms/network_view.h"
#include "game/characters/health/health_component.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/items/inventories/inventory.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/held_loot.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"

// What a holder has, and when it counts as collected.
namespace Game {

void LootComponent::OnCreated() {
  isHarvestable_ = !Object().Get<CharacterComponent>();
  ReceiveRemoteCalls();
}

void LootComponent::OnStarted() {
  isStarted_ = true;
  if (isHarvestable_) Event::EncounterCompletionEventDispatcher::RaiseHarvestableRegister(this);
  // The flag says that SetLooted came before the start. It is cleared first, because SetLooted
  // does nothing while it is set. Returning here also spares a spent holder the subscriptions and
  // the draw.
  if (std::exchange(isCollected_, false)) return SetLooted();
  if (!spawnInfo_) spawnInfo_ = EncounterSpawnableEntityDataContainer::FindFor(Object());

  auto* interactable = Object().Get<InteractableComponent>();
  // The exact class is compared: an interactable of a derived class gets no subscription, and
  // interactable_ stays null, which IsLooted takes into account.
  if (interactable && typeid(*interactable) == typeid(InteractableComponent)) {
    interactable_ = interactable;
    interactable->Interaction.Subscribe<&LootComponent::OnDropOnInteract>(*this);
  }
  health_ = Object().Get<HealthComponent>();
  if (health_ && LootOnDamage) {
    health_->DeathEvent.Subscribe<&LootComponent::Health_DamageDeathEvent>(*this);
    health_->DamageReceivedEvent.Subscribe<&LootComponent::Health_DamageReceivedEvent>(*this);
  } else if (health_) {
    health_->DeathEvent.Subscribe<&LootComponent::OnDeathEvent>(*this);
  }
  // SetData or SetLoot may have drawn before the start, and another draw would replace that list.
  if (!loot_) GenerateLoot();
}

void LootComponent::SetData(const EncounterSpawnableEntityDataContainer& info, EncounterSpawnableEntityData* record) {
  spawnInfo_ = info;
  record_ = record;
  GenerateLoot();
  if (auto* view = SharedView(); view && view->IsMine()) {
    view->Call<&LootComponent::SetDataRPC>(Engine::CallTarget::OthersBuffered, info.ID, info.Level, info.Rarity,
                                           info.Biome);
  }
}

void LootComponent::SetLoot(const std::string& overrideLootTable) {
  const auto trace = SLog::ScopeTrace(LogCat::Loot, *this);
  if (overrideLootTable.empty()) return;
  overrideLootTable_ = overrideLootTable;
  GenerateLoot();
  // SetLoot is also the remote call itself. The peer that receives it doesn't own the view, so it
  // isn't sent on again.
  if (auto* view = SharedView(); view && view->IsMine()) {
    view->Call<&LootComponent::SetLoot>(Engine::CallTarget::OthersBuffered, overrideLootTable);
  }
}

void LootComponent::GenerateLoot() {
  if (!overrideLootTable_.empty()) return Hold(DrawLootOfTable(overrideLootTable_));
  if (record_) return Hold(MetaData().Loot.GetLoot(*record_));
  // The copy of an enemy was placed by nobody, but may become the owner.
  const auto* own = Object().GetBelow<IEncounterSpawnableEntityInfo>();
  // Its own data with an empty ID serves only when there is no spawnInfo_; otherwise the next line
  // draws from that.
  if (own && (!own->EncounterSpawnableEntityID().empty() || !spawnInfo_)) return Hold(MetaData().Loot.GetLoot(*own));
  if (spawnInfo_) return Hold(MetaData().Loot.GetLoot(*spawnInfo_));
  Engine::Log::Error("[GenerateLoot] Couldn't generate loot missing informations");
  Hold({});
}

void LootComponent::Hold(EntityLoot loot) {
  loot_ = std::move(loot);
  // The amounts spent belong to the former list. Left in place, they would be taken off the new
  // quantities as well.
  currentLootSpent_.clear();
}

bool LootComponent::IsLooted() const {
  // Loot that falls by hits or at death stays in the list, so there the health decides. Gathering
  // by hand empties the list, which the next line looks at.
  if (!interactable_ && health_) return !health_->IsAliveOnServer();
  return loot_ && loot_->Loot.empty();
}

void LootComponent::ReportCollected() {
  // The first call sets the flag, so a last hit and the death that follows it raise one event
  // between them.
  if (!isHarvestable_ || std::exchange(isCollected_, true)) return;
  if (auto* view = SharedView(); view && view->IsMine()) {
    view->Call<&LootComponent::SetLooted>(Engine::CallTarget::OthersBuffered);
  }
  Event::EncounterCompletionEventDispatcher::RaiseHarvestableCollected(this);
}

void LootComponent::StartDissolve() {
  // A second call starts the wait anew instead of leaving two running.
  StopRoutines();
  (void)StartRoutine(Dissolve());
}

Engine::Routine LootComponent::Dissolve() {
  co_await Engine::Seconds(DisableAfterMs / 1000.0);
  if (EnableObjectDeactivation) Object().SetActive(false);
}

std::string LootComponent::GetDebugInfo() const {
  return Engine::Format("Name: {0}\nLootOnDamage: {1}\nnumberOfHit: {2}\nOverride LootTable: {3}", Object().Name,
                        LootOnDamage, numberOfHit_, overrideLootTable_) +
         (loot_ ? ToDebugLines(*loot_) : "");
}

}  // namespace Game
