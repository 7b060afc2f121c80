#pragma once

#include <optional>
#include <vector>

#include "game/data/records/weapons/weapon_item_data.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"

namespace Game {

// A row of the crafting menu.
class CraftingListItem final : public Engine::Component, public IItemWorkEntry {
 public:
  Engine::Ref<Engine::GameObject> selectedState, lockedState, WarningIcon, GlowVFX;
  Engine::Ref<Engine::Image> itemIcon;
  Engine::Ref<Engine::TextLabel> titleTxt, unlockLabel, QuantitiyTxt;
  Engine::Ref<Engine::Button> button;
  Engine::Ref<ITutorialTarget> TutorialObjectComponent;  // may be none
  std::string selectedItemSound = "Play_ui_btn_select";

  int Index = 0;
  const std::optional<Game::WeaponItemData>& WeaponItemData() const { return data_; }
  void SetData(const Game::WeaponItemData& data);
  bool HasEnoughResources() const { return hasEnoughResources_; }
  void RefreshAvailResource(bool hasEnoughResources);
  bool IsSelected() const { return isSelected_; }
  void SetIsSelected(bool selected);
  void PlayGlowVFX();
  const IBaseItemData* ItemReadyFor(ItemOperation operation) const override;

 private:
  std::optional<Game::WeaponItemData> data_;
  bool isSelected_ = false, hasEnoughResources_ = false;
};

// Makes tools and consumables on the spot, into the backpack. In an encounter only the backpack pays, at home also the
// stash. A redirection names the subcategory of a row.
class CraftingMenu final : public Menu {
 public:
  Engine::Ref<ListBase> AvailableCraftingList;
  Engine::Ref<ActionButton> CraftButton;
  Engine::Ref<Engine::GameObject> backpackVFX;
  Engine::Ref<Engine::GameObject> RecipeContainer;  // around the product and its recipe
  Engine::Ref<Engine::GameObject> Invitation;       // in its place while nothing is selected; may be none
  Engine::Ref<Engine::Image> ProductIcon;
  Engine::Ref<Engine::TextLabel> ProductName, ProductOverview;
  Engine::Ref<ListBase> RecipeList;               // of CurrencyListItem
  Engine::Ref<Engine::GameObject> WeaponsButton;  // to the menu of weapons, where the player has a building for them

  void OnPush(const MenuArgument& param) override;
  void ApplyRedirectionParam(const MenuArgument& param) override;
  void craftButton_OnClick();
  void backpackButton_OnClick();
  void weaponsButton_OnClick();
  void PlayBackpackVFX();

 private:
  void OnCreated() override;
  void craftingList_ItemData(const ListEventData& row);
  void craftingList_ItemSelect(const ListEventData& row);
  void craftingList_ItemDeselect(const ListEventData& row);
  bool CanAfford(const WeaponData& item) const;
  void ShowSelectedRecipe();
  Engine::Task<> SelectAtEndOfFrame(int index);
  Engine::Task<> TryStartCraftItem();

  std::vector<WeaponItemData> toolListData_;
  Engine::Ref<CraftingListItem> selectedItem_;
  bool isInEncounter_ = false;
};

}  // namespace Game
