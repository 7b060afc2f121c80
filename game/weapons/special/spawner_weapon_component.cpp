/*
 * Creates minions from a template in a task, places them in rings and hands each the holder's
 * target. The list of minions serves both as the count against the limit and as what callers can
 * read. A minion enters it once it is prepared and has its target, and the late frame drops the
 * dead and the vanished.
 */
#include "game/weapons/special/spawner_weapon_component.h"

#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/data/records/weapons/weapon_data.h"

namespace Game {

static bool IsLivingMinion(const Engine::Ref<CharacterComponent>& minion) {
  return minion && !minion->IsDead();
}

// It asks the minions themselves: while it is put away, it has no frames in which to hear of a death.
bool SpawnerWeaponComponent::SpawnLimitReached() const {
  return WeaponData() && std::ranges::count_if(spawnedObjects_, IsLivingMinion) >= Record().SpawnMaxCount();
}

bool SpawnerWeaponComponent::WeaponTriggered(Callback) {
  if (!CanAttack()) return false;
  // The base attack runs even when the limit is reached; only the minions are held back then, and
  // the caller gets false.
  WeaponComponent::WeaponTriggered({});
  if (SpawnLimitReached()) return false;
  MoreAsync::FireAndForgetTask(SpawnMinions());
  return true;
}

Engine::Task<> SpawnerWeaponComponent::SpawnMinions() {
  const auto minionTemplate = Engine::Catalogue::Find<Engine::Template>(MinionKey);
  if (!rootObject_) rootObject_ = Object().Scene().Add("RootParent_" + Object().Name);
  // The limit is asked again before each minion: with a maximum of 5, three alive and a spawn
  // count of 4, only two are made.
  for (int number = 0; minionTemplate && number < Record().SpawnCount() && !SpawnLimitReached(); ++number) {
    const Engine::Ref minion =
        Engine::Instantiate(*minionTemplate, SpawnPoint(number), Object().Transform.Rotation(), rootObject_.Get())
            .Get<CharacterComponent>();
    co_await minion->PrepareEntity(/*isMainEntity=*/false);
    // The minion may have gone during the wait, so the reference is tested again before use.
    if (!minion) continue;
    minion->SetCurrentTarget(Entity() ? Entity()->CurrentTarget() : nullptr);
    minion->Alerted = true;
    spawnedObjects_.push_back(minion);
  }
}

// Clockwise in fours, each ring half a metre wider.
Engine::Vector3 SpawnerWeaponComponent::SpawnPoint(int number) const {
  const Engine::Vector3 side = Engine::FromAngles({0, number * 90, 0}) * Object().Transform.Forward();
  // Integer division puts numbers 0 to 3 in ring 1, at 0.5 from the weapon; number 4 opens ring 2,
  // at 1.0, in the same direction as number 0.
  const int ring = number / 4 + 1;
  return Object().Transform.Position() + side * 0.5f * static_cast<float>(ring);
}

void SpawnerWeaponComponent::OnLateFrame() {
  WeaponComponent::OnLateFrame();
  std::erase_if(spawnedObjects_, std::not_fn(IsLivingMinion));
}

}  // namespace Game
