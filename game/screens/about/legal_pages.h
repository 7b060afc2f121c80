#pragma once

#include <string>

#include "engine/base/handle.h"

namespace Engine {
class Button;
}

namespace Game {

// Lets the button open a page in the player's browser. The address is a text, so each language can have its own.
void LinkToPage(Engine::Button& button, std::string addressKey);

// The three buttons to what the player agrees to.
struct LegalPages {
  Engine::Ref<Engine::Button> PrivacyButton, TermsButton, EulaButton;

  void Link() const;
};

}  // namespace Game
