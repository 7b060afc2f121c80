#pragma once

#include "content/theme/theme.h"
#include "game/presentation/sound/sound_manager.h"
#include "menu_fixture.h"
#include "sound_calls.h"

namespace Game {

// A screen before the hub, with a sound front.
class WidgetFixture : public MenuFixture {
 protected:
  WidgetFixture() {
    global_->Add<SoundManager>();
    Frames();
    calls.lines.clear();
  }

  // As a template builds it: all is there before anything is created. It stands in the middle of the screen.
  template <class T, class Build>
  T& Make(Build build) {
    Engine::Ref<T> made;
    Engine::Instantiate(*Engine::Template::Unlisted("Screen", [&](Engine::GameObject& root) {
      const Theme::Piece screen = Theme::Overlay(root);
      screen.Get<Engine::Canvas>().SortingOrder = 100;
      made = build(screen.Column().Width(400).Height(400).CentreOn(Engine::Anchor::centre));
    }));
    return *made;
  }
  static Engine::Vector2 MiddleOf(Engine::GameObject& object) {
    Engine::Layouts::Update();
    return Engine::RectTransform::Of(object).ScreenArea()->Centre();
  }
  static bool Shows(const Engine::Ref<Engine::GameObject>& part) { return part->IsActive(); }
  static bool Shows(const Engine::Ref<Engine::Component>& part) { return part->Object().IsActive(); }
  long Heard(std::string_view event) const {
    return std::ranges::count_if(calls.lines, [&](const std::string& line) { return line.starts_with(event); });
  }
  std::string Told() { return Engine::Join(std::exchange(told, {}), ", "); }

  SoundCalls calls;
  std::vector<std::string> told;
};

}  // namespace Game
