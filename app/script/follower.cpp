/*
 * Plays through the screen as someone would who follows the guide. Every errand runs in Pursue,
 * which repeats one action until its goal holds or patience ends; most use DoTheObvious for that
 * action. On foot, GoOnFoot puts defence before the way to the marker; in menus he waits for the
 * view to settle, then touches the marker or else the way on. A look that finds nothing to do ends
 * in Idle, whose running count later makes him go back or skip time, and a busy look sets that
 * count to zero.
 */
#include "app/script/follower.h"

#include <cmath>

#include "app/script/targets.h"
#include "app/script/view.h"
#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/input/input_feed.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/resource_tables.h"
#include "game/hud/weapons/weapon_slot.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/scene_changer.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/quests/dialogue/dialogue_manager.h"
#include "game/quests/quest_manager.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/inventory_slot.h"
#include "game/ui/look/ui_binder_component.h"

namespace App {
namespace {

using Engine::Vector2;
using Game::Waypoint;

// The quick touch is the first half of a double tap.
constexpr double touchSeconds = 0.15, quickTouchSeconds = 0.05, lookSeconds = 0.5;

bool IsOnFoot() {
  // A menu or dialogue above the HUD means that he isn't on foot, even in the middle of a level.
  const Game::CharacterComponent* player = IsOnTop("HUD") ? Game::FindMainCharacter() : nullptr;
  return player && !player->IsDead();
}

// Here items are moved by a double tap, but for those in his backpack that he is to put on.
bool IsOnAnItemToMove() {
  const auto* slot = Marked() ? Marked().Object->Get<Game::InventorySlot>() : nullptr;
  if (!slot || !(IsOnTop("StashMenu") || IsOnTop("RodivMenu"))) return false;
  const auto item = slot->Item->ItemInstance();
  const bool isCarried =
      item && item->Inventory() == Game::Profile().Inventories.GetBackpackByCategory(item->Category());
  // An empty slot counts as not carried, so IsBetterThanWorn is never asked about a missing item.
  return !isCarried || !Game::Outfit::IsBetterThanWorn(item);
}

std::optional<Vector2> MiddleOfControl(Engine::GameObject& control) {
  const std::optional<Engine::Rect> area = Engine::RectTransform::Of(control).ScreenArea();
  return area ? std::optional(area->At({0.5f, 0.5f})) : std::nullopt;
}

// The dot itself, which looks like a button.
std::optional<Vector2> MarkedPoint() {
  // In a dialogue the dot is ignored, which leaves the touch to WayOn().
  if (!Marked() || IsOnTop("DialogMenu")) return std::nullopt;
  return Vector2(Game::Tutorial().Marker()->Transform.Position());
}

bool HasToTalk() {
  const std::string deed = PresentAdvice().Deed;
  return deed.starts_with("talk to") || deed.starts_with("take along");
}

// The marker would lead him to other quests meanwhile.
bool OnlyWaitsAtHome() {
  const auto tracked = Game::FindQuests() && IsOnTop("MetaHud") ? Game::Quests().UserTrackedQuest : nullptr;
  return tracked && Game::Steps::ObjectiveOf(*tracked).IsAWait();
}

}  // namespace

void Follower::FollowUntil(const Condition& goal, Patience patience) {
  Pursue([&] { return goal.Holds(); }, [this] { DoTheObvious(); }, patience);
}

double Follower::FollowFor(double seconds, bool usesAuto) {
  // Both settings outlast this call and hold for later errands of the same Follower.
  skipsWaits_ = false;
  usesAuto_ = usesAuto;
  const Patience sitting(seconds);
  const auto goOn = [&] {
    DoTheObvious();
    const std::optional<View> view = PresentView();
    // Without a view there is nothing to judge, and he isn't called lost for it.
    const std::string why = view ? bearings_.WhyHeIsLost(*view) : "";
    if (!why.empty()) throw std::runtime_error(Engine::Format("He is lost: {0}. {1}", why, Whereabouts()));
  };
  Pursue([&] { return sitting.IsOver(); }, goOn, Patience(2 * seconds));
  return idleSeconds_;
}

Follower::Setback Follower::Fall(Patience patience) {
  Setback setback{};
  constexpr double worthMentioning = 4;  // more than Tobb has to spare
  // In a level he may fall at once. Otherwise he first has to find something: with belongings
  // worth 20 gems at the start, he gives in from 24.
  const double enough = IsOnFoot() ? 0 : WorthOfBelongings() + worthMentioning;
  const auto isDown = [&] {
    // Pursue asks this before each action, so Before follows his worth as long as he stands and
    // keeps the last value once he is down.
    if (IsOnFoot()) setback.Before = WorthOfBelongings();
    return IsOnTop("ResultScreenPopup");
  };
  // He has found something by then. Some enemies stand where he doesn't get: every other minute he goes on.
  const auto meetEnemies = [&] {
    // In the first 60 s of every 120 he seeks enemies out. In the other 60 he walks only towards
    // attackers, and with none about he follows the marker.
    const bool seeksThem = std::fmod(Engine::Time::UnscaledNow(), 120) < 60;
    if (!IsOnFoot() || WorthOfBelongings() < enough || !fighter_.GiveIn(seeksThem)) DoTheObvious();
  };
  Pursue(isDown, meetEnemies, patience);

  // The time until he is armed again is measured, so waits are to be sat out.
  skipsWaits_ = false;
  const double fallen = Engine::Time::UnscaledNow();
  Pursue([] { return IsOnTop("MetaHud") && Game::Outfit::IsArmed(); }, [this] { DoTheObvious(); }, patience);
  setback.After = WorthOfBelongings();
  setback.Seconds = Engine::Time::UnscaledNow() - fallen;
  return setback;
}

void Follower::Gather(const std::string& resourceID, int quantity, Patience patience) {
  Game::ResourceData* resource = Game::MetaData().Resources.GetResource(resourceID);
  if (!resource) throw std::invalid_argument(Engine::Format("There is no resource {0}.", resourceID));
  // The goal is a total: with 5 in the backpack and 3 asked for, he is done at 8. What he loses on
  // the way has to be gathered again.
  const int wanted = Game::Profile().Resources.GetBackpackResourceQuantity(resource) + quantity;
  const auto goOn = [&] {
    const Waypoint source = Game::Ways::ToHarvest(resource);
    // With no source left, the waypoint is the way out of the level. An empty waypoint is
    // something else, and he idles then.
    if (source && source == Game::Ways::OutOfLevel()) throw std::runtime_error("There is no more that he can get.");
    if (!GoOnFoot(source)) Idle();
  };
  Pursue([&] { return Game::Profile().Resources.GetBackpackResourceQuantity(resource) >= wanted; }, goOn, patience);
}

void Follower::LeaveLevel(Patience patience) {
  const Engine::Ref player = Game::FindMainCharacter();
  if (!player) throw std::runtime_error("The player is in no level.");
  const auto goOn = [this] {
    if (!GoOnFoot(Game::Ways::OutOfLevel())) Idle();
  };
  // The character may vanish with its level, so the reference is tested before anything else and
  // again below, where a dead player is told from one who has left.
  Pursue([&] { return !player || !IsOnFoot(); }, goOn, patience);
  if (player && player->IsDead()) throw std::runtime_error("The player isn't on his feet.");
}

void Follower::Pursue(const std::function<bool()>& isDone, const std::function<void()>& goOn, Patience patience) {
  // The goal comes before patience, so an errand whose goal holds already succeeds even with no
  // patience left. Each goOn has to let time pass, or the loop would stand still.
  while (!isDone()) {
    if (patience.IsOver()) {
      throw std::runtime_error(Engine::Format("After {0} s he is lost: {1}", patience.Seconds(), Whereabouts()));
    }
    goOn();
  }
  walker_.Stop();
}

void Follower::DoTheObvious() {
  // Runs before any decision, also while a level loads.
  look_();
  if (Game::SceneChanger().IsLoading()) {
    walker_.Stop();
    return hand_.Pass(touchSeconds);
  }
  // The fields go first, ahead of the marker and of "Auto".
  if (Targets::IsShown("AgeField")) return FillIn("AgeField", "30");
  if (Targets::IsShown("NameField")) return FillIn("NameField", "Wren");
  if (skipsWaits_ && OnlyWaitsAtHome()) return Idle();
  if (usesAuto_ && LeaveItToAuto()) return;
  // AwaitView has to come before the touches: true from it means that the marked point may still
  // move, and a touch now could hit something else.
  const bool isBusy = IsOnFoot() ? GoOnFoot(Marked()) : AwaitView() || Touch(MarkedPoint()) || Touch(WayOn());
  isBusy ? void(idleLooks_ = 0) : Idle();
}

bool Follower::GoOnFoot(const Waypoint& waypoint) {
  if (!IsOnFoot()) return false;
  // A marked weapon slot or bandage is served before Defend, which could otherwise take every look
  // for as long as an enemy attacks.
  if (waypoint && waypoint.Object->Get<Game::UI::WeaponSlot>()) {
    fighter_.TakeInHand(*MiddleOfControl(*waypoint.Object));
    return true;
  }
  if (waypoint.Control == "BandageButton") return Touch(MiddleOfControl(*waypoint.Object));
  if (fighter_.Defend()) return true;
  // Tested only after Defend, so he also fights back when he has nowhere to go.
  if (!waypoint) return false;
  if (!waypoint.Control.empty()) return Touch(MiddleOfControl(*waypoint.Object));
  walker_.StepTowards(waypoint.Object->Transform.Position());
  return true;
}

// He talks himself, and does by hand what it has left undone.
bool Follower::LeaveItToAuto() {
  constexpr double secondsToLeave = 3;
  const Engine::Ref<const Game::CharacterComponent> player = Game::FindMainCharacter();
  if (!player || player->IsDead()) return false;
  const bool isAtWork = IsOnFoot() || IsOnTop("BackpackMenu");  // whatever it finds passes through there
  if (player->IsAutoplay() && isAtWork) {
    hand_.Pass(lookSeconds);
    // The player may be gone after the pause, hence the second test. If "Auto" has stopped
    // meanwhile, three more seconds go by before he acts himself.
    if (player && !player->IsAutoplay()) hand_.Pass(secondsToLeave);
    return true;
  }
  constexpr int looksRound = 6;
  // Right after arrival there may be no advice yet. He gives it six idle looks of half a second,
  // then switches "Auto" on without it.
  const bool hasJustCome = PresentAdvice().Deed.empty() && idleLooks_ < looksRound;
  if (!IsOnFoot() || playedByAuto_ == player || hasJustCome || HasToTalk()) return false;
  if (!Touch(Targets::PointOfControl("AutoplayButton"))) return false;
  // Remembered only after a touch that took place, so a button that isn't there yet is tried
  // again. For the same character it is switched on just once.
  playedByAuto_ = player;
  return true;
}

// Where the camera is about to turn to it.
static bool IsAtEdge(Vector2 point) {
  constexpr Engine::Rect middle{{0.2f, 0.2f}, {0.8f, 0.8f}};
  // On a screen 1000 wide, x = 150 gives 0.15 and lies at the edge; 500 gives 0.5 and doesn't, if
  // the height fits too.
  return !middle.Contains(point / Engine::Screen::Size());
}

// While the camera still turns to the marked place, that may pass below a button, or below the name of another one.
bool Follower::AwaitView() {
  constexpr int looksBeforeItTurns = 5;
  const Waypoint marked = Marked();
  const std::optional<Vector2> point = marked && marked.Control.empty() ? MarkedPoint() : std::nullopt;
  const std::optional<Vector2> before = std::exchange(seenPoint_, point);
  // Less than 2 pixels of movement counts as standing still; a larger one, or a look without a
  // point, starts the count again.
  stillLooks_ = point && before && distance(*before, *point) < 2 ? stillLooks_ + 1 : 0;
  // In the middle, the second look at the same place is enough. At the edge it takes the sixth,
  // for a camera that hasn't begun to turn also looks still.
  if (!point || stillLooks_ >= (IsAtEdge(*point) ? looksBeforeItTurns : 1)) return false;
  walker_.Stop();
  hand_.Pass(lookSeconds);
  return true;
}

bool Follower::Touch(std::optional<Vector2> point) {
  // A refusal costs no time, so the caller can try the next point at once.
  if (!point || !Engine::Rect{{0, 0}, Engine::Screen::Size()}.Contains(*point)) return false;
  walker_.Stop();
  if (IsOnAnItemToMove()) hand_.Hold(*point, quickTouchSeconds);
  hand_.Hold(*point, touchSeconds);
  hand_.Pass(lookSeconds);
  return true;
}

void Follower::FillIn(const std::string& field, const std::string& text) {
  hand_.Pass(lookSeconds);
  // The first look only opens the field. The next one finds him typing and enters the text.
  if (!Engine::Input::IsTyping()) return void(Touch(Targets::PointOfControl(field)));
  Engine::InputFeed::Type({.Text = text});
  hand_.HoldKeys(std::array{Engine::KeyCode::Return}, 0);
  Touch(Targets::PointOfControl("AcceptButton"));
  // Waits for the field to go, at most 30 s, since the next look would fill it in again.
  for (const Patience answer(30); Targets::IsShown(field) && !answer.IsOver();) hand_.Pass(lookSeconds);
}

// Who has had nothing to do at home for a while waits for a timer. The longer that lasts, the more of it is skipped.
void Follower::Idle() {
  constexpr int looksBeforeSkipping = 10;
  walker_.Stop();
  hand_.Pass(lookSeconds);
  idleSeconds_ += lookSeconds;
  // The eleventh idle look in a row skips 1 s, the twelfth 4 s and the twentieth 100 s.
  const int tooLong = ++idleLooks_ - looksBeforeSkipping;
  if (tooLong <= 0) return;
  if (!IsOnTop("MetaHud")) return void(Touch(Targets::PointOfControl("BackButton")));  // the news, for one
  if (!skipsWaits_) return;
  Game::ServerClock::SkipServerTime(Game::ServerClock::GetServerTime() + std::chrono::seconds(tooLong * tooLong));
}

}  // namespace App
