/*
 * Lets characters pick up an item that lies in the world, alone or in a shared room. A contact
 * goes to OfferTo, which claims the item when both sides are shared and otherwise calls PickUp at
 * once. PickUp puts what fits into the backpack and leaves the rest in Quantity. When nothing is
 * left, BeginCollecting withdraws the object from play, and Collect waits for the animation,
 * reports the loot and hides it. Nothing can be taken before FindItem has found the record. The
 * spawner makes such an object from a template.
 */
#include "game/levels/collectibles/collectible_component.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/online/rooms/room_client.h"
#include "engine/physics/colliders.h"
#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/currency_items.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/speech_bubbles.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {

Engine::Event<Engine::GameObject&, const std::string&, Engine::Color>& CollectibleComponent::OnCollected() {
  // One event serves all collectibles, so a listener needs none of them at hand.
  static Engine::GameStatic<Engine::Event<Engine::GameObject&, const std::string&, Engine::Color>> collected;
  return *collected;
}

std::string CollectibleComponent::IdentityOf(const CharacterComponent& character) {
  // Collected compares this with DropByCharacterID, so whoever fills that needs the same form: the
  // network ID as text for a shared character, the object's name for others.
  return character.IsShared() ? Engine::ToText(character.View()->Id()) : character.Object().Name;
}

void CollectibleComponent::OnCreated() {
  view_ = Object().Get<Engine::NetworkView>();
  if (view_) ReceiveRemoteCalls();
}

void CollectibleComponent::Fill(std::string itemID, int quantity, std::string dropByCharacterID) {
  ItemID = std::move(itemID);
  Quantity = quantity;
  DropByCharacterID = std::move(dropByCharacterID);
  TellContents();
  // Before the start OnStarted looks the item up; afterwards nobody else would.
  if (isStarted_) FindItem();
}

void CollectibleComponent::OnStarted() {
  isStarted_ = true;
  // SizeReach uses the collider without asking whether there is one.
  if (!Object().Get<Engine::BoxCollider>()) Object().Add<Engine::BoxCollider>();
  SizeReach();
  // Another client's object may start before its contents have arrived. Looking up the empty ID
  // now would only log an error.
  const bool isYetToHear = ItemID.empty() && IsShared() && !view_->IsMine();
  if (!isYetToHear) FindItem();
}

// What somebody drops lies near him: it would jump back into his backpack.
void CollectibleComponent::SizeReach() {
  constexpr float edgeOfDropped = 2;
  auto& reach = *Object().Get<Engine::BoxCollider>();
  // A radius of 5 becomes an edge of 2 for what was dropped, while 1.5 stays 1.5. What nobody
  // dropped keeps the full radius.
  reach.SetSize(Engine::Vector3(DropByCharacterID.empty() ? radiusPickUp : std::min(radiusPickUp, edgeOfDropped)));
  reach.SetTrigger(true);
}

void CollectibleComponent::FindItem() {
  itemLooted_ = MetaData().Database.GetObjectAs<UsableItemData>(ItemID);
  if (itemLooted_) return ItemIsKnown.Raise();
  Engine::Log::Error("[{0}] Cannot find UsableItemData for ItemID {1}", "CollectibleComponent", ItemID);
  // Without a record it could never be picked up. Clients that don't own it leave the removal to
  // the owner.
  DestroyCollectible();
}

void CollectibleComponent::OnContactBegan(const Engine::Contact& contact) {
  if (auto* character = contact.Other.Get<CharacterComponent>()) OfferTo(*character);
}

void CollectibleComponent::OfferTo(CharacterComponent& character) {
  // Each client offers only its own characters, so one contact isn't handled once by every
  // player's game.
  if (!character.IsMine() || character.IsDead() || Quantity < 1) return;
  // The main character's items go into the profile's stock. Others need a backpack of their own,
  // which AddToBackpack uses unchecked.
  if (!character.IsMainCharacter() && !character.Backpack) return;
  // Players on two clients can touch it at the same moment, and each would take the full quantity
  // if nobody had to ask first.
  if (IsShared() && character.IsShared()) {
    Claim(character);
  } else {
    PickUp(character);
  }
}

// A claim stays unanswered while another one is taking, and is lost when the master leaves.
void CollectibleComponent::OnContactStayed(const Engine::Contact& contact) {
  constexpr double patienceSeconds = 0.5;
  // Only the character whose claim is open may ask again; other contacts are ignored here.
  if (!claimant_ || &claimant_->Object() != &contact.Other) return;
  // Goes through the whole offer again, so a character that has died meanwhile is turned away.
  if (Engine::Time::Now() - claimedAt_ > patienceSeconds) OnContactBegan(contact);
}

static const char* WhyItStays(const UsableItemData& item) {
  if (!IsCurrency(item)) return "UI_Txt_Bubble_MyBackpackFull";
  // A capacity of 0 means that there is no store for this currency yet, which calls for another
  // hint than a full one.
  return PlayerFacts().GetStorageCapacity(item.SubCategory()) > 0 ? "UI_Txt_Bubble_MyStoresFull"
                                                                  : "UI_Txt_Bubble_StoreMissing";
}

void CollectibleComponent::PickUp(CharacterComponent& character) {
  // The record may not be known yet, or somebody may have emptied it since the offer.
  if (!itemLooted_ || Quantity < 1) return;
  const int rest = AddToBackpack(character);
  // With 10 lying here and a rest of 3, exchange() stores 3 and returns 10, so 7 were collected.
  const int quantityCollected = std::exchange(Quantity, rest) - rest;
  if (character.IsMainCharacter()) Profile().Inventories.OnGainOrLoss.Raise(itemLooted_->ID(), quantityCollected);
  // A rest keeps the object in place with its smaller Quantity, to be picked up later.
  if (rest == 0) return BeginCollecting(character, quantityCollected);
  if (!character.IsMainCharacter()) return;
  TriggerSpeechBubble(Profile().Identity.PlayerName(), WhyItStays(*itemLooted_), 2);
}

int CollectibleComponent::AddToBackpack(CharacterComponent& character) const {
  int rest = Quantity;
  for (const auto& item : CreateItems(itemLooted_, Quantity)) {
    // Each stack counts as taken until its leftovers come back. 10 in stacks of 4, 4 and 2, of
    // which the last doesn't fit, give 10 - 4 - 4 - 2 + 2 = 2.
    rest -= item->Quantity();
    const auto leftovers = character.IsMainCharacter() ? Profile().Stock.TryAddItem(InventoryType::backpack, item)
                                                       : character.Backpack->TryAddItem(item);
    for (const auto& leftover : leftovers) rest += leftover->Quantity();
  }
  return rest;
}

void CollectibleComponent::BeginCollecting(CharacterComponent& character, int quantityCollected) {
  isCollecting_ = true;
  if (!itemLooted_->SFXPIckUp().empty()) PlaySound(itemLooted_->SFXPIckUp(), Object());
  // Comes before the wait in Collect, so nobody can touch or target the object while its animation
  // plays.
  Withdraw();
  if (character.IsMainCharacter()) {
    for (const auto& particles : particules) {
      if (particles) particles->StopEmitting();
    }
    if (animator) animator->SetTrigger("toGather");
  }
  (void)StartRoutine(Collect(character, quantityCollected));
  if (character.TargetClass == TargetClass::Ally) isTriggered.Raise();
}

void CollectibleComponent::Withdraw() {
  if (auto* reach = Object().Get<Engine::BoxCollider>()) reach->SetEnabled(false);
  if (auto* target = Object().Get<TargetableComponent>()) target->UnregisterTarget();
}

// The character is held by a Ref because it may be gone after the wait. The loot then goes
// unreported, but the object still disappears.
Engine::Routine CollectibleComponent::Collect(Engine::Ref<CharacterComponent> character, int quantityCollected) {
  co_await Engine::Seconds(animationCollectTime);
  PlayUISound(SoundUIData::PICK_UP_ITEM_SND);
  if (character) Collected(*character, quantityCollected);
  if (IsShared()) view_->Call<&CollectibleComponent::OnEmptied>(Engine::CallTarget::All);
  Object().SetActive(false);
}

void CollectibleComponent::Collected(CharacterComponent& character, int quantityCollected) {
  constexpr Engine::Color yellow{1, 0.92f, 0.016f};
  const bool isMainCharacter = character.IsMainCharacter();
  // Raised before the check below, so the player also sees what he takes back after dropping it
  // himself.
  if (isMainCharacter) OnCollected().Raise(Object(), itemLooted_->Image().stringValue, yellow);
  // Taking back one's own drop isn't loot. Otherwise dropping and picking up the same item would
  // count again each time.
  if (!DropByCharacterID.empty() && DropByCharacterID == IdentityOf(character)) return;
  Event::EntityEventDispatcher::RaiseLootItem(&character, ItemID, quantityCollected);
  if (isMainCharacter && FindTracking()) Tracking().TrackLoot(ItemID, quantityCollected);
}

void CollectibleComponent::DestroyCollectible() {
  // Only the owner may remove a networked object.
  if (view_ && !view_->IsMine()) return;
  Engine::GameObject* parent = Object().Parent();
  // The spawner has nothing to hold any more, so it goes along with its collectible.
  if (parent && parent->Get<CollectibleComponentSpawner>()) Engine::Destroy(*parent);
  if (IsShared()) {
    // Goes through the room's client, so the object disappears for the other players as well.
    view_->Client()->Objects().Destroy(*view_);
  } else {
    Engine::Destroy(Object());
  }
}

void CollectibleComponentSpawner::OnStarted() {
  if (CollectibleComponentEditorVisual) CollectibleComponentEditorVisual->SetActive(false);
  // The visual from the editor only marks the place. An existing collectible isn't made a second
  // time.
  if (!collectible_ && ComponentVisualTemplate) collectible_ = Engine::Instantiate(*ComponentVisualTemplate, &Object());
}

CollectibleComponent* CollectibleComponentSpawner::CollectibleComponent() const {
  // Inside this class the plain name means this method, so the component's class needs the Game::
  // in front.
  return collectible_ ? collectible_->Get<Game::CollectibleComponent>() : nullptr;
}

void CollectibleComponentSpawner::OnStop() {
  // Brings back the marker that OnStarted has hidden.
  if (CollectibleComponentEditorVisual) CollectibleComponentEditorVisual->SetActive(true);
  if (collectible_) Engine::Destroy(*collectible_);
}

}  // namespace Game
