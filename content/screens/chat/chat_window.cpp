/*
 * Builds the chat window, and the one-line strip that a HUD keeps in its lower left corner. The
 * window puts a ChatInterface on an area of the screen, hands it to the hub, and fills it from top
 * to bottom: header and selector, conversation, then the row for writing. The strip has a
 * component of its own, whose arrow button calls its toggle. The two share no state here, so
 * either can be built without the other.
 */
#include "content/screens/chat/chat_window.h"

#include "content/screens/hud/hud_motion.h"
#include "content/theme/theme.h"
#include "game/screens/chat/chat_button_container.h"
#include "game/screens/chat/chat_interface.h"
#include "game/ui/hub/ui_manager.h"

namespace Game::Theme {

static void AddChatHeader(const Piece& panel, ChatInterface& chat) {
  const Piece header = panel.Row("Header");
  header.Icon(Symbol::Chat, Measure::largeSymbol).Toned(Tone::Accent);
  chat.ChatName = header.Heading().Grow();
  const Piece close = header.RoundButton("CloseChatButton", Symbol::Close, Measure::tab);
  // The click is handled by the close button's own behaviour, not by the ChatInterface.
  close.Get<Engine::Button>().Clicked.Subscribe<&ButtonBehaviour::CloseChat>(close.Get<ButtonBehaviour>());
  close.Get<ButtonBehaviour>().ButtonClickSnd.clear();  // the window has its own
  chat.ChatSelector = Selector(panel);
  Piece(chat.ChatSelector->titleTxt->Object()).Verbatim();
}

void AddChatWindow(const Piece& screen, UIManager& hub) {
  constexpr float width = 460, belowVitals = 116;
  const Piece place = screen.SafeArea().Named("Chat");
  // Sits on the area around the panel, not on the panel, so the component is not hidden together
  // with the window.
  auto& chat = place.Object().Add<ChatInterface>();
  hub.ChatInterface = chat;
  chat.OwnNameColor = ColorOf(Tone::Accent);
  chat.OtherNameColor = ColorOf(Tone::Cool);

  const Piece panel = HudLook::PoppingUp(place.Panel("ChatPanel").On(Surface::Popup).Padded(Space::usual).Hidden());
  HudLook::CoveringLabels(panel);
  auto& rectangle = panel.Get<Engine::RectTransform>();
  // Anchored to the left edge from bottom to top, so the width is fixed and the height follows the
  // screen. The panel runs from 22 to 482 across, and leaves 20 free below and 116 above: in an
  // area 1000 high it is 864 high.
  rectangle.SetAnchors(Engine::Anchor::bottomLeft, Engine::Anchor::topLeft);
  rectangle.SetOffsets({22, 20}, {22 + width, -belowVitals});
  chat.ChatPanelFull = panel;
  AddChatHeader(panel, chat);

  const Piece well = panel.Column("Well").On(Surface::Well).Padded(14).Grow();
  chat.NothingSaid = well.Prose("UI_Chat_NothingSaid").Aligned(Engine::Anchor::centre).CentreOn(Engine::Anchor::centre);
  const Piece conversation = well.List("Conversation");
  chat.ConversationView = conversation;
  // The whole conversation is one text inside the list, which lets it scroll when it outgrows the
  // well.
  chat.ChatContentTxt = conversation.Prose().Toned(Tone::Plain);
  chat.ChatContentTxt->SetStyle({.Size = 16, .LineHeight = 1.45f, .Alignment = Engine::Anchor::topLeft, .Wraps = true});

  const Piece writing = panel.Row("Writing");
  chat.InputField = writing.Field("ChatField", "UI_Chat_Placeholder").Grow();
  chat.send_btn = writing.MainButton<ActionButton>("SendButton", {}).Height(Measure::field);
  chat.send_btn->ButtonComponent()->Clicked.Subscribe<&ChatInterface::SendBtn_OnClick>(chat);
}

void AddChatStrip(const Piece& safeArea) {
  const Piece place = safeArea.Area("ChatStrip").Width(400).Height(Measure::pill);
  auto& strip = place.Pin(Engine::Anchor::bottomLeft, {Space::small, 6}).Object().Add<ChatButtonContainer>();
  const Piece shown = place.Area("Shown").Cover();
  strip.Strip = shown;

  const Piece line = shown.Row("LastLine").Cover().On(Surface::Pill).Padded(12, 0).Untouchable();
  // Both references mean the line and not the arrow, which is its sibling, so the arrow stays in
  // reach when the line is hidden or faded.
  strip.ChatTextContainer = line;
  strip.ContentCanvasGroup = line;
  // The arrow lies over the left end of the line. This empty area and the padding of 12 keep at
  // least 30 clear, so the text does not begin beneath it.
  line.Area("BehindArrow").Width(18);
  strip.ChatText = line.Text().Verbatim().Width(0).Grow();

  const Piece arrow = shown.RoundButton("ChatStripArrow", Symbol::Left, Measure::pill).Pin(Engine::Anchor::left);
  arrow.Get<Engine::Button>().Clicked.Subscribe<&ChatButtonContainer::ToggleContainer>(strip);
  strip.ArrowIco = Piece(*arrow.Object().FindChild("Icon"));
}

}  // namespace Game::Theme
