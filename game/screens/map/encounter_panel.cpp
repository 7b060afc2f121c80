/*
 * Shows one encounter in the explore menu and decides which ways into it are open.
 * SetupEncounterData keeps the encounter and the menu, then runs through the sections, which read
 * encounter_ and set their parts anew, since the same panel serves one encounter after another.
 * The live event, if there is one, is looked up once and passed on to the sections that depend on
 * it. Whether its requirements are met flows from ShowRequirements into the buttons. Taps go back
 * to the menu, which does the actual entering, and a timer that runs out starts the whole set-up
 * again.
 */
#include "game/screens/map/encounter_panel.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/scene/game_object_extentions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/homebase/defense/raid_size.h"
#include "game/items/item_factory_manager.h"
#include "game/network/live/live_event.h"
#include "game/network/live/live_event_utils.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/fake_player_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/map/map_explore_menu.h"
#include "game/screens/map/map_ui_manager.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/currency_list_item.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/slots.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/look/show_group.h"
#include "game/ui/rewards/reward_cells.h"
#include "game/ui/tabs/tabs_base.h"
#include "game/ui/time/countdowns.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void EncounterPanel::OnCreated() {
  TabsContainer->TabSelected.Subscribe<&EncounterPanel::OnTabSelected>(*this);
  TimeLeftUI->TimerComplete.Subscribe<&EncounterPanel::RefreshOnTimerCompleted>(*this);
}

void EncounterPanel::Init() {
  BiomeImage->Clear();
  EnnemyImage->Clear();
  for (const auto& group : AnimatedContent) {
    // A fade still running from the last time would bring the group back into view after it was
    // hidden.
    Engine::Tweens::Kill(*group);
    ShowGroup(*group, false);
  }
}

void EncounterPanel::SetupEncounterData(Encounter encounterInstance, MapExploreMenu& parentMenu) {
  // The encounter comes by value, so RefreshOnTimerCompleted can pass encounter_ itself: the copy
  // is made before the member is overwritten.
  encounter_ = std::move(encounterInstance);
  parentMenu_ = parentMenu;
  const bool isLiveEvent = encounter_->IsGeneratedAs(EncounterGenerationType::eventEncounter);
  const std::shared_ptr<LiveEvent> event = isLiveEvent ? LiveEventOf(*encounter_) : nullptr;

  // Has to come before ShowRarity: the heading paints the stripe by difficulty, and the rarity
  // then paints over it.
  Heading.Show(*encounter_);
  ShowPictures(event.get());
  ShowRarity();
  ShowRaid();
  Classes->Show(*encounter_);
  Progress->Show(*encounter_, encounter_->Data()->LeaderboardName());
  ShowPotentialLoot();
  ShowTimeLeft(event.get());
  ShowEnterButtons(ShowRequirements(event.get()));
  Reveal();
}

void EncounterPanel::ShowPictures(const LiveEvent* event) const {
  BiomeImage->Clear();
  EnnemyImage->Clear();
  // An event's own pictures replace both of the record's; the two sources are never mixed.
  if (event && event->EncounterCustomData) {
    BiomeImage->Show(event->EncounterCustomData->PanelBannerImage);
    EnnemyImage->Show(event->EncounterCustomData->PanelEncounterImage);
  } else {
    BiomeImage->Show(encounter_->Data()->PanelBannerImage().stringValue);
    EnnemyImage->Show(encounter_->Data()->PanelEncounterImage().stringValue);
  }

  const auto drift = [](Engine::RectTransform& picture, float x, float seconds) {
    // Without this a second set-up would leave two tweens pulling at the same picture.
    Engine::Tweens::Kill(picture);
    Engine::UiTweens::MoveX(picture, x, {.Seconds = seconds});
  };
  drift(BiomeImage->Image().Rectangle(), -42, 8);
  drift(EnnemyImage->Image().Rectangle(), -62, 7.25f);
}

void EncounterPanel::ShowRarity() const {
  // Bases and raids have no rarity of their own here, so the label hides and the stripe keeps the
  // colour of the difficulty. The same goes for a rarity without a record.
  const bool isAPlace =
      !encounter_->IsOfType(EncounterType::playerBase) && !encounter_->IsOfType(EncounterType::baseDefense);
  const Rarity rarity = isAPlace ? encounter_->GetRarity() : Rarity::None;
  const RarityData* record = rarity == Rarity::None ? nullptr : MetaData().Effects.GetRarityData(rarity);
  ShowPart(RarityTxt, record != nullptr);
  if (!record) return;
  const std::string name = LocalizationManager::Localize(record->StringID());
  RarityTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Txt_EncounterOfRarity", name));
  RarityTxt->Color = Heading.Stripe->Color = record->stringIDColor();
}

// Spikes hurt too, but they don't shoot.
static bool HasTower() {
  // Only a building whose bullets have a speed above 0 counts as a tower.
  return std::ranges::any_of(Profile().Homebase.Buildings,
                             [](const auto& building) { return building->Data()->BulletSpeed() > 0; });
}

// Who loses a week's raid has lost more than a night, so that says itself what it takes.
static std::string AdviceFor(const EncounterInstance& raid) {
  // The advice is appended to the strength, hence the space in front. A weekly raid gives its
  // description whether or not there is a tower; for another raid the advice is empty as soon as
  // one tower stands.
  if (raid.QuestInstance && raid.QuestInstance->IsWeekly()) return " " + raid.Description();
  return HasTower() ? "" : " " + LocalizationManager::Localize("UI_Txt_RaidNeedsTower");
}

void EncounterPanel::ShowRaid() const {
  const bool isRaid = encounter_->IsOfType(EncounterType::baseDefense);
  ShowPart(RaidTxt, isRaid);
  // Set for both cases, or the button would still offer to defend after a raid gave way to an
  // ordinary encounter.
  explore_btn->SetButtonLabel(LocalizationManager::Localize(isRaid ? "UI_Btn_Defend" : "UI_Btn_Explore"));
  if (!isRaid) return;
  const std::string strength =
      LocalizationManager::LocalizeWithVar("UI_Txt_RaidStrength", WavesOf(*encounter_), RaidersOf(*encounter_));
  RaidTxt->SetText(strength + AdviceFor(*encounter_));
}

void EncounterPanel::ShowPotentialLoot() const {
  const MapRegionData* region = MetaData().WorldMap.GetRegionData(encounter_->RegionID);
  // A player's base may lack a region, so that isn't worth an error. In either case the method
  // goes on with the encounter's own loot.
  if (!region && !encounter_->IsOfType(EncounterType::playerBase)) {
    Engine::Log::Error("Cannot find the regiondata for regionID:[{0}] for encounterID:[{1}] encounterGeneration:[{2}]",
                       encounter_->RegionID, encounter_->ID, encounter_->Data()->EncounterGeneration());
  }
  const ResourceList& own = encounter_->Data()->PotentialLoots();  // a raid gives other things than its region
  // The region's loot is only the fallback for an encounter that lists none. If neither has
  // something, the empty list hides the section.
  Loots->Show(region && own.empty() ? region->PotentialLoots() : own);
}

void EncounterPanel::ShowTimeLeft(const LiveEvent* event) const {
  const std::optional<TimerInstance>& timer = encounter_->Timer();
  const bool isTimed = timer && timer->RemainingSec(ServerClock::GetServerTime()) > 0;
  const double eventSeconds = event ? SecondsUntilEndOf(*event) : 0;
  ShowPart(TimeLeftUI, eventSeconds > 0 || isTimed);
  // The end of the event goes before the encounter's own timer. An event with 0 seconds left, or
  // with an end that can't be read, gives way to it: with 30 seconds on the timer, those 30 are
  // shown. With neither, the part is hidden.
  if (eventSeconds > 0) {
    TimeLeftUI->Setup(eventSeconds, "", /*showLongFormat=*/false);
  } else if (isTimed) {
    TimeLeftUI->Setup(*timer, "", /*showLongFormat=*/false);
  }
}

void EncounterPanel::RefreshOnTimerCompleted() {
  // A panel out of sight is left alone; the next set-up reads the time afresh anyway.
  if (IsActive() && parentMenu_) SetupEncounterData(encounter_, *parentMenu_);
}

bool EncounterPanel::ShowRequirements(const LiveEvent* event) const {
  EventRequirementsResult result;
  // Without an event nothing is checked, and the result keeps its defaults.
  if (event) result = LiveEventUtils::CheckRequirements(event, Profile(), ItemFactory());
  WarningRequirement->SetActive(!result.Success);
  TabWarningIcon->SetActive(!result.Success);
  ShowPart(TabsContainer, !result.RequiredItemsChecks.empty());
  // Each set-up opens on the details, so that a tab chosen for the last encounter, which may be
  // hidden now, doesn't stay open.
  TabsContainer->SelectTab(TabsType::EncounterPanelDetails);

  RequiredItemsTitleTxt->SetText(LocalizationManager::Localize(result.RequirementMessage));
  // The slots of the last encounter have to go, as the loop below only adds.
  GameObjectExtentions::RemoveChildren(*RequiredItemsList);
  for (const auto& [item, isMet] : result.RequiredItemsChecks) {
    DisplaySlot& slot = AddRewardSlot(*RequiredItemsPrefab, *RequiredItemsList);
    slot.Item->SetupUsableData(item);
    slot.Item->SetQuantity(0);
    slot.SetHasCheck(isMet);
    slot.SetHasWarning(!isMet);
  }
  return result.Success;
}

void EncounterPanel::OnTabSelected(TabItem& tab) {
  DetailsTabContent->SetActive(tab.Type == TabsType::EncounterPanelDetails);
  RequirementTabContent->SetActive(tab.Type == TabsType::EncounterPanelRequirements);
}

void EncounterPanel::ShowEnterButtons(bool requirementsAreMet) const {
  using enum EncounterType;
  const EncounterType type = encounter_->Data()->EncounterType();
  // The type picks the button: a base or an outpost gets outpost_btn, these three get explore_btn,
  // and another type gets neither.
  const bool isExplored = type == normal || type == boss || type == baseDefense;
  const ResponseStatus entry = Profile().Outing.EntryTo(encounter_);

  ShowPart(outpost_btn, type == playerBase || type == outpost);
  outpost_btn->SetCost(encounter_->GetExplorationCost());
  const bool hasAnswer = entry == ResponseStatus::Success || entry == ResponseStatus::NotEnoughResources;
  // A base can be visited whatever the entry says. An outpost also stays open to a tap when the
  // resources fall short, since the menu then answers with the offer for what is missing.
  outpost_btn->SetIsEnable(type == playerBase || hasAnswer);
  ShowPart(explore_btn, isExplored);
  WarningOutOfRange->SetActive(entry == ResponseStatus::OutOfRange);
  const bool isClosed = entry == ResponseStatus::InvalidRegion;
  WarningRegion->SetActive(isClosed);
  // This and AddFriendButton below are switched off here because only ShowExploreButton switches
  // them on, and it isn't run for bases and outposts.
  WarningWater->SetActive(false);
  // A closed region passes an empty list, which hides the price altogether.
  ShowCost(isClosed ? ResourceList() : encounter_->GetExplorationCost());
  AddFriendButton->SetActive(false);
  if (isExplored) ShowExploreButton(entry, requirementsAreMet);
}

// The map shows only the water that the player has.
void EncounterPanel::ShowCost(const ResourceList& cost) const {
  Cost->Object().SetActive(!cost.empty());
  if (cost.empty()) return;
  // Takes the first entry only; the list was found not to be empty just above.
  const auto& [resource, amount] = *cost.begin();
  // The qualifier is needed: inside the class the plain name finds this method, which takes one
  // argument, and not the function of the namespace.
  Game::ShowCost(*Cost, *resource, amount, OwnedQuantity(*resource));
}

// What is near enough is entered without a walk, so that nobody without water is stuck at home.
void EncounterPanel::ShowExploreButton(ResponseStatus entry, bool requirementsAreMet) const {
  MapUIManager* mapUi = FindMapUI();
  const WorldMapComponent* map = mapUi ? mapUi->WorldMapComponent() : nullptr;
  // The water is to blame only if the encounter is out of range, the map is there and the walk
  // can't be paid. Out of range with a walk that can be paid gives true, so WarningOutOfRange then
  // shows without WarningWater.
  const bool isInWaterRange = entry != ResponseStatus::OutOfRange || !map || map->Travel().CanBePaid();
  const bool isExplorable = entry == ResponseStatus::Success;
  if (mapUi) isExplorable ? mapUi->HideWaterIndicator() : mapUi->ShowWaterIndicator();

  explore_btn->SetCost(encounter_->GetExplorationCost());
  // Unlike an outpost, this needs full success: NotEnoughResources disables the button, and so do
  // requirements that aren't met.
  explore_btn->SetIsEnable(isExplorable && requirementsAreMet);
  WarningWater->SetActive(!isInWaterRange);
  AddFriendButton->SetActive(isExplorable && !encounter_->IsOfType(EncounterType::baseDefense));
}

void EncounterPanel::Reveal() const {
  Engine::TweenOptions fade{.Seconds = 0.25f, .Ease = Engine::Ease::OutCirc};
  for (const auto& group : AnimatedContent) {
    // The delay adds up over the loop, so each group starts 0.1 seconds after the one before and
    // their fades of 0.25 seconds overlap.
    fade.Delay += 0.1f;
    // Taps are let through at once, before the fade has started.
    group->IsInteractable = group->TakesRaycasts = true;
    Engine::UiTweens::Fade(*group, 1, fade);
  }
}

void EncounterPanel::ExploreButton_OnClick() {
  // Both enter buttons end here. The menu validates the entry again, so what the buttons showed
  // isn't relied on.
  if (parentMenu_) parentMenu_->attackEncounter();
}

void EncounterPanel::MovePlayerButton_OnClick() {
  const MapUIManager* mapUi = FindMapUI();
  if (mapUi && mapUi->WorldMapComponent()) mapUi->WorldMapComponent()->ConfirmPlayerTravel();
  // The panel closes even if there was no map to travel on.
  MapPanelMenu::CloseTop();
}

void EncounterPanel::InviteAlliesButton_OnClick() {
  Menus().Push(MenuAddresses::SocialMenu);
}

// Null empties the slot, which is how RemovePlayerFromSelectedSlot works. The portrait and the
// icon for removing show for a taken slot, the default portrait and the plus for an empty one.
void EncounterPanel::AddPlayerToSelectedSlot(std::shared_ptr<FakePlayerInstance> fakePlayerInstance) {
  const bool isTaken = fakePlayerInstance != nullptr;
  if (isTaken && fakePlayerInstance->Data()) {
    ImageUtil::Show(selectedAlliesPortraitImg, fakePlayerInstance->Data()->Image);
  }
  ShowPart(selectedAlliesPortraitImg, isTaken);
  RemoveFriendIcon->SetActive(isTaken);
  defaultAlliesPortrait->SetActive(!isTaken);
  AddFriendPlusIcon->SetActive(!isTaken);
  // The move comes last, as the lines above still read the player. From here AlliesContainer
  // learns whose row to mark.
  if (parentMenu_) parentMenu_->selectedAlliesPlayerInstance = std::move(fakePlayerInstance);
}

}  // namespace Game
