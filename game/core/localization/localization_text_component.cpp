/*
 * Fills text labels from translation keys and refreshes them when the language changes.
 * ChangeLanguage collects the labels to refresh, switches the language and then rewrites them, in
 * that order.
 */
#include "game/core/localization/localization_text_component.h"

#include "engine/scene/game_object.h"
#include "engine/scene/scene.h"
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

void LocalizationTextComponent::OnCreated() {
  if (LocalizeAtAwake) Localize();
}

void LocalizationTextComponent::Localize() {
  auto* label = Object().Get<Engine::TextLabel>();
  if (!LocId.empty() && label) label->SetText(LocalizationManager::Localize(LocId));
}

bool LocalizationTextComponent::ChangeLanguage(std::string_view language) {
  auto texts = Engine::Scenes::FindAll<LocalizationTextComponent>(Engine::GameObject::Which::All);
  // This has to happen before the switch: a label that still shows its key's text in the old
  // language is one that nobody has written over. After the switch the comparison would be with
  // the new texts and drop the labels that need the change.
  std::erase_if(texts, [](const LocalizationTextComponent* text) {
    const auto* label = text->Object().Get<Engine::TextLabel>();
    return !label || label->Text() != LocalizationManager::Localize(text->LocId);
  });
  if (!Languages::SetCurrent(language)) return false;
  for (LocalizationTextComponent* text : texts) text->Localize();
  return true;
}

}  // namespace Game
