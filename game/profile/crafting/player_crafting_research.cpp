// Raising the blueprints of weapons, one at a time.
#include <algorithm>

#include "engine/base/find.h"
#include "engine/reflect/type.h"
#include "game/core/owned_things.h"
#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/blueprint_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"

namespace Game {

static std::string ResearchIDOf(const Blueprint& blueprint) {
  return blueprint->Data() ? blueprint->Data()->ID() : blueprint->ID();
}

template <class IDOfBlueprint>
static Blueprint FindBlueprint(const SavedCrafting& crafting, const std::string& id, IDOfBlueprint idOf) {
  return Engine::FirstOrNone(crafting.Blueprints, id, idOf);
}

void PlayerCrafting::InitializeBlueprints() {
  Blueprints.clear();
  for (const WeaponItemData& available : GetAvailableWeapons()) {
    ResearchData* research = MetaData().Recipes.GetResearchByCategory(available.Weapon()->SubCategory(), 1);
    const auto isForIt = [&](const auto& blueprint) { return blueprint->Data() == research; };
    if (research && std::ranges::none_of(Blueprints, isForIt)) {
      Blueprints.push_back(std::make_shared<BlueprintInstance>(research, std::nullopt));
    }
  }
}

int PlayerCrafting::GetWeaponUnlockLevel(CategoryData* subCategory) const {
  for (const Blueprint& blueprint : Blueprints) {
    const ResearchData* research = blueprint->Data();
    if (research && research->SubCategory() == subCategory) return research->Level();
  }
  return 0;
}

Blueprint PlayerCrafting::GetFirstWeaponUpgrading() const {
  return Engine::FirstOrNone(Blueprints, [now = ServerClock::GetServerTime()](const Blueprint& blueprint) {
    return blueprint->IsUpgrading(now);
  });
}

ResponseStatus PlayerCrafting::ValidateUpgradeItem(const Blueprint& blueprint, bool instant) const {
  const ResearchData* next = blueprint ? blueprint->NextData() : nullptr;
  if (!next) return ResponseStatus::InvalidItem;
  if (homebase_.HQLevel() < next->HQLevel()) return ResponseStatus::HQLevelTooLow;
  if (homebase_.GetBuildingLevel(CategoryRoles().Armory()) < next->ArmoryLevel()) {
    return ResponseStatus::ArmoryLevelTooLow;
  }
  if (const auto status = ValidatePrice(*next, instant); status != ResponseStatus::Success) return status;
  return GetFirstWeaponUpgrading() ? ResponseStatus::BuildersAreBusy : ResponseStatus::Success;
}

Blueprint PlayerCrafting::ApplyUpgradeItem(Blueprint blueprint, bool instant, Engine::DateTime startTime) {
  ResearchData* next = blueprint->NextData();
  if (!next) throw std::invalid_argument(Engine::Format("\"{0}\" has no next level", blueprint->ID()));
  blueprint->ApplyUpgrade(next, CreateTimer(TimerType::Upgrading, *next, instant, startTime));
  ChargePrice(*next, instant);
  MarkProfileAsChanged();
  return blueprint;
}

Engine::Task<DateTimeServerResponse> PlayerCrafting::UpgradeItemRequest(Token, std::string researchID, bool instant) {
  const Blueprint blueprint = FindBlueprint(*this, researchID, ResearchIDOf);
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateUpgradeItem(blueprint, instant), [&] { ApplyUpgradeItem(blueprint, instant); });
  co_return DateTimeServerResponse{{status}, StartOfWork(blueprint.get())};
}

Engine::Task<ServerResponse> PlayerCrafting::UpgradeItemTask(Token token, const Blueprint& blueprint, bool instant) {
  return ValidatingTask(token, ValidateUpgradeItem(blueprint, instant),
                        [&] { return UpgradeItemRequest(token, ResearchIDOf(blueprint), instant); });
}

ResponseStatus PlayerCrafting::ValidateSkipUpgradeItem(const Blueprint& blueprint, Engine::DateTime currentTime) const {
  if (!blueprint) return ResponseStatus::InvalidItem;
  const std::optional<TimerInstance>& timer = blueprint->Timer();
  return timer && timer->IsUsingBuilders() ? ValidateSkip(timer, currentTime) : ResponseStatus::InvalidItem;
}

void PlayerCrafting::ApplySkipUpgradeItem(Blueprint blueprint, Engine::DateTime currentTime) {
  const std::optional<TimerInstance> timer = blueprint->Timer();
  blueprint->SetTimer(std::nullopt);
  MarkProfileAsChanged();
  PayForSkip(timer, currentTime, blueprint, blueprint->Data());
}

Engine::Task<DateTimeServerResponse> PlayerCrafting::SkipUpgradeItemRequest(Token, std::string instanceID) {
  const Blueprint blueprint = FindBlueprint(*this, instanceID, &BlueprintInstance::InstanceID);
  const Engine::DateTime now = ServerClock::GetServerTime();
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateSkipUpgradeItem(blueprint, now), [&] { ApplySkipUpgradeItem(blueprint, now); });
  co_return DateTimeServerResponse{{status}, now};
}

Engine::Task<DateTimeServerResponse> PlayerCrafting::SkipUpgradeItemTask(Token token, const Blueprint& blueprint) {
  return PassThroughTask(token, SkipUpgradeItemRequest(token, InstanceIDOf(blueprint.get())));
}

}  // namespace Game
