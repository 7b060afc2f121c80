#include "game/core/localization/localization_text_component.h"

#include "engine/scene/game_object.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

void LocalizationTextComponent::OnCreated() {
  textElement_ = Object().Get<ITextElement>();
  if (LocalizeAtAwake) Localize();
}

void LocalizationTextComponent::Localize() {
  if (!LocId.empty() && textElement_) textElement_->SetText(LocalizationManager::Localize(LocId));
}

}  // namespace Game
