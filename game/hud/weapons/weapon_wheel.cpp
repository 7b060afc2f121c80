/*
 * Fills two weapon choosers with slots and turns taps, snaps and broken weapons into a change of
 * the weapon in hand. WeaponWheel makes a slot for each unbroken weapon and keeps slots_ in the
 * order of the pages of scrollSnap. WeaponWheelLoop copies the manager's weapons at each load and
 * lets its list ask for rows, which OnGetItemByIndex fills. In both, selecting first deselects the
 * old slot and takes the new weapon through TakeWeapon, while a tap on the selected slot reloads.
 */
#include "game/hud/weapons/weapon_wheel.h"

#include <algorithm>

#include "engine/animation/tweens.h"
#include "engine/async/waits.h"
#include "engine/base/find.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/async/more_async.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game::UI {

static EntityWeaponManagerComponent* WeaponsOfMainCharacter() {
  const CharacterComponent* character = FindMainCharacter();
  return character ? character->WeaponManager.Get() : nullptr;
}

void WeaponWheel::ReloadWheel() {
  // LoadList only appends, so the old pages and slots must be gone first, or the weapons would
  // appear twice.
  Clear();
  LoadList();
}

void WeaponWheel::Clear() {
  scrollSnap->RemoveAllPages();
  slots_.clear();
  selected_ = nullptr;
}

void WeaponWheel::LoadList() {
  weaponManager_ = WeaponsOfMainCharacter();
  if (!weaponManager_ || !FindProfile() || !Profile().Outing.HasEncounter()) return;
  for (int slotIndex = 0; const auto& [key, weapon] : Profile().Outing.CurrentEncounter()->Weapons) {
    AddWeapon(slotIndex++, weapon);
  }
  SelectSlot(std::max(0, weaponManager_->GetIndexOfAvailableWeapon(weaponManager_->GetCurrentWeapon())));
}

void WeaponWheel::AddWeapon(int slotIndex, std::shared_ptr<WeaponInstance> weapon) {
  if (!weapon || weapon->IsBroken()) return;
  WeaponSlot& slot = *slots_.emplace_back(Engine::Instantiate(*weaponSlotPrefab, &Object()).Get<WeaponSlot>());
  scrollSnap->AddPage(slot.Object());
  slot.SelectedIndex = slotIndex;
  slot.Init(*weaponManager_);
  slot.ShowWeapon(std::move(weapon));
  // Comes after Init and ShowWeapon, since the looks of a selection depend on the weapon; it
  // brings the new slot to its resting state.
  slot.SetIsSelected(false);
  slot.OnClick.Subscribe<&WeaponWheel::OnSlotClick>(*this);
  slot.OnWeaponBroken.Subscribe<&WeaponWheel::OnSlotDestroyed>(*this);
}

void WeaponWheel::SelectSlot(int index) {
  if (selected_ && selected_->SelectedIndex == index) return scrollSnap->Refresh();
  Deselect();
  const auto found = std::ranges::find_if(slots_, [&](const auto& slot) { return slot->SelectedIndex == index; });
  if (found == slots_.end()) return;

  selected_ = *found;
  selected_->SetIsSelected(true);
  // The page is the position in slots_, not SelectedIndex, because a broken weapon gets a number
  // but no page: with the second of three broken, index 2 is on page 1.
  scrollSnap->GoToPage(static_cast<int>(found - slots_.begin()));
  if (WeaponComponent* weapon = weaponManager_->GetAvailableWeaponAt(index)) {
    TakeWeapon(*weaponManager_, *weapon, /*sounds=*/false);
  }
}

void WeaponWheel::Deselect() {
  if (selected_) selected_->SetIsSelected(false);
  selected_ = nullptr;
}

void WeaponWheel::OnSlotClick(WeaponSlot& slot) {
  if (!slot.IsSelected()) return SelectSlot(slot.SelectedIndex);
  weaponManager_->ReloadWeapon();
}

void WeaponWheel::OnSlotDestroyed(WeaponSlot& slot) {
  const auto found = std::ranges::find(slots_, &slot, &Engine::Ref<WeaponSlot>::Get);
  if (found == slots_.end()) return;
  // Deselecting first keeps SelectSlot(0) below from returning early when the broken slot was
  // itself number 0. The page is removed while found still gives its position, and the rest are
  // renumbered from 0 to close the gap. If none is left, SelectSlot finds nothing and the wheel
  // stays without a selection.
  Deselect();
  scrollSnap->RemovePage(static_cast<int>(found - slots_.begin()));
  slots_.erase(found);
  for (int index = 0; const auto& remaining : slots_) remaining->SelectedIndex = index++;
  SelectSlot(0);
}

void WeaponWheelLoop::ReloadWheel() {
  Clear();
  LoadList();
}

void WeaponWheelLoop::LoadList() {
  weaponManager_ = WeaponsOfMainCharacter();
  if (!weaponManager_) return;
  weaponInstances_.clear();
  for (const auto& weapon : weaponManager_->Weapons()) weaponInstances_.push_back(weapon->WeaponInstance());

  const int count = weaponInstances_.empty() ? 0 : Engine::VirtualList::endless;
  // The list is started and subscribed to once, as a second subscription would run OnSnapChanged
  // twice for a snap. Later loads only set the count.
  if (mLoopListView->IsStarted()) {
    mLoopListView->SetCount(count);
  } else {
    mLoopListView->Start(count, [this](int index) { return OnGetItemByIndex(index); });
    mLoopListView->SnapChanged.Subscribe<&WeaponWheelLoop::OnSnapChanged>(*this);
  }
  // An earlier load may still be waiting in SelectEquippedWeapon, and only the newest one may
  // select.
  StopRoutines();
  if (count != 0) MoreAsync::FireAndForgetTask(StartRoutine(SelectEquippedWeapon()));
}

Engine::GameObject* WeaponWheelLoop::OnGetItemByIndex(int index) {
  const auto total = static_cast<int>(weaponInstances_.size());
  if (total == 0 || !weaponManager_) return nullptr;
  Engine::GameObject& row = mLoopListView->NewRow("WeaponSlot");
  WeaponSlot& slot = *row.Get<WeaponSlot>();
  if (selectedSlot_ == &slot) selectedSlot_ = nullptr;  // it has left the view, and is used again
  slot.Init(*weaponManager_);
  slot.SelectedIndex = index;
  // The double remainder serves negative rows too: with 3 weapons, row 4 gives 1, while row -1
  // gives -1, then 2 after the addition, and stays 2.
  slot.DataIndex = (index % total + total) % total;
  slot.ShowWeapon(weaponInstances_[static_cast<size_t>(slot.DataIndex)]);
  slot.SetIsSelected(false);
  // A reused row still carries its earlier subscription, and a second one would make a single tap
  // count twice.
  slot.OnClick.Clear();
  slot.OnClick.Subscribe<&WeaponWheelLoop::OnSlotClick>(*this);
  return &row;
}

Engine::Routine WeaponWheelLoop::SelectEquippedWeapon() {
  while (ShownSlots().size() < weaponInstances_.size()) co_await Engine::NextFrame{};
  const int equipped = weaponManager_->GetIndexOfAvailableWeapon(weaponManager_->GetCurrentWeaponComponent());
  WeaponSlot* slot = Engine::FirstOrNone(ShownSlots(), equipped, &WeaponSlot::DataIndex);
  if (slot) SelectSlot(*slot, /*hasClicked=*/false);
}

std::vector<WeaponSlot*> WeaponWheelLoop::ShownSlots() const {
  std::vector<WeaponSlot*> slots;
  for (const auto& [index, row] : mLoopListView->ShownRows()) {
    if (row) slots.push_back(row->Get<WeaponSlot>());
  }
  return slots;
}

void WeaponWheelLoop::OnSnapChanged() {
  for (const Engine::Ref<WeaponSlot> slot : ShownSlots()) {
    const bool isSnapped = slot->SelectedIndex == mLoopListView->SnappedIndex();
    // Only a drag selects here; other snaps just change the looks. It comes before Kill, so that
    // the short scaling below replaces the one that SetIsSelected starts.
    if (isSnapped && mLoopListView->IsDragging()) SelectSlot(*slot, /*hasClicked=*/false);
    Engine::Tweens::Kill(slot->Object());
    Engine::Tweens::Scale(slot->Object(), isSnapped ? 1.f : 0.8f, {.Seconds = 0.1f});
    slot->CanvasGroup()->Alpha = isSnapped ? 1 : 0.5f;
  }
}

void WeaponWheelLoop::SelectSlot(WeaponSlot& slot, bool hasClicked) {
  if (selectedSlot_ == &slot) return;
  Deselect();
  selectedSlot_ = slot;
  mLoopListView->SetSnapTarget(slot.SelectedIndex);
  if (WeaponComponent* weapon = weaponManager_->GetAvailableWeaponAt(slot.DataIndex)) {
    TakeWeapon(*weaponManager_, *weapon, /*sounds=*/hasClicked);
  }
  slot.SetIsSelected(true);
}

void WeaponWheelLoop::Deselect() {
  if (selectedSlot_) selectedSlot_->SetIsSelected(false);
  selectedSlot_ = nullptr;
}

void WeaponWheelLoop::OnSlotClick(WeaponSlot& slot) {
  slot.IsSelected() ? ReloadSelectedWeapon(*weaponManager_) : SelectSlot(slot, /*hasClicked=*/true);
}

}  // namespace Game::UI
