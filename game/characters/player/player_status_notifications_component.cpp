/*
 * Takes turns through a table of checks on the main player and raises a gameplay event on his
 * object when the check at turn holds. OnStarted arms the timer and OnFrame updates it; when it
 * fires, CheckStatus picks one entry, moves the turn on and arms the timer again, whatever the
 * outcome. The checks get at the character through Player(), which gives null for anybody but the
 * main character, so on the others they come out false.
 */
#include "game/characters/player/player_status_notifications_component.h"

#include <algorithm>
#include <string_view>

#include "game/characters/bosses/boss_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/weapons/backpack/character_backpack_component.h"

namespace Game {

struct StatusCheck {
  bool (PlayerStatusNotificationsComponent::*holds)() const;
  // A check that can wait is dropped while he is hunted, not put off: its next chance comes after
  // a full round of the table.
  std::string_view event;
  bool canWait = false;  // until nobody is after him: what he says covers whom he fights
};

// The order here is the order of the turns. With an Interval of 6 the five entries make a round of
// about 30 seconds, so a condition that lasts raises its event again about that often.
static constexpr StatusCheck checksToPerform[] = {
    {&PlayerStatusNotificationsComponent::Check_LowHealth, "Event.Entity.Status.Health.Low"},
    {&PlayerStatusNotificationsComponent::Check_Axe, "Event.Player.Status.MissingTool.Axe", /*canWait=*/true},
    {&PlayerStatusNotificationsComponent::Check_Pickaxe, "Event.Player.Status.MissingTool.MissingPickaxe",
     /*canWait=*/true},
    {&PlayerStatusNotificationsComponent::Check_BrokenEquipped, "Event.Player.Status.Broken.Gear"},
    {&PlayerStatusNotificationsComponent::Check_NearlyBrokenEquipped, "Event.Player.Status.Damaged.Gear",
     /*canWait=*/true},
};

template <class Test>
static bool HasEquipped(const PlayerComponent* player, Test test) {
  // The test is put only to items that can break, so the others never count as damaged.
  const auto fits = [&](const auto& item) { return item->IsBreakable() && test(*item); };
  return player && (std::ranges::any_of(player->GetPlayerEquippedWeapons(), fits) ||
                    std::ranges::any_of(player->GetPlayerEquippedGear(), fits));
}

void PlayerStatusNotificationsComponent::CheckStatus() {
  const StatusCheck& check = checksToPerform[currentCheck_];
  // Moves on before the result is known, so a check that doesn't hold can't keep its place: 0, 1,
  // 2, 3, 4, then (4 + 1) % 5 = 0.
  currentCheck_ = (currentCheck_ + 1) % std::size(checksToPerform);
  // Has to come before the return below, or the first check that doesn't hold would be the last
  // one made.
  WaitForNextCheck();
  if (!(this->*check.holds)() || (check.canWait && IsHunted())) return;
  GameplayEffects::GameplayEvent::Raise(Object(), &Object(), GameplayEffects::GameplayTags::RequestTag(check.event));
}

void PlayerStatusNotificationsComponent::WaitForNextCheck() {
  timer_.When(Interval, RandomVariation, [this] { CheckStatus(); });
}

// The copies of other players are made of the same template, and have nothing to tell this one.
PlayerComponent* PlayerStatusNotificationsComponent::Player() const {
  auto* player = Object().GetAbove<PlayerComponent>();
  return player && player->IsMainCharacter() ? player : nullptr;
}

bool PlayerStatusNotificationsComponent::IsHunted() const {
  const TargetableManagerComponent* registry = Player() ? Player()->TargetableManager() : nullptr;
  // Without a registry he counts as not hunted, so the checks that can wait are raised all the
  // same.
  if (!registry) return false;
  const auto fights = [](const ITargetable* enemy) {  // a boss needs nobody to rouse it
    const auto* character = enemy->Object().Get<CharacterComponent>();
    return character && (character->HasAggro || dynamic_cast<const BossComponent*>(character));
  };
  return std::ranges::any_of(registry->GetTargetsOfClasses(TargetClass::Enemy), fights);
}

bool PlayerStatusNotificationsComponent::Check_LowHealth() const {
  // A ratio equal to LowHealthWarning doesn't warn yet.
  return Player() && Player()->Health() && LowHealthWarning > Player()->Health()->HealthRatio();
}

bool PlayerStatusNotificationsComponent::Check_Axe() const {
  return LacksTool(CategoryRoles().Axe(), TargetClass::Wood);
}

bool PlayerStatusNotificationsComponent::Check_Pickaxe() const {
  return LacksTool(CategoryRoles().Pickaxe(), TargetClass::Stone);
}

// He notices it beside what he would use the tool on.
bool PlayerStatusNotificationsComponent::LacksTool(CategoryData* kind, TargetClass workedWithIt) const {
  constexpr float closeBy = 6;
  const PlayerComponent* player = Player();
  const auto tools = player && player->Backpack ? player->Backpack->GetToolsInventory() : nullptr;
  // What can't be looked up counts as not lacking, so a missing backpack or tools inventory raises
  // nothing. One tool of the kind is enough, whatever its durability.
  if (!tools || tools->GetQuantityFromSubCategory(kind) > 0 || !player->TargetableManager()) return false;
  const ITargetable* nearest = player->TargetableManager()->GetClosestTargetOfClasses(player->Position(), workedWithIt);
  // Measuring the nearest one is enough: if it is 6 or more away, so are the rest.
  return nearest && glm::distance(nearest->Position(), player->Position()) < closeBy;
}

bool PlayerStatusNotificationsComponent::Check_BrokenEquipped() const {
  return HasEquipped(Player(), [](const UsableItemInstance& item) { return item.Durability() < 1; });
}

// An item with no durability left passes this test too, 0 / 100 being below 0.2, so broken
// equipment can raise both events, each in its own turn.
bool PlayerStatusNotificationsComponent::Check_NearlyBrokenEquipped() const {
  return HasEquipped(Player(), [&](const UsableItemInstance& item) {
    // The casts keep the fraction, which a division of whole numbers would cut to 0. With 0.2 as
    // the limit, 19 of 100 warns and 20 of 100 doesn't.
    return static_cast<float>(item.Durability()) / static_cast<float>(item.MaximumDurability()) <
           DamagedEquipmentWarningPercent;
  });
}

}  // namespace Game
