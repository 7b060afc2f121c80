#include "game/ui/buttons/search_bar_component.h"

#include "game/data/meta_data_manager_component.h"

namespace Game {

void SearchBarComponent::OnStarted() {
  inputFieldTxt->SetCharacterLimit(MetaData().GetSearchPlayerIdInputLimit());
}

}  // namespace Game
