#include <limits>

#include "engine/scene/scene.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/data/records/resource_data.h"
#include "game/levels/exits/teleport_box.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/loading/scene_changer.h"
#include "game/profile/player_profile_component.h"
#include "game/tutorial/guide/ways.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game::Ways {
namespace {

constexpr float handsReach = 2.2f, fightingDistance = 4;  // metres

float DistanceFrom(const Engine::Component& player, const Engine::GameObject& object) {
  return glm::distance(player.Object().Transform.Position(), object.Transform.Position());
}

template <class T, class Test>
Engine::GameObject* NearestTo(const Engine::Component& player, Test isWanted) {
  Engine::GameObject* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (T* candidate : Engine::Scenes::FindAll<T>()) {
    const float distance = DistanceFrom(player, candidate->Object());
    if (distance >= least || !isWanted(*candidate)) continue;
    nearest = &candidate->Object();
    least = distance;
  }
  return nearest;
}

// Over the nearest one, and then on the button that deals with it.
template <class T, class Test>
Waypoint UpToNearest(Test isWanted, float reach, const Waypoint& button) {
  const CharacterComponent* player = FindMainCharacter();
  if (!player) return {};
  Engine::GameObject* goal = NearestTo<T>(*player, isWanted);
  if (!goal) return OutOfLevel();
  return button && DistanceFrom(*player, *goal) <= reach ? button : Waypoint::Over(goal, 2);
}

bool CanWork(const Engine::GameObject& source) {
  const auto* target = source.Get<TargetableComponent>();
  if (!target || source.Get<CharacterComponent>()) return false;
  if (source.Get<InteractableComponent>()) return true;  // by hand
  const WeaponComponent* tool = FindMainCharacter()->WeaponManager->GetInteractTools(target);
  return tool && tool->IsUsable();
}

}  // namespace

bool IsInLevel() {
  return Profile().HasEncounter() && !SceneChanger().IsHomebaseLoaded();
}

Waypoint ToHarvest(ResourceData* resource) {
  const auto yieldsIt = [&](const LootComponent& loot) {
    return loot.LootItems() && loot.LootItems()->Quantity(resource) > 0 && !loot.IsLooted() && CanWork(loot.Object());
  };
  return UpToNearest<LootComponent>(yieldsIt, handsReach,
                                    Waypoint::AtControl("HUD_InteractButton", HighlightType::Glow));
}

Waypoint ToEnemy() {
  return UpToNearest<EnemyComponent>([](const EnemyComponent& enemy) { return !enemy.IsDead(); }, fightingDistance,
                                     Waypoint::AtControl("HUD_ShootButton", HighlightType::GlowShoot));
}

Waypoint OutOfLevel() {
  const CharacterComponent* player = FindMainCharacter();
  const auto leadsOut = [](const TeleportBox& box) { return box.Trigger == TeleportBox::TypeOfTrigger::BackHomeBase; };
  return player ? Waypoint::Over(NearestTo<TeleportBox>(*player, leadsOut), 1) : Waypoint();
}

}  // namespace Game::Ways
