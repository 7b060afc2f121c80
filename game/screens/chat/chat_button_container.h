#pragma once

#include <string>

#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/text/text_label.h"

namespace Game {

// A strip on a HUD with the chat's last line. Its arrow slides it out of the way.
class ChatButtonContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Strip;  // with the arrow; hidden while there is no line, or the window is open
  Engine::Ref<Engine::RectTransform> ChatTextContainer, ArrowIco;
  Engine::Ref<Engine::CanvasGroup> ContentCanvasGroup;
  Engine::Ref<Engine::TextLabel> ChatText;

  void ToggleContainer();

 private:
  void OnCreated() override;
  void ShowLastLine();

  bool isOpen_ = true;
};

}  // namespace Game
