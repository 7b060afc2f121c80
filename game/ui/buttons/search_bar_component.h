#pragma once

#include <string>

#include "engine/ui/controls/input_field.h"

namespace Game {

// The field in which a player is looked for.
class SearchBarComponent final : public Engine::Component {
 public:
  Engine::Ref<Engine::InputField> inputFieldTxt;
  Engine::Event<const std::string&> OnSearchSubmit;

  void SearchButton_OnClick() { OnSearchSubmit.Raise(inputFieldTxt->Text()); }
  void ClearInput() { inputFieldTxt->SetText(""); }

 private:
  void OnStarted() override;
};

}  // namespace Game
