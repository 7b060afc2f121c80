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

 private:
  void OnCreated() override;

  Engine::Ref<Engine::TextLabel> label_;
};

}  // namespace Game
