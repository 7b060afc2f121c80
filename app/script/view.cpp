/*
 * Reads from the running game what its player can see and know, and condenses it into a View or,
 * for a tester, into text. The marker and the advice come from the tutorial, and the open menu
 * from the hub; where one of these is absent, the functions give an empty value instead of
 * failing. Each call asks the game anew, so two calls with frames between them may differ.
 */
#include "app/script/view.h"

#include "app/script/targets.h"
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/shown_graphics.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/hud/speech/ui_speech_bubble.h"
#include "game/loading/scene_changer.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/tutorial/guide/guide.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/ui_binder_component.h"

namespace App {

using Game::Waypoint;

Waypoint Marked() {
  Engine::GameObject* marker = Game::FindTutorial() ? Game::Tutorial().Marker() : nullptr;
  if (!marker || !marker->IsActive()) return {};
  // With a binder the marker floats over an object of the world, which the binder knows. Without
  // one it sits on its parent, whose name is handed on as well.
  if (const auto* binder = marker->Get<Game::UiBinderComponent>()) return Waypoint::Over(binder->targetObject.Get(), 0);
  return {marker->Parent(), marker->Parent()->Name};
}

Game::Step PresentAdvice() {
  const auto* guide = Game::FindTutorial() ? Game::Tutorial().Object().Get<Game::Guide>() : nullptr;
  return guide ? guide->Shown() : Game::Step();
}

static bool HasToWait() {
  const Game::Step advice = PresentAdvice();
  // Advice to wait stops counting once its time has passed, even if the guide still shows it.
  return advice.IsAWait() && advice.Until > Game::ServerClock::GetServerTime();
}

bool IsOnTop(std::string_view menuName) {
  // The order matters: the menus are asked for only when there is a hub, and the name only when a
  // menu is open.
  return Game::FindHub() && Game::Menus().Top() && Game::Menus().Top()->MenuName == menuName;
}

std::optional<Engine::Vector2> WayOn() {
  constexpr const char* waysOn[] = {"TapToStart",   "DialogTap",        "TapToSkip",      "ConfirmButton",
                                    "ActionButton", "CollectButton",    "ContinueButton", "OkButton",
                                    "CloseButton",  "StartSeasonButton"};
  // What is left in the inbox may have no room yet, and a place on the map is entered: the marker knows.
  constexpr const char* leftToMarker[] = {"MetaHud", "HUD", "InboxMenu", "MapExploreMenu"};
  if (std::ranges::any_of(leftToMarker, &IsOnTop)) return std::nullopt;
  // This menu has the one button only: while that can't be tapped there is no way on, and the
  // names below aren't tried.
  if (IsOnTop("SeasonEndMenu")) return Targets::PointOfControl("ClaimButton");
  // The order of the names is their rank. Where both can be tapped, "ConfirmButton" is taken
  // before "CloseButton".
  for (const char* name : waysOn) {
    if (const std::optional<Engine::Vector2> point = Targets::PointOfControl(name)) return point;
  }
  return std::nullopt;
}

static bool IsDrawn(const Engine::GameObject& object) {
  Engine::ShownGraphics graphics;
  // An active object may still be invisible, so something below it must have some opacity and a
  // part that isn't clipped away.
  return std::ranges::any_of(graphics.OnScreen(), [&](const Engine::ShownGraphic& shown) {
    return shown.Alpha > 0 && !shown.Visible.IsEmpty() && shown.Graphic->Object().IsBelow(object);
  });
}

// What is soon over needs no words.
static bool SeesWhyToWait() {
  constexpr std::chrono::seconds worthAWord{45};
  if (!HasToWait()) return false;
  // With 30 s left the wait explains itself; with 60 s left a speech bubble has to be on the
  // screen.
  return PresentAdvice().Until < Game::ServerClock::GetServerTime() + worthAWord ||
         std::ranges::any_of(
             Engine::Scenes::FindAll<Game::UISpeechBubble>(),
             [](const Game::UISpeechBubble* bubble) { return IsDrawn(bubble->Object()); });
}

bool SeesWhatToDo() {
  const Engine::GameObject* marker = Game::FindTutorial() ? Game::Tutorial().Marker() : nullptr;
  // The marker has to be drawn, not merely active as for Marked. Any one of the three is enough.
  return SeesWhyToWait() || (marker && IsDrawn(*marker)) || WayOn();
}

static std::string NameAndPlaceOf(const Waypoint& marked) {
  if (!marked) return "";
  const Engine::Vector3 place = marked.Object->Transform.Position();
  return Engine::Format("{0} at {1:0},{2:0},{3:0}", marked.Object->Name, place.x, place.y, place.z);
}

std::optional<View> PresentView() {
  // Later lines rely on this: the name of the top menu is read without another check.
  if (Game::SceneChanger().IsLoading() || !Game::FindHub() || !Game::Menus().Top()) return std::nullopt;
  const std::string level = Game::Ways::IsInLevel() ? Game::Profile().Outing.EncounterID() : "";
  const Waypoint marked = Marked();
  const bool isOnButton = !level.empty() && !marked.Control.empty();  // he fights or works, and that is marked in turn
  // The marker may be on nothing, so that is ruled out before its object is asked.
  const bool isOnEnemy = marked && marked.Object->GetAbove<Game::EnemyComponent>();
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  // The map goes before the level, so an encounter that is still set doesn't show in the name of
  // the screen. At home, "HUD" reads "HUD (base)".
  const std::string place = Game::Profile().Map.IsInWorldMap ? "map" : level.empty() ? "base" : level;
  return View{.Now = Engine::Time::UnscaledNow(),
              .Level = level,
              .Screen = Engine::Format("{0} ({1})", Game::Menus().Top()->MenuName, place),
              .Marked = isOnButton ? "" : NameAndPlaceOf(marked),
              .Lasting = LastingFacts(),
              .IsWaiting = HasToWait(),
              .IsFighting = isOnEnemy || Game::Ways::IsUnderAttack(),
              .IsByAuto = player && player->IsAutoplay()};
}

static std::string Listed(const Facts& facts, std::string_view beginning) {
  std::vector<std::string> words;
  for (const auto& [name, value] : facts) {
    // For the beginning "item:", a fact "item:Wood" of 12 becomes "12 Wood".
    if (name.starts_with(beginning)) words.push_back(Engine::Format("{0} {1}", value, name.substr(beginning.size())));
  }
  return Engine::Join(words, ", ");
}

std::string Whereabouts() {
  Facts facts = PresentFacts();
  const Game::CharacterComponent* player = Game::FindMainCharacter();
  // Without a player he is said to stand at 0,0.
  const Engine::Vector3 here = player ? player->Position() : Engine::Vector3();
  return Engine::Format(
      "place {0}, encounter {1}, he stands at {2:0},{3:0}, menu {4}, objective {5}, marker on {6}.\nHe has {7}; on him "
      "{8}.\n{9}",
      facts["place"], facts["encounter"], here.x, here.z, facts["menu"], facts["objective"],
      Marked() ? NameAndPlaceOf(Marked()) : "nothing", Listed(facts, "item:"), Listed(facts, "equipped:"),
      Targets::List());
}

}  // namespace App
