/*
 * Builds what lies over the world map: plates that follow places on the globe, an offer to travel
 * with its price in water, and the water bar. AddMapOverlay creates the MapUIManager, gives it the
 * templates for the plates, the containers they belong in, and the finished indicator and bar, and
 * then makes it known to the hub. Plates and indicator share FollowingTheGlobe, which equips them
 * with a binder and a group for their opacity. The popup for too little water is registered under
 * a menu address of its own.
 */
#include "content/screens/map/map_overlay.h"

#include "content/screens/hud/hud_motion.h"
#include "content/theme/marker_target.h"
#include "content/theme/theme.h"
#include "engine/animation/animator.h"
#include "engine/assets/catalogue.h"
#include "game/screens/map/map_plates.h"
#include "game/screens/map/map_ui_manager.h"
#include "game/screens/map/map_water_indicator.h"
#include "game/screens/map/water_bar.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {
namespace {

namespace Anchor = Engine::Anchor;

constexpr char waterPicture[] = "2d/Items/Water";

// A point that follows a place on the globe. It is unseen until it has been there once.
template <class Follower>
Follower& FollowingTheGlobe(const Piece& point) {
  // The point has no size, so whatever hangs on it is placed from the exact spot it follows. A
  // Follower needs the members UiBinderComponent and Group, which are filled in here.
  auto& follower = point.Size(0).Object().Add<Follower>();
  follower.UiBinderComponent = point.Object().Add<UiBinderComponent>();
  follower.Group = HudLook::AddGroup(point);
  follower.Group->Alpha = 0;
  return follower;
}

const Engine::Template encounterPlate("UI/MapEncounterUI", [](Engine::GameObject& root) {
  auto& plate = FollowingTheGlobe<MapEncounterUI>(Piece(root));
  const Piece column = Piece(root).Column().Aligned(Anchor::bottom).Spaced(2).Pin(Anchor::bottom, {0, 90});
  // Needs the binder, so it has to come after FollowingTheGlobe has set it.
  HudLook::KeepLegible(column, *plate.UiBinderComponent);
  plate.RemainingTime = RemainingTime(column).On(Surface::Pill).Padded(Space::small, 2);

  const Piece pill = column.Row("Plate").On(Surface::Pill).Padded(3).Spaced(6);
  plate.Plate = pill.Get<Engine::RectTransform>();
  plate.encounterLvl = pill.Badge(Tone::Accent);
  plate.encounterName = pill.Text().Verbatim();
  const Piece visitors = pill.Row("Population").Spaced(2);
  visitors.Icon(Symbol::People, 16).Toned(Tone::Cool);
  plate.populationNumberTxt = visitors.Text();
  plate.populationContainer = visitors;
  // An empty piece that widens the right end of the pill: the spacing of 6 and its own 2 add 8 to
  // the padding of 3.
  pill.Area("End").Size(2);

  const auto bounce = Engine::AnimationClip::Once("PopulationBounce", 0.35f);
  // The clip named above is const, so the keys are added to a copy. The count swells to one and a
  // half times its size at 0.12 seconds and is back at rest at 0.35, which is also the clip's
  // length, so it ends in the pose it began with.
  plate.MyAnimator = HudLook::AddClips(
      visitors, {Engine::AnimationClip(bounce).Key(0, {}).Key(0.12f, Engine::Pose().Scale("", 1.5f)).Key(0.35f, {})});
});

const Engine::Template regionPlate("UI/MapRegionUI", [](Engine::GameObject& root) {
  auto& plate = FollowingTheGlobe<MapRegionUI>(Piece(root));
  // Centred 44 away from the point, so the card does not cover the place itself.
  const Piece card = Piece(root).Row("Plate").On(Surface::Panel).Padded(12, 6).CentreOn(Anchor::centre, {0, 44});
  HudLook::KeepLegible(card, *plate.UiBinderComponent);
  plate.Plate = card.Get<Engine::RectTransform>();
  plate.LockIcon = card.Icon(Symbol::Lock, Measure::largeSymbol).Toned(Tone::Dim);
  plate.ArrowIcon = HudLook::Pulsing(card.Icon(Symbol::Upgrade, Measure::largeSymbol).Toned(Tone::Good));
  const Piece words = card.Column().Spaced(0);
  plate.RegionNameTxt = words.Label();
  plate.UnlockLevel = words.Note();
});

MapWaterIndicator& AddWaterIndicator(const Piece& screen) {
  const Piece point = screen.Area("MapWaterIndicator").Hidden();
  auto& indicator = FollowingTheGlobe<MapWaterIndicator>(point);
  const Piece row = point.Row("Offer").On(Surface::Panel).Padded(Space::small).Spaced(Space::small);
  HudLook::CoveringLabels(row);
  indicator.MainPosition = row.CentreOn(Anchor::centre);
  // Moves the row off the point it follows: if it were 100 high, 70 would lie on one side of the
  // point and 30 on the other, where a centred pivot gives 50 and 50.
  indicator.MainPosition->SetPivot({0.5f, 0.7f});
  indicator.UiBinderComponent->KeptInView.emplace_back(indicator.MainPosition);
  indicator.UiBinderComponent->ViewMargin.Bottom = 128;  // above the region's name and the water
  // The handler keeps its own copy of the member pointer, since the parameter is gone by the time
  // of a tap. The indicator can be held by reference because it is a component of the point and
  // not a local object. The button is returned so that it can be stored in the same statement.
  const auto onTap = [&](const Piece& button, void (MapWaterIndicator::*handle)()) {
    button.Get<Engine::Button>().Clicked.Subscribe(indicator, [&indicator, handle] { (indicator.*handle)(); });
    return button;
  };

  onTap(PlainMarkerTarget(row.RoundButton("CloseTravelButton", Symbol::Close, Measure::tab)),
        &MapWaterIndicator::CloseButton_OnClick);
  const Piece price = row.Row("Price").Spaced(0);
  indicator.Price = price;
  price.Picture(waterPicture).Size(Measure::pill);
  indicator.waterCostTxt = price.Heading();
  indicator.waterCostTxt->OutlineColor = Palette::cream;
  indicator.BackToBaseButton = onTap(row.RoundButton("BackToBaseButton", Symbol::Home, Measure::tab),
                                     &MapWaterIndicator::BackToBaseButton_OnClick);
  indicator.MovePlayerButton =
      onTap(PlainMarkerTarget(row.MainButton("ConfirmTravelButton", "UI_Btn_Move", Symbol::Run).Height(Measure::field)),
            &MapWaterIndicator::MovePlayerButton_OnClick);
  indicator.MoveBaseButton = onTap(row.MainButton("MoveBaseButton", "UI_Btn_MoveBase").Height(Measure::field),
                                   &MapWaterIndicator::MoveBaseButton_OnClick);
  return indicator;
}

WaterBar& AddWaterBar(const Piece& block) {
  constexpr float width = 260, height = Measure::thickBar;
  auto& bar = block.Object().Add<WaterBar>();
  // The track is 6 larger than the bar in both directions. With the inside centred, that leaves a
  // rim of 3 on each side: 266 against 260 in width.
  const Piece track = block.Area("Track").On(Surface::Track).Width(width + 6).Height(height + 6).Pin(Anchor::right);
  const Piece inside = track.Area("Inside").Width(width).Height(height).CentreOn(Anchor::centre);
  // The four layers have the same size and place, so the order of the calls decides which lies on
  // top: Gain over Water, Cost over both, and Drain last. Water and Cost are cut off by their
  // fill, while Gain and Drain have none.
  const auto layer = [&](std::string name, Tone tone, Engine::FillMethod fill) -> Engine::Image& {
    const Piece image = inside.Area(std::move(name)).On(BarSprite(tone)).Width(width).Height(height).Pin(Anchor::left);
    image.Get<Engine::Image>().Fill = fill;
    return image.Get<Engine::Image>();
  };
  bar.waterFillBar = layer("Water", Tone::Cool, Engine::FillMethod::Horizontal);
  bar.waterFillGradient = layer("Gain", Tone::Plain, Engine::FillMethod::None);
  bar.waterCostBar = layer("Cost", Tone::Accent, Engine::FillMethod::Horizontal);
  // The cost fills from the opposite end to the water, so the two are measured from different
  // edges of the bar.
  bar.waterCostBar->FillsBackwards = true;
  bar.waterCostGradient = layer("Drain", Tone::Plain, Engine::FillMethod::None);
  bar.whiteborder = HudLook::AddGroup(track.Decoration(SpriteOf(Surface::CellFrame), "Flash"));
  // The number comes after the inside and the flashing frame, so it stays readable above them.
  bar.AmountTxt = track.Number().Aligned(Anchor::centre).Cover();
  block.Picture(waterPicture).Size(Measure::field).Pin(Anchor::left);
  return bar;
}

const Engine::Template notEnoughWaterPopup(MenuAddresses::NotEnoughWaterPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<NotEnoughWaterPopup>();
  const PopupFrame frame(popup, "UI_Txt_NotEnoughWater");
  frame.Row().Aligned(Anchor::centre).Picture(waterPicture).Size(Measure::attackButton);
  frame.Message("UI_Txt_UseWell");
  const Piece buttons = frame.Row();
  // Both buttons grow, so they share the width of the row.
  const Piece explore = buttons.Button("ChangeDestinationButton", "UI_Btn_ChangeDestination").Grow();
  const Piece back = buttons.MainButton("GoBackButton", "UI_Btn_GoBack", Symbol::Home).Grow();
  explore.Get<Engine::Button>().Clicked.Subscribe<&NotEnoughWaterPopup::exploreButton_OnClick>(popup);
  back.Get<Engine::Button>().Clicked.Subscribe<&NotEnoughWaterPopup::backToBaseButton_OnClick>(popup);
});

}  // namespace

void AddMapOverlay(const Piece& screen, UIManager& hub) {
  const Piece overlay = screen.Area("MapUI").Cover();
  auto& manager = overlay.Object().Add<MapUIManager>();
  manager.UIManager = hub;
  // The manager gets copies of the two templates, held by shared pointers, and does not point at
  // the constants above.
  manager.MapEncounterUIPrefab = std::make_shared<Engine::Template>(encounterPlate);
  manager.MapRegionUIPrefab = std::make_shared<Engine::Template>(regionPlate);
  // Both containers cover the overlay but are untouchable, so plates do not keep touches from the
  // map. The regions are added first and so lie beneath the encounters, and the water indicator,
  // added after both, lies above them.
  manager.MapRegionContainer = overlay.Area("Regions").Cover().Untouchable().Hidden();
  manager.MapNodeContainer = overlay.Area("Encounters").Cover().Untouchable().Hidden();
  manager.waterIndicator = AddWaterIndicator(overlay);

  // The track is 266 wide and pinned to the right, so a width of 298 leaves 32 free on the left,
  // where the picture of water begins.
  const Piece block = overlay.Area("WaterBar").Width(298).Height(Measure::field).Untouchable();
  HudLook::CoveringLabels(block);
  manager.waterBar = AddWaterBar(block.Pin(Anchor::bottom, {0, 72}));
  manager.WaterBarGroup = block;
  // An alpha of 0 makes the bar invisible while its objects stay active, unlike the containers
  // above, which are hidden outright.
  manager.WaterBarGroup->Alpha = 0;
  hub.MapUIManager = manager;
  // The hub shares the manager's bar, so this must follow the line that sets manager.waterBar.
  hub.waterBar = manager.waterBar;
}

}  // namespace Game::Theme
