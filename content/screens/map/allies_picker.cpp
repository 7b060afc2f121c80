/*
 * Registers the popup that lists allies, with a search bar above the list. AlliesContainer handles
 * the search and the close button, while BuildAllyRow builds a row and stores its widgets in an
 * AlliesListItem.
 */
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/ui/controls/input_field.h"
#include "game/screens/map/allies_container.h"
#include "game/ui/buttons/search_bar_component.h"

namespace Game::Theme {

static void BuildAllyRow(Engine::GameObject& root) {
  const ListRow row(root);
  auto& ally = root.Add<AlliesListItem>();
  ally.selectedImg = row.Selection;
  const Piece face = row.Area("Face").Size(Measure::smallCell).On(Surface::Sky);
  ally.portraitImg = face.Picture().Cover(Space::tight);
  ally.lvlNumberTxt = face.Badge(Tone::Accent).CentreOn(Engine::Anchor::bottomRight, {6, 6});
  // The column of words grows, and so does the player's name within it, which moves the clan's
  // name to the far end of the row.
  const Piece words = row.Column().Spaced(0).Grow();
  const Piece names = words.Row();
  ally.playerNameTxt = names.Label().Verbatim().Grow();
  ally.clanNameTxt = names.Note().Verbatim();
  ally.messageTxt = words.Note();
}

static const Engine::Template alliesPicker("UI/AlliesContainer", [](Engine::GameObject& root) {
  auto& picker = root.Add<AlliesContainer>();
  const PopupFrame frame(root, "UI_Title_Allies");
  auto& search = SearchBar(frame, "UI_Txt_AllyName").Get<SearchBarComponent>();
  // The submitted string is not passed on. The picker has access to the text through
  // inputFieldTxt, which is the search bar's own field, so the two must remain the same one.
  search.OnSearchSubmit.Subscribe(picker, [&picker](const std::string&) { picker.SearchButton_TouchTap(); });
  picker.inputFieldTxt = search.inputFieldTxt;
  picker.alliesList = frame.List().Height(Measure::popupList).Listing(&BuildAllyRow);
  frame.CloseButton().Get<Engine::Button>().Clicked.Subscribe<&AlliesContainer::CloseButton_TouchTap>(picker);
});

}  // namespace Game::Theme
