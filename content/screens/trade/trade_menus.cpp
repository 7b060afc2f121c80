#include "content/screens/items/grid_pieces.h"
#include "engine/assets/catalogue.h"
#include "game/screens/trade/trade_buy_menu.h"
#include "game/screens/trade/trade_menu.h"
#include "game/ui/menus/menu_stack.h"

namespace Game::Theme {

static constexpr float offerPlace = 104;

static const Engine::Template tradeSellSlot("UI/TradeSellSlot", [](Engine::GameObject& root) {
  auto& slot = root.Add<UI::TradeListSellItem>();
  ItemLook::Prefab("UI/InventorySlot")->Build(root);
  const Piece place(root);
  slot.EmptyContainer = place.Icon(Symbol::Shop, Measure::tab).Toned(Tone::Faint).CentreOn(Engine::Anchor::centre);
  const Piece tag = place.Area("OnOffer").Size(Measure::badge).On(BadgeSprite(Tone::Accent)).Untouchable();
  tag.Pin(Engine::Anchor::topRight, {4, 4}).Icon(Symbol::Shop, 15).Toned(Tone::Dark).CentreOn(Engine::Anchor::centre);
  slot.costContainer = tag;

  const Piece lock = place.Area("Lock").Cover();
  slot.LockContainer = lock;
  lock.Icon(Symbol::Lock, Measure::largeSymbol).Toned(Tone::Faint).Pin(Engine::Anchor::top, {0, Space::usual});
  slot.LockLabelTxt = lock.Prose().Aligned(Engine::Anchor::centre).Width(90).Pin(Engine::Anchor::bottom, {0, 10});
});

// The stall, and when somebody stands behind it.
static MarketClock& AddStall(const Piece& panel, float height) {
  const Piece stage = panel.Stage().Height(height);
  stage.Picture("2d/Buildings/TradeStation_1").Cover(Space::usual);
  const Piece time = RemainingTime(panel.Row().Aligned(Engine::Anchor::centre));
  auto& clock = panel.Object().Add<MarketClock>();
  clock.TimeLeft = time;
  clock.NoPost = panel.Text("UI_Trade_NoPost").Toned(Tone::Accent).Aligned(Engine::Anchor::centre);
  return clock;
}

static const Engine::Template tradeMenu(MenuAddresses::TradeMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<TradeMenu>();
  const ScreenFrame frame(menu, "TradeStation_Name");
  menu.BackpackInventory = ItemLook::AddBackpack(frame.NextPanel(), Measure::cell, 30);

  const Piece offers = frame.NextPanel(616).Spaced(Space::gap);
  AddStall(offers, 240);
  auto& grid = offers.Object().Add<UI::TradeSellUiInventory>();
  menu.TradeSellInventory = grid;
  offers.Caption("UI_Trade_YourOffers");
  ItemLook::AddSlots(offers, grid, 5, offerPlace);
  grid.InventorySlotPrefab = ItemLook::Prefab(tradeSellSlot.Address());
  ItemLook::Hint(offers, "UI_Trade_Closed");
  const Piece browse = offers.MainButton<ActionButton>("BrowseOffersButton", "UI_Trade_Browse");
  browse.Get<Engine::Button>().Clicked.Subscribe(menu, [] { Menus().Push(MenuAddresses::TradeBuyMenu); });
});

static void BuildOfferRow(Engine::GameObject& root) {
  auto& offer = root.Add<UI::TradeListBuyItem>();
  const Piece row = Piece(root).Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::gap).Spaced(Space::usual);
  offer.DisplaySlot = ItemSlot(row);
  offer.EmptyContainer = row.Area("Empty").Size(Measure::cell).On(CellSprite(Rarity::None)).Hidden();
  offer.NameTxt = row.Heading().Grow();
  const Piece button = row.Button<CurrencyButton>("BuyButton", "UI_Trade_Buy");
  offer.costContainer = button;
  button.Get<Engine::Button>().Clicked.Subscribe<&UI::TradeListBuyItem::BuyButton_OnClick>(offer);
}

static const Engine::Template tradeBuyMenu(MenuAddresses::TradeBuyMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<TradeBuyMenu>();
  const ScreenFrame frame(menu, "TradeStation_Name");
  const Piece stall = frame.NextPanel(480).Spaced(Space::usual);
  MarketClock& clock = AddStall(stall, 330);
  stall.Prose("TradeStation_Description").Aligned(Engine::Anchor::centre);

  const Piece panel = frame.NextPanel();
  auto& offers = panel.Object().Add<UI::TradeToBuyContainer>();
  menu.TradeToBuyContainer = offers;
  offers.Clock = clock;
  offers.TradeList = panel.List().Listing(&BuildOfferRow);

  const Piece none = panel.Column("NoOffers").Aligned(Engine::Anchor::centre).CentreOn(Engine::Anchor::centre);
  offers.NoOffers = none;
  none.Icon(Symbol::Shop, Measure::cell).Toned(Tone::Faint);
  none.Text("UI_Trade_NoOffers").Toned(Tone::Dim);
});

}  // namespace Game::Theme
