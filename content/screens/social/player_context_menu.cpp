/*
 * Builds the popup of actions on another player: a layer with a hidden blocker and a hidden panel
 * of a title row and eight buttons. AddPlayerContextMenu creates the container and gives it to the
 * hub, then adds the menu component and passes it to AddPlayerActions. There each button goes
 * through DoingForPlayer, which ties its click to a method of that same component, so the menu has
 * to exist before its buttons.
 */
#include "game/screens/social/player_context_menu.h"

#include "content/screens/social/player_context_menu.h"
#include "content/theme/theme.h"
#include "game/ui/hub/ui_manager.h"

namespace Game::Theme {

// The handler is a template argument, so a wrong method name fails to compile. The sized button is
// handed back to be stored in the menu's field.
template <auto Action>
static Piece DoingForPlayer(PlayerItemContextMenu& menu, const Piece& button) {
  button.Get<Engine::Button>().Clicked.Subscribe<Action>(menu);
  return button.Height(Measure::field);
}

static void AddPlayerActions(const Piece& panel, PlayerItemContextMenu& menu) {
  using Self = PlayerItemContextMenu;
  // The prefix goes into the object's name: "Chat" makes "PlayerChat".
  const auto plain = [&](std::string name, std::string_view key, Symbol symbol) {
    return panel.Button<ActionButton>("Player" + name, key, symbol);
  };
  const auto grave = [&](std::string name, std::string_view key) {
    return panel.DangerButton<ActionButton>("Player" + name, key);
  };
  menu.PrivateChatButton =
      DoingForPlayer<&Self::OnPrivateChatClick>(menu, plain("Chat", "UI_private_chat_start", Symbol::Chat));
  menu.VisitBaseButton = DoingForPlayer<&Self::VisitPlayerBase>(menu, plain("Visit", "UI_Btn_VisitBase", Symbol::Home));
  menu.AddFriendButton =
      DoingForPlayer<&Self::AddToFriendList>(menu, plain("Befriend", "UI_Btn_AddFriend", Symbol::Add));
  menu.RemoveFriendButton =
      DoingForPlayer<&Self::RemoveFromFriendList>(menu, plain("Unfriend", "UI_Btn_RemoveFriend", Symbol::Remove));
  menu.TeamUpButton =
      DoingForPlayer<&Self::TeamUpButton_OnClick>(menu, plain("TeamUp", "UI_Btn_TeamUp", Symbol::People));
  menu.RemoveFromTeamButton =
      DoingForPlayer<&Self::RemoveFromTeam_OnClick>(menu, grave("Dismiss", "UI_Btn_RemoveTeamUp"));
  menu.LeaveTeamButton = DoingForPlayer<&Self::OnLeaveTeamClick>(menu, grave("Leave", "UI_Btn_LeaveTeam"));
  menu.DisbandTeamButton = DoingForPlayer<&Self::OnDisbandTeamClick>(menu, grave("Disband", "UI_Btn_DisbandTeam"));
}

void AddPlayerContextMenu(const Piece& screen, UIManager& hub) {
  const Piece layer = screen.Area("PlayerContextMenu").Cover();
  auto& container = layer.Object().Add<PlayerContextMenuContainer>();
  hub.PlayerContextMenuContainer = container;
  container.Blocker = layer.Area("Blocker").Cover().Hidden();
  container.Blocker->Add<Engine::TouchArea>();

  const Piece panel = layer.Panel("PlayerActions").On(Surface::Popup).Padded(14).Spaced(12).Width(Measure::hudPanel);
  // The component sits on the hidden panel itself, so showing that object shows title and buttons
  // together.
  auto& menu = panel.Pin(Engine::Anchor::topLeft).Hidden().Object().Add<PlayerItemContextMenu>();
  container.PlayerContextMenu = menu;
  menu.HasVisitBase = true;
  const Piece title = panel.Row("Title");
  menu.LvlTxt = title.Badge(Tone::Accent).Verbatim();
  // From no width of its own, the name grows into what the badge leaves.
  menu.titleTxt = title.Label().Verbatim().Width(0).Grow();
  AddPlayerActions(panel, menu);
}

}  // namespace Game::Theme
