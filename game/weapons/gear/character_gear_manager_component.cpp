/*
 * Puts gear on a character and takes it off, keeping in step the list gears_, the inventory, the
 * effects on wearer and weapons, and the look on the body. Initialize must find the visual and the
 * character first. Equip then lets PutOn do the bookkeeping at once, waits for the look and tells
 * the other players; Unequip undoes this. Weapons that come or go later gain or lose the effects
 * through events. Calls from the network queue at one gate, DeferredSyncEquip.
 */
#include "game/weapons/gear/character_gear_manager_component.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/records/items/category_data.h"
#include "game/effects/active_effects_container.h"
#include "game/items/kinds/gear_instance.h"
#include "game/network/players/player_manager.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/gear/character_gear_combiner_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

// Another player's is known once his record has come. The character sees to what comes later.
static std::string PortraitOf(const CharacterComponent& character) {
  if (character.IsMainCharacter()) return FindProfile() ? Profile().Identity.ProfileImage : "";
  const auto record = FindPlayerDirectory() && !character.BackendPlayerID.empty()
                          ? PlayerDirectory().GetPlayerData(character.BackendPlayerID)
                          : nullptr;
  return record ? record->Image : "";
}

void CharacterGearManagerComponent::OnCreated() {
  if (auto* weapons = Object().GetBelow<EntityWeaponManagerComponent>(Engine::GameObject::Which::All)) {
    weapons->OnWeaponAdded.Subscribe<&CharacterGearManagerComponent::WeaponManager_OnWeaponAdded>(*this);
    weapons->OnWeaponRemoved.Subscribe<&CharacterGearManagerComponent::WeaponManager_OnWeaponRemoved>(*this);
  }
  view_ = Object().Get<Engine::NetworkView>();
  if (!view_) return;
  view_->Receive<&CharacterGearManagerComponent::SyncEquip>("SyncEquip", *this, Engine::CallFrom::Owner);
  view_->Receive<&CharacterGearManagerComponent::SyncUnequip>("SyncUnequip", *this, Engine::CallFrom::Owner);
}

void CharacterGearManagerComponent::OnFrame() {
  for (size_t place = 0; place < gears_.size(); ++place) {  // an effect that ends may take gear off
    // The copy keeps the piece alive while its effects update, even if that removes it from
    // gears_. The rest then move up: of A and B, losing A puts B at 0 while place goes on to 1, so
    // B is updated in the next frame.
    const Gear gear = gears_[place];
    if (gear->ActiveEffects()) gear->ActiveEffects()->Update();
  }
}

// The player's weapons outlive the level, and he may change his gear at home.
void CharacterGearManagerComponent::OnDestroyed() {
  // Weapons reads character_ without a check, and that is null until Initialize has run.
  if (gears_.empty() || !character_) return;
  for (WeaponComponent* weapon : Weapons()) WeaponManager_OnWeaponRemoved({weapon});
}

Engine::Task<> CharacterGearManagerComponent::Initialize() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  const auto* loader = Object().Get<VisualCharacterLoaderComponent>();
  combiner_ = loader && loader->Visual ? loader->Visual->Get<CharacterGearCombinerComponent>() : nullptr;
  animator_ = Object().Get<CharacterAnimatorComponent>();
  character_ = Object().Get<CharacterComponent>();
  // Without a visual or a character isInitialized_ stays false, and Equip and Unequip refuse from
  // then on.
  if (!combiner_ || !character_) co_return;

  combiner_->Init();
  // Not waited for, so gear may be on before the body has come; TakeLooks then fills just the
  // slots that are still bare.
  MoreAsync::FireAndForgetTask(combiner_->TakeLooks(PortraitOf(*character_)));
  // Must come before InitializeInventory, whose calls to Equip would be refused otherwise.
  isInitialized_ = true;
  co_await InitializeInventory();
}

Engine::Task<> CharacterGearManagerComponent::InitializeInventory() {
  constexpr double pauseBetweenPieces = 0.3;
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  const auto inventory = character_->Backpack ? character_->Backpack->GetEquippedInventoryGears() : nullptr;
  if (!inventory) co_return;
  // exchange answers the former inventory, so a second run with the same one doesn't subscribe
  // again.
  if (std::exchange(gearInventory_, inventory) != inventory && character_->IsMine()) {
    inventory->onItemDropped.Subscribe<&CharacterGearManagerComponent::OnUnequip>(*this);
    inventory->onItemDestroyed.Subscribe<&CharacterGearManagerComponent::OnUnequip>(*this);
  }
  // A copy, since TakeOff erases from gears_.
  for (const Gear& gear : std::vector(gears_)) {
    if (!character_->IsMine() && !inventory->HasItem(gear.get())) TakeOff(gear);  // of an older snapshot
  }
  const Items worn = inventory->GetEquippedGears();
  for (const Item& gear : worn) {
    // The first piece goes on at once and the others wait 0.3 seconds each, so the third starts
    // after 0.6 seconds at the earliest.
    if (gear != worn.front()) co_await Engine::Seconds(pauseBetweenPieces);
    // Asked after the pause, in which the piece may have been taken off or lost.
    if (gear->IsEquipped() && inventory->HasItem(gear.get())) co_await Equip(gear);
  }
}

Engine::Task<> CharacterGearManagerComponent::UpdateInventory() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  gearInventory_ = character_ && character_->Backpack ? character_->Backpack->GetGearsInventory() : nullptr;
  if (!gearInventory_) co_return;
  // Unlike InitializeInventory this neither pauses between pieces nor subscribes to the inventory.
  for (const Item& gear : gearInventory_->GetEquippedGears()) co_await Equip(gear);
}

Engine::Task<bool> CharacterGearManagerComponent::Equip(Item item) {
  const Gear gear = std::dynamic_pointer_cast<GearInstance>(item);
  // An ID that FindGear doesn't know arrives here as null and ends in false.
  if (!isInitialized_ || !gear || !gearInventory_ || !animator_ || !combiner_) co_return false;
  // Before the wait, so the effects count at once and the look follows when it is loaded.
  PutOn(gear);
  co_await combiner_->Equip(gear);
  // While the look was loading, the piece may have been taken off or replaced; the others are then
  // not told of it.
  if (!IsWorn(gear)) co_return false;
  if (animator_->Animator) animator_->Animator->Rebind();
  TellOthers<&CharacterGearManagerComponent::SyncEquip>(gear->ID());
  co_return true;
}

void CharacterGearManagerComponent::PutOn(const Gear& gear) {
  Items rivals = gearInventory_->GetEquippedGears();
  // Either list may hold a piece that the other lacks. They are gathered in a copy because Unequip
  // changes both. A rival found in both is unequipped twice, but the second time it is no longer
  // worn and just the inventory is asked again.
  rivals.insert(rivals.end(), gears_.begin(), gears_.end());
  for (const Item& rival : rivals) {
    const auto* other = dynamic_cast<const GearInstance*>(rival.get());
    if (other && other != gear.get() && other->GearSlot() == gear->GearSlot()) Unequip(rival);
  }
  // Equipping a worn piece again must not list it twice, or it would be updated twice a frame.
  if (!IsWorn(gear)) gears_.push_back(gear);  // first, for the listeners of the inventory
  gearInventory_->Equip(gear);
  gear->ApplyGameplayEffectToOwner(*character_->ActiveEffects(), &Object());
  // Weapons that join later get these effects from WeaponManager_OnWeaponAdded.
  for (WeaponComponent* weapon : Weapons()) {
    if (auto* host = weapon->ActiveEffects()) gear->ApplyGameplayEffectToTarget(*host, &weapon->Object());
  }
}

// Of two that are called the same, the one that is worn: they can differ in their look.
Item CharacterGearManagerComponent::FindGear(std::string_view gearID) const {
  if (!gearInventory_) return nullptr;
  for (const Item& worn : gearInventory_->GetEquippedGears()) {
    if (worn->ID() == gearID) return worn;
  }
  // None of that ID is worn, so one that is merely carried will do.
  return gearInventory_->GetItemByID(gearID);
}

Engine::Task<bool> CharacterGearManagerComponent::Equip(std::string gearID) {
  return Equip(FindGear(gearID));
}

Engine::Task<bool> CharacterGearManagerComponent::Equip(Items gears) {
  const auto trace = SLog::ScopeTrace(LogCat::Temp, *this, {gears.size()});
  if (!isInitialized_) co_return false;
  std::vector<Engine::Task<>> equips;
  for (const Item& gear : gears) equips.emplace_back(Equip(gear));
  // The pieces load side by side. True means that the manager was ready, not that each piece was
  // accepted.
  co_await Engine::WhenAll(std::move(equips));
  co_return true;
}

Engine::Task<bool> CharacterGearManagerComponent::Equip(std::vector<std::string> gearsID) {
  // Without an inventory the list is empty and nothing is put on.
  return Equip(gearInventory_ ? gearInventory_->GetItemByIDs(gearsID) : Items());
}

// A spare piece leaves its slot alone: another one may be worn there.
bool CharacterGearManagerComponent::Unequip(Item item) {
  const Gear gear = std::dynamic_pointer_cast<GearInstance>(item);
  if (!isInitialized_ || !gear || !gearInventory_) return false;
  // Read before TakeOff, which erases the piece that this looks for.
  const bool wasWorn = IsWorn(gear);
  if (wasWorn) TakeOff(gear);
  // By now the piece is out of gears_, so a listener that calls Unequip again finds it not worn
  // and doesn't clear the slot a second time.
  gearInventory_->Unequip(gear);
  if (!wasWorn || !gear->GearSlot()) return true;
  if (combiner_) combiner_->Unequip(gear->GearSlot()->ID());
  TellOthers<&CharacterGearManagerComponent::SyncUnequip>(gear->GearSlot()->ID());
  return true;
}

// Taken by value: the entry in gears_ may be the last to hold the piece, and its effects are still
// to be removed after the erase.
void CharacterGearManagerComponent::TakeOff(Gear gear) {
  std::erase(gears_, gear);
  for (WeaponComponent* weapon : Weapons()) {
    if (auto* host = weapon->ActiveEffects()) gear->RemoveGameplayEffectFromTarget(*host);
  }
  gear->RemoveGameplayEffectFromOwner();
}

bool CharacterGearManagerComponent::Unequip(std::string_view gearID) {
  return Unequip(FindGear(gearID));
}

void CharacterGearManagerComponent::Unequip(const Items& gears) {
  for (const Item& gear : gears) Unequip(gear);
}

void CharacterGearManagerComponent::Unequip(const std::vector<std::string>& gearIDs) {
  if (gearInventory_) Unequip(gearInventory_->GetItemByIDs(gearIDs));
}

void CharacterGearManagerComponent::OnUnequip(Item item) {
  // A worn piece that is dropped or destroyed thereby loses its effects and its look too.
  Unequip(std::move(item));
}

bool CharacterGearManagerComponent::IsWorn(const Item& item) const {
  // Compares the objects and not their IDs, so a spare piece with the same ID doesn't count as
  // worn.
  return std::ranges::any_of(gears_, [&](const Gear& gear) { return gear == item; });
}

std::vector<WeaponComponent*> CharacterGearManagerComponent::Weapons() const {
  std::vector<WeaponComponent*> weapons;
  if (!character_->WeaponManager) return weapons;
  for (const auto& weapon : character_->WeaponManager->Weapons()) {
    // Empty places in the weapon manager are left out, so callers can use the pointers unchecked.
    if (weapon) weapons.push_back(weapon.Get());
  }
  return weapons;
}

void CharacterGearManagerComponent::WeaponManager_OnWeaponAdded(const EquipableEventArgs& added) {
  auto* host = added.WeaponComponent ? added.WeaponComponent->ActiveEffects() : nullptr;
  if (!host) return;
  // Over a copy, so that a change to gears_ during the loop can't break it.
  for (const Gear& gear : std::vector(gears_)) {
    gear->ApplyGameplayEffectToTarget(*host, &added.WeaponComponent->Object());
  }
}

void CharacterGearManagerComponent::WeaponManager_OnWeaponRemoved(const EquipableEventArgs& removed) {
  auto* host = removed.WeaponComponent ? removed.WeaponComponent->ActiveEffects() : nullptr;
  if (!host) return;
  // Just this weapon loses the effects; the wearer and the other weapons keep theirs.
  for (const Gear& gear : std::vector(gears_)) gear->RemoveGameplayEffectFromTarget(*host);
}

void CharacterGearManagerComponent::SyncEquip(const std::string& gearID) {
  // The ID is captured by copy, since the task may run after the caller's string is gone.
  MoreAsync::FireAndForgetTask(DeferredSyncEquip.Execute([this, gearID] { return SyncEquipInternal(gearID); }));
}

Engine::Task<> CharacterGearManagerComponent::SyncEquipInternal(std::string gearID) {
  SLog::Verbose(LogCat::Synch, "Sync Equip Gear ID: [{0}]", gearID);
  if (combiner_) co_await Equip(gearID);
}

// Through the same gate: else it would overtake the equip that it undoes, and late players would see that gear.
void CharacterGearManagerComponent::SyncUnequip(const std::string& gearSlotID) {
  MoreAsync::FireAndForgetTask(
      DeferredSyncEquip.Execute([this, gearSlotID] { return SyncUnequipInternal(gearSlotID); }));
}

Engine::Task<> CharacterGearManagerComponent::SyncUnequipInternal(std::string gearSlotID) {
  // Changes the look alone. gears_ keeps the piece until, for example, PutOn replaces it or
  // InitializeInventory finds it gone from the inventory.
  if (combiner_) combiner_->Unequip(gearSlotID);
  SLog::Verbose(LogCat::Synch, "Unequip Gear ID: [{0}]", gearSlotID);
  co_return;
}

}  // namespace Game
