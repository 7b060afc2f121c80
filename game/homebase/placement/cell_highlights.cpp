/*
 * Marks are created in pairs under one parent and reused: Show switches one of a pair on and moves
 * it, and HideAll switches both off for the next round.
 */
#include "game/homebase/placement/cell_highlights.h"

namespace Game {

void CellHighlights::Create(Engine::GameObject& parent, Template valid, Template invalid) {
  constexpr int firstSlots = 9;
  parent_ = parent;
  valid_ = std::move(valid);
  invalid_ = std::move(invalid);
  while (valid_ && invalid_ && SlotCount() < firstSlots) AddSlot();
}

void CellHighlights::AddSlot() {
  if (!valid_ || !invalid_) return;
  const Slot slot{Engine::Instantiate(*invalid_, parent_.Get()), Engine::Instantiate(*valid_, parent_.Get())};
  slot.invalid->SetActive(false);
  slot.valid->SetActive(false);
  slots_.push_back(slot);
}

void CellHighlights::Show(int slot, Engine::Vector3 position, bool isValid) {
  // No slots means no templates, and then AddSlot adds nothing and the loop below would never end.
  // With 9 slots, a call for slot 11 adds three.
  if (slots_.empty()) return;
  while (slot >= SlotCount()) AddSlot();
  // Bound only after the loop, since growing the vector can move its slots.
  const Slot& shown = slots_[slot];
  shown.valid->SetActive(isValid);
  shown.invalid->SetActive(!isValid);
  (isValid ? shown.valid : shown.invalid)->Transform.SetPosition(position);
}

void CellHighlights::HideAll() {
  for (const Slot& slot : slots_) {
    slot.valid->SetActive(false);
    slot.invalid->SetActive(false);
  }
}

}  // namespace Game
