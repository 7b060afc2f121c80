/*
 * Gathers the colour schemes on its object and below it once, at creation, and later tints their
 * graphics together by index.
 */
#include "game/ui/look/color_scheme.h"

#include "game/ui/look/optional_parts.h"

namespace Game {

void ColorSchemeManager::OnCreated() {
  Collect(Object());
}

// Its own object may be hidden yet, as a panel's buttons are.
void ColorSchemeManager::Collect(const Engine::GameObject& object) {
  for (ColorScheme* scheme : object.GetAll<ColorScheme>()) Items.emplace_back(scheme);
  for (const auto& child : object.Children()) {
    // A hidden child is left out with everything below it.
    if (child->IsActiveSelf()) Collect(*child);
  }
}

void ColorSchemeManager::ApplyColorScheme(int index) {
  for (const Engine::Ref<ColorScheme>& scheme : Items) {
    // A scheme without a colour for this index leaves its graphic as it is: one with two colours
    // ignores index 2.
    if (!scheme || index < 0 || index >= std::ssize(scheme->Colors)) continue;
    TintPart(scheme->Object().Get<Engine::Graphic>(), scheme->Colors[static_cast<size_t>(index)]);
  }
}

}  // namespace Game
