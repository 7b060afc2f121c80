// The way to each kind of objective. Where the player can't pay, it leads to what he lacks first.
#include <algorithm>
#include <optional>

#include "engine/physics/physics.h"
#include "engine/render/cameras/camera.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/buildings/building_options.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/tutorial_manager.h"

namespace Game::Ways {
namespace {

using Building = std::shared_ptr<HomebaseItemInstance>;

constexpr std::string_view questOfSpares = "Repeat_SpareBillhook";  // its reward waits after each death

Waypoint ToGet(ResourceData* resource, int quantity = 1);

// In a level he takes along what else he lacks, and then goes home, where he also waits for what is being made.
Waypoint ToPay(const ResourceList& cost) {
  const Waypoint home = Home();
  for (const auto& [resource, missing] : Profile().GetMissingResources(cost)) {
    if (const Waypoint way = ToGet(resource, missing); way && !(IsInLevel() && way == home)) return way;
  }
  return home;
}

// The row of a list, and once that is chosen the button below the list.
Waypoint ToRowAndButton(const std::string& row, const std::string& category, const std::string& button) {
  const bool isChosen = TutorialManager::Instance()->ActiveCategory() == Engine::ToLower(category);
  const Waypoint atRow = Waypoint::AtControl(row);
  return isChosen ? Waypoint::AtControl(button).Or(atRow) : atRow;
}

const QuestInstance* OwnQuest(std::string_view questID) {
  const auto found = std::ranges::find(Profile().Grimoire, questID, &QuestInstance::QuestID);
  return found == Profile().Grimoire.end() ? nullptr : found->get();
}

Waypoint ToClaim(const QuestInstance& quest) {
  if (IsInLevel() || Profile().IsInWorldMap) return Home();  // only there are rewards handed out
  return Waypoint::AtControl("JournalMenu_ClaimButton")
      .Or(Waypoint::AtControl("JournalMenu_" + quest.QuestID))
      .Or(quest.IsInfiniteRepeatable() ? Waypoint::AtControl("JournalMenu_JournalRepeatableTab") : Waypoint())
      .Or(Waypoint::AtControl("MetaHud_JournalButton"));
}

// Buildings

// Keywords name it by its subcategory, or by the row of one of its levels.
Building OwnBuilding(std::string_view keyword) {
  return Profile().GetFirstFacilityOfSubCategory(keyword.substr(0, keyword.find('_')));
}

Waypoint AtPanelOf(const Building& building, BuildingOptions option) {
  return Waypoint::AtControl(MarkerTargetOf(IDOf(building->SubCategory()), option));
}

bool WouldTapHit(const BuildingComponent& building, Engine::Vector3 point) {
  const Engine::Camera* camera = Engine::Camera::Main();
  const auto hit = camera ? Engine::Physics::Raycast(camera->ScreenToRay(camera->WorldToScreen(point))) : std::nullopt;
  return hit && hit->Object->GetAbove<BuildingComponent>() == &building;
}

// Its own place is a corner of its ground, where a tap would miss it. Behind a taller one, the marker moves up.
Waypoint OnMiddleOf(const Building& building) {
  const BuildingComponent* object = BuildingComponent::Of(building.get());
  if (!object || !object->TopUIPlacement()) return {};
  Engine::GameObject& top = *object->TopUIPlacement();
  const float height = top.Transform.Position().y - object->Object().Transform.Position().y;
  for (const float below : {0.75f, 0.5f, 0.25f, 0.f, -0.25f}) {
    if (WouldTapHit(*object, top.Transform.Position() - Engine::up * below * height)) {
      return Waypoint::Over(&top, -below * height);
    }
  }
  return Waypoint::Over(&top, 0);
}

// The panel with its buttons opens at a tap on the building.
Waypoint ToPanelOf(const Building& building, BuildingOptions option) {
  const Waypoint onIt = OnMiddleOf(building);
  return Home().Or(AtPanelOf(building, BuildingOptions::RevealButton)).Or(AtPanelOf(building, option)).Or(onIt);
}

// Nothing while the builders are at work.
Waypoint ToReveal(const Building& building) {
  return building ? Home().Or(AtPanelOf(building, BuildingOptions::RevealButton)) : Waypoint();
}

Waypoint ToBuild(const std::string& subCategoryID) {
  const HomebaseItemData* record = MetaData().GetBuildingBySubCategory(subCategoryID, 1);
  if (!record) return {};
  if (!Profile().HasEnoughResources(record->Recipe())) return ToPay(record->Recipe());
  if (const Building site = Profile().GetFirstBuildingInConstruction()) return ToReveal(site);
  return Home()
      .Or(Waypoint::AtControl(MarkerTargetOf(subCategoryID, BuildingOptions::ConfirmButton)))
      .Or(ToRowAndButton(subCategoryID, subCategoryID, "BuildingMenu_UpgradeButton"))
      .Or(Waypoint::AtControl("MetaHud_BuildButton"));
}

// Each level of the hall has its part of the story, which comes before the next level.
const QuestInstance* QuestBeforeUpgradeOf(const Building& building) {
  if (building->SubCategory() != CategoryRoles().HQ()) return nullptr;
  for (const QuestData* row : MetaData().GetGrimoireQuestData(building->Level())) {
    const QuestInstance* quest = OwnQuest(row->ID());
    if (quest && !quest->IsCompleted()) return quest;
  }
  return nullptr;
}

Waypoint ToUpgrade(const Building& building) {
  const auto* next =
      building ? MetaData().GetBuildingBySubCategory(building->SubCategory(), building->Level() + 1) : nullptr;
  if (!next) return {};
  if (const QuestInstance* first = QuestBeforeUpgradeOf(building)) return ToObjectiveOf(*first);
  if (!Profile().HasEnoughResources(next->Recipe())) return ToPay(next->Recipe());
  if (const Building site = Profile().GetFirstBuildingInConstruction()) return ToReveal(site);
  return Waypoint::AtControl("UpgradeMenu_" + IDOf(building->SubCategory()) + "_UpgradeButton")
      .Or(ToPanelOf(building, BuildingOptions::UpgradeButton));
}

// Items

bool IsASite(const Building& building) {
  return !building->Revealed() || building == Profile().GetFirstBuildingInConstruction();
}

bool IsAtWork(const Building& workshop) {
  return workshop->GetQueue() && !workshop->GetQueue()->IsEmpty();
}

Waypoint ToCollectFrom(const Building& building) {
  const bool isReady = building->GetQueue() ? !building->GetQueue()->GetAllCompletedItems().empty()
                                            : building->ProductionResourcesInstance()->HasResourcesReadyToCollect();
  return isReady ? ToPanelOf(building, BuildingOptions::InventoryCollect) : Waypoint();
}

// In a level he gathers for all that he lacks, or he would have to go out again for each load.
ResourceList CostOf(const TransformationData& recipe, ResourceData* output, int quantity) {
  ResourceList cost = recipe.Recipe();
  const int perLoad = std::max(1, recipe.Output().Quantity(output));
  for (int made = perLoad; IsInLevel() && made < quantity; made += perLoad) cost.AddResources(recipe.Recipe());
  return cost;
}

Waypoint ToTransform(const Building& workshop, const TransformationData& recipe, ResourceData* output, int quantity) {
  if (IsASite(workshop)) return ToReveal(workshop);
  if (IsAtWork(workshop)) return ToCollectFrom(workshop);
  if (workshop->Level() < recipe.BuildingLevel()) return ToUpgrade(workshop);
  const ResourceList cost = CostOf(recipe, output, quantity);
  if (!Profile().HasEnoughResources(cost)) return ToPay(cost);
  const std::string button = "TransformMenu_" + IDOf(workshop->SubCategory()) + "_TransformButton";
  return ToRowAndButton(output->ID(), output->ID(), button)
      .Or(Waypoint::AtControl(button))
      .Or(ToPanelOf(workshop, BuildingOptions::GoInButton));
}

const UsableItemData* FirstItemOf(CategoryData* subCategory) {
  return MetaData().GetItem(subCategory, 1, Rarity::Common);
}

Waypoint ToCraft(CategoryData* subCategory) {
  const UsableItemData* item = FirstItemOf(subCategory);
  if (!item) return {};
  if (!Profile().HasEnoughResources(item->Recipe())) return ToPay(item->Recipe());
  return ToRowAndButton(subCategory->ID(), subCategory->ID(), "CraftingMenu_CraftButton")
      .Or(Waypoint::AtControl("MetaHud_CraftButton"))
      .Or(Home());
}

Waypoint ToEquipWeapon(const std::string& subCategoryID) {
  const bool isChosen = TutorialManager::Instance()->ActiveCategory() == Engine::ToLower(subCategoryID);
  return (isChosen ? Waypoint::AtControl("EquipButton") : Waypoint())
      .Or(Waypoint::AtControl(subCategoryID))
      .Or(Waypoint::AtControl("BackpackMenu_WeaponTab"))
      .Or(Waypoint::AtControl(IsInLevel() ? "HUD_BackpackButton" : "MetaHud_BackpackButton"));
}

// A broken weapon that the smithy can mend, and the player can pay for.
std::shared_ptr<UsableItemInstance> WeaponToMend(const RepairUpgradeBuildingInstance& smithy) {
  auto weapons = Profile().GetEquippedItems();
  std::ranges::copy(Profile().GetBackpackWeapons()->GetAllItems(), std::back_inserter(weapons));
  for (const auto& weapon : weapons) {
    const bool isBrokenWeapon = weapon->IsBroken() && weapon->Category() == CategoryRoles().Weapon();
    const RepairData* repair = isBrokenWeapon ? MetaData().GetRepairData(*weapon) : nullptr;
    if (!repair || repair->BuildingLevel() > smithy.Level()) continue;
    if (Profile().HasEnoughResources(smithy.GetRepairCost(*weapon))) return weapon;
  }
  return nullptr;
}

// For one who has lost or broken his weapon: another that he carries, Tobb's spare, or the smithy. No way at all when
// he is armed or can't be; one without a waypoint while the smith is at work.
std::optional<Waypoint> ToRearm() {
  const auto isSound = [](const auto& weapon) { return weapon->IsBreakable() && !weapon->IsBroken(); };
  if (IsInLevel() || std::ranges::any_of(Profile().GetEquippedWeapons(), isSound)) return std::nullopt;
  for (const auto& weapon : Profile().GetBackpackWeapons()->GetAllItems()) {
    if (isSound(weapon)) return ToEquipWeapon(IDOf(weapon->SubCategory()));
  }
  if (const QuestInstance* spares = OwnQuest(questOfSpares); spares && spares->IsReadyToClaim())
    return ToClaim(*spares);
  const auto smithy = std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(
      Profile().GetFirstFacilityOfSubCategory(CategoryRoles().Gunsmith()));
  if (!smithy || !smithy->Revealed()) return std::nullopt;
  if (IsAtWork(smithy)) return ToCollectFrom(smithy);
  const auto weapon = WeaponToMend(*smithy);
  if (!weapon) return std::nullopt;
  const std::string kind = IDOf(weapon->SubCategory());
  return ToRowAndButton(kind, kind, "UpgradeItemMenu_RepairButton").Or(ToPanelOf(smithy, BuildingOptions::GoInButton));
}

// What tools are made of can also be gathered by hand, as long as he can't pay for them.
Waypoint ToReplaceTools(ResourceData* resource) {
  if (!Profile().GetFirstFacilityOfSubCategory(CategoryRoles().Workbench())) return {};
  for (CategoryData* kind : {CategoryRoles().Axe(), CategoryRoles().Pickaxe()}) {
    const auto owned = Profile().GetBackpackTools()->GetAllItemFromSubCategory(kind);
    const UsableItemData* tool = FirstItemOf(kind);
    if (!tool || !std::ranges::all_of(owned, &UsableItemInstance::IsBroken)) continue;
    if (Profile().HasEnoughResources(tool->Recipe()) || !tool->Recipe().Contains(resource)) return ToCraft(kind);
  }
  return {};
}

// Nowhere while the well has to fill first: without water nobody gets farther than the gate.
std::optional<Waypoint> ToFillSkins() {
  const Building well = Profile().GetFirstFacilityOfSubCategory(CategoryRoles().Well());
  if (!well || !well->Revealed() || !Profile().IsInHomebase) return std::nullopt;
  CategoryData* water = CategoryRoles().WaterCurrency();
  const int amount = Profile().GetCurrencyAmountBySubCategory(water), room = Profile().GetStorageCapacity(water);
  const Waypoint toWell = amount < room / 2 ? ToCollectFrom(well) : Waypoint();
  return toWell || amount < room / 8 ? std::optional(toWell) : std::nullopt;
}

// Wounds heal at home.
Waypoint ToRest() {
  constexpr float fitForTheRoad = 0.6f;  // of his health
  return Profile().PlayerHealthPercent < fitForTheRoad ? Home() : Waypoint();
}

// What an outing needs comes before the way there.
Waypoint PreparedFor(const Waypoint& outing) {
  return IsInLevel() ? outing : ToRearm().value_or(ToRest().Or(ToFillSkins().value_or(outing)));
}

// What it produces is lost while the stores are full, and it is what adds to them.
Waypoint ToProduce(const Building& building, const ResourceData& resource) {
  if (IsASite(building)) return ToReveal(building);
  CategoryData* kind = resource.SubCategory();
  const bool isFull = Profile().GetCurrencyAmountBySubCategory(kind) >= Profile().GetStorageCapacity(kind);
  return isFull ? ToUpgrade(building) : ToCollectFrom(building);
}

// From a building that produces it or makes it out of others; else from the wild.
Waypoint ToGet(ResourceData* resource, int quantity) {
  for (const Building& building : Profile().Buildings) {
    if (!building->ProductionResourcesInstance() || !building->Data()) continue;
    if (building->Data()->HourlyProductionResources().Contains(resource)) return ToProduce(building, *resource);
  }
  for (const TransformationData* recipe : MetaData().GetTransformationData(nullptr)) {
    if (!resource || !recipe->Output().Contains(resource)) continue;
    const Building workshop = Profile().GetFirstFacilityOfSubCategory(recipe->SubCategory());
    return workshop ? ToTransform(workshop, *recipe, resource, quantity) : ToBuild(IDOf(recipe->SubCategory()));
  }
  const Waypoint toTools = ToReplaceTools(resource);
  if (!IsInLevel()) return PreparedFor(toTools.Or(IntoLevelWith({.Resource = resource})));
  const Waypoint source = ToHarvest(resource);
  return source == OutOfLevel() ? toTools.Or(source) : source;
}

// The map

// Keywords name it by its identifier, or by the key of its name.
std::shared_ptr<EncounterInstance> EncounterNamedBy(const std::string& keyword) {
  const auto found = std::ranges::find_if(Profile().Encounters, [&](const auto& encounter) {
    return encounter->Data() && (encounter->EncounterID() == keyword || encounter->Data()->Name() == keyword);
  });
  return found == Profile().Encounters.end() ? nullptr : *found;
}

Waypoint ToEnter(const std::shared_ptr<EncounterInstance>& place) {
  const bool lacksFood = place && !IsInLevel() && !Profile().HasEnoughResources(place->GetExplorationCost());
  return lacksFood ? ToPay(place->GetExplorationCost()) : PreparedFor(Into(place));
}

// A quest's enemies live in the land to which it has sent the player.
std::string RegionOf(const QuestInstance& quest) {
  for (const auto& objective : quest.Objectives()) {
    if (objective->ObjectiveType != EObjectiveType::EncounterStarted || objective->ObjectiveKeyWordID.empty()) continue;
    if (const auto place = EncounterNamedBy(objective->ObjectiveKeyWordID.front())) return place->RegionID;
  }
  return {};
}

Waypoint ToFight(const QuestInstance& quest, const std::shared_ptr<EncounterInstance>& place) {
  if (IsInLevel()) return Into(place).Or(ToEnemy());
  return place ? ToEnter(place) : PreparedFor(IntoLevelWith({.RegionID = RegionOf(quest)}));
}

Waypoint ToOpen(const std::shared_ptr<MapRegionInstance>& region) {
  if (!region) return {};
  return Profile().HasEnoughResources(region->Cost()) ? ToUnlock(*region) : ToPay(region->Cost());
}

}  // namespace

Waypoint ToObjectiveOf(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  if (!objective || !objective->IsStarted()) return {};
  const std::vector<std::string>& keywords = objective->ObjectiveKeyWordID;
  const std::string first = keywords.empty() ? "" : keywords.front(), last = keywords.empty() ? "" : keywords.back();
  // clang-format off
  switch (objective->ObjectiveType) {
    case EObjectiveType::ConstructBuilding:  return ToBuild(last);
    case EObjectiveType::RevealBuilding:     return ToReveal(OwnBuilding(last));
    case EObjectiveType::BuildingAtLevel:    return ToUpgrade(OwnBuilding(last));
    case EObjectiveType::CraftItem:          return ToCraft(MetaData().GetExistingCategory(last));
    case EObjectiveType::EquipItem:          return ToEquipWeapon(last);
    case EObjectiveType::ItemLooted:
    case EObjectiveType::ResourceCollected:
    case EObjectiveType::TransformItem:
    case EObjectiveType::CollectItem:        return ToGet(MetaData().GetResource(last)).Or(Home());
    case EObjectiveType::EnemyKilled:        return ToFight(quest, EncounterNamedBy(first));
    case EObjectiveType::EncounterStarted:   return ToEnter(EncounterNamedBy(first));
    case EObjectiveType::EncounterCompleted:
    case EObjectiveType::GoToWorldmap:       return ToMap();
    case EObjectiveType::BackToBase:         return Home();
    case EObjectiveType::UnlockRegion:       return ToOpen(Profile().GetMapRegion(first));
    case EObjectiveType::ClaimReward:        return ToClaim(quest);
    default:                                 return {};
  }
  // clang-format on
}

}  // namespace Game::Ways
