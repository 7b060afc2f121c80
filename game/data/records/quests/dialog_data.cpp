/*
 * Describes the dialog rows and translates their texts. A line stores localisation keys for the
 * speaker's names and the spoken text, and the Localized methods look them up at each call.
 */
#include "game/data/records/quests/dialog_data.h"

#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"

namespace Game {

static const Engine::Described<DialogsTables> dialogsTables("Game.DialogsTables");
static const Engine::Described<DialogLineData> dialogLineData("Game.DialogLineData");

// Adds no cells of its own; such a row has only the identifier and the enabled flag.
void DialogsTables::Describe(Engine::ClassDescription<DialogsTables>& about) {
  about.Base<OverridableData>();
}

void DialogLineData::Describe(Engine::ClassDescription<DialogLineData>& about) {
  about.Base<OverridableData>()
      .Field<&DialogLineData::image_>("Image")
      .Field<&DialogLineData::firstName_>("FirstName")
      .Field<&DialogLineData::lastName_>("LastName")
      .Field<&DialogLineData::text_>("Text")
      .Field<&DialogLineData::sfxAction_>("SFXAction");
}

// Returns the translation by value, as the row keeps only the key.
std::string DialogLineData::FirstNameLocalized() const {
  return LocalizationManager::Localize(firstName_);
}
std::string DialogLineData::LastNameLocalized() const {
  return LocalizationManager::Localize(lastName_);
}
std::string DialogLineData::TextLocalized() const {
  return LocalizationManager::Localize(text_);
}

}  // namespace Game
