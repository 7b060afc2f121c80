/*
 * Builds the social menu: the team in the header, a tabbed list of players on the left, and the
 * chosen player's figure, gear and buttons beside it. Two templates register the builders, one for
 * a row of the list and one for the whole menu. The menu's builder creates the shared
 * FriendsTabContent first, because the list and the details are both hung on it. The helpers then
 * create the pieces and store them in the fields of the components, which hold the behaviour.
 */
#include "game/screens/social/social_menu.h"

#include "content/screens/contests/contest_pieces.h"
#include "content/screens/items/item_widgets.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "game/screens/social/friends_list_item.h"

namespace Game::Theme {

// The face that a profile names from its start.
static const Engine::Asset<Engine::Sprite> usualPortrait("2d/Portraits/fakePlayer001", [] {
  // The portrait's own path has no picture drawn for it here: the lookup gives the one listed
  // under "Drovask".
  return Engine::Catalogue::Find<Engine::Sprite>("2d/Portraits/Drovask");
});

// The tight cover leaves a rim of the frame visible around the face. The round corners are set on
// the image, so a square picture will do.
static Piece RoundFace(const Piece& frame) {
  const Piece face = frame.Picture().Cover(Space::tight);
  face.Get<Engine::Image>().Corners = Engine::Shape::round;
  return face;
}

static const Engine::Template friendsListItem("UI/FriendsListItem", [](Engine::GameObject& root) {
  auto& item = root.Add<UI::FriendsListItem>();
  const ListRow row(root);
  // The row serves as the item's button, so a click anywhere on it counts for the item.
  item.buttonComponent = row;
  item.selectedBorder = row.Selection;
  item.portraitImg = RoundFace(row.Area("Portrait").Size(60).On(Surface::Sky));

  // No width of its own plus growth: the column of words takes what the portrait and the icons
  // leave, however long the name is.
  const Piece words = row.Column().Width(0).Grow().Spaced(0);
  item.playerNameTxt = words.Label().Verbatim();
  item.lvlNumberTxt = words.Note().Verbatim();
  item.OnlineTxt = words.Note();
  // Both icons and the faction picture are built for each row; the item holds them in fields to
  // decide which of them show.
  item.TeamIcon = row.Icon(Symbol::People, Measure::largeSymbol).Toned(Tone::Cool);
  item.FriendIcon = row.Icon(Symbol::Health, Measure::largeSymbol).Toned(Tone::Bad);
  item.FactionImg = row.Picture().Size(Measure::smallCell);
});

// Builds one place in the team, in layers: the round button, a faint person icon, then a sky disc
// with the portrait on it.
static void BuildTeamSlot(Engine::GameObject& root) {
  const Piece frame = Piece(root).Size(Measure::roundButton).On(Surface::RoundButton).Pressable();
  frame.Icon(Symbol::Person, Measure::pill).Toned(Tone::Faint).CentreOn(Engine::Anchor::centre);
  const Piece sky = frame.Decoration(SpriteOf(Surface::Sky)).Cover(Space::tight);
  auto& slot = root.Add<TeamMemberListItem>();
  // The portrait is a child of the disc, so hiding the disc takes the face with it and uncovers
  // the person icon of a free place.
  slot.taken = sky;
  slot.portrait = RoundFace(sky).Cover();
}

// The hub's vitals lie where the way back usually is, and the team stands beside them.
static TeamMemberContainer& AddTeamHeader(const ScreenFrame& frame) {
  // Set below the full height of a portrait by one small space.
  frame.Header.Height(Measure::portrait - Space::small);
  const Piece vitals = frame.Header.Area("BehindVitals").Width(300);
  // Listing gets the builder of a slot, not a slot, so no team member is created at this point.
  const Piece team = frame.Header.Row("Team").Listing(&BuildTeamSlot);
  int place = 0;
  // The pieces were added after the title and the back button, so the order is set anew: vitals 0,
  // team 1, title 2, back button 3. A piece added to this header has to find its place in this
  // list.
  for (const Piece& piece : {vitals, team, frame.TitleText, frame.BackButton}) {
    piece.Object().SetPlaceAmongChildren(place++);
  }
  frame.TitleText.Aligned(Engine::Anchor::right);
  // The button needs a child named "Icon" with an image; the result is used without a check.
  frame.BackButton.Object().FindChild("Icon")->Get<Engine::Image>()->Sprite = SpriteOf(Symbol::Close);

  auto& container = team.Object().Add<TeamMemberContainer>();
  container.TeamList = team;
  return container;
}

// Needs menu.FriendsTabContent to be set already, since the list and its title are stored through
// it.
static void AddPlayersList(const Piece& panel, UI::SocialMenu& menu) {
  const Piece strip = panel.Row("TabStrip").Spaced(Space::small);
  menu.btn_arrow_left = strip.RoundButton("PreviousTabButton", Symbol::Left, Measure::tab);
  // The tabs are made between the two arrows, so that they stand between them in the strip and
  // grow to fill the room there.
  const Tabs tabs(strip, menu);
  tabs.Grow();
  tabs.Tab(TabsType::SocialMenu_Friends, "UI_Filter_Friends", Symbol::Health);
  tabs.Tab(TabsType::SocialMenu_Players, "UI_Filter_SeenPlayers", Symbol::People);
  menu.MenuTabs = tabs;
  menu.btn_arrow_right = strip.RoundButton("NextTabButton", Symbol::Right, Measure::tab);

  // The component lives on the panel's own object, so the search bar, the list and the empty note
  // are all children of its owner.
  auto& list = panel.Object().Add<PlayersListComponent>();
  menu.FriendsTabContent->PlayersList = list;
  list.SearchBar = SearchBar(panel, "UI_Social_SearchPlaceholder");
  menu.FriendsTabContent->listTitleTxt = panel.Caption();
  list.PlayersListView = panel.LongList(Measure::cell);

  // Hidden from the start, so a list that has not been filled yet does not claim to be empty. It
  // grows to take the room of the list when shown.
  const Piece empty = panel.Column("Empty").Grow().Aligned(Engine::Anchor::centre).Hidden();
  list.EmptyContainer = empty;
  empty.Icon(Symbol::People, Measure::cell).Toned(Tone::Faint);
  list.EmptyLabel = empty.Text().Toned(Tone::Dim);
}

static void AddPlayerFigure(const Piece& panel, PlayerDetailsContainer& details) {
  const Piece name = panel.Area("NamePlace").Height(Measure::button).Column("Information").Cover().Spaced(0);
  details.PlayerInfoContainer = name.Aligned(Engine::Anchor::centre);
  const Piece line = name.Row();
  details.PlayerLevelTxt = line.Badge(Tone::Accent).Verbatim();
  details.playerNameTxt = line.Heading().Verbatim();
  details.playerFaction = name.Caption();

  const Piece stage = panel.Area("Stage").Grow();
  details.Character = ItemLook::SurvivorView(stage, 370);
  const Piece nobody = stage.Column("Nobody").Aligned(Engine::Anchor::centre).CentreOn(Engine::Anchor::centre);
  // Shares the centre of the stage with the character, so one of the two is meant to show at a
  // time.
  details.EmptyChar = nobody;
  nobody.Icon(Symbol::Person, 180).Toned(Tone::Faint);

  // Armour stands at the left edge and weapons at the right, which keeps the middle free for the
  // figure.
  const Piece gear = stage.Column("Gear").Pin(Engine::Anchor::left, {Space::margin, 0});
  details.HeadGear = DragSlot(gear, Symbol::Crown);
  details.ChestGear = DragSlot(gear, Symbol::Clothes);
  details.LegGear = DragSlot(gear, Symbol::Run);
  const Piece weapons = stage.Column("Weapons").Pin(Engine::Anchor::right, {Space::margin, 0});
  details.MainWeapon = DragSlot(weapons, Symbol::Sword);
  details.SecondaryWeapon = DragSlot(weapons, Symbol::Sword);
}

static void AddPlayerButtons(const Piece& panel, PlayerDetailsContainer& details) {
  const Piece upper = panel.Row("Contact"), lower = panel.Row("Relations");
  // Equal growth from zero width splits a row evenly, whatever the length of the texts. If one of
  // two buttons is hidden, the other can take the whole row.
  const auto half = [](const Piece& button) { return button.Width(0).Grow(); };
  details.PrivateChatButton =
      half(upper.Button<ActionButton>("PrivateChatButton", "UI_private_chat_start", Symbol::Chat));
  // Unlike its neighbours this is a CurrencyButton, the type that the field of the details
  // expects.
  details.VisitBaseButton = half(upper.Button<CurrencyButton>("VisitBaseButton", "UI_Btn_VisitBase", Symbol::Home));
  // Four buttons go into the lower row, for opposite relations: add or remove a friend, add to or
  // remove from the team.
  details.AddFriendButton = half(lower.Button<ActionButton>("AddFriendButton", "UI_Btn_AddFriend", Symbol::Health));
  details.RemoveFriendButton =
      half(lower.Button<ActionButton>("RemoveFriendButton", "UI_Btn_RemoveFriend", Symbol::Remove));
  details.AddToTeamButton = half(lower.MainButton<ActionButton>("TeamUpButton", "UI_Btn_TeamUp", Symbol::People));
  details.RemoveFromTeamButton = half(lower.DangerButton<ActionButton>("RemoveFromTeamButton", "UI_Btn_RemoveTeamUp"));
}

static const Engine::Template socialMenu(MenuAddresses::SocialMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<UI::SocialMenu>();
  menu.ShowHardCurrency = false;
  menu.FriendsTabContent = root.Add<FriendsTabContent>();
  const ScreenFrame frame(menu, "UI_Menu_Social");
  menu.TeamMemberContainer = AddTeamHeader(frame);
  AddPlayersList(frame.NextPanel(540).Spaced(14), menu);

  const Piece panel = frame.NextPanel().Spaced(12);
  // The details sit on the panel and not on the player column, so they stay active while that
  // column is hidden.
  auto& details = panel.Object().Add<PlayerDetailsContainer>();
  menu.FriendsTabContent->PlayerDetailsContainer = details;
  const Piece player = panel.Column("Player").Grow().Spaced(12);
  details.Content = player;
  AddPlayerFigure(player, details);
  AddPlayerButtons(player, details);
  // A sibling of Content: the note can show while the player column is hidden, and the other way
  // round.
  details.NobodyChosen = EmptyNote(panel, "2d/Buildings/Headquarters_2", "UI_Txt_ChoosePlayer");
});

}  // namespace Game::Theme
