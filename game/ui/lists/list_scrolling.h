// What goes with a list that scrolls.
#pragma once

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/controls/virtual_list.h"

namespace Game {

// Fades in a sign at each edge of a scroll view behind which there is more.
class ListScrollIndicator final : public Engine::Component {
 public:
  Engine::Ref<Engine::ScrollView> ScrollRect;
  Engine::Ref<Engine::CanvasGroup> LeftIndicator, RightIndicator, TopIndicator, BottomIndicator;  // each may be none
  int Treshold = 100;  // the distance over which they fade

 private:
  void OnStarted() override;
  void OnLateFrame() override;
  void Refresh(Engine::Vector2 = {});
  void Fade(const Engine::Ref<Engine::CanvasGroup>& indicator, float hiddenLength) const;

  bool wasEnabled_ = true;
};

// Keeps the chosen row of a long list at the start of its view.
// Waiting: for screen designers.
class ListManager final : public Engine::Component {
 public:
  Engine::Ref<Engine::VirtualList> LoopList;
  int SelectedItem = 0;

  void SelectItem(int index);
};

namespace ScrollRectExtensions {
// The local position of the content that brings this child of it into view.
Engine::Vector2 GetSnapToPositionToBringChildIntoView(const Engine::ScrollView& scrollView,
                                                      const Engine::GameObject& child);
// Stops a sideways list, with the row of that index so far along its view (0 to 1), or as near as its ends allow.
void JumpToRow(Engine::ScrollView& scrollView, int index, float placeInView);
}  // namespace ScrollRectExtensions

}  // namespace Game
