/*
 * Builds the bar of three currencies for a screen's header. Each display is a purse whose amount
 * label is handed to a component, and the container on the bar holds the three displays. The whole
 * bar starts hidden, under a switch that is given the part to show.
 */
#include "content/screens/base_hud/currency_bar.h"

#include "content/screens/hud/hud_motion.h"
#include "game/hud/base/main_currency_container.h"

namespace Game::HudLook {

static CurrencyDisplay& AddCurrencyDisplay(const Piece& bar, std::string_view picture) {
  const Theme::Purse purse(bar, picture);
  auto& display = purse.Object().Add<CurrencyDisplay>();
  display.CostTxt = purse.Amount;
  return display;
}

void AddCurrencyBar(const Piece& hubScreen) {
  const Piece place = hubScreen.SafeArea().Named("Currencies").Untouchable();
  const Piece shown = place.Area("Shown").Cover().Hidden();
  // The switch sits on the outer piece, not on the one it shows, so that it is not hidden along
  // with it.
  place.Object().Add<CurrencyBarSwitch>().Shown = shown;

  constexpr float overhang = Space::usual;  // of the first picture, and a little air
  const Piece bar = shown.Row("CurrencyBar").Spaced(Space::margin).Padded(overhang, 0);
  // The padding pushes the content in by the overhang and the pin takes it back, so the last
  // amount ends one margin from the edge.
  bar.Pin(Anchor::topRight, {Space::margin - overhang, 30});
  auto& currencies = CoveringLabels(bar).Object().Add<MainCurrencyContainer>();
  currencies.FactionCurrencyContainer = AddCurrencyDisplay(bar, "2d/Items/CircleToken");
  currencies.WaterCurrencyContainer = AddCurrencyDisplay(bar, "2d/Items/Water");
  currencies.HardCurrencyContainer = AddCurrencyDisplay(bar, "2d/Items/Gem");
}

}  // namespace Game::HudLook
