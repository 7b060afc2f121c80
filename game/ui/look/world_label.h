#pragma once

#include <optional>
#include <vector>

#include "engine/render/listed.h"
#include "engine/ui/canvas/canvas_group.h"

namespace Game {

class UiBinderComponent;

// A thing of the world that no label covers: its own stands over it, or hangs below where that would cover another.
class StaysInSight final : public Engine::Listed<StaysInSight> {
 public:
  Engine::Vector2 Size{1, 1};  // its width and height, in metres

  const std::optional<Engine::Rect>& ScreenArea() const { return area_; }  // none on the far side of the globe

 private:
  void OnLateFrame() override { area_ = SeenArea(); }
  void OnDisabled() override;
  std::optional<Engine::Rect> SeenArea() const;

  std::optional<Engine::Rect> area_;
};

// Keeps what hangs over the world legible. A label moves up from those below it and in from the edge of the screen. It
// fades where the HUD covers it, and leaves the screen with its place.
class WorldLabel final : public Engine::Listed<WorldLabel> {
 public:
  Engine::Ref<UiBinderComponent> Binder;   // moves it
  Engine::Ref<Engine::CanvasGroup> Group;  // of nobody else; without one it never fades

 private:
  void OnLateFrame() override;
  const StaysInSight* Thing() const;                   // over which it stands; may be none
  std::vector<const WorldLabel*> LowerLabels() const;  // the lowest first
  Engine::Rect Beside(const StaysInSight& thing, const Engine::Rect& raised,
                      const std::vector<const WorldLabel*>& lower) const;
  Engine::Rect Above(const std::vector<const WorldLabel*>& lower) const;

  std::optional<Engine::Rect> area_;  // on the screen, as long as it is seen
  Engine::Rect home_;                 // where it would be if it were alone
};

// A part of the HUD behind which no label is seen.
class CoversWorldLabels final : public Engine::Listed<CoversWorldLabels> {
 public:
  static bool AnyOver(const Engine::Rect& screenArea);
};

// Something over the world that can be touched, such as a building's countdown. It goes while the HUD lies on it.
class HidesBehindHud final : public Engine::Component {
 public:
  Engine::Ref<Engine::CanvasGroup> Group;  // of nobody else

 private:
  void OnLateFrame() override;
};

}  // namespace Game
