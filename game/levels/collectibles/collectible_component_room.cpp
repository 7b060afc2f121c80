// A pick-up in a room: the character's device claims, the collectible's owner grants, the device takes what fits and
// releases the rest. All peers hear grant and release, so that a new master knows how things stand.
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/played_encounter.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

void CollectibleComponent::ReceiveRemoteCalls() {
  view_->Receive<&CollectibleComponent::SetContents>("SetCollectible", *this, Engine::CallFrom::Owner);
  view_->Receive<&CollectibleComponent::OnClaimed>("ClaimCollectible", *this);
  view_->Receive<&CollectibleComponent::OnGranted>("GrantCollectible", *this, Engine::CallFrom::Owner);
  view_->Receive<&CollectibleComponent::OnReleased>("ReleaseCollectible", *this);
  view_->Receive<&CollectibleComponent::OnEmptied>("DestroyCollectible", *this);
}

void CollectibleComponent::TellContents() {
  if (!IsShared() || !view_->IsMine()) return;
  view_->Call<&CollectibleComponent::SetContents>(Engine::CallTarget::OthersBuffered, ItemID, Quantity,
                                                  DropByCharacterID);
}

void CollectibleComponent::SetContents(const std::string& itemID, int quantity, const std::string& dropByCharacterID) {
  if (isCollecting_) return;  // it is in the backpack already, as what it was
  const bool isNewItem = std::exchange(ItemID, itemID) != itemID;
  DropByCharacterID = dropByCharacterID;
  if (isStarted_) SizeReach();
  if (isNewItem && isStarted_) FindItem();
  constexpr int largestPile = 1000;  // more than any table drops; what doesn't stack is made unit by unit
  SetRest(std::min(quantity, largestPile));
}

void CollectibleComponent::SetRest(int quantity) {
  Quantity = quantity;
  if (Quantity > 0 || isCollecting_) return;
  Withdraw();
  Object().SetActive(false);
}

void CollectibleComponent::Claim(CharacterComponent& character) {
  claimant_ = character;
  claimedAt_ = Engine::Time::Now();
  view_->Call<&CollectibleComponent::OnClaimed>(Engine::CallTarget::All, character.View()->Id());
}

// At the end of a defence each player gathers all that lies about, from where he stands.
static bool IsGatheredFromAfar() {
  const auto encounter = PlayedEncounter();
  return encounter && MetaData().Encounters.GetBaseDefenseWaves(encounter->EncounterID());
}

// His figure is behind by as much as he runs while his claim is on its way.
bool CollectibleComponent::CanBeTakenBy(int characterViewID, const Engine::CallSender& sender) const {
  constexpr float reach = 12;
  const Engine::NetworkView* taker = view_->Client()->Objects().FindView(characterViewID);
  if (!taker || !taker->Owner() || taker->Owner()->ActorNumber != sender.ActorNumber) return false;
  return distance(taker->Object().Transform.Position(), Object().Transform.Position()) < reach || IsGatheredFromAfar();
}

void CollectibleComponent::OnClaimed(int characterViewID, Engine::CallSender sender) {
  if (!IsShared() || !view_->IsMine() || Quantity < 1 || !CanBeTakenBy(characterViewID, sender)) return;
  if (takingActor_ && view_->Client()->FindPlayer(*takingActor_)) return;
  view_->Call<&CollectibleComponent::OnGranted>(Engine::CallTarget::All, characterViewID, sender.ActorNumber);
}

void CollectibleComponent::OnGranted(int characterViewID, int actorNumber) {
  takingActor_ = actorNumber;
  Engine::RoomClient& room = *view_->Client();
  if (actorNumber != room.LocalPlayer().ActorNumber) return;
  const Engine::NetworkView* taker = room.Objects().FindView(characterViewID);
  auto* character = taker && taker->IsMine() ? taker->Object().Get<CharacterComponent>() : nullptr;
  if (claimant_ == character) claimant_ = nullptr;
  if (character && !character->IsDead()) PickUp(*character);
  view_->Call<&CollectibleComponent::OnReleased>(Engine::CallTarget::All, Quantity);
}

void CollectibleComponent::OnReleased(int rest, Engine::CallSender sender) {
  if (takingActor_ != sender.ActorNumber) return;
  takingActor_.reset();
  SetRest(std::min(std::max(rest, 0), Quantity));
  TellContents();
}

// Who has taken the last of it tells so once it has flown into his backpack.
void CollectibleComponent::OnEmptied(Engine::CallSender sender) {
  if (Quantity < 1 || sender.IsOwner) DestroyCollectible();
}

}  // namespace Game
