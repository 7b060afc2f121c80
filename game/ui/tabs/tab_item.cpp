/*
 * Keeps whether a tab is active or locked and turns that into its looks. Both setters end in the
 * virtual UpdateLayout; the derived tabs call the base version first, since it may clear the
 * active flag, and then read the state for their colours. A tap only calls OnClick, and the tab
 * doesn't activate itself.
 */
#include "game/ui/tabs/tab_item.h"

#include "game/presentation/sound/sound_ui_data.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void TabItem::OnCreated() {
  if (myButton) myButton->ButtonClickSnd = SoundUIData::TAB_BUTTON_CLICK_SND;
  UpdateLayout();
}

void TabItem::SetIsActive(bool active) {
  isActive_ = active;
  UpdateLayout();
}

void TabItem::SetIsLocked(bool locked) {
  isLocked_ = locked;
  UpdateLayout();
}

void TabItem::OnPointerClick(const Engine::PointerEvent&) {
  if (!isActive_ && !isLocked_ && OnClick) OnClick(*this);
}

void TabItem::UpdateLayout() {
  // Being locked wins: activating a locked tab is undone here, and unlocking doesn't make it
  // active again.
  if (isLocked_) isActive_ = false;
  if (myButton) myButton->SetIsEnable(!isLocked_ && !isActive_);
  LayoutUpdated.Raise();
}

void MenuTabItem::SetImage(std::string address) {
  image_ = std::move(address);
  ImageUtil::Show(tabIcon, image_, /*doNativeSize=*/true);
  LayoutUpdated.Raise();
}

void MenuTabItem::SetLabel(std::string label) {
  label_ = std::move(label);
  WritePart(TabText, label_);
}

void MenuTabItem::ShowWidget() {
  ShowPart(Widget, true);
}

void MenuTabItem::HideWidget() {
  ShowPart(Widget, false);
}

void MenuTabItem::UpdateLayout() {
  // Listeners of LayoutUpdated run inside this call, before the new colours are set.
  TabItem::UpdateLayout();
  // A locked tab is never active by now, so it gets the inactive colour, by default at an alpha of
  // 0.05.
  const Engine::Color color = Engine::WithAlpha(IsActive() ? ActiveTabColor : InnactiveTabColor,
                                                IsLocked() ? LockedTabAlpha : UnlockedTabAlpha);
  TintPart(tabIcon, color);
  TintPart(TabText, color);
}

void HorizontalTabItem::UpdateLayout() {
  TabItem::UpdateLayout();
  ShowPart(ActiveState, IsActive());
  ShowPart(InactiveState, !IsActive());
  TintPart(TabText, IsActive() ? ActiveTabTextColor : InactiveTabTextColor);
}

}  // namespace Game
