#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/item_type.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/enumerations/tabs_type.h"
#include "game/ui/items/slot_partners.h"
#include "game/ui/time/countdowns.h"

namespace Game {

class BuildingItemData;
class HomebaseItemData;
class IInventoryItem;
class IMenuItem;
class InventoryInstance;
class InventorySlotInstance;
class WeaponInstance;

namespace GameplayEffects {
class GameplayTagCollection;
}

// The square that shows one item, wherever one is shown. A set-up changes only what its source has a word on: a cell
// that is used again keeps its other states.
class InventoryItem final : public Engine::Component {
 public:
  // Its template may leave out any of them.
  Engine::Ref<Engine::Image> ItemIcon;
  Engine::Ref<Engine::CanvasGroup> ItemIconAlpha;  // fades while the item is dragged
  Engine::Ref<Engine::Image> RarityOutline;
  Engine::Ref<Engine::GameObject> selectedState, EquipedContainer, isCraftingState, newLabel;
  Engine::Ref<Engine::Image> SelectedImage, breakIcon;
  Engine::Ref<Engine::GameObject> unlockedState, lockedState;
  Engine::Ref<Engine::GameObject> levelContainer, QuantityContainer, equipableLayout;
  Engine::Ref<Engine::TextLabel> itemLevel, countLabel, lockedLabel, RandomClass;
  Engine::Ref<ProgressBar> durabilityBar;  // in the equipable layout
  Engine::Ref<Engine::GameObject> ClassContainer;
  Engine::Ref<Engine::Image> ClassIcon;  // black, so it needs that behind it
  Engine::Ref<Engine::GameObject> ModsContainer;
  std::vector<Engine::Ref<Engine::Image>> ModListImage;
  Engine::Ref<CountdownUI> countdown;
  Engine::Ref<ITutorialTarget> TutorialObjectComponent;

  void SetupUsableData(Item itemInstance);  // what somebody owns
  void SetupData(IInventoryItem& item);     // a record
  void SetupData(const IMenuItem& item);
  void SetupData(const HomebaseItemData& item);
  void SetupData(const BuildingItemData& item);
  void SetGeneric(EItemType itemType, int index);  // it stands for a roll of a gacha box
  void SetupMods(bool showMods, const Engine::OrderedMap<std::string, float>& modifiers = {});
  void ClearData();  // quests no longer point at it

  // What it shows
  Item ItemInstance() const;  // none for one without a record
  void SetItemInstance(Item itemInstance) { itemInstance_ = std::move(itemInstance); }
  Engine::Ref<IInventoryItem> InventoryItemData;
  std::string ID, ItemName, ItemOverview, ItemLocation;
  std::string WeaponType;                    // "Bow"
  TabsType TabType = TabsType::Unavailable;  // where the backpack keeps it
  bool CanBeRepair = false;
  bool IsPotentialLoot = false;  // nobody owns it yet
  bool IsGeneric = false;
  int RollIndex = 0;

  // Where it is
  Engine::Ref<InventorySlot> Slot;
  int SelectedIndex = 0;  // for lists to keep their row in
  bool InWeaponSlot = false;
  bool ShowEquippedBackground = true;

  const std::string& IconPath() const { return iconPath_; }
  void SetIconPath(std::string address);
  Game::Rarity Rarity() const { return rarity_; }
  void SetRarity(Game::Rarity rarity);
  Engine::Event<Game::Rarity> RarityChanged;
  int Quantity() const { return quantity_; }
  void SetQuantity(int quantity);
  int Level() const;  // of the instance
  void SetLevel(int level);
  float Durability() const { return durabilityBar->Amount(); }
  void SetDurability(float left);
  const std::string& LockedLabel() const { return lockedLabel->Text(); }
  void SetLockedLabel(std::string text);

  bool Selected() const { return selected_; }
  void SetSelected(bool selected);
  Engine::Event<InventoryItem&> ItemSelected;
  bool ShowNewLabel() const { return showNewLabel_; }
  void SetShowNewLabel(bool shown);
  bool IsLocked() const { return isLocked_; }
  void SetIsLocked(bool locked);  // of the states below, a locked cell follows only the first
  bool IsBroken() const { return isBroken_; }
  void SetIsBroken(bool broken) { Change(isBroken_, broken); }
  bool IsEquipped() const { return equipped_; }
  void SetIsEquipped(bool equipped) { Change(equipped_, equipped); }
  bool IsEquipable() const { return isEquipable_; }
  void SetIsEquipable(bool equipable) { Change(isEquipable_, equipable); }
  bool IsBreakable() const { return isBreakable_; }
  void SetIsBreakable(bool breakable) { Change(isBreakable_, breakable); }
  bool IsCrafting() const { return isCrafting_; }
  void SetIsCrafting(bool crafting) { Change(isCrafting_, crafting); }
  void UpdateLayout();

  // In its first frame it counts down the work on the slot's item, or else on the weapon.
  std::shared_ptr<InventorySlotInstance> slotInstance;
  std::shared_ptr<Game::WeaponInstance> WeaponInstance;
  void UpdateTimer();

  // For a cell without a slot, whose template brings the taps here.
  void OnPointerClick();
  Engine::Event<InventoryItem&> OnClick, OnDoubleClick;

 private:
  void OnStarted() override { UpdateTimer(); }
  void OnDestroyed() override { itemInstance_.reset(); }
  void OnTimerComplete();
  void Change(bool& state, bool value);
  bool ShowsQuantity() const;
  void ShowLevel(int level, EItemType itemType);
  void ShowWeaponClass(const GameplayEffects::GameplayTagCollection& tags);
  void HideClass();
  void RegisterForTutorial(const IInventoryItem& item) const;

  Item itemInstance_;
  std::string iconPath_;
  Game::Rarity rarity_ = Game::Rarity::None;
  int quantity_ = 0;
  std::optional<double> firstClickTime_;
  bool selected_ = false, showNewLabel_ = false, isLocked_ = false;
  bool isBroken_ = false, equipped_ = false, isEquipable_ = false, isBreakable_ = false, isCrafting_ = false;
};

Engine::Color FrameColorOf(Rarity rarity);  // from the table; white without a row

}  // namespace Game
