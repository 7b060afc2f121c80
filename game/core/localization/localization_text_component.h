#pragma once

#include <string>

#include "engine/ui/text/text_label.h"

namespace Game {

// Puts the translation of a key that never changes into the text label of its object.
class LocalizationTextComponent : public Engine::Component {
 public:
  std::string LocId;
  bool LocalizeAtAwake = true;  // else the text of the scene stays until somebody calls Localize

  void Localize();

  // As Languages::SetCurrent, and the labels of all scenes follow, except those that a screen has written over.
  static bool ChangeLanguage(std::string_view language);

 private:
  void OnCreated() override;
};

}  // namespace Game
