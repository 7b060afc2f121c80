/*
 * Copies and pastes through the connected system's functions, each checked on its own; SetText
 * also keeps the text here, for when there is no Read.
 */
#include "engine/input/clipboard.h"

#include "engine/base/game_static.h"

namespace Engine {

static GameStatic<std::string> copiedText;
static GameStatic<Clipboard::System> systemClipboard;

std::string Clipboard::Text() {
  return systemClipboard->Read ? systemClipboard->Read() : *copiedText;
}

void Clipboard::SetText(std::string text) {
  if (systemClipboard->Write) systemClipboard->Write(text);
  *copiedText = std::move(text);
}

void Clipboard::Connect(System system) {
  *systemClipboard = std::move(system);
}

}  // namespace Engine
