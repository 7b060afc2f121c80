#pragma once

#include "engine/scene/component.h"

namespace Engine {
class Button;
class TextLabel;
}  // namespace Engine

namespace Game {

// Holds the player back on the title while something is wrong with his saved game: some of it could not be read, the
// device has another account than it was saved with, or the disk takes no saves. The account he must take over before
// anything is saved.
class SavedGamePopup : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, DescriptionTxt;
  Engine::Ref<Engine::Button> ConfirmButton;

 private:
  void OnStarted() override;
  void ShowNext();
  void Confirm();
};

}  // namespace Game
