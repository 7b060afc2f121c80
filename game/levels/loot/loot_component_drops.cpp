/*
 * Brings the held list to the ground. With LootOnDamage each hit drops a share and death drops the
 * rest; otherwise death drops it all, and an interaction empties the list in one go.
 * currentLootSpent_ carries from hit to hit what has fallen, while loot_ keeps the full
 * quantities. Shares and an enemy's loot look for a place on the navigation mesh, and every way
 * ends in InstantiateLoot, which settles who makes the object.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/simple_animation.h"
#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/navigation/navigation.h"
#include "game/characters/health/health_component.h"
#include "game/core/owned_things.h"
#include "game/core/random/game_random.h"
#include "game/data/item_contracts.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/visuals/visual_anchors_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

// The three ways in which loot falls, and where to.
namespace Game {

static constexpr float groundSearchRadius = 3;

// Only a weapon's blow brings loot.
static EntityBaseComponent* WielderOf(const DamageReceivedEventArgs& hit) {
  const auto* weapon = hit.Inflictor ? hit.Inflictor->Get<WeaponComponent>() : nullptr;
  return weapon ? weapon->Entity() : nullptr;
}

static Engine::Vector3 Heading(float degrees) {
  return Engine::FromAngles({0, degrees, 0}) * Engine::forward;
}

static float DrawDropDistance(const CharacterComponent& character) {
  return GameRandom::NonDeterministic().NextFloatInRange(character.DropBackpackDistanceMin,
                                                         character.DropBackpackDistanceMax);
}

void LootComponent::Health_DamageReceivedEvent(DamageReceivedEventArgs& hit) {
  if (!health_->IsAliveOnServer()) ReportCollected();
  if (!loot_ || hit.Amount <= 0) return;
  // Hits of this strength that the full health would take, rounded up, plus the supplement: 100
  // health at 30 a hit with a supplement of 2 gives 4 + 2 = 6. The cap keeps the cast within int
  // when the damage is tiny.
  numberOfHit_ = lastHitSupplement + static_cast<int>(std::min(std::ceil(health_->Max() / hit.Amount), 1e6f));
  int totalQuantity = 0;
  for (const auto& [item, quantity] : loot_->Loot) totalQuantity += quantity;
  const EntityBaseComponent* harvester = WielderOf(hit);
  // Whole units only: 20 units over 6 hits make a budget of 3, and 5 units over 6 make 0, so that
  // all of it waits for the death.
  if (harvester && numberOfHit_ > 0) DropShare(totalQuantity / numberOfHit_, *harvester);
}

// A share that would just use an item up leaves one unit of it.
void LootComponent::DropShare(int budget, const EntityBaseComponent& harvester) {
  bool isLast = false;
  for (const auto& [item, quantity] : loot_->Loot) {
    const int remaining = quantity - currentLootSpent_[item];
    // With a budget of 5, an item with 3 left gives all 3 and hands 2 on to the next. An item with
    // exactly 5 left gives 4 and ends the share.
    const int drop = budget == remaining ? budget - 1 : std::min(budget, remaining);
    if (budget > remaining) {
      budget -= remaining;
    } else {
      isLast = true;
    }
    DropItemAtPosition(drop, *item, harvester);
    // With a budget of 1 and 1 left, drop is 0. The loop then goes on, so that another item can
    // give the unit.
    if (drop >= 1 && isLast) return;
  }
}

void LootComponent::Health_DamageDeathEvent(HealthComponent&, const DamageReceivedEventArgs& hit) {
  ReportCollected();
  const EntityBaseComponent* harvester = WielderOf(hit);
  if (!loot_ || !harvester) return;
  for (const auto& [item, quantity] : loot_->Loot) {
    const int remaining = quantity - currentLootSpent_[item];
    if (remaining < 1) continue;
    const int piles = remaining == 1 ? 1 : GameRandom::NonDeterministic().Next(2, remaining + 1);
    for (int pile = 1; pile < piles; ++pile) DropItemAtPosition(remaining / piles, *item, *harvester);
    // The last pile takes what the division left over: 7 units in 3 piles fall as 2, 2 and 3.
    // remaining was read before the piles, since each drop raises currentLootSpent_.
    DropItemAtPosition(remaining - (piles - 1) * (remaining / piles), *item, *harvester);
  }
}

void LootComponent::DropItemAtPosition(int quantity, ILootableItem& item, const EntityBaseComponent& harvester) {
  if (quantity <= 0) return;
  // Counted even on a peer where InstantiateLoot makes nothing, so its shares shrink with the hits
  // it sees.
  currentLootSpent_[&item] += quantity;
  InstantiateLoot(item, quantity, PositionForLoot(harvester));
}

Engine::Vector3 LootComponent::PositionForLoot(const EntityBaseComponent& harvester) {
  const auto* character = dynamic_cast<const CharacterComponent*>(&harvester);
  if (!character) return harvester.Position() + Offset();
  const Engine::Vector3 here = Object().Transform.Position();
  const VisualCharacterLoaderComponent* figure = character->VisualCharacter();
  const bool hasPelvis = figure && figure->Anchors && figure->Anchors->Pelvis;
  // The holder gives the place on the plane and the harvester's pelvis the height, if his figure
  // has one. The search for the mesh thus starts at his level.
  const Engine::Vector3 base{here.x, hasPelvis ? figure->Anchors->Pelvis->Transform.Position().y : here.y, here.z};
  const Engine::Vector3 candidate = base + Heading(NextRandom() * 360) * DrawDropDistance(*character);
  const auto onMesh = Engine::Navigation::NearestPoint(candidate, groundSearchRadius);
  // Without mesh nearby the candidate is used as it is. A point on the mesh that the harvester
  // can't walk to is given up for the spot above the holder's own place.
  if (!onMesh) return candidate;
  // From the harvester: the holder itself mostly stands in a hole of the mesh.
  return Engine::Navigation::PathExists(character->Position(), *onMesh) ? *onMesh : base;
}

// A share of a turn: ten directions one after the other, each a little further at every round.
float LootComponent::NextRandom() {
  constexpr int directions = 10;
  // The first call gives 0, the fourth 0.3 and the eleventh 0.01, which PositionForLoot turns into
  // 0, 108 and 3.6 degrees.
  const int round = dropsSoFar_ / directions, direction = dropsSoFar_ % directions;
  ++dropsSoFar_;
  return std::min(1.f, 0.1f * static_cast<float>(direction) + 0.01f * static_cast<float>(round));
}

void LootComponent::OnDeathEvent(HealthComponent&, const DamageReceivedEventArgs& hit) {
  ReportCollected();
  if (!loot_) GenerateLoot();
  if (!loot_ || loot_->Loot.empty()) return;
  if (!Object().Get<BreakableComponent>()) StartDissolve();
  const auto* killer = dynamic_cast<const CharacterComponent*>(WielderOf(hit));
  // The holder is already dissolving here, so one felled without a weapon, or by a killer without
  // a backpack, goes and leaves nothing.
  if (!killer || !killer->HasBackpack()) return;
  if (!isHarvestable_) return ScatterAroundCorpse(*killer);
  for (const auto& [item, quantity] : loot_->Loot) {
    InstantiateLoot(*item, quantity, Object().Transform.Position() + Offset());
  }
}

void LootComponent::ScatterAroundCorpse(const CharacterComponent& killer) {
  GameRandom& random = GameRandom::NonDeterministic();
  const Engine::Vector3 here = (Heap ? *Heap : Object()).Transform.Position();
  float angle = random.NextFloat() * 360;
  for (const auto& [item, quantity] : loot_->Loot) {
    const float distance = DrawDropDistance(killer);
    // The angle adds up over the items, which spreads them round the corpse. An increment of 40
    // with a random part of 10 moves each one 40 to 50 degrees on.
    angle += killer.DropBackpackAngleInc + random.NextFloat() * killer.DropBackpackAngleRnd;
    Engine::Vector3 place = here + Heading(angle) * distance + Offset();
    if (const auto onMesh = Engine::Navigation::NearestPoint(place, groundSearchRadius)) {
      // A point that can't be reached from the corpse is dropped for one just above the corpse.
      place = Engine::Navigation::PathExists(here, *onMesh) ? *onMesh + Offset() : here + Engine::up;
    }
    InstantiateLoot(*item, quantity, place);
  }
}

void LootComponent::OnDropOnInteract(CharacterComponent&, Item) {
  // Comes first, so that a second interaction can't run the steps below again.
  interactable_->Interaction.Unsubscribe<&LootComponent::OnDropOnInteract>(*this);
  ReportCollected();
  if (auto* animation = Object().GetBelow<Engine::SimpleAnimation>()) animation->Play();
  if (!loot_) GenerateLoot();
  StartDissolve();
  if (!loot_) return;
  const Engine::Vector3 place =
      Object().Transform.Position() + Heading(GameRandom::NonDeterministic().NextFloat() * 360) + Offset();
  // The held list is empty before the first item is made, and from then on IsLooted is true. The
  // loop runs over the old list, which lives until the loop ends.
  for (const auto& [item, quantity] : std::exchange(loot_->Loot, {})) {
    if (!item->CollectiblePrefab().empty()) {
      InstantiateLoot(*item, quantity, place);
      continue;
    }
    Engine::Log::Error(
        "[{0}] CollectiblePrefab of itemID:[{1}] is null or empty ! (means has no collectible prefab set in the data)",
        Engine::ShortTypeName(typeid(*this)), item->ID());
  }
}

}  // namespace Game
