#include "game/core/localization/localization_text_component.h"

#include "engine/scene/game_object.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

void LocalizationTextComponent::OnCreated() {
  label_ = Object().Get<Engine::TextLabel>();
  if (LocalizeAtAwake) Localize();
}

void LocalizationTextComponent::Localize() {
  if (!LocId.empty() && label_) label_->SetText(LocalizationManager::Localize(LocId));
}

}  // namespace Game
