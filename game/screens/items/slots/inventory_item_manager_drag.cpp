/*
 * Follows a press on a slot until it becomes a drag, a scroll or nothing. OnPointerDown prepares
 * the copy of the icon and notes the starting point, OnFrame watches the pointer, and
 * JudgeMovement decides once it has moved far enough. From StartDrag on the copy follows the
 * pointer, until EndDrag hides it and restores the slot. clickStartPos_ marks a press still
 * undecided and isDragging_ a running drag; the decision clears the first before the second is
 * set.
 */
#include <cmath>

#include "engine/ui/events/event_system.h"
#include "engine/ui/ui_tweens.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/screens/items/grids/ui_inventory_instance.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/look/image_util.h"

namespace Game {

void InventoryItemManager::OnPointerDown(BaseSlot& slot, const Engine::PointerEvent& event) {
  if (isDragging_ || (slot.Item && slot.ItemIsDisplayed() && slot.Item->IsCrafting())) return;
  SelectInventorySlot(slot);
  if (!slot.DragIsAllowed || !selectedInventorySlot_ || !selectedInventorySlot_->ItemIsDisplayed()) return;

  ImageUtil::Show(DragItemCopie->ItemIcon, selectedInventorySlot_->Item->IconPath());
  Engine::GameObject& copy = DragItemCopie->Object();
  Engine::RectTransform::Of(copy).SetSize(selectedInventorySlot_->RectT().Size());
  copy.Transform.SetPosition({event.Position, 0});
  copy.Transform.SetLocalScale(Engine::Vector3(0.65f));
  clickStartPos_ = event.Position;
}

void InventoryItemManager::OnFrame() {
  if (!clickStartPos_ && !isDragging_) return;
  const Engine::EventSystem* events = Engine::EventSystem::Current();
  // The slot may be destroyed or emptied in the middle of a press or drag, which then can't go on.
  if (!events || !selectedInventorySlot_ || !selectedInventorySlot_->ItemIsDisplayed()) return CancelDrag();
  if (clickStartPos_) JudgeMovement(events->PointerPosition() - *clickStartPos_);
  // Tested after the judgement, so a drag that has just begun moves its copy in the same frame.
  if (isDragging_) DragItemCopie->Object().Transform.SetPosition({events->PointerPosition(), 0});
}

void InventoryItemManager::JudgeMovement(Engine::Vector2 way) {
  constexpr float rounding = 0.001f;  // the bounds themselves count
  if (glm::length(way) <= MinimumDragEvalDistance) return;
  clickStartPos_.reset();
  // The angle is measured from straight up, the same to left and right: up is 0, sideways 90, down
  // 180. With the default bounds a way of (60, 0) gives 90 and drags, while (10, 80) gives about 7
  // and scrolls.
  const float angle = glm::degrees(std::atan2(std::abs(way.x), way.y));
  const bool isSideways = angle >= MinValidAngle - rounding && angle <= MaxValidAngle + rounding;
  // A slot that can't be scrolled is dragged whatever the direction.
  if (!isSideways && selectedInventorySlot_->CanBeScrolled()) return CancelDrag();
  StartDrag();
}

void InventoryItemManager::StartDrag() {
  InventorySlot& slot = *selectedInventorySlot_;
  PlayUISound("ClickItemSlot");
  // Must be set before ScaleCopy, which does nothing without a drag.
  isDragging_ = true;
  draggedSlot_ = slot;
  CloseContextMenu();
  DragItemCopie->Object().SetActive(true);
  ScaleCopy(1.2f);
  Engine::UiTweens::Fade(*slot.Item->ItemIconAlpha, 0.25f, {.Seconds = 0.25f, .IgnoresTimeScale = true});

  const UIInventoryInstance* grid = UIInventoryInstance::Of(slot);
  if (grid && grid->TargetUIInventoryContainer) grid->TargetUIInventoryContainer->TellTransferStarted(*slot.Item);
  OnDragStarted.Raise(slot);
}

void InventoryItemManager::OnDrag(const Engine::PointerEvent& event) {
  DragItemCopie->Object().Transform.SetPosition({event.Position, 0});
  if (auto* slot = event.Pressed ? event.Pressed->GetAbove<InventorySlot>() : nullptr) OnDragStarted.Raise(*slot);
}

void InventoryItemManager::ScaleCopy(float scale) {
  if (!isDragging_) return;
  // Entering and leaving slots can follow each other quickly, and two running tweens would fight
  // over the scale.
  Engine::Tweens::Kill(DragItemCopie->Object());
  Engine::Tweens::Scale(DragItemCopie->Object(), scale,
                        {.Seconds = 0.3f, .Ease = Engine::Ease::OutBounce, .IgnoresTimeScale = true});
}

void InventoryItemManager::CancelDrag() {
  // Forgetting the slot leaves nothing for a later drop to move, whereas EndDrag alone keeps it.
  selectedInventorySlot_ = nullptr;
  EndDrag();
}

void InventoryItemManager::EndDrag() {
  isDragging_ = false;
  clickStartPos_.reset();
  Engine::Tweens::Kill(DragItemCopie->Object());
  DragItemCopie->Object().SetActive(false);
  // Without a drag there is no slot, so a plain release or a repeated call ends here and raises no
  // event.
  const Engine::Ref<InventorySlot> slot = std::exchange(draggedSlot_, nullptr);
  if (!slot) return;
  // A fade still running would overwrite the restored alpha.
  Engine::Tweens::Kill(*slot->Item->ItemIconAlpha);
  slot->Item->ItemIconAlpha->Alpha = 1;
  OnDragEnded.Raise(*slot);
}

}  // namespace Game
