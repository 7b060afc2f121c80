/*
 * Runs the panel that floats over a building: its title, timers, reveal button and collect badges.
 * Setup passes the building to SetupUpdate, which stores it, ties the panel to the building's
 * object, refreshes the display and subscribes to events. From then on the stored building and the
 * flags for moving and selection decide what is visible, and whoever changes one of them has to
 * run the matching refresh. The refreshes use the building without a null test, so it must be set
 * first. Each frame checks that the building still has an object, and the panel destroys itself
 * when it has none.
 */
#include "game/hud/buildings/building_ui.h"

#include "engine/async/waits.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/player/player_component.h"
#include "game/core/async/more_async.h"
#include "game/core/events/cheat_event_dispatcher.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/inbox/inbox_notification_item.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/show_group.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/rewards/new_unlocked_popup_param.h"
#include "game/ui/time/countdowns.h"

namespace Game {

namespace {

// No touch gets through while it lives, and they come back however its routine ends.
class BlockedTouches {
 public:
  BlockedTouches() { ShowPart(blocker_, true); }
  // A copy would hide the blocker when it died, while the first one was still meant to hold
  // touches back.
  BlockedTouches(const BlockedTouches&) = delete;
  ~BlockedTouches() { ShowPart(blocker_, false); }

 private:
  // Initialized before the constructor's body runs, which already uses it. The destructor then
  // hides the same object that was shown.
  Engine::Ref<Engine::GameObject> blocker_ = Hub().TopInputBlocker;
};

}  // namespace

void BuildingUI::OnCreated() {
  // Buttons that name no sound of their own get the common selection sound.
  const auto furnish = [](const Engine::Ref<ActionButton>& button, const char* key, const char* sound = "SelectItem") {
    WritePart(button->ButtonLabel, LocalizationManager::Localize(key));
    button->ButtonClickSnd = sound;
  };
  furnish(btn_reveal, "UI_HUD_BuildingReveal", "RevealBuilding");
  furnish(btn_confirmBuilding, "UI_HUD_BuildingConfirm", "ValidateBuilding");
  furnish(btn_cancelBuilding, "UI_HUD_BuildingCancel", "UnequipItem");
  furnish(btn_rotateBuilding, "UI_HUD_BuildingRotate");
  furnish(btn_infoBuilding, "UI_HUD_BuildingInfo");
  furnish(btn_upgradeBuilding, "UI_HUD_BuildingUpgrade");
  furnish(btn_functionBuilding, "UI_HUD_BuildingFunction");
  furnish(btn_moveBuilding, "UI_HUD_BuildingMove");
  furnish(btn_destroyBuilding, "UI_HUD_BuildingDestroy");
  furnish(timerSkip_btn, "UI_HUD_BuildingSkipTime");
  ShowPart(BuildingOptionsContainer, false);
  ShowPart(HoldNotificationContainer, false);

  ConnectPlacementButtons();
  ConnectOptionButtons();
  btn_reveal->ButtonComponent()->Clicked.Subscribe<&BuildingUI::Btn_reveal_OnClick>(*this);
  timerSkip_btn->ButtonComponent()->Clicked.Subscribe<&BuildingUI::TimerSkip_btn_OnClick>(*this);
  // The completion waits for an answer about the builders' timers, which an event handler can't
  // do, so it runs on as a task of its own.
  countdownUI->TimerComplete.Subscribe(*this, [this] { MoreAsync::FireAndForgetTask(OnConstructionComplete()); });
  queueTimerSkip->ButtonComponent()->Clicked.Subscribe<&BuildingUI::SkipQueueTimer>(*this);
  queueCountdown->TimerComplete.Subscribe<&BuildingUI::OnQueueUpdated>(*this);
}

void BuildingUI::TimerSkip_btn_OnClick() {
  GlobalEventManager::SkipTimerRequest(building_);
}

// Both OnEnabled and SetupUpdate come here, in either order. Whichever finds the building set and
// the panel active does the subscribing, and ending the old listeners first keeps a repeated call
// from handling events twice.
void BuildingUI::Listen() {
  listeners_.End();
  if (!building_ || !IsActive()) return;
  if (auto* tutorial = FindTutorial()) {
    tutorial->OnShowAll.Subscribe<&BuildingUI::RefreshRevealState>(*this, listeners_);
  }
  ListenToHolds();
  ListenToQueue();
}

// Without args the placement buttons keep the state they had. A building with no data leaves the
// whole panel untouched.
void BuildingUI::Setup(BuildingComponent& building, std::optional<BuildingUIArgs> args) {
  if (!building.Data()) return;
  const bool isMailbox = IsCategory(CategoryRoles().Mailbox(), building.Data()->SubCategory());
  ShowPart(InboxNotificationItem, isMailbox);
  if (isMailbox) InboxNotificationItem->Init();
  SetupUpdate(building.Instance());
  // Has to follow SetupUpdate: both decide whether the title shows, and here the layout's choice
  // is the one that stands.
  if (args) UpdateLayout(*args);
  const std::string& icon = building.Data()->ContextualIcon();
  // HasFunction reads the stored building, which SetupUpdate has set by now.
  if (!icon.empty() && HasFunction()) ImageUtil::Show(btn_functionBuilding->Icon, icon);
}

// The order counts. The building is stored first because the later steps read it, and Listen comes
// last so that its handlers find a panel that is already filled.
void BuildingUI::SetupUpdate(Building building) {
  SetBuildingInstance(std::move(building));
  FollowBuilding();
  RefreshDisplay();
  InitResourceProduction();
  Listen();
}

void BuildingUI::SetBuildingInstance(Building building) {
  building_ = std::move(building);
  const NetManager* net = FindNet();
  if (net && net->Configuration.CheatsEnabled()) Event::CheatEventDispatcher::RaiseSelectedBuilding(building_);
}

void BuildingUI::OnFrame() {
  // An upgrade gives the building another object, and a quest may tear it down.
  if (!TopUiBinderComponent->targetObject && !FollowBuilding()) return Engine::Destroy(Object());
  // A queue reports a change while still making it, so the update waits for a frame instead of
  // running inside that report.
  if (isQueueStale_) OnQueueUpdated();
}

// Answers false and leaves the targets alone if the building has no object at present. OnFrame
// takes that as the sign to remove the panel.
bool BuildingUI::FollowBuilding() {
  const BuildingComponent* object = BuildingComponent::Of(building_.get());
  if (!object) return false;
  // A building without a special anchor carries the panel at its own root.
  const auto orRoot = [&](Engine::GameObject* anchor) { return anchor ? anchor : &object->Object(); };
  TopUiBinderComponent->targetObject = TimerBinder->targetObject = orRoot(object->TopUIPlacement());
  BottomUiBinderComponent->targetObject = orRoot(object->BottomUIPlacement());
  return true;
}

void BuildingUI::InitResourceProduction() {
  using enum InventoryType;
  constexpr InventoryType withQueue[] = {repair, transform, upgradeItem, craft, recoverItem, repairUpgradeItem};
  const bool produces = building_->ProductionResourcesInstance() != nullptr;
  // Production wins over a queue. A building that produces resources and also has the craft type
  // shows only the production badge, so the two never show together.
  const bool worksOnItems = !produces && std::ranges::count(withQueue, building_->Data()->InventoryType()) > 0;
  ShowPart(CollectNotificationItem, produces);
  ShowPart(InventoryCollectNotification, worksOnItems);
  if (produces) CollectNotificationItem->SetProductionData(building_);
  if (worksOnItems) InventoryCollectNotification->SetQueueData(building_);
}

// The names are put together from prefix, sub category and suffix. For a sub category called Farm
// the upgrade button becomes Building_Farm_upgradeButton. RefreshDisplay repeats this, so the
// names follow a change of building.
void BuildingUI::RegisterTutorialNames() const {
  const std::string subCategory = SubCategoryName(*building_->Data());
  const auto enter = [&](const Engine::Component& control, const char* prefix, const char* suffix) {
    // Controls without the tutorial component are simply left out.
    if (auto* target = control.Object().Get<TutorialObjectComponent>()) {
      target->RegisterForTutorial(prefix + subCategory + suffix, UIClickCallbackType::SubCategory);
    }
  };
  enter(*btn_reveal, "building_", "_RevealButton");
  enter(*btn_confirmBuilding, "Building_", "_confirmButton");
  enter(*btn_cancelBuilding, "Building_", "_cancelButton");
  enter(*btn_rotateBuilding, "Building_", "_rotateButton");
  enter(*btn_infoBuilding, "Building_", "_infoButton");
  enter(*btn_upgradeBuilding, "Building_", "_upgradeButton");
  enter(*btn_functionBuilding, "Building_", "_goInButton");
  enter(*btn_moveBuilding, "Building_", "_moveButton");
  enter(*btn_destroyBuilding, "Building_", "_destroyButton");
  enter(*InventoryCollectNotification->collectBtn, "Building_", "_inventoryCollectButton");
}

void BuildingUI::ShowUI() {
  ShowGroup(*canvasGroup, true);
  // Setup leaves this item active for a mailbox alone, so other buildings skip the refresh.
  if (InboxNotificationItem->Object().IsActiveSelf()) InboxNotificationItem->RefreshNotification();
}

void BuildingUI::HideUI() {
  ShowGroup(*canvasGroup, false);
}

bool BuildingUI::IsUnderConstruction() const {
  return building_->IsBuilding(ServerClock::GetServerTime());
}

void BuildingUI::RefreshDisplay() {
  // This only hides the button. UpdateLayout can show it again, since Setup calls that afterwards.
  if (IsCategory(CategoryRoles().HQ(), building_->SubCategory())) ShowPart(btn_rotateBuilding, false);
  ShowPart(buildingPlacementContainer, readyToMove_);
  // Once the move has begun, the ring that led to it has done its work.
  if (readyToMove_) ShowPart(HoldNotificationContainer, false);
  RegisterTutorialNames();

  const bool isUnderConstruction = IsUnderConstruction();
  ShowPart(timerContainer, isUnderConstruction);
  // While the building is being moved its timer may stay in view, but it can't be skipped from
  // here.
  ShowPart(timerSkip_btn, !readyToMove_);
  // The timer is dereferenced, so it is asked for only during construction.
  if (isUnderConstruction) countdownUI->Setup(*building_->Timer());
  RefreshRevealState();
  RefreshTitle();
}

void BuildingUI::RefreshTitle() {
  titleTxt->SetText(building_->Data()->Name());
  // A selected building always has its title. Otherwise only level 0 shows it, and not during a
  // move: an unselected level 3 building has none.
  ShowPart(TitleContainer, isSelected_ || (building_->Data()->Level() == 0 && !readyToMove_));
}

void BuildingUI::RefreshRevealState() {
  // In service means revealed and with no construction or upgrade running. A revealed building
  // that is being upgraded therefore loses its badges until the timer ends.
  const bool isInService = building_->Revealed() && !IsUnderConstruction();
  // The reveal button needs all four conditions. A finished, unrevealed building gets it, but
  // loses it while being moved, and a Structure never asks for it.
  const bool needsRevealing = !building_->Revealed() && !IsUnderConstruction() && !readyToMove_ &&
                              KindOf(building_->Data()) != BuildingKind::Structure;
  ShowPart(btn_reveal, needsRevealing);
  RefreshBadges(/*forceHide=*/!isInService || readyToMove_ || isSelected_);
  // Told last, when the reveal button and the badges are already in their new state.
  if (auto* tutorial = FindTutorial()) tutorial->BuildingUIUpdated();
}

void BuildingUI::RefreshBadges(bool forceHide) {
  for (const auto& badge : {CollectNotificationItem, InventoryCollectNotification}) {
    // Set before the two validations below, so that they run with the current value. Clicking is
    // only taken away here, not given back.
    badge->ForceHide = forceHide;
    if (forceHide) badge->SetClickable(false);
  }
  CollectNotificationItem->RefreshCollectValidation();
  InventoryCollectNotification->RefreshQueuedInventoryCollectValidation();
  // The parent is switched and not the item, because the item's own active flag records that this
  // is a mailbox, and ShowUI relies on it.
  InboxNotificationItem->Object().Parent()->SetActive(!forceHide);
  RefreshQueueTimer();
}

void BuildingUI::Btn_reveal_OnClick() {
  const BuildingComponent* object = BuildingComponent::Of(building_.get());
  if (!object || !FindBuildingPlacement()) return;
  FindBuildingPlacement()->RevealBuilding(*object);
  InitResourceProduction();  // which begins only now
  RefreshRevealState();
  // Ends a wait left from an earlier reveal, which would otherwise bring up a second popup.
  StopRoutines();
  (void)StartRoutine(ShowUnlocksAfter(2));
}

Engine::Routine BuildingUI::ShowUnlocksAfter(float delay) {
  {
    // The inner braces limit the block to the wait, so touches work again before the popup opens.
    // If the routine is stopped midway, the destructor still lifts the block.
    const BlockedTouches blocked;
    co_await Engine::Seconds{delay};
  }
  // Looked up afresh, because the building may have lost its object during the wait.
  const BuildingComponent* object = BuildingComponent::Of(building_.get());
  if (!object) co_return;
  HomebaseItemInstance::UpgradesListsData unlocks = object->GetCurrentUpgradesData();
  // A higher level has rows of its own for what it only makes faster.
  const auto madeBefore =
      ProductsOfLevels(*building_, [level = building_->Level()](int needed) { return needed < level; });
  // At level 3, a product that already had a row for level 1 is dropped, and one whose first row
  // needs level 3 stays as a real novelty.
  std::erase_if(unlocks.TransformationDatas,
                [&](ResourceData* product) { return std::ranges::count(madeBefore, product) > 0; });
  const size_t count = unlocks.Buildings.size() + unlocks.CraftableItems.size() + unlocks.TransformationDatas.size();
  // A level that brings nothing new passes without a popup.
  if (count == 0) co_return;
  const std::string level = LocalizationManager::LocalizeWithVar("UI_Lvl_x", building_->Level());
  Menus().Push(UIManager::NewUnlockedPopup, NewUnlockedPopupParam{.Title = building_->Data()->Name() + " " + level,
                                                                  .TotalCount = static_cast<int>(count),
                                                                  .CurBuildingData = building_->Data(),
                                                                  .TransformationDatas = unlocks.TransformationDatas,
                                                                  .UsableItemList = unlocks.CraftableItems,
                                                                  .BuildingList = unlocks.Buildings});
}

Engine::Task<> BuildingUI::OnConstructionComplete() {
  if (BuildingComponent* object = BuildingComponent::Of(building_.get())) object->PlayReadyUpgradeVFX();
  // Refreshed at once, so the expired timer doesn't stay up during the request. The refresh at the
  // end picks up what the answer changed.
  RefreshDisplay();
  // If the check fails there is nothing to request, and the first refresh has to do.
  if (Profile().Construction.ValidateResetBuildersTimers(ServerClock::GetServerTime()) != ResponseStatus::Success) {
    co_return;
  }
  const auto answer = co_await Profile().Construction.ResetBuildersTimersTask(Profile().CancellationToken());
  // Listeners hear of the completion only after a success, while the panel is refreshed either
  // way.
  if (answer.Status == ResponseStatus::Success) {
    GlobalEventManager::Events().BuildingBuildTimerComplete.Raise(building_);
  }
  RefreshDisplay();
}

// Reloads the main character's stats, and only for a headquarters that is idle and has a further
// level. ShowBuildingOption calls it on each selection.
void BuildingUI::RefreshUpgradeState() const {
  if (!building_ || IsUnderConstruction() || !building_->NextData()) return;
  if (!IsCategory(CategoryRoles().HQ(), building_->SubCategory())) return;
  CharacterComponent* player = FindMainCharacter();
  // The null test must come first, since typeid of a dereferenced null pointer throws. The
  // comparison is exact: a class derived from PlayerComponent doesn't pass.
  if (player && typeid(*player) == typeid(PlayerComponent) && player->CharacterStats) {
    player->CharacterStats->ReloadStats(Profile().Experience.PlayerLevel(), player->TargetClass);
  }
}

}  // namespace Game
