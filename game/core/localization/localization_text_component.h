#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/core/localization/text_element.h"

namespace Game {

// Puts the translation of a key that never changes into the text element of its object.
class LocalizationTextComponent : public Engine::Component {
 public:
  std::string LocId;
  bool LocalizeAtAwake = true;  // else the text of the scene stays until somebody calls Localize

  void Localize();

 private:
  void OnCreated() override;

  Engine::Ref<ITextElement> textElement_;
};

}  // namespace Game
