// A widget's template may leave out the parts that it has no use for. These pass over one that isn't there.
#pragma once

#include <string>

#include "engine/ui/text/text_label.h"

namespace Game {

inline void ShowPart(const Engine::Ref<Engine::GameObject>& part, bool shown) {
  if (part) part->SetActive(shown);
}

inline void ShowPart(const Engine::Ref<Engine::Component>& part, bool shown) {
  if (part) part->Object().SetActive(shown);
}

inline void WritePart(const Engine::Ref<Engine::TextLabel>& part, std::string text) {
  if (part) part->SetText(std::move(text));
}

inline void TintPart(const Engine::Ref<Engine::Graphic>& part, Engine::Color color) {
  if (part) part->Color = color;
}

}  // namespace Game
