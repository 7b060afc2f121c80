/*
 * Fills the panel for building or upgrading and starts the work. Two pointers carry it:
 * buildingData_ is what is described, nextBuildingData_ is what is paid for, and they are the same
 * for a new building or at the highest level. Both set-ups end in Show, which asks Obstacle for
 * the first reason against the work. The build button then leads to the build mode, to a placement
 * in the world, or to StartUpgrade. An upgrade runs as a task of its own, while the panel waits
 * for the building event to close its menu.
 */
#include "game/screens/buildings/building_info_container.h"

#include "engine/animation/animator.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/network/tracking/paid_work.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/quests/quest_manager.h"
#include "game/screens/buildings/build_mode_menu.h"
#include "game/screens/buildings/building_preview.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/time/timer_box.h"

namespace Game {

static bool IsHeadquarters(const HomebaseItemData& building) {
  return IsCategory(CategoryRoles().HQ(), building.SubCategory());
}

// It outlives the menu, which closes as soon as the upgrade has begun.
static Engine::Task<> UpgradeAndReport(Building building, bool instant) {
  // Taken before the wait, since NextData may have moved on afterwards: when going from level 2 to
  // 3, the costs to report are those of 3, not of 4.
  const HomebaseItemData& paid = *building->NextData();
  const auto answer = co_await Profile().Construction.UpgradeBuildingTask(Profile().CancellationToken(), building,
                                                                          instant, /*force=*/false);
  // Only work that was really begun and paid for is reported.
  if (answer.Status != ResponseStatus::Success) co_return;
  TrackPaidWork("buildUpgradeComplete", building->ID(), paid.Recipe(), building->ID(), paid.Category());
}

void BuildingInfoContainer::Setup(HomebaseItemData& data) {
  // A new building is shown and paid for at the same level, so one record serves as both.
  buildingData_ = nextBuildingData_ = &data;
  Show();
}

void BuildingInfoContainer::Setup(Building building) {
  buildingInstance_ = std::move(building);
  buildingData_ = buildingInstance_->Data();
  // At the highest level there is no next record. The present one stands in, so that the code
  // behind Show can read nextBuildingData_ without a check for null.
  nextBuildingData_ = IsAtMaxLevel() ? buildingData_ : buildingInstance_->NextData();
  Show();
}

void BuildingInfoContainer::Show() {
  using Texts = LocalizationManager;
  titleTxt->SetText(buildingData_->Name());
  descriptionTxt->SetText(buildingData_->Description());
  levelTxt->SetText(Texts::LocalizeWithVar("UI_Lvl_x", buildingData_->Level()) +
                    (IsAtMaxLevel() ? " (" + Texts::Localize("UI_Text_MaxLvl") + ")" : ""));
  RefreshCost();

  const std::optional<std::string> obstacle = Obstacle();
  warningTxt->SetText(obstacle.value_or(""));
  ShowPart(messageContainer, obstacle.has_value());
  const bool isUnderConstruction = buildingInstance_ && buildingInstance_->IsBuilding(ServerClock::GetServerTime());
  // The highest level and running construction switch the button off without a warning text, as
  // Obstacle knows nothing of them.
  buildButton->SetInteractable(!obstacle && !IsAtMaxLevel() && !isUnderConstruction);
  buildButton->SetText(Texts::Localize(buildingInstance_ ? "UI_Btn_Upgrade" : "UI_Btn_Build"));
  UpgradeTime->Setup(nextBuildingData_->CraftingTime());
  // A time of 0 is left out rather than shown as an empty timer.
  ShowPart(UpgradeTime, !IsAtMaxLevel() && nextBuildingData_->CraftingTime() > 0);

  ShowPart(instantUpgradeButton, false);
  instantUpgradeButton->SetButtonLabel(Texts::Localize("UI_Btn_Instant"));
  instantUpgradeButton->SetCost(nextBuildingData_->InstantCost());
  ShowBuildingPreview(*buildingData_);
  myAnimator->Play("CraftingRecipesIn");
}

void BuildingInfoContainer::RefreshCost() {
  // May be called before a set-up, when there is nothing to show yet.
  if (!nextBuildingData_) return;
  IsAtMaxLevel() ? currencyContainer->SetTotalRecipiesItem(0)
                 : currencyContainer->ShowRecipe(nextBuildingData_->Recipe());
}

bool BuildingInfoContainer::IsAtMaxLevel() const {
  // A new building has no instance and so is never at its highest level here.
  return buildingInstance_ && !buildingInstance_->NextData();
}

bool BuildingInfoContainer::HqLevelConditionMet() const {
  // The level is that of the record to be paid for: if it asks for 4, a headquarters at 3 fails
  // and one at 4 passes. The cheat skips the comparison.
  return Cheats().DebugUnlockAllBuildableBuildings || PlayerFacts().HQLevel() >= nextBuildingData_->HQLevel();
}

bool BuildingInfoContainer::PlayerLevelConditionMet() const {
  // Special is looked at for the headquarters alone; other buildings pass at once.
  return !IsHeadquarters(*buildingData_) || PlayerFacts().HQLevel() >= nextBuildingData_->Special();
}

bool BuildingInfoContainer::AreQuestsCompleted() const {
  const QuestManager* quests = FindQuests();
  // Quests hold back the upgrade of the headquarters alone. Without a quest manager nothing can be
  // checked, and the condition counts as met.
  if (!buildingInstance_ || !IsHeadquarters(*buildingData_) || !quests) return true;
  // The list belongs to the present level, not the next. If it is empty, all_of answers true and
  // nothing stands in the way.
  return std::ranges::all_of(MetaData().Quests.GetGrimoireQuestData(buildingInstance_->Level()),
                             [&](const QuestData* quest) { return quests->IsQuestCompleted(quest->ID()); });
}

bool BuildingInfoContainer::NeedsQuestItem() const {
  return std::ranges::any_of(nextBuildingData_->Recipe(),
                             [](const auto& cost) { return cost.first->ItemType() == EItemType::Quest; });
}

// What keeps the button off, in words; they may be empty. Missing resources don't: those can be bought.
std::optional<std::string> BuildingInfoContainer::Obstacle() const {
  using Texts = LocalizationManager;
  // The order decides which text the player sees, as the first reason found is the one returned. A
  // new building has no queue to ask.
  const auto queue = buildingInstance_ ? buildingInstance_->GetQueue() : nullptr;
  if (queue && !queue->IsEmpty()) return Texts::Localize("Building_production_inprogress");
  if (!PlayerLevelConditionMet()) return Texts::LocalizeWithVar("UI_Txt_UpgradeBase", nextBuildingData_->Special());
  if (!HqLevelConditionMet()) return TextAboutHeadquarters("UI_Txt_UpgradeBuildingToLvl", nextBuildingData_->HQLevel());
  // Relies on the building menu having set LimitReach and NextLevel before Setup; setting them
  // later changes nothing until the panel is shown again.
  if (LimitReach) return TextAboutHeadquarters("UI_Txt_LimitReachedLevelUp", NextLevel);
  if (!AreQuestsCompleted()) return Texts::Localize("UI_Txt_UpgradeBuildingBefore");
  if (!NeedsQuestItem()) return std::nullopt;
  return Profile().Resources.HasEnoughResources(nextBuildingData_->Recipe())
             ? ""
             : Texts::Localize("UI_Txt_CantAffordBuilding");
}

void BuildingInfoContainer::BuildButton_onClick() {
  if (!buildingData_) return;
  if (!buildingInstance_) {
    // Structures are laid out several at a time and get their own menu; other kinds are placed one
    // by one.
    return KindOf(buildingData_) == BuildingKind::Structure ? BuildModeMenu::Open(*buildingData_) : StartConstruction();
  }
  PlayUISound("UpgradeButton");
  StartUpgrade(/*instant=*/false);
}

void BuildingInfoContainer::InstantUpgradeButton_onClick() {
  StartUpgrade(/*instant=*/true);
}

// It is paid for when its place is confirmed.
void BuildingInfoContainer::StartConstruction() {
  // Builders are checked before resources, so a player without a free builder isn't sent to buy
  // something first.
  const ResponseStatus status = Profile().Homebase.ValidateBuildersStatus();
  if (status != ResponseStatus::Success) return GlobalEventManager::BuildStructureRequestFailedEvent(status);
  if (!Profile().Resources.HasEnoughResources(buildingData_->Recipe())) {
    return GlobalEventManager::NotEnoughResources(buildingData_->Recipe(), {});
  }
  // The menu goes first, so that it no longer covers the base when the placement begins.
  Menus().Pop();
  GlobalEventManager::Events().StartBuildingCreation.Raise(*buildingData_);
}

void BuildingInfoContainer::StartUpgrade(bool instant) {
  if (!buildingInstance_) return;
  const ResponseStatus status = Profile().Construction.ValidateUpgradeBuilding(buildingInstance_, instant);
  if (status == ResponseStatus::NotEnoughResources) {
    // The panel may be gone by the time the resources are there, so the callback holds a Ref and
    // tests it before trying again.
    return GlobalEventManager::NotEnoughResources(nextBuildingData_->Recipe(), [panel = Engine::Ref(this)] {
      if (panel) panel->StartUpgrade(/*instant=*/false);
    });
  }
  if (status != ResponseStatus::Success) return GlobalEventManager::BuildStructureRequestFailedEvent(status);
  // Registered before the task starts, or an event sent during its first steps would be missed.
  Event::BuildingEventDispatcher::Register(*this);
  MoreAsync::FireAndForgetTask(UpgradeAndReport(buildingInstance_, instant));
}

void BuildingInfoContainer::BuildingEventHandler_OnUpgradeBuilding(Building) {
  // Unregistered before the pop: a later upgrade would otherwise reach this panel and pop whatever
  // menu is then on top.
  Event::BuildingEventDispatcher::Unregister(*this);
  Menus().Pop();
}

void BuildingInfoContainer::BuildingEventHandler_OnRevealBuilding(Building building) {
  // The building may have no object in the world, and then there is nothing to play the effect on.
  if (auto* object = BuildingComponent::Of(building.get())) {
    object->PlayRevealVFX(/*onlyUpgradeVFX=*/false, /*upgradeVFX=*/true);
  }
}

}  // namespace Game
