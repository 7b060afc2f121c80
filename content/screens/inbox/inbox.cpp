/*
 * Builds the mailbox button with its count and the inbox menu with three tabs. The messages and
 * rewards pages share one layout, a list beside the details of a letter, and the items page shows
 * a shelf of cards instead. The pages start from a common frame with a note for when there is
 * nothing to show. Templates over the panel type let one function fill panels of different
 * classes, which therefore need fields of the same names. Rows and cards are handed over as
 * builder functions, while the panels and details are wired up at once.
 */
#include "content/screens/contests/contest_pieces.h"
#include "content/screens/inbox/mailbox_badge.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/marker_target.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/inbox/inbox_menu.h"
#include "game/screens/inbox/inbox_message_details.h"
#include "game/screens/inbox/inbox_notification_item.h"
#include "game/screens/inbox/inbox_panels.h"
#include "game/screens/inbox/inbox_rows.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/look/motion_scaling.h"

namespace Game::Theme {

Piece MailboxBadge(const Piece& parent) {
  const Piece place = parent.Area("MailboxBadge").Size(Measure::roundButton);
  auto& badge = place.Object().Add<InboxNotificationItem>();
  // The bounce acts on this inner area, so the outer one keeps its size and place in the layout
  // around it while the badge moves.
  const Piece bouncing = place.Area("Badge").Cover();
  badge.MainContainer = bouncing;
  badge.BounceScript = bouncing.Object().Add<BounceIn>();
  const Piece button = bouncing.MainRoundButton("InboxButton", Symbol::Mail, Measure::roundButton);
  // The first CentreOn places the button and the second places the count, because Badge answers
  // the new badge and not the button. CountTxt therefore holds the badge.
  badge.CountTxt = button.CentreOn(Engine::Anchor::centre).Badge(Tone::Bad).CentreOn(Engine::Anchor::topRight, {8, 8});
  button.Get<Engine::Button>().Clicked.Subscribe<&InboxNotificationItem::InboxNotification_OnClick>(badge);
  return place;
}

static void MessageRow(Engine::GameObject& root) {
  auto& item = root.Add<InboxListItem>();
  const ListRow row(root);
  row.Height(Measure::roundButton).Icon(Symbol::Mail, Measure::largeSymbol).Toned(Tone::Dim);
  item.titleTxt = row.Label().Grow();
  item.NewTag = row.Badge(Tone::Accent).Translates("UI_Txt_New");
  // Arrow and border both mark the selected row. The border is the one that ListRow brings along,
  // while the arrow is added here and starts hidden.
  item.selectedArrow = row.Icon(Symbol::Right).Hidden();
  item.selectedBorder = row.Selection;
}

static void WaitingItemCard(Engine::GameObject& root) {
  auto& item = root.Add<InboxCollectItemListItem>();
  const Piece card = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Width(offerCardWidth);
  item.titleTxt = card.Padded(Space::usual).Heading().Aligned(Engine::Anchor::centre);
  // The stage takes the height that is left, which keeps the cell in the middle and the button at
  // the foot of the card.
  item.UIitem = ItemCell(card.Stage().Grow(), Measure::joystick).CentreOn(Engine::Anchor::centre);
  const Piece collect = card.Button("CollectButton", "UI_Btn_TakeItem", Symbol::Box);
  item.CollectButton = collect;
  collect.Get<Engine::Button>().Clicked.Subscribe<&InboxCollectItemListItem::CollectItem_OnClick>(item);
}

// Answers the row for its list.
template <class Panel>
static std::pair<Panel&, Piece> InboxPage(const Piece& parent, std::string name) {
  const Piece page = parent.Area(std::move(name)).Cover();
  auto& panel = page.Object().Add<Panel>();
  const Piece empty = EmptyNote(page, "2d/Buildings/Mailbox_1");
  // Text and content are the same piece, so one switch hides the whole note. The note and the
  // content row lie in the same page, and the panel holds both so that it can show one in place of
  // the other.
  panel.EmptyTxt = empty;
  panel.EmptyContent = empty;
  const Piece content = page.Row("Content").Cover().Filling().Spaced(Space::margin);
  panel.MainContent = content;
  return {panel, content};
}

static InboxMessageDetails& MessageDetails(const Piece& parent, const std::string& markerName) {
  const Piece letter = parent.Column("Details").Grow().On(Surface::Well).Padded(Space::margin).Spaced(Space::usual);
  auto& details = letter.Object().Add<InboxMessageDetails>();
  details.titleTxt = letter.Heading().Toned(Tone::Accent);
  letter.Line();
  // The text sits in a list of its own so that a long letter does not push the gifts and the claim
  // button off the page.
  details.ContentTxt = letter.List("Text").Message().Aligned(Engine::Anchor::topLeft);

  const Piece gifts = letter.Row("Gifts");
  details.AttachementContainer = gifts;
  // Box and item list share the gifts row. The box starts hidden, so a letter shows the list
  // unless the details decide otherwise.
  details.GachaContainer = BoxTile(gifts, 2 * Measure::cell).Hidden();
  details.ItemListContainer = WithScrollHints(gifts.SidewaysList().Height(Measure::cell)).Content();
  details.AttachementItemPrefab = Engine::Catalogue::Find<Engine::Template>("UI/DisplaySlot");
  const Piece claim = letter.MainButton<ActionButton>("ClaimButton", "UI_Btn_collectAttachement", Symbol::Gift);
  // The marker name comes from the page, giving "MessagesClaimButton" and "RewardsClaimButton", so
  // that the two claim buttons can be told apart. The field has to be set here before the next
  // line reaches the button through it.
  details.ClaimButton = MarkerTarget(claim, markerName);
  details.ClaimButton->ButtonComponent()->Clicked.Subscribe<&InboxMessageDetails::ClaimButton_OnClick>(details);
  return details;
}

template <class Panel>
static Panel& ReadingPage(const Piece& parent, const std::string& name) {
  // The pair holds a reference to the panel, so the const of the binding does not cover it: the
  // fields below are set on the component itself, and it can be returned after the pair is gone.
  const auto [panel, content] = InboxPage<Panel>(parent, name);
  const Piece messages = content.Column().Width(Measure::popupList);
  panel.listTitleTxt = messages.Caption();
  panel.MessageList = messages.List().Listing(&MessageRow);
  panel.InboxMessageDetails = MessageDetails(content, name + "ClaimButton");
  return panel;
}

static const Engine::Template inboxMenu(MenuAddresses::InboxMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<InboxMenu>();
  const Piece panel = ScreenFrame(menu, "UI_Menu_inbox").NextPanel().Spaced(Space::usual);
  const Tabs tabs(panel, menu);
  menu.MenuTabs = tabs;
  menu.MessagesNotification = tabs.Tab(TabsType::InboxMessages, "UI_Menu_inboxMessages", Symbol::Mail);
  menu.ItemsNotification = tabs.Tab(TabsType::InboxItems, "UI_Menu_inboxItems", Symbol::Box);
  menu.RewardNotification = tabs.Tab(TabsType::InboxRewardsTab, "UI_Title_Rewards", Symbol::Gift);

  const Piece pages = panel.Area("Pages").Grow();
  // The pages lie over each other in one area, as each covers it. Their order differs from that of
  // the tabs, which does no harm because the menu knows them by field and not by position.
  menu.InboxMessagesPanel = ReadingPage<InboxMessagePanel>(pages, "Messages");
  menu.InboxRewardPanel = ReadingPage<InboxRewardPanel>(pages, "Rewards");
  // Items have no letter to read, so this page takes the common frame directly and fills it with a
  // single column.
  const auto [items, content] = InboxPage<InboxItemsPanel>(pages, "Items");
  const Piece column = content.Column().Grow();
  items.listTitleTxt = column.Caption();
  items.MessageList = Shelf(column, "Items", &WaitingItemCard);
  menu.InboxItemsPanel = items;
});

}  // namespace Game::Theme
