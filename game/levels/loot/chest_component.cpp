/*
 * Fills a chest, opens it and remembers that it was opened. At its start a chest is either
 * restored from an inventory kept earlier or given a new one, which UpdateChestContent fills with
 * drawn loot and quest items. InteractWithChest then starts a ChestTrade and, at the first
 * opening, keeps the inventory for a later return; CloseChest ends the trade. The vessel variant
 * goes the same way, but with the inventory of lost things from the profile.
 */
#include "game/levels/loot/chest_component.h"

#include "engine/animation/simple_animation.h"
#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/online/rooms/room_client.h"
#include "game/characters/character/character_component.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/items/inventories/inventory.h"
#include "game/items/loot/loot_tables.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/held_loot.h"
#include "game/levels/played_encounter.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/quests/quest_manager.h"

namespace Game {

// A capacity below 1 from the tables counts as not set and gives 6 slots.
static int DefaultChestCapacity() {
  constexpr int fallback = 6;
  const int capacity = MetaData().Encounters.GetLootChestDefaultSlotCapacity();
  return capacity >= 1 ? capacity : fallback;
}

// Empty unless an event has brought this place.
static std::string EventOfPlace() {
  const auto encounter = PlayedEncounter();
  return encounter ? encounter->EventID : "";
}

void ChestComponent::OnStarted() {
  if (Interactable) Interactable->Interaction.Subscribe<&ChestComponent::OnInteractWithChest>(*this);
  if (SpawnedAs.ID.empty()) SpawnedAs = EncounterSpawnableEntityDataContainer::FindFor(Object()).value_or(SpawnedAs);
  // A chest kept for the event of this place returns here before it is registered, so it raises
  // neither the register nor the collected event.
  if (HoldsLoot()) inventory_ = Profile().Places.EventChests.Find(EventOfPlace(), Position());
  if (inventory_) return ShowAsOpened();

  // Must come before the lookup below, which may report the same chest as collected at once:
  // listeners hear of a container before they hear that it is done.
  if (HoldsLoot()) Event::EncounterCompletionEventDispatcher::RaiseContainerRegister(this);
  inventory_ = Profile().Outing.Fights.FindOpenedChest(Engine::RoomClient::Main().RoomName(), Position());
  if (inventory_) {
    ShowAsOpened();
    return Event::EncounterCompletionEventDispatcher::RaiseContainerCollected(this);
  }
  inventory_ = MakeInventory();
  UpdateChestContent();
}

// For who has opened it, and has come back.
void ChestComponent::ShowAsOpened() {
  wasChestOpened_ = true;
  if (VFXInteractable) Engine::Destroy(*VFXInteractable);
  if (auto* lid = Object().GetBelow<Engine::SimpleAnimation>()) lid->Play();
}

std::shared_ptr<Inventory> ChestComponent::MakeInventory() const {
  const int capacity = OverrideNumberOfSlot != -1 ? OverrideNumberOfSlot : DefaultChestCapacity();
  auto inventory = std::make_shared<Game::Inventory>(capacity, capacity);
  inventory->Type = InventoryType::chest;
  return inventory;
}

// Before the start there is no inventory, so the name is only stored and the first filling uses
// it. Later only a changed name draws again, and an empty one leaves the content as it is.
void ChestComponent::SetLootTableName(const std::string& name) {
  if (std::exchange(lootTableName_, name) != name && inventory_) OverrideLootTable(name);
}

// A chest that has been opened keeps its content, so nothing changes under the player's hands.
void ChestComponent::OverrideLootTable(const std::string& overrideLootTable) {
  if (overrideLootTable.empty() || wasChestOpened_) return;
  loot_ = DrawLootOfTable(overrideLootTable);
  UpdateChestContent();
}

void ChestComponent::UpdateChestContent() {
  if (!inventory_) return;
  inventory_->Empty();
  // The draw stays in loot_, so a repeated call puts the same loot back; only the quest items are
  // rolled again. OverrideLootTable replaces loot_ beforehand to get other content.
  if (!loot_) loot_ = lootTableName_.empty() ? MetaData().Loot.GetLoot(*this) : DrawLootOfTable(lootTableName_);
  for (const auto& [item, quantity] : loot_->Loot) {
    if (Add(*item, quantity)) continue;
    Engine::Log::Error("[{0}] can NOT create item: [{1}] quantity: [{2}]", Engine::ShortTypeName(typeid(*this)),
                       item->ID(), quantity);
  }
  AddQuestItems();
}

void ChestComponent::AddQuestItems() {
  if (!FindQuests()) return;
  for (const auto& [item, need] : Quests().GetQuestItemsNeeded()) {
    const int chance = need.at(0), quantity = need.at(1);
    // The chance is in percent: with 30, a roll of 30 adds the item and a roll of 31 skips it. The
    // error below is thus reached only when the roll succeeded and no item could be made.
    if (chance < GameRandom::NonDeterministic().Next(1, 100) || Add(*item, quantity)) continue;
    Engine::Log::Error("[{0}] can NOT create quest item: [{1}] quantity: [{2}]", Engine::ShortTypeName(typeid(*this)),
                       item->ID(), quantity);
  }
}

// False means that no stacks could be made, for instance because the record isn't a
// UsableItemData. Whether the stacks found room isn't part of the answer.
bool ChestComponent::Add(ILootableItem& item, int quantity) {
  auto* record = dynamic_cast<UsableItemData*>(&item);
  const auto stacks = record ? CreateItems(record, quantity) : Items();
  inventory_->TryAddRange(stacks);
  return !stacks.empty();
}

bool ChestComponent::IsEmpty() const {
  return !inventory_ || inventory_->IsEmpty();
}

void ChestComponent::SimulateEmptyChest() {
  if (inventory_) inventory_->Empty();
}

bool ChestComponent::InteractWithChest(CharacterComponent& character, Item) {
  if (isChestOpened_ || !inventory_ || !character.IsMainCharacter()) return false;
  opener_ = character;
  isChestOpened_ = true;
  // A chest restored by ShowAsOpened already has this flag, so its lid isn't played again and it
  // isn't kept or reported as collected a second time.
  const bool isFirstOpening = !std::exchange(wasChestOpened_, true);
  // The deposits belong to the chest and not to the trade, so what the player put in during an
  // earlier opening still isn't loot when he takes it back.
  if (HoldsLoot()) trade_ = std::make_unique<ChestTrade>(inventory_, character, itemsAlreadyLooted_);
  if (firstTimeOpen) {
    if (const auto encounter = PlayedEncounter()) ++encounter->ContainersOpenned;
    if (VFXInteractable) Engine::Destroy(*VFXInteractable);
  }
  PlayOpenSFX();
  if (auto* lid = Object().GetBelow<Engine::SimpleAnimation>(); lid && isFirstOpening) lid->Play();

  if (isFirstOpening && HoldsLoot()) {
    Profile().Outing.Fights.KeepOpenedChest(Engine::RoomClient::Main().RoomName(), Position(), inventory_);
    if (const std::string event = EventOfPlace(); !event.empty()) {
      Profile().Places.EventChests.Keep(event, Position(), inventory_);
    }
    Event::EncounterCompletionEventDispatcher::RaiseContainerCollected(this);
  }
  if (FindActionLevel()) ActionLevel().TriggerChestOpened(*this);
  return true;
}

// A second call does nothing, as opener_ is empty by then. wasChestOpened_ stays set, so the next
// opening isn't a first one.
void ChestComponent::CloseChest() {
  if (!opener_ || !opener_->IsMainCharacter()) return;
  trade_.reset();
  isChestOpened_ = false;
  opener_ = nullptr;
}

void ChestComponent::PlayOpenSFX() {
  PlayUISound(ToText(typeOfLoot));
}

std::string ChestComponent::GetDebugInfo() const {
  return Engine::Format(
             "Name: {0}\nIsChestOpened: {1}\nWasChestOpened: {2}\nOverride LootTable: {3}\n"
             "Nbr of items currently in it: {4}",
             Object().Name, isChestOpened_, wasChestOpened_, lootTableName_,
             inventory_ ? inventory_->CurrentCapacity() : 0) +
         (loot_ ? ToDebugLines(*loot_) : "");
}

// With nothing lost the object is switched off and the base start is skipped, so it gets no
// inventory and hears no interaction.
void VesselLootComponent::OnStarted() {
  if (!FindProfile() || Profile().Inventories.lostInventory->IsEmpty()) return Object().SetActive(false);
  ChestComponent::OnStarted();
}

// This is the profile's own inventory, not a copy, so what the player takes is gone from there
// too. UpdateChestContent is empty in this class because the base version would clear these things
// first.
std::shared_ptr<Inventory> VesselLootComponent::MakeInventory() const {
  return Profile().Inventories.lostInventory;
}

}  // namespace Game
