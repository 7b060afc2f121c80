/*
 * Keeps the states of an item's square and shows them on whichever parts its template has. Most
 * flags are set through Change, which stores the value and lays out the whole cell again; the
 * lock, the selection and the new label switch their own parts. A running countdown holds the
 * crafting flag, and that flag makes the cell ignore taps.
 */
#include "game/ui/items/inventory_item.h"

#include "engine/scene/frame_loop.h"
#include "engine/ui/ui_tweens.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/items/slot_inventory/inventory_slot_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

Engine::Color FrameColorOf(Rarity rarity) {
  const MetaDataManagerComponent* data = FindMetaData();
  const RarityData* row = data ? data->Effects.GetRarityData(rarity) : nullptr;
  return row ? row->stringIDColor() : Engine::Color{};
}

Item InventoryItem::ItemInstance() const {
  // An instance with an empty ID counts as none here, while Level() still reads it.
  return itemInstance_ && !itemInstance_->ID().empty() ? itemInstance_ : nullptr;
}

void InventoryItem::SetIconPath(std::string address) {
  iconPath_ = std::move(address);
  ImageUtil::Show(ItemIcon, iconPath_);
}

void InventoryItem::SetRarity(Game::Rarity rarity) {
  rarity_ = rarity;
  if (rarity != Game::Rarity::None) TintPart(RarityOutline, FrameColorOf(rarity));
  ShowPart(RarityOutline, rarity != Game::Rarity::None);
  RarityChanged.Raise(rarity);
}

void InventoryItem::SetQuantity(int quantity) {
  quantity_ = quantity;
  const bool isStack = quantity > 1;
  // For 0 or 1 the label is emptied, so a reused cell doesn't keep an old number.
  WritePart(countLabel, isStack ? LocalizationManager::Localize("UI_QuantitySymbol") + Engine::ToText(quantity) : "");
  ShowPart(QuantityContainer, ShowsQuantity());
}

// Consumables can be equipped too, but by the stack.
bool InventoryItem::ShowsQuantity() const {
  // Five arrows under Consumable show their number even if equipable; five of an equipable item
  // under another tab don't. TabType is a plain field, so a change to it shows only at the next
  // layout or quantity.
  return quantity_ > 1 && (!isEquipable_ || TabType == TabsType::Consumable);
}

int InventoryItem::Level() const {
  return itemInstance_ ? itemInstance_->Level() : 0;
}

void InventoryItem::SetLevel(int level) {
  WritePart(itemLevel, Engine::ToText(level));
}

void InventoryItem::SetDurability(float left) {
  if (durabilityBar) durabilityBar->SetDurability(left);
}

void InventoryItem::SetLockedLabel(std::string text) {
  WritePart(lockedLabel, std::move(text));
}

void InventoryItem::SetSelected(bool selected) {
  // Setting the same value again does nothing, so the sound, the fade and the event come once per
  // selection.
  if (std::exchange(selected_, selected) == selected) return;
  ShowPart(selectedState, selected);
  if (!selected) return;
  PlayUISound(SoundUIData::LIST_ITEM_SELECT_SND);
  if (SelectedImage) {
    SelectedImage->Color.a = 0;
    // Ignores the time scale, so it also runs while the game is paused.
    Engine::UiTweens::Fade(*SelectedImage, 1, {.Seconds = 0.15f, .IgnoresTimeScale = true});
  }
  ItemSelected.Raise(*this);
}

void InventoryItem::SetShowNewLabel(bool shown) {
  showNewLabel_ = shown;
  ShowPart(newLabel, shown);
}

void InventoryItem::SetIsLocked(bool locked) {
  isLocked_ = locked;
  ShowPart(lockedState, locked);
  ShowPart(unlockedState, !locked);
}

void InventoryItem::Change(bool& state, bool value) {
  state = value;
  UpdateLayout();
}

void InventoryItem::UpdateLayout() {
  ShowPart(breakIcon, isBroken_);
  // Changes made while locked are stored but not shown. SetIsLocked doesn't lay out the cell, so
  // they appear with the next UpdateLayout after the unlocking.
  if (isLocked_) return;
  ShowPart(EquipedContainer, equipped_ && ShowEquippedBackground);
  if (!InWeaponSlot) ShowPart(equipableLayout, isBreakable_);
  ShowPart(QuantityContainer, ShowsQuantity());
  ShowPart(isCraftingState, isCrafting_);
}

void InventoryItem::UpdateTimer() {
  // A slot goes before the weapon even when it is empty; the weapon counts only without a slot.
  const Item item = slotInstance ? slotInstance->ItemInstance() : WeaponInstance;
  if (!countdown || !item || !item->Timer() || !item->IsBuilding(ServerClock::GetServerTime())) return;
  ShowPart(countdown, true);
  // Removed first, so that a repeated call leaves one subscription and not two.
  countdown->TimerComplete.Unsubscribe<&InventoryItem::OnTimerComplete>(*this);
  countdown->TimerComplete.Subscribe<&InventoryItem::OnTimerComplete>(*this);
  countdown->Setup(*item->Timer());
  SetIsCrafting(true);
}

void InventoryItem::OnTimerComplete() {
  countdown->TimerComplete.Unsubscribe<&InventoryItem::OnTimerComplete>(*this);
  ShowPart(countdown, false);
  SetIsCrafting(false);
}

void InventoryItem::OnPointerClick() {
  constexpr double doubleTapSeconds = 0.4;
  if (isCrafting_) return;
  const double now = Engine::Time::UnscaledNow();
  // Taps at 0, 0.3 and 0.5 s raise OnClick, OnDoubleClick and OnClick: the pair clears the stored
  // time, so the third starts anew. Taps at 0 and 0.5 s are two single clicks, the later one being
  // the new first. A double tap has thus already raised OnClick once.
  const bool isSecond = firstClickTime_ && now - *firstClickTime_ < doubleTapSeconds;
  firstClickTime_ = isSecond ? std::nullopt : std::optional(now);
  (isSecond ? OnDoubleClick : OnClick).Raise(*this);
}

}  // namespace Game
