// What the copies of a character do with the calls of its owner.
#include <cmath>

#include "engine/online/rooms/room_client.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/code_built_effects.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/consumables/healthpack_consumable.h"

namespace Game {

void CharacterConsumableManagerComponent::ReceiveRemoteCalls(Engine::NetworkView& view) {
  constexpr auto owner = Engine::CallFrom::Owner;
  view.Receive<&CharacterConsumableManagerComponent::OnEquipCall>("EquipConsumable", *this, owner);
  view.Receive<&CharacterConsumableManagerComponent::OnPatientCall>("ChoosePatient", *this, owner);
  view.Receive<&CharacterConsumableManagerComponent::OnUseCall>("UseConsumable", *this, owner);
  view.Receive<&CharacterConsumableManagerComponent::OnHealCall>("Healed", *this, owner);
  view.Receive<&CharacterConsumableManagerComponent::OnRisenPatientCall>("PatientRisen", *this);
}

// Each device would choose the neediest by what it knows of their health, and the patient's own is the one that heals.
void CharacterConsumableManagerComponent::TellUse() {
  if (HelpsFriends()) {
    const auto* patient = CurrentTarget() ? CurrentTarget()->Object().Get<Engine::NetworkView>() : nullptr;
    character_->TellCopies<&CharacterConsumableManagerComponent::OnPatientCall>(patient ? patient->Id() : 0);
  }
  character_->TellCopies<&CharacterConsumableManagerComponent::OnUseCall>();
}

void CharacterConsumableManagerComponent::OnEquipCall(const std::string& id) {
  if (id.empty()) return;
  if (!ownersCalls_.empty() && ownersCalls_.back().EquippedItem) ownersCalls_.pop_back();  // nothing was done with it
  ownersCalls_.push_back({.EquippedItem = id});
}

void CharacterConsumableManagerComponent::OnPatientCall(int viewID) {
  patientOfNextUse_ = viewID;
}

void CharacterConsumableManagerComponent::OnUseCall() {
  constexpr size_t mostCalls = 8;  // what is further behind is no longer worth showing
  const auto patient = std::exchange(patientOfNextUse_, std::nullopt);
  if (ownersCalls_.size() < mostCalls) ownersCalls_.push_back({.Patient = patient});
}

// One call a frame: after an equip, the character has yet to find its target.
void CharacterConsumableManagerComponent::CatchUpWithOwner() {
  if (isUsing_ || ownersCalls_.empty()) return;
  const OwnersCall call = std::move(ownersCalls_.front());
  ownersCalls_.pop_front();
  if (call.EquippedItem) {
    EquipConsumable(FindOrMakeItem(*call.EquippedItem));
    return;
  }
  Engine::RoomClient* room = character_->View()->Client();
  if (call.Patient && room) {
    const Engine::NetworkView* patient = room->Objects().FindView(*call.Patient);
    currentTarget_ = patient ? patient->Object().Get<ITargetable>() : nullptr;
  }
  UseConsumable();
}

// A copy knows the backpack as it was when the level began. Without what was found since, it couldn't heal or revive.
Item CharacterConsumableManagerComponent::FindOrMakeItem(const std::string& id) const {
  if (Item carried = consumableInventory_->GetItemByID(id)) return carried;
  auto* record = MetaData().Database.GetObjectAs<WeaponData>(id);
  return record && record->Category() == consumableInventory_->Category() ? CreateItem(record) : nullptr;
}

void CharacterConsumableManagerComponent::ReportHeal() {
  character_->TellCopies<&CharacterConsumableManagerComponent::OnHealCall>(character_->Health()->Current());
}

void CharacterConsumableManagerComponent::ReportRisenPatient() {
  if (character_->IsMine()) return;
  character_->View()->Call<&CharacterConsumableManagerComponent::OnRisenPatientCall>(Engine::CallTarget::Others);
}

void CharacterConsumableManagerComponent::OnRisenPatientCall(Engine::CallSender sender) {
  if (auto* pack = dynamic_cast<HealthpackConsumable*>(currentConsumable_.get())) pack->OnPatientRisen(sender);
}

void CharacterConsumableManagerComponent::OnHealCall(float health) {
  HealthComponent* own = character_->Health();
  if (!own || !own->Alive() || !std::isfinite(health) || health <= own->Current()) return;
  own->ApplyOwnEffect(GameplayEffects::ForceHealth(std::min(health, own->Max())));
}

}  // namespace Game
