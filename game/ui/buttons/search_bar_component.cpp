/*
 * Limits the length of a search, when the component starts, to the number given by the
 * presentation tables.
 */
#include "game/ui/buttons/search_bar_component.h"

#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"

namespace Game {

void SearchBarComponent::OnStarted() {
  inputFieldTxt->SetCharacterLimit(MetaData().Presentation.GetSearchPlayerIdInputLimit());
}

}  // namespace Game
