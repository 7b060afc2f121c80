// How items of a backpack come to lie on the ground.
#include "engine/base/log.h"
#include "engine/navigation/navigation.h"
#include "engine/online/rooms/room_client.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/loading/asset_loader.h"
#include "game/weapons/backpack/character_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

// A use is paid at its end. The unit that it takes doesn't fall to the ground with the rest of its stack.
static int UnitsInUse(const CharacterComponent& character, const Item& item) {
  return character.IsUsingConsumable() && character.ConsumableManager->ConsumableItem() == item ? 1 : 0;
}

void CharacterBackpackComponent::OnDropItem(Item item) {
  // DropItemFromInventory stands last because it changes the backpack; the checks before it must
  // have passed by then.
  if (!item || !item->Data() || !IsInitialized || !DropItemFromInventory(item)) return;
  // Of a stack of 3 with one unit in use, 2 are laid down. A single unit in use lays down nothing,
  // though its item has been taken out.
  const int quantity = item->Quantity() - UnitsInUse(*character_, item);
  if (quantity > 0) DropItem(item->Data()->CollectiblePrefab(), ChooseGroundPosition(), item->ID(), quantity);
}

// Falls back to the character's own position while the visual, its anchors or the pelvis is
// missing.
static Engine::Vector3 PelvisOf(const CharacterComponent& character) {
  const VisualCharacterLoaderComponent* visual = character.VisualCharacter();
  const bool hasPelvis = visual && visual->Anchors && visual->Anchors->Pelvis;
  return hasPelvis ? visual->Anchors->Pelvis->Transform.Position() : character.Position();
}

// Tries a random spot around the character, moves it onto the navigation mesh and gives it up for
// the character's own position if nobody could walk there.
Engine::Vector3 CharacterBackpackComponent::ChooseGroundPosition() const {
  constexpr float searchRadius = 3;
  const CharacterComponent& character = *character_;
  GameRandom random;
  const float heading = random.NextFloat() * 360;
  // Between the two limits: with 1 and 3, a random 0.25 gives 1.5.
  const float distance =
      glm::mix(character.DropBackpackDistanceMin, character.DropBackpackDistanceMax, random.NextFloat());
  const float angle = heading + character.DropBackpackAngleInc + random.NextFloat() * character.DropBackpackAngleRnd;
  // Offset is added after the turn, so it isn't rotated with the angle.
  const Engine::Vector3 candidate =
      PelvisOf(character) + Engine::FromAngles({0, angle, 0}) * Engine::forward * distance + Offset;

  const auto onMesh = Engine::Navigation::NearestPoint(candidate, searchRadius);
  // With no mesh within the search radius the spot is taken as it is, unchecked.
  if (!onMesh) return candidate;
  // A nearest point may lie across a gap or a wall; an item there couldn't be picked up on foot.
  return Engine::Navigation::PathExists(character.Position(), *onMesh) ? *onMesh : character.Position();
}

// It belongs to the scene, not to the character, who may be gone before the template is there.
static Engine::Task<> DropOffline(Engine::Ref<Engine::Scene> scene, std::string collectiblePath,
                                  Engine::Vector3 groundPosition, std::string id, int quantity, std::string droppedBy) {
  // The parameters are values because the caller has returned long before a slow load ends;
  // references would dangle.
  const auto loaded = co_await AssetLoader::GetAsync<Engine::Template>(collectiblePath);
  // The scene may have been left during the load, and then there is nowhere to put the item.
  if (!scene) co_return;
  auto* collectible = loaded ? Engine::Instantiate(*loaded, groundPosition).Get<CollectibleComponent>() : nullptr;
  // Reached both when the template didn't load and when it has no CollectibleComponent.
  if (!collectible) co_return Engine::Log::Error("[DropItem - Offline] Can't get collectible: {0}", collectiblePath);
  collectible->Fill(std::move(id), quantity, std::move(droppedBy));
}

// Chooses between three ways: the master makes the object directly, another peer asks for it over
// the network, and without a room it is made locally once its template has loaded.
void CharacterBackpackComponent::DropItem(const std::string& collectiblePath, Engine::Vector3 groundPosition,
                                          const std::string& id, int lootItemValue) {
  if (!IsInitialized || !IsOwned()) return;
  if (view_ && view_->Client()) {
    const std::string droppedBy = CollectibleComponent::IdentityOf(*character_);
    // The master calls the method itself, because a call to the others wouldn't come back to it.
    if (view_->Client()->IsMaster()) return SyncDropItem(collectiblePath, groundPosition, id, lootItemValue, droppedBy);
    // It goes to all the others, but SyncDropItem acts on the master only, so one object is made
    // and not one for each peer.
    view_->Call<&CharacterBackpackComponent::SyncDropItem>(Engine::CallTarget::Others, collectiblePath, groundPosition,
                                                           id, lootItemValue, droppedBy);
    return;
  }
  // Offline only the main character is named as the one who dropped it.
  const std::string droppedBy = character_->IsMainCharacter() ? Object().Name : "";
  MoreAsync::FireAndForgetTask(
      DropOffline(Object().Scene(), collectiblePath, groundPosition, id, lootItemValue, droppedBy));
}

// What a peer names is believed only as far as the tables agree.
static bool IsPossibleDrop(const std::string& collectiblePath, Engine::Vector3 position, const std::string& id,
                           int quantity) {
  const auto* record = MetaData().Database.GetObjectAs<UsableItemData>(id);
  // A record with a maximum stack of 0 still allows one unit. A coordinate that is infinite or not
  // a number makes the length not finite, and the drop is refused.
  return record && record->CollectiblePrefab() == collectiblePath && quantity >= 1 &&
         quantity <= std::max(1, record->MaximumStack()) && std::isfinite(glm::length(position));
}

// Who fills the room with things costs its master his place in it.
bool CharacterBackpackComponent::HasDroppedTooMuch() {
  constexpr size_t mostLying = 100;
  // References to collectibles that are gone are empty and are swept out first, so only those
  // still there count: of 100 laid down and 30 gone, 70 remain.
  std::erase_if(dropped_, [](const auto& collectible) { return !collectible; });
  return dropped_.size() >= mostLying;
}

// Makes the collectible as an object of the room and fills it. It runs directly for the master's
// own character and through the network for a peer's.
void CharacterBackpackComponent::SyncDropItem(const std::string& collectiblePath, Engine::Vector3 groundPosition,
                                              const std::string& id, int lootItemValue,
                                              const std::string& dropByCharacterID) {
  // The view exists here: DropItem checks it before the direct call, and a received call comes
  // through it.
  Engine::RoomClient* room = view_->Client();
  if (!IsInitialized || !room || !room->IsMaster()) return;
  // The master's own drops skip both checks. For a peer the count is only taken once the drop
  // itself has passed.
  const bool isBelieved =
      view_->IsMine() || (IsPossibleDrop(collectiblePath, groundPosition, id, lootItemValue) && !HasDroppedTooMuch());
  // A refused drop leaves this null and ends in the same error as a failed instantiation.
  Engine::GameObject* made =
      isBelieved ? room->Objects().InstantiateRoomObject(collectiblePath, groundPosition) : nullptr;
  auto* collectible = made ? made->Get<CollectibleComponent>() : nullptr;
  if (!collectible) {
    return Engine::Log::Error("[SyncDropItem - Online] Can't instantiate collectible: {0}", collectiblePath);
  }
  // Only peers' drops are counted, as the limit isn't applied to the master's own.
  if (!view_->IsMine()) dropped_.emplace_back(*collectible);
  collectible->Fill(id, lootItemValue, dropByCharacterID);
}

}  // namespace Game
