#pragma once

#include "content/theme/piece.h"

// The game's small widgets, each with all its parts. The piece turns into a Ref to the class that its line names.
//
//   menu.Ends = Theme::RemainingTime(header);
namespace Game::Theme {

Piece Progress(const Piece& parent, Tone tone, float height = Measure::bar);  // ProgressBar
Piece RemainingTime(const Piece& parent);                                     // RemainingTimeUI
Piece Countdown(const Piece& parent);                                         // CountdownUI: a bar with the time on it
Piece PublishedPicture(const Piece& parent);                                  // RemotePicture
Piece Selector(const Piece& parent);                                          // UiSelector
Piece SearchBar(const Piece& parent, std::string_view placeholderKey);        // SearchBarComponent
Piece TimedButton(const Piece& parent, std::string name);                     // ButtonWithTime, the main button
Piece Banner(const Piece& header, const Piece& title);                        // MenuHeader, of a ScreenFrame's two

// Hidden at first.
Piece CornerWord(const Piece& button);   // ButtonWidget
Piece CornerCount(const Piece& button);  // NotificationCount

Piece WithScrollHints(const Piece& list);  // arrows at the edges behind which there is more lead on; answers the list

// Cards side by side, in the middle if they are few. A ListBase.
Piece Shelf(const Piece& parent, std::string name, std::function<void(Engine::GameObject& root)> buildCard);

// What the template of a list's row begins with: a card that can be tapped.
struct ListRow : Piece {
  explicit ListRow(Engine::GameObject& root);

  Piece Selection;  // hidden at first
};

}  // namespace Game::Theme
