/*
 * Announces a finished building with a picture, texts and a row of what it makes available, then
 * tells of those things one by one. OnPush stores its argument in param_, fills and hides the
 * chosen list, shrinks the picture to nothing and starts the unfolding. OnContentShown then grows
 * the picture, and only when that ends are the cells counted out. Paging removes entries from the
 * lists in param_, so what remains there is the state of the paging.
 */
#include "game/ui/rewards/new_unlocked_popup.h"

#include "engine/animation/tweens.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/rewards/rewards_list.h"

namespace Game {
namespace {

using Words = LocalizationManager;

// The list must not be empty. The entry is copied out before the erase, which would leave a
// reference to it pointing at the next one; the others keep their order.
template <class T>
T TakeFirstUnlocked(std::vector<T>& list) {
  T first = list.front();
  list.erase(list.begin());
  return first;
}

// The first matching role decides, and whatever matches none of the three counts as a weapon.
const char* TypeWordOf(const CategoryData* category) {
  if (IsCategory(CategoryRoles().Tool(), category)) return "UI_Txt_ToolType";
  if (IsCategory(CategoryRoles().Consumable(), category)) return "UI_Txt_ConsumableType";
  if (IsCategory(CategoryRoles().Gear(), category)) return "UI_Txt_GearType";
  return "UI_Txt_WeaponType";
}

void GoOnToHeadquarters() {
  BuildingInfoParams info;
  for (const auto& building : Profile().Homebase.Buildings) {
    if (IsCategory(CategoryRoles().HQ(), building->SubCategory())) info.BuildingInstance = building;
  }
  // The building is looked up before this popup is popped, and the pop comes before the push so
  // that the info popup takes its place instead of lying above it.
  Menus().Pop();
  Menus().Push(UIManager::GrimoireBuildingInfoPopup, info);
}

}  // namespace

void NewUnlockedPopup::OnCreated() {
  KeepVisibleBelow = false;
  openMenuSnd = SoundUIData::REVEAL_BUILDING_POPUP_SND;
  // Confirm and the outside area both close the whole popup, however many pages are left; only the
  // next button pages.
  ConfirmButton->Clicked.Subscribe<&NewUnlockedPopup::TapAnywhere_OnClick>(*this);
  OutsideButton->Clicked.Subscribe<&NewUnlockedPopup::TapAnywhere_OnClick>(*this);
  NextButton->Clicked.Subscribe<&NewUnlockedPopup::showNextItem>(*this);
}

void NewUnlockedPopup::OnPush(const MenuArgument& param) {
  if (!param.As<NewUnlockedPopupParam>()) return;
  PlayUISound(openMenuSnd);
  // Must be set before Data() or ChosenList() is used, as both read the stored argument. An
  // argument of another type has already been turned away above.
  param_ = param;
  const HomebaseItemData* building = Data().CurBuildingData;
  ShowPage(
      Data().Title.empty() ? Words::Localize("UI_Txt_NewBuilding") : Data().Title,
      Data().Desc.empty() && building ? Words::LocalizeWithVar("UI_Txt_ReadyToUse", building->Name()) : Data().Desc);

  // The caller's TotalCount decides, not the number of cells: 5 takes the small list, 6 the
  // scrolling one. The other list is switched off.
  RewardsList& list = ChosenList();
  SmallList->Object().SetActive(SmallList == &list);
  RewardList->Object().SetActive(RewardList == &list);
  list.PopulateList(Data());
  list.ShowVfx = false;
  // Has to follow PopulateList, since it can only shrink cells that exist already.
  list.HideCells();

  if (building) ImageUtil::Show(BuildingImage, building->Image());
  // A tween still running on the picture would go on writing its scale, so it is ended before the
  // scale is set to zero.
  Engine::Tweens::Kill(BuildingImage->Object());
  BuildingImage->Object().Transform.SetLocalScale({0, 0, 1});
  Unfold();
}

void NewUnlockedPopup::OnContentShown() {
  // The OutBack easing swings a little past full size before it settles.
  Engine::Tweens::Scale(
      BuildingImage->Object(), 1.f,
      {.Seconds = stepSeconds, .Ease = Engine::Ease::OutBack, .OnComplete = [this] { CountOut(ChosenList()); }});
}

// It has opened with the building itself.
void NewUnlockedPopup::showNextItem() {
  // Each call uses up one entry, taking items first, then buildings, building instances and
  // features. With two items and one building other than the headquarters, the first three calls
  // show a page each and the fourth pops. TransformationDatas appear in the row but get no page.
  NewUnlockedPopupParam& data = Data();
  if (!data.UsableItemList.empty()) {
    ShowItemPage(*TakeFirstUnlocked(data.UsableItemList));
  } else if (!data.BuildingList.empty()) {
    ShowBuildingPage(*TakeFirstUnlocked(data.BuildingList));
  } else if (!data.BuildingInstanceList.empty()) {
    // The name is copied into a string because the building taken from the list is a temporary
    // that is gone after this statement.
    const std::string name = TakeFirstUnlocked(data.BuildingInstanceList)->Data()->Name();
    ShowPage(Words::Localize("UI_Txt_NewBuilding"), Words::LocalizeWithVar("UI_Txt_NowAvailableToBuild", name));
  } else if (!data.newFeatureList.empty()) {
    PlayUISound(SoundUIData::OPEN_POPUP_NEW_FEATURE);
    ShowPage(Words::LocalizeWithVar("UI_Txt_NewItem", Words::Localize("UI_Txt_FeatureType")),
             TakeFirstUnlocked(data.newFeatureList)->Description());
  } else {
    Menus().Pop();
  }
}

void NewUnlockedPopup::ShowItemPage(const UsableItemData& item) {
  PlayUISound(SoundUIData::REVEAL_WEAPON_POPUP_SND);
  ImageUtil::Show(BuildingImage, item.Image());
  ShowPage(Words::LocalizeWithVar("UI_Txt_NewItem", Words::Localize(TypeWordOf(item.Category()))),
           Words::LocalizeWithVar("UI_Txt_AvailableToCraft", item.Name()));
}

void NewUnlockedPopup::ShowBuildingPage(const HomebaseItemData& building) {
  // The headquarters gets its own info popup instead of a page. This popup is popped on the way,
  // so the method has to return at once and the entries still listed are not shown.
  if (IsCategory(CategoryRoles().HQ(), building.SubCategory())) return GoOnToHeadquarters();
  PlayUISound(SoundUIData::REVEAL_BUILDING_POPUP_SND);
  ImageUtil::Show(BuildingImage, building.Image());
  ShowPage(Words::Localize("UI_Txt_NewBuilding"), Words::LocalizeWithVar("UI_Txt_AvailableToBuild", building.Name()));
}

void NewUnlockedPopup::ShowPage(const std::string& title, const std::string& description) {
  TitleTxt->SetText(title);
  DescriptionTxt->SetText(description);
}

void NewUnlockedPopup::TapAnywhere_OnClick() {
  Menus().Pop();
}

}  // namespace Game
