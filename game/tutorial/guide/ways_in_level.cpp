#include <algorithm>
#include <functional>
#include <limits>
#include <vector>

#include "engine/base/game_static.h"
#include "engine/navigation/navigation.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/hud/speech/emoji_widgets.h"
#include "game/hud/weapons/weapon_slot.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/interaction/teleport_interactable_component.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/levels/played_encounter.h"
#include "game/loading/scene_changer.h"
#include "game/presentation/cameras/indoor_room.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/stock/player_resources.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/tutorial/guide/out_of_reach.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game::Ways {
namespace {

float DistanceFrom(const Engine::Component& player, const Engine::GameObject& object) {
  return glm::distance(player.Object().Transform.Position(), object.Transform.Position());
}

// What he has been sent to seems nearer: on the way round a rock, two things may be the nearest in turn.
float RemotenessFrom(const Engine::Component& player, const Engine::GameObject& object) {
  const TutorialManager* tutorial = FindTutorial();
  const bool isMarked = tutorial && tutorial->MarkedObject() == &object;
  return DistanceFrom(player, object) * (isMarked ? 0.5f : 1.f);
}

// Of what lies outside, who is in a house or a cave sees nothing.
template <class T, class Test>
Engine::GameObject* NearestTo(const Engine::Component& player, Test isWanted) {
  const IndoorRoom* room = IndoorRoom::Around(player.Object().Transform.Position());
  Engine::GameObject* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (T* candidate : Engine::Scenes::FindAll<T>()) {
    const float remoteness = RemotenessFrom(player, candidate->Object());
    if (remoteness >= least || !isWanted(*candidate)) continue;
    if (IndoorRoom::Around(candidate->Object().Transform.Position()) != room) continue;
    nearest = &candidate->Object();
    least = remoteness;
  }
  return nearest;
}

bool CanWork(const CharacterComponent& player, const Engine::GameObject& source) {
  const auto* target = source.Get<TargetableComponent>();
  if (!target || source.Get<CharacterComponent>()) return false;
  if (source.Get<InteractableComponent>()) return true;  // by hand
  return target->IsAnyOf(TargetClass::Wood)
             ? player.WeaponManager->HasAxe()
             : target->IsAnyOf(TargetClass::Stone | TargetClass::Iron) && player.WeaponManager->HasPickaxe();
}

// On the button as soon as that would deal with one, and until then over the nearest.
template <class T, class Test>
Waypoint UpTo(Engine::GameObject* nearest, Test isWanted, const ITargetable* inReach, const Waypoint& button,
              float height) {
  const T* reached = inReach ? inReach->Object().Get<T>() : nullptr;
  if (button && reached && isWanted(*reached)) return button;
  return nearest ? Waypoint::Over(nearest, height) : OutOfLevel();
}

// Who guards a thing sways, perhaps at the edge of his earshot. The player would do so too, between this one and the
// next.
struct Guard {
  Engine::Ref<EnemyComponent> Enemy;
  Engine::Ref<Engine::GameObject> Thing;

  bool HasLeft() const {
    constexpr float farAway = 20;  // metres
    return !Enemy || !Thing || Enemy->IsDead() || DistanceFrom(*Enemy, *Thing) > farAway;
  }
};
Engine::GameStatic<std::vector<Guard>> guards;

bool IsGuarded(Engine::GameObject& thing, const std::vector<EnemyComponent*>& enemies) {
  constexpr float earshot = 12;  // metres
  if (std::ranges::count(*guards, &thing, [](const Guard& guard) { return guard.Thing.Get(); }) > 0) return true;
  const auto guard = std::ranges::find_if(enemies, [&thing](const EnemyComponent* enemy) {
    return !enemy->IsDead() && DistanceFrom(*enemy, thing) < earshot;
  });
  if (guard != enemies.end()) guards->push_back({*guard, thing});
  return guard != enemies.end();
}

// Nobody is sent into a camp for a stone while another one lies about.
template <class T, class Test>
Engine::GameObject* NearestInPeace(const Engine::Component& player, Test isWanted) {
  std::erase_if(*guards, std::mem_fn(&Guard::HasLeft));
  const auto enemies = Engine::Scenes::FindAll<EnemyComponent>();
  const auto canBeHad = [&](const T& thing) { return isWanted(thing) && !OutOfReach::Has(thing.Object()); };
  Engine::GameObject* lonely =
      NearestTo<T>(player, [&](const T& thing) { return canBeHad(thing) && !IsGuarded(thing.Object(), enemies); });
  return lonely ? lonely : NearestTo<T>(player, canBeHad);
}

// The button serves what is nearest: a bush beside the rock must go first, or the tree that he can't get round.
bool IsInTheWay(const CharacterComponent& player, const Waypoint& goal) {
  constexpr float nearby = 3;  // metres
  const ITargetable* served = player.CurrentInteractTarget();
  return goal && served && DistanceFrom(player, *goal.Object) <= nearby &&
         served->IsAnyOf(TargetClass::Lootable | TargetClass::Wood | TargetClass::Stone | TargetClass::Iron);
}

// Not into a cave or a house: their ground lies elsewhere, and only a door leads there.
bool CanWalkTo(const CharacterComponent& player, const Engine::GameObject& goal) {
  constexpr float beside = 2.5f;
  if (!Engine::Navigation::HasMesh()) return true;
  const auto place = Engine::Navigation::NearestPoint(goal.Transform.Position(), beside);
  return place && Engine::Navigation::PathExists(player.Position(), *place);
}

// Who won't leave him to work in peace: also one whom he has lost from sight on the way round a fence.
EnemyComponent* AttackerOf(const CharacterComponent& player) {
  constexpr float nearby = 8;  // metres
  auto* foe = player.CurrentTarget() ? player.CurrentTarget()->Object().Get<EnemyComponent>() : nullptr;
  if (foe && foe->HasAggro && !foe->IsDead()) return foe;
  Engine::GameObject* nearest = NearestTo<EnemyComponent>(player, [&player](const EnemyComponent& enemy) {
    return enemy.HasAggro && !enemy.IsDead() && DistanceFrom(player, enemy.Object()) < nearby &&
           CanWalkTo(player, enemy.Object());
  });
  return nearest ? nearest->Get<EnemyComponent>() : nullptr;
}

bool IsUnderAttack(const CharacterComponent& player) {
  return AttackerOf(player) != nullptr;
}

// What his work has scattered around him counts only once he has walked over it. It may lie behind a bush, so no fixed
// distance decides, but that of the next source: on the way round he would turn back at it.
Waypoint ToPickUp(const CharacterComponent& player, const ResourceData* resource, const Engine::GameObject* source) {
  const float farthest = source ? RemotenessFrom(player, *source) : std::numeric_limits<float>::max();
  const auto isWanted = [&](const CollectibleComponent& piece) {
    return piece.ItemData() == resource && piece.Quantity > 0 && piece.DropByCharacterID.empty() &&
           RemotenessFrom(player, piece.Object()) <= farthest && CanWalkTo(player, piece.Object());
  };
  return Waypoint::Over(NearestTo<CollectibleComponent>(player, isWanted), 0.8f);
}

}  // namespace

bool IsInLevel() {
  return Profile().Outing.HasEncounter() && !SceneChanger().IsHomebaseLoaded();
}

bool IsInRaid() {
  return IsInLevel() && Profile().Outing.CurrentEncounter()->IsOfType(EncounterType::baseDefense);
}

// In the first hour nothing is lost.
bool IsAboutToFall() {
  constexpr float tooHurt = 0.45f;  // of his health
  return Profile().Quests.IsFTUECompleted && Profile().Outing.PlayerHealthPercent < tooHurt &&
         Profile().Resources.GetQuantityBySubCategory(CategoryRoles().HealthPack()) == 0;
}

bool IsUnderAttack() {
  const CharacterComponent* player = FindMainCharacter();
  return player && IsUnderAttack(*player);
}

// The second button shows while something else is ready.
Waypoint ToBandage() {
  constexpr float hurt = 0.65f;  // of his health; to put one on takes seconds
  const CharacterComponent* player = FindMainCharacter();
  if (!player || player->IsDead() || player->Health()->HealthRatio() > hurt) return {};
  const auto ready = player->ConsumableManager->ConsumableItem();
  const bool isBandage = ready && IsCategory(CategoryRoles().HealthPack(), ready->SubCategory());
  if (!isBandage) return Waypoint::AtControl("HUD_BandageButton");
  return player->ConsumableManager->CanUseConsumable() ? Waypoint::AtControl("HUD_ConsumableButton") : Waypoint();
}

Waypoint ToHarvest(ResourceData* resource) {
  const CharacterComponent* player = FindMainCharacter();
  if (!player) return {};
  if (IsUnderAttack(*player)) return ToEnemy();
  if (!HasRoomFor(*resource)) return OutOfLevel();
  const auto yieldsIt = [&](const LootComponent& loot) {
    return loot.LootItems() && loot.LootItems()->Quantity(resource) > 0 && !loot.IsLooted() &&
           CanWork(*player, loot.Object());
  };
  const Waypoint button = Waypoint::AtControl("HUD_InteractButton", HighlightType::Glow);
  Engine::GameObject* nearest = NearestInPeace<LootComponent>(*player, yieldsIt);
  const Waypoint source = UpTo<LootComponent>(nearest, yieldsIt, player->CurrentInteractTarget(), button, 1);
  if (button && source.Control.empty() && IsInTheWay(*player, source)) return button;
  return source.Control.empty() ? ToPickUp(*player, resource, nearest).Or(source) : source;
}

// Hide is worn by those who live there.
Waypoint ToHunt(ResourceData* resource) {
  const CharacterComponent* player = FindMainCharacter();
  if (!player || !HasRoomFor(*resource)) return {};
  const auto bearsIt = [resource](const EnemyComponent& enemy) {
    const auto* loot = enemy.Object().Get<LootComponent>();
    return !enemy.IsDead() && enemy.Data() && IDOf(enemy.Data()->Category()) == "Critter" && loot &&
           loot->LootItems() && loot->LootItems()->Quantity(resource) > 0;
  };
  Engine::GameObject* nearest = NearestTo<EnemyComponent>(*player, bearsIt);
  return nearest ? UpTo<EnemyComponent>(nearest, bearsIt, EnemyInReach(),
                                        Waypoint::AtControl("HUD_ShootButton", HighlightType::GlowShoot), 2)
                 : Waypoint();
}

Waypoint ToContainer() {
  const CharacterComponent* player = FindMainCharacter();
  if (!player) return {};
  if (IsUnderAttack(*player)) return ToEnemy();
  const auto isClosed = [&](const ChestComponent& chest) {
    return !chest.WasChestOpened() && CanWalkTo(*player, chest.Object());
  };
  return UpTo<ChestComponent>(NearestInPeace<ChestComponent>(*player, isClosed), isClosed,
                              player->CurrentInteractTarget(),
                              Waypoint::AtControl("HUD_InteractButton", HighlightType::Glow), 1);
}

// A weapon takes aim from farther away than it hits, and also at who stands behind a tree.
const ITargetable* EnemyInReach() {
  CharacterComponent* player = FindMainCharacter();
  ITargetable* target = player ? player->CurrentTarget() : nullptr;
  const WeaponComponent* weapon = target ? player->WeaponManager->GetCurrentWeaponComponent() : nullptr;
  if (!weapon || !target->IsAnyOf(TargetClass::Enemy)) return nullptr;  // a tool takes aim too
  if (target->IsDead() || !weapon->IsCloseEnough(target)) return nullptr;
  return player->CanSee(target, /*any=*/true, EntityBaseComponent::sightRange) ? target : nullptr;
}

Waypoint ToEnemy() {
  const CharacterComponent* player = FindMainCharacter();
  if (!player) return {};
  const auto lives = [](const EnemyComponent& enemy) { return !enemy.IsDead(); };
  const EnemyComponent* attacker = AttackerOf(*player);
  Engine::GameObject* next = attacker ? &attacker->Object() : NearestTo<EnemyComponent>(*player, lives);
  return UpTo<EnemyComponent>(next, lives, EnemyInReach(),
                              Waypoint::AtControl("HUD_ShootButton", HighlightType::GlowShoot), 2);
}

Waypoint ToTakeInHand(const UsableItemInstance& weapon) {
  const auto slots = Engine::Scenes::FindAll<UI::WeaponSlot>();
  const auto slot = std::ranges::find_if(
      slots, [&weapon](const UI::WeaponSlot* each) { return each->WeaponInstance.get() == &weapon; });
  return slot == slots.end() || (*slot)->IsSelected() ? Waypoint() : Waypoint::Over(&(*slot)->Object(), 0);
}

Waypoint ToSpeaker(const std::string& name) {
  const CharacterComponent* player = FindMainCharacter();
  const DialogueManager* dialogues = FindDialogues();
  if (!player || !dialogues) return {};
  if (IsUnderAttack(*player)) return ToEnemy();
  const auto isWaiting = [&](const TriggerDialogueComponent& zone) {
    return (name.empty() || name == zone.ObjectName) && !dialogues->GetDialogue(zone.ObjectName).empty();
  };
  return Waypoint::Over(NearestTo<TriggerDialogueComponent>(*player, isWaiting), 2.4f);
}

Waypoint ToTakeAlong() {
  constexpr float withinEarshot = 5;  // metres
  const CharacterComponent* player = FindMainCharacter();
  if (!player) return {};
  if (IsUnderAttack(*player)) return ToEnemy();
  Engine::GameObject* wanderer = NearestTo<AICharacterInputComponent>(
      *player, [](const AICharacterInputComponent& other) { return !other.isAlly; });
  if (!wanderer) return {};
  if (DistanceFrom(*player, *wanderer) > withinEarshot) return Waypoint::Over(wanderer, 2.4f);
  const auto emojis = Engine::Scenes::FindAll<EmojiListItem>();
  const auto handshake =
      std::ranges::find_if(emojis, [](const EmojiListItem* emoji) { return emoji->Type() == EmojiType::Handshake; });
  return Waypoint::AtControl("BattleJoinPopup_AcceptButton")
      .Or(handshake == emojis.end() ? Waypoint() : Waypoint::Over(&(*handshake)->Object(), 0))
      .Or(Waypoint::AtControl("Portrait"));
}

// In a level that isn't shared, he may still be in the room of all who are on the map.
static bool HasFriends() {
  return IsLevelShared() && Engine::RoomClient::Main().Players().size() > 1;
}

bool HasCompanions() {
  return HasFriends() || std::ranges::any_of(Engine::Scenes::FindAll<AICharacterInputComponent>(),
                                             [](const AICharacterInputComponent* other) { return other->isAlly; });
}

bool IsFightingBesideFriends() {
  const auto lives = [](const EnemyComponent* enemy) { return !enemy->IsDead(); };
  return HasFriends() && std::ranges::any_of(Engine::Scenes::FindAll<EnemyComponent>(), lives);
}

// Also who pushes against what lies between.
bool HeadsFor(const Waypoint& marked) {
  constexpr float roughly = 0.5f;  // the cosine of the angle between
  const CharacterComponent* player = IsInLevel() ? FindMainCharacter() : nullptr;
  if (!player || !player->IsMoving || !marked || !marked.Control.empty()) return false;
  const Engine::Vector3 way = NextStepTo(*marked.Object) - player->Position();
  return dot(way, player->Object().Transform.Forward()) > roughly * length(way);
}

Waypoint OutOfLevel() {
  const CharacterComponent* player = FindMainCharacter();
  const auto leadsOut = [](const TeleportBox& box) { return box.Trigger == TeleportBox::TypeOfTrigger::BackHomeBase; };
  auto* door = player ? TeleportInteractableComponent::DoorOfRoomAround(player->Position()) : nullptr;
  if (door && player->CurrentInteractTarget() == door->InteractableComponent.Get()) {
    return Waypoint::AtControl("HUD_InteractButton", HighlightType::Glow);
  }
  if (door) return Waypoint::Over(&door->Object(), 1);
  if (!player) return {};
  const auto canBeReached = [&](const TeleportBox& box) { return leadsOut(box) && !OutOfReach::Has(box.Object()); };
  return Waypoint::Over(NearestTo<TeleportBox>(*player, canBeReached), 1)
      .Or(Waypoint::Over(NearestTo<TeleportBox>(*player, leadsOut), 1));
}

}  // namespace Game::Ways
