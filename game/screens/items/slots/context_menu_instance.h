#pragma once

#include <memory>
#include <string>

#include "engine/ui/canvas/canvas.h"
#include "game/core/owned_things.h"
#include "game/screens/items/slots/context_menu_rows.h"
#include "game/ui/items/inventory_item.h"

namespace Engine {
class Template;
}

namespace Game {

class CurrencyListItem;
class GearData;
class UsableItemData;

// The panel beside a tapped slot: what the item is, how it compares with what is equipped, and what can be done with
// it. The slots' controller builds, places and hides it.
class ContextMenuInstance final : public Engine::Component, public Engine::IClickHandler {
 public:
  Engine::Ref<Engine::Canvas> canvas;
  Engine::Ref<Engine::RectTransform> ContainerRT;  // its pivot is its upper left corner
  Engine::Ref<Engine::Image> itemIcon, ContainerBorder, TitleBg, WeaponGroupIcon;
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt, WeaponTypeText, RarityTxt, ClassTxt, LvlTxt;
  Engine::Ref<Engine::GameObject> rarityContainer, WeaponGroupIconContainer, LvlContainer;
  Engine::Ref<Engine::GameObject> PerksContainer, StatsContainer;  // their children are the rows
  Engine::Ref<Engine::Image> PerksTopSeparator, PerksBottomSeparator;
  std::shared_ptr<const Engine::Template> PerksListItemPrefab, StatsListItemPrefab;  // ContextMenuStatsItem
  Engine::Ref<Engine::GameObject> LesserButtons;  // around those that destroy, repair and salvage
  Engine::Ref<ContextMenuBtn> DestroyButton, repairButton, SalvageButton;
  Engine::Ref<ContextMenuBtn> EquipButton;

  void UpdateLayout(InventoryItem& itemUI, bool showButton, bool showRecycle);
  void UpdateLayout(const CurrencyListItem& itemUI);
  Engine::Event<Rarity> RarityChanged;

  bool IsShown() const { return canvas->IsEnabled(); }
  void Show() { canvas->SetEnabled(true); }
  void Hide();
  void CleanUp();  // after an action
  void OnPointerClick(const Engine::PointerEvent&) override { CleanUp(); }

 private:
  void OnCreated() override;
  void ShowTexts(const std::string& name, const std::string& overview, const std::string& location);
  void ShowWeaponClass(const std::string& weaponType);
  void ShowRarity(Rarity rarity, bool withName);

  // Perks and stats: context_menu_instance_stats.cpp
  void ShowPerksAndStats(const UsableItemData* record, Rarity rarity);  // nothing without one
  void AddPerks();
  void AddPerk(std::string text);
  void AddGearStat(const GearData& gear);
  void AddWeaponStats(const UsableItemData& record);
  void AddStat(const char* titleKey, float value, float equipped, bool isLessBetter = false);

  // What can be done: context_menu_instance_actions.cpp
  void ShowButtons(bool showButton, bool showRecycle);
  void DestroyItem();
  void SalvageItem();
  void RepairItem();
  void EquipOrUnequip();
  std::function<void()> OnceConfirmed(std::function<bool()> ending);

  Engine::Ref<InventoryItem> selectedItem_;
  Item item_;  // none for what nobody owns
  bool healthBarPreviewDisplayed_ = false;
};

}  // namespace Game
