#pragma once

#include <optional>

#include "engine/online/rooms/network_view.h"
#include "engine/scene/scene.h"

namespace Engine {
class Animator;
class ParticleSystem;
}  // namespace Engine

namespace Game {

class CharacterComponent;
class UsableItemData;

// Items on the ground, which go into the backpack of who walks into them; what doesn't fit stays.
//
// In a room its owner lets one character at a time take from it, and tells everybody what is left: two who step on it
// in the same moment don't both get it.
class CollectibleComponent : public Engine::Component {
 public:
  // The main character has picked one up: its object, the address of the item's picture, a colour.
  static Engine::Event<Engine::GameObject&, const std::string&, Engine::Color>& OnCollected();
  static std::string IdentityOf(const CharacterComponent& character);  // as DropByCharacterID has it

  // From its template, or by Fill
  std::string ItemID;
  int Quantity = 1;
  std::string DropByCharacterID;  // picking up what one has dropped is no loot

  float radiusPickUp = 2;          // the edge of the cube in which it is picked up, unless somebody has dropped it
  float animationCollectTime = 1;  // seconds
  Engine::Ref<Engine::Animator> animator;
  std::vector<Engine::Ref<Engine::ParticleSystem>> particules;

  Engine::Event<> isTriggered;  // an ally has picked it up
  Engine::Event<> ItemIsKnown;  // at its start, or when a copy has heard of it

  // For who has just made it. Its copies in a room follow, also those of later players.
  void Fill(std::string itemID, int quantity, std::string dropByCharacterID = {});
  UsableItemData* ItemData() const { return itemLooted_; }  // none until it is known
  void OfferTo(CharacterComponent& character);              // who takes it wherever he stands, if he may and can
  void DestroyCollectible();                                // everywhere; for its owner only

 private:
  void OnCreated() override;
  void OnStarted() override;
  void OnContactBegan(const Engine::Contact& contact) override;
  void OnContactStayed(const Engine::Contact& contact) override;
  void FindItem();
  void SizeReach();

  void PickUp(CharacterComponent& character);
  int AddToBackpack(CharacterComponent& character) const;  // answers the rest
  void BeginCollecting(CharacterComponent& character, int quantityCollected);
  Engine::Routine Collect(Engine::Ref<CharacterComponent> character, int quantityCollected);
  void Collected(CharacterComponent& character, int quantityCollected);
  void Withdraw();  // nobody finds or touches it any more

  // In a room: collectible_component_room.cpp
  void ReceiveRemoteCalls();
  bool IsShared() const { return view_ && view_->Client(); }
  void TellContents();
  void SetContents(const std::string& itemID, int quantity, const std::string& dropByCharacterID);
  void SetRest(int quantity);
  void Claim(CharacterComponent& character);
  void OnClaimed(int characterViewID, Engine::CallSender sender);
  void OnGranted(int characterViewID, int actorNumber);
  void OnReleased(int rest, Engine::CallSender sender);
  void OnEmptied(Engine::CallSender sender);
  bool CanBeTakenBy(int characterViewID, const Engine::CallSender& sender) const;

  Engine::Ref<Engine::NetworkView> view_;
  UsableItemData* itemLooted_ = nullptr;
  Engine::Ref<CharacterComponent> claimant_;  // of this device, who waits for an answer
  double claimedAt_ = 0;
  std::optional<int> takingActor_;
  bool isStarted_ = false;
  bool isCollecting_ = false;
};

// Stands in a level for a collectible, which it makes at its start.
// Waiting: for level designers.
class CollectibleComponentSpawner : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> ComponentVisualTemplate;
  Engine::Ref<Engine::GameObject> CollectibleComponentEditorVisual;  // shows the place until then

  Game::CollectibleComponent* CollectibleComponent() const;
  void OnStop();  // takes it away again

 private:
  void OnStarted() override;

  Engine::Ref<Engine::GameObject> collectible_;
};

}  // namespace Game
