#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/curve.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// How one kind of floating text looks and moves, in units of the screen from where it began.
struct TextFlight {
  float Size = 26;
  float Seconds = 0.9f;
  Engine::Vector2 Velocity{60, 190};  // to either side, by chance
  float Gravity = 330;
  Engine::Curve ScaleOverLife = Engine::Curve::Linear({0, 1}, {1, 1});
  std::string Suffix{};
  bool IsShaded = false;  // its letters are pale at the top
};

// The layer of the UI on which texts float over places of the world. They are labels, used again and again, so that
// all of them together add no draw call.
class FloatingTexts final : public Engine::UiComponent {
 public:
  static FloatingTexts* Instance();  // may be none

  Engine::Color OutlineColor{0, 0, 0, 1};
  size_t MostTexts = 64;  // then the oldest gives way

  void Emit(Engine::Vector3 position, const std::string& text, Engine::Color color, float scale,
            const TextFlight& flight);

 private:
  struct Flying {
    Engine::Ref<Engine::TextLabel> label;
    Engine::Vector3 origin{0, 0, 0};
    TextFlight flight{};
    float age = 0;
  };

  void OnCreated() override;
  void OnLateFrame() override;
  Flying& NextFree();

  std::vector<Flying> texts_;
};

}  // namespace Game
