/*
 * Shows one weapon or one study with its merits, cost and obstacles, and places the paid order
 * when the button is tapped. Each Setup sets one of weapon_ and research_ and clears the other,
 * and the tap goes by that to choose between building and upgrading. An order is a coroutine kept
 * in order_: it validates, offers what is missing or tells of a failure, waits for the answer, and
 * closes the menu only on success. Setup fills the data first, then the labels, and shows the
 * obstacle last.
 */
#include "game/screens/items/weapon_info/weapon_info_container.h"

#include "engine/animation/animator.h"
#include "engine/base/find.h"
#include "engine/base/text.h"
#include "engine/ui/graphics/image.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/blueprint_instance.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inventory.h"
#include "game/network/tracking/paid_work.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/item_stacks.h"
#include "game/screens/items/recipes/building_stats_list_item.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/items/recipes/weapon_merits.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/weapon_group.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

void WeaponInfoContainer::OnCreated() {
  // The orders take their token from this menu, so it has to be found before the first tap.
  if (!parentMenu) parentMenu = Object().GetAbove<Menu>();
  statsList->OnItemData.Subscribe<&WeaponInfoContainer::OnStatData>(*this);
}

static bool IsAWeapon(const BaseItemData& record) {
  return IsCategory(CategoryRoles().Weapon(), record.Category());
}

void WeaponInfoContainer::Setup(const WeaponItemData& data, Building building) {
  weapon_ = data.Weapon();
  research_ = nullptr;
  buildingInstance_ = std::move(building);
  statsDataList_.clear();
  // Other records, such as tools, have no merits to compute; their list holds the durability at
  // most.
  if (IsAWeapon(*weapon_)) statsDataList_ = MeritsOf(*CreateDemand(weapon_, 1));
  // A durability of 0 gets no row.
  if (weapon_->Durability() > 0) {
    statsDataList_.push_back({LocalizationManager::Localize("UI_Txt_Durability"), weapon_->Durability()});
  }
  // This has to stand between the two: it counts the rows of statsDataList_, which must be filled
  // by now, and writes the plain description, which the text about the group replaces below.
  ShowRecord(*weapon_, IsAWeapon(*weapon_) ? "UI_Menu_Weapons" : "UI_Menu_Tools", "UI_Btn_Build");
  const std::string group = WeaponGroupOf(weapon_->GameplayTags());
  if (!group.empty()) descriptionTxt->SetText(weapon_->Description() + "\n" + DescriptionOfWeaponGroup(group));
  // A headquarters that is too low goes before a full queue, so only one reason is shown at a
  // time.
  if (!data.IsBuildable()) {
    return ShowObstacle(
        /*exists=*/true, TextAboutHeadquarters("UI_Txt_UpgradeToBuildWeapon", weapon_->HQLevel()));
  }
  // Null if there is no building or one of another kind. No full queue is reported then, and
  // TryStartBuild ends without doing anything.
  const auto workshop = std::dynamic_pointer_cast<CraftBuildingInstance>(buildingInstance_);
  ShowObstacle(workshop && !workshop->Queue()->HasRoom(), LocalizationManager::Localize("UI_Text_Queue_Full"));
}

void WeaponInfoContainer::Setup(const ResearchItemData& data) {
  weapon_ = nullptr;
  research_ = data.Research;
  // Reads research_, so that has to be set first.
  statsDataList_ = MeritsOfStudy();
  ShowRecord(*research_, IsAWeapon(*research_) ? "UI_Txt_Weapon" : "UI_Txt_Tool", "UI_Btn_Upgrade");
  constexpr char key[] = "UI_Txt_UpgradeToUpgradeWeapon";
  // The text is made even when nothing stands in the way; ShowObstacle drops it then. If both
  // levels are missing, the armory is named, and the headquarters only once the armory's level is
  // reached.
  ShowObstacle(!data.HasArmoryLevel || !data.HasHQLevel,
               data.HasArmoryLevel
                   ? TextAboutHeadquarters(key, research_->HQLevel())
                   : TextAboutBuilding(key, UI::MetaDataManager().BUILDING_ARMORY, research_->ArmoryLevel()));
}

// What the studied level has over the one before.
std::vector<BuildStatsData> WeaponInfoContainer::MeritsOfStudy() const {
  const auto weaponOfLevel = [this](int level) {
    // A level without a record is an expected case, handled below, and so is not logged as an
    // error.
    return MetaData().Items.GetWeaponBySubCategory(research_->SubCategory(), level, Rarity::Common, /*logError=*/false);
  };
  // A study of level 3 compares levels 2 and 3. For level 1 there is none before, so the lower
  // bound makes it compare level 1 with itself.
  WeaponData* known = weaponOfLevel(std::max(research_->Level() - 1, 1));
  WeaponData* studied = weaponOfLevel(research_->Level());
  // An empty list leaves the stats without rows, as for tools.
  if (!known || !studied || !IsAWeapon(*studied)) return {};
  return MeritsOf(*CreateDemand(known, 1), CreateDemand(studied, 1).get());
}

void WeaponInfoContainer::ShowRecord(const CraftableItemData& record, const char* categoryKey, const char* buttonKey) {
  titleTxt->SetText(record.Name());
  levelTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", record.Level()));
  categoryTitleTxt->SetText("[" + LocalizationManager::Localize(categoryKey) + "]");
  descriptionTxt->SetText(record.Description());
  SetWeaponIconImgPath(record.Image().stringValue);
  // The rows are read from statsDataList_ by OnStatData, so the callers fill it before they come
  // here.
  statsList->SetTotalCount(static_cast<int>(statsDataList_.size()));
  currencyContainer->ShowRecipe(record.Recipe());

  const int seconds = record.CraftingTime();
  buildButton->SetText(LocalizationManager::Localize(buttonKey));
  buildButton->SetTimeSeconds(seconds);
  buildButton->SetBuildTime(StringUtilities::GetShortCountdown(seconds));
  // ShowObstacle runs after this in both Setups and hides the button if the order can't be placed.
  buildButton->SetInteractable(true);
  if (myAnimator) myAnimator->Play("CraftingRecipesIn");
}

// The warning and the button exclude each other: one of them is shown, the other hidden.
void WeaponInfoContainer::ShowObstacle(bool exists, std::string warning) {
  warningTxt->SetText(exists ? std::move(warning) : "");
  messageContainer->SetActive(exists);
  ShowPart(buildButton, !exists);
}

void WeaponInfoContainer::SetWeaponIconImgPath(std::string address) {
  weaponIconImgPath_ = std::move(address);
  ImageUtil::Show(weaponImage, weaponIconImgPath_);
}

void WeaponInfoContainer::OnStatData(const ListEventData& row) {
  // at() throws if the list asks for a row beyond the data, so a change of statsDataList_ must be
  // followed by a new count.
  row.Cell->Get<BuildingStatsListItem>()->Show(statsDataList_.at(static_cast<size_t>(row.ItemIndex)));
}

// The menu closes a moment after the order is paid: a tap in between must not pay for another.
void WeaponInfoContainer::BuildButton_OnClick() {
  // order_ starts out completed, so the first tap passes. After a failed order it is completed
  // again, and the player can try once more.
  if (!order_.IsCompleted()) return;
  order_ = weapon_ ? TryStartBuild() : TryStartUpgrade(/*isIntant=*/false);
  MoreAsync::FireAndForgetTask(order_);
}

void WeaponInfoContainer::OfferWhatIsMissing(const ResourceList& recipe) {
  // The answer may come when this container is gone, so a checked reference is kept instead of
  // this. It goes through the button's handler, so that the guard and the validation run again
  // with the new resources.
  GlobalEventManager::NotEnoughResources(recipe, [self = Engine::Ref(this)] {
    if (self) self->BuildButton_OnClick();
  });
}

Engine::Task<> WeaponInfoContainer::TryStartBuild() {
  // Setup may put another weapon here while the order is awaited. The copies keep the order and
  // its tracking on the one that was paid for.
  WeaponData* weapon = weapon_;
  const auto workshop = std::dynamic_pointer_cast<CraftBuildingInstance>(buildingInstance_);
  if (!weapon || !workshop) co_return;

  const ResponseStatus status =
      Profile().Crafting.ValidateCraftItem(weapon, /*instant=*/false, /*craftFromBackpackOnly=*/false);
  // One status matches at most one of these. A status without a line here ends the order silently
  // at the last test.
  if (status == ResponseStatus::WeaponSlotsFull) GlobalEventManager::Events().WeaponSlotIsFull.Raise();
  if (status == ResponseStatus::BackbackFull) GlobalEventManager::Events().BackPackIsFull.Raise();
  if (status == ResponseStatus::NotEnoughResources) OfferWhatIsMissing(weapon->Recipe());
  if (status != ResponseStatus::Success) co_return;

  const auto answer = co_await workshop->CraftItem(parentMenu->TaskTokenSource.Token(), weapon, "", /*instant=*/false);
  // The menu stays open after a failure, and nothing is tracked.
  if (answer.Status != ResponseStatus::Success) co_return;
  if (NetManager* net = FindNet()) net->Inventory.AddItemToInventory({&answer.UsableItemInstance, 1}, false);
  TrackPaidWork("weaponComplete", weapon->ID(), weapon->Recipe(), weapon->ID(), weapon->Category());
  Menus().Pop();
}

Engine::Task<> WeaponInfoContainer::TryStartUpgrade(bool isIntant) {
  const ResearchData* research = research_;
  if (!research) co_return;
  // Blueprints without data are passed over. If none matches, the empty result is left for the
  // validation to judge.
  const auto blueprint = Engine::FirstOrNone(Profile().Crafting.Blueprints, [&](const auto& known) {
    return known->Data() && known->Data()->SubCategory() == research->SubCategory();
  });

  const ResponseStatus status = Profile().Crafting.ValidateUpgradeItem(blueprint, isIntant);
  if (status == ResponseStatus::NotEnoughResources) co_return OfferWhatIsMissing(research->Recipe());
  // Unlike for building, the other failures share one event, which gets the status to tell them
  // apart.
  if (status != ResponseStatus::Success) co_return GlobalEventManager::UpgradeWeaponFailedEvent(status);

  const auto answer =
      co_await Profile().Crafting.UpgradeItemTask(parentMenu->TaskTokenSource.Token(), blueprint, isIntant);
  if (answer.Status != ResponseStatus::Success) co_return;
  TrackPaidWork("weaponUpgradeComplete", Engine::Format("{0} level {1}", research->ID(), research->Level()),
                research->Recipe(), research->ID(), research->Category());
  // Raised before the menu closes, so listeners are called while it is still open.
  GlobalEventManager::Events().WeaponResearchStarted.Raise(blueprint);
  Menus().Pop();
}

}  // namespace Game
