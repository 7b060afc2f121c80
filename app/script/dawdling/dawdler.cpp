/*
 * Picks a habit at random from those possible where the player is, and lives it through the hand.
 * Mood draws and keeps the habit, and DoAsHeLikes then carries it out, so the two are called in
 * this order. The habits are short chains of taps, drags and rests; a tap that finds no target
 * throws and ends the chain where it stands. All chance comes from one seeded generator, so its
 * draws depend on the seed and on the order of calls.
 */
#include "app/script/dawdling/dawdler.h"

#include <cmath>
#include <stdexcept>
#include <vector>

#include "app/script/targets.h"
#include "app/script/view.h"
#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/ui/events/seen_controls.h"
#include "game/data/records/items/category_data.h"
#include "game/loading/scene_changer.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/journal/quest_view.h"
#include "game/tutorial/guide/ways.h"

namespace App {

using Engine::Vector2;
using Game::Profile;

// Where a habit is possible
static constexpr int home = 1, map = 2, level = 4, screen = 8;

// Where is a set of bits, so that one habit can suit several places. Weight counts only against
// the other habits possible in the same place.
struct Dawdler::Habit {
  std::string_view What;
  int Where;
  int Weight;
  void (Dawdler::*Live)();
};

std::span<const Dawdler::Habit> Dawdler::Habits() {
  static constexpr Habit habits[] = {
      {"reads", home | map | screen, 6, &Dawdler::Read},
      {"looks round", level, 2, &Dawdler::Read},
      {"puts the game aside", home | map | level | screen, 1, &Dawdler::PutGameAside},
      {"leaves it at that", screen, 4, &Dawdler::CloseScreen},
      {"looks into other screens", home | map, 5, &Dawdler::Browse},
      {"strolls", home | level, 4, &Dawdler::Stroll},
      {"moves a building", home, 3, &Dawdler::MoveBuilding},
      {"ends work for gems", home, 2, &Dawdler::EndWorkForGems},
      {"tracks another quest", home, 1, &Dawdler::TrackAnotherQuest},
      {"looks at the map and goes home", home, 3, &Dawdler::LookAtMap},
      {"drags the map", map, 8, &Dawdler::DragMap},
      {"enters another place", map, 3, &Dawdler::EnterAnotherPlace},
  };
  return habits;
}

// Gives a single bit, or 0 while loading, which no habit matches. A menu opened over a level
// counts as a screen, since the HUD is no longer on top.
static int PresentPlace() {
  if (Game::SceneChanger().IsLoading()) return 0;
  if (IsOnTop("HUD")) return level;
  if (!IsOnTop("MetaHud")) return screen;
  return Profile().Map.IsInWorldMap ? map : home;
}

// A level has him busy, and at home and on the map there are more things to look at.
std::string_view Dawdler::Mood() {
  const int place = PresentPlace();
  mood_ = nullptr;
  if (random_.Fraction() > (place == level ? 0.07 : 0.3)) return "";
  int weights = 0;
  for (const Habit& habit : Habits()) {
    if (!(habit.Where & place)) continue;
    weights += habit.Weight;
    // One pass is enough for a weighted choice: each habit replaces the earlier pick with the
    // chance of its weight in the sum so far. In a level the weights are 2, 1 and 4: looking round
    // is picked first, stays with 2/3 and then with 3/7, which makes 2/7, its share of the 7.
    if (random_.Range(0, weights) < habit.Weight) mood_ = &habit;
  }
  return mood_ ? mood_->What : "";
}

// Needs a Mood before it that wasn't empty, or mood_ is null.
void Dawdler::DoAsHeLikes() {
  (this->*mood_->Live)();
}

// Nobody does so while he is attacked.
void Dawdler::Rest(float fewest, float most) {
  // The exponent is drawn evenly, not the seconds, which favours short rests: for 5 to 200 s, half
  // of them end within about 32 s. Equal bounds give exactly that time. The fewest must be above
  // 0, as it is divided by.
  const Patience rest(fewest * std::pow(most / fewest, random_.Fraction()));
  while (!rest.IsOver() && !Game::Ways::IsUnderAttack()) hand_.Pass(0.5);
}

void Dawdler::Read() {
  Rest(5, 200);
}

void Dawdler::PutGameAside() {
  Rest(180, 180);
}

// He closes it himself, or lets the marker lead him out.
void Dawdler::Browse() {
  constexpr std::string_view screens[] = {"JournalButton", "ShopButton",  "BackpackButton",
                                          "CraftButton",   "BuildButton", "MenuButton"};
  constexpr std::string_view unfolded[] = {"LeaderboardButton", "FriendsButton", "TradeButton",
                                           "MailButton",        "NewsButton",    "OptionsButton"};
  TapOneOf(screens);
  // If the first tap has opened no screen, he goes on to a button of the second list; if none of
  // those is in reach, TapOneOf throws and he doesn't rest.
  if (IsOnTop("MetaHud")) TapOneOf(unfolded);
  Rest(3, 40);
  if (random_.Range(0, 2) == 0) Tap("BackButton");
}

void Dawdler::CloseScreen() {
  Tap("BackButton");
}

void Dawdler::Stroll() {
  if (IsOnTop("MetaHud") && Targets::IsShown("ExploreButton")) Tap("ExploreButton");
  using enum Engine::KeyCode;
  constexpr Engine::KeyCode ways[] = {W, A, S, D};
  // The upper bound is left out, as OneOf needs it for its index, so he walks one to four legs.
  for (int legs = random_.Range(1, 5); legs > 0; --legs) {
    hand_.HoldKeys(std::array{OneOf(ways)}, random_.Fraction(1.f, 4.f));
  }
  Rest(5, 30);
}

void Dawdler::MoveBuilding() {
  Tap("object:" + Game::IDOf(OneOf(Profile().Homebase.Buildings)->SubCategory()));
  Tap("MoveButton");
  hand_.Hold(PointNearMiddle(), 0.1);
  Rest(2, 20);
  Tap("ConfirmButton");
}

void Dawdler::EndWorkForGems() {
  constexpr std::string_view hurry[] = {"SkipButton", "QueueSkipButton"};
  TapOneOf(hurry);
  Tap("ActionButton");
}

// The same button ends the tracking of the tracked one: then he would want no marker.
static bool IsOfAnotherQuest(const Engine::GameObject& button) {
  const auto* card = button.GetAbove<Game::QuestView>();
  return card && !card->QuestInstance()->IsTracked();
}

void Dawdler::TrackAnotherQuest() {
  constexpr std::string_view tabs[] = {"JournalStoryQuestTab", "JournalDailyQuestTab", "JournalRepeatableTab"};
  constexpr std::string_view track[] = {"TrackQuestButton"};
  Tap("JournalButton");
  TapOneOf(tabs);
  Rest(2, 15);
  // The filter looks at the quest card around each button, because the buttons of all cards bear
  // the same name.
  TapOneOf(track, &IsOfAnotherQuest);
  Tap("BackButton");
}

void Dawdler::LookAtMap() {
  Tap("MapButton");
  Rest(4, 30);
  Tap("HomeButton");
}

void Dawdler::DragMap() {
  for (int times = random_.Range(1, 6); times > 0; --times) {
    hand_.Press(PointNearMiddle());
    hand_.MoveTo(PointNearMiddle());
    hand_.Release();
    hand_.Pass(0.5);
  }
  Rest(3, 30);
}

void Dawdler::EnterAnotherPlace() {
  constexpr double longestWalk = 30;
  std::vector<std::string> places;
  for (const auto& place : Profile().Places.Encounters) {
    // Only places in sight are candidates, as the tap needs a point on the screen.
    if (Targets::IsShown("object:" + place->EncounterID())) places.push_back("object:" + place->EncounterID());
  }
  if (places.empty()) throw std::runtime_error("None is in sight.");
  Tap(OneOf(places));
  if (Targets::IsShown("ConfirmTravelButton")) Tap("ConfirmTravelButton");
  // The walk may take a while, so he waits for the button to show. When the 30 s run out first,
  // the tap below is tried all the same.
  for (const Patience walk(longestWalk); !Targets::IsShown("ExploreButton") && !walk.IsOver();) hand_.Pass(0.5);
  Tap("ExploreButton");
}

void Dawdler::Tap(const std::string& target) {
  constexpr double touchSeconds = 0.1, untilItIsThere = 1.5;
  hand_.Hold(Targets::PointToPress(target), touchSeconds);
  // Gives the screen time to react, so that the next tap in a chain finds what this one has
  // opened.
  hand_.Pass(untilItIsThere);
}

void Dawdler::TapOneOf(std::span<const std::string_view> controls, bool (*isWanted)(const Engine::GameObject&)) {
  std::vector<Engine::ReachedControl> reached = Engine::ControlsInReach();
  // What is left is in reach, has one of the names and passes the filter if there is one. Several
  // controls of the same name stay apart, each as likely as the others.
  std::erase_if(reached, [&](const auto& control) {
    return std::ranges::count(controls, control.Name) == 0 || (isWanted && !isWanted(*control.Object));
  });
  if (reached.empty()) throw std::runtime_error(Engine::Format("{0} can't be tapped.", controls.front()));
  hand_.Hold(OneOf(reached).Point, 0.1);
  hand_.Pass(1.5);
}

Vector2 Dawdler::PointNearMiddle() {
  // Keeps to the middle 40 % of each side: on a screen 1000 wide, x lies between 300 and 700.
  return Engine::Screen::Size() * Vector2(random_.Fraction(0.3f, 0.7f), random_.Fraction(0.3f, 0.7f));
}

}  // namespace App
