/*
 * Mirrors the chat window's last line on a strip, renewed whenever a line is shown or the window
 * opens or closes. Without a chat window the strip stays hidden.
 */
#include "game/screens/chat/chat_button_container.h"

#include "engine/base/text.h"
#include "engine/ui/ui_tweens.h"
#include "game/screens/chat/chat_interface.h"

namespace Game {

void ChatButtonContainer::OnCreated() {
  ChatInterface* window = FindChatWindow();
  if (!window) return Strip->SetActive(false);
  window->OnMessageShown.Subscribe(*this, [this](const std::string&) { ShowLastLine(); });
  window->VisibilityChange.Subscribe(*this, [this](bool) { ShowLastLine(); });
  // The events tell of later changes only, so the present state is drawn once by hand.
  ShowLastLine();
}

void ChatButtonContainer::ShowLastLine() {
  const ChatInterface& window = ChatWindow();
  // The window's last message begins with a line break, which Trim removes.
  ChatText->SetText(std::string(Engine::Trim(window.LastMessage())));
  Strip->SetActive(!ChatText->Text().empty() && !window.InFullChat());
}

void ChatButtonContainer::ToggleContainer() {
  constexpr float closedX = -556;
  const Engine::TweenOptions slide{.Seconds = 0.42f, .Ease = Engine::Ease::OutQuart};
  isOpen_ = !isOpen_;
  // A second click may come in mid-slide; the old tweens would pull against the new ones.
  Engine::Tweens::Kill(*ContentCanvasGroup);
  Engine::Tweens::Kill(*ChatTextContainer);
  Engine::UiTweens::Fade(*ContentCanvasGroup, isOpen_ ? 1 : 0, slide);
  Engine::UiTweens::MoveX(*ChatTextContainer, isOpen_ ? 0 : closedX, slide);
  ArrowIco->Object().Transform.SetLocalScale({isOpen_ ? 1 : -1, 1, 1});
}

}  // namespace Game
