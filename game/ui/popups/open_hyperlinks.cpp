/*
 * Lets a label receive taps and opens the link under the tap in the browser; a tap beside the
 * links does nothing.
 */
#include "game/ui/popups/open_hyperlinks.h"

#include "engine/device/browser.h"
#include "engine/ui/text/text_label.h"

namespace Game {

void OpenHyperlinks::OnCreated() {
  Engine::Ref(Object().Get<Engine::TextLabel>())->TakesRaycasts = true;
}

void OpenHyperlinks::OnPointerClick(const Engine::PointerEvent& event) {
  const Engine::Ref label = Object().Get<Engine::TextLabel>();
  if (const std::optional<std::string> link = label->LinkAt(event.Position)) Engine::Browser::Open(*link);
}

}  // namespace Game
