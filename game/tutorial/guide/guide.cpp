#include "game/tutorial/guide/guide.h"

#include "engine/assets/catalogue.h"
#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/localization/localization_manager.h"
#include "game/hud/base/meta_hud.h"
#include "game/loading/scene_changer.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/screens/items/slots/context_menu_instance.h"
#include "game/tutorial/arrow_guidance.h"
#include "game/tutorial/guide/dead_ends.h"
#include "game/tutorial/guide/steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// It lasts through all scenes, each of which has a hub and a guide of its own.
static Engine::GameStatic<Itinerary> itinerary;

// In seconds
static constexpr float betweenLooks = 0.3f;  // longer than the presenter takes to show a marker
static constexpr double betweenTurns = 2, untilViewRests = 20, betweenWords = 9, untilLeavingScreen = 1;
static constexpr double whileLookingRound = 8;  // after his last touch

static bool HasObjective(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  return objective && objective->IsStarted();
}

// In a bubble, as a marker would ask for a touch. What is soon over needs no words.
static void TellOfWait(const Step& wait) {
  constexpr double worthAWord = 45;
  constexpr float seconds = 7;
  const double left = Engine::TotalSeconds(wait.Until - ServerClock::GetServerTime());
  if (left < worthAWord) return;
  const std::string time = StringUtilities::GetShortCountdown(left);
  const std::string words = wait.IsCountedDown ? LocalizationManager::Localize("UI_Txt_Bubble_ThisFirst")
                                               : LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_EnoughIn", time);
  Hub().TriggerSpeechBubble(*wait.At.Object, words, seconds, {0, 0, 0});
}

Engine::Routine Guide::Lead() {
  while (true) {
    co_await Engine::Seconds{betweenLooks};
    Look();
  }
}

Quest Guide::TrackedQuest() {
  if (!FindTutorial() || !FindQuests() || !Quests().IsReady() || SceneChanger().IsLoading()) return nullptr;
  return Engine::FirstOrNone(Profile().Quests.Grimoire, &QuestInstance::IsTracked);
}

void Guide::Look() {
  const double now = Engine::Time::UnscaledNow();
  const auto quest = TrackedQuest();
  Menu* top = quest ? Menus().Top() : nullptr;
  if (std::exchange(seenMenu_, top).Get() != top && top) {
    lastUse_ = now;
    // In a long list its row may lie out of sight. Later the player is free to look at the others.
    if (shown_.Row.starts_with(top->MenuName + "_")) RedirectionManager::Goto(shown_.Row);
  }
  const Step next = top ? NextStep(*quest, *top) : Step();
  const bool isNew = next != shown_, isMarked = next.IsToDo() && next.At;
  if (isNew || (isMarked && !Tutorial().Marker())) {
    Withdraw();
    shown_ = next;
    if (isMarked) Show(next);
  }
  if (signpost_ && isMarked) signpost_->Transform.SetPosition(Ways::NextStepTo(*next.At.Object));
  if (isNew) nextWord_ = now;
  if (isNew || (isMarked && HasLookedRound(now))) {
    calledSince_ = nextTurn_ = now;
    wasInView_ = false;
    if (isMarked) FoldMenuOver(next.At);
  }
  if (!next.At) return;
  if (next.IsAWait() && now >= nextWord_) {
    TellOfWait(next);
    nextWord_ = now + betweenWords;
  }
  const bool looksRound = lastTouch_ > calledSince_;
  if (!wasInView_ && !looksRound && now >= nextTurn_ && now < calledSince_ + untilViewRests) TurnViewTo(next, now);
}

// Who only leaves a screen, however often he looks into it, tries nothing.
void Guide::OnFrame() {
  const Engine::ButtonState finger = Engine::Input::Mouse();
  if (finger.IsHeld) lastTouch_ = Engine::Time::UnscaledNow();
  const bool isMarked = finger.WasPressed && shown_.IsToDo() && shown_.At && FindTutorial() &&
                        Tutorial().IsMarked(Engine::Input::MousePosition());
  if (isMarked && shown_.At != Ways::OutOfMenu()) DeadEnds::NoteTouch(shown_);
}

// Who drags the view away, or opens the menu, wants to see something else for a moment.
bool Guide::HasLookedRound(double now) const {
  return lastTouch_ > calledSince_ && now > lastTouch_ + whileLookingRound;
}

// Unfolded, it may lie over what is marked, unless that is a button beside it or of another screen.
void Guide::FoldMenuOver(const Waypoint& marked) {
  const bool isBesideMenu = marked.Control.starts_with("MetaHud_") || Menus().Count() > 1;
  if (const MetaHud* hud = FindBaseHud(); hud && !isBesideMenu) hud->FoldMenu();
}

// Until the player has seen it once. The flight to the map may have the camera now, or his finger, and what comes by
// on that flight may end below the HUD.
void Guide::TurnViewTo(const Step& next, double now) {
  nextTurn_ = now + betweenTurns;
  wasInView_ = Ways::BringIntoView(next.At) && now > calledSince_;
}

static bool LiesFelled() {
  const CharacterComponent* player = FindMainCharacter();
  return player && player->IsDead();
}

// A wait has nothing to touch, and so no place that he must see.
static Step WhereHeSeesIt(Step next) {
  if (next.IsAWait()) return Steps::ComeHome().Or(next);
  if (next.IsToDo()) next.At = Ways::ToViewFromAbove(next.At).Or(next.At);
  return next;
}

// Out of a screen that has nothing for the objective, unless that is only about to appear.
Step Guide::NextStep(const QuestInstance& quest, const Menu& top) {
  const Step next = itinerary->Next(quest);
  if (LiesFelled()) return {};
  const bool isWorldCovered = !top.KeepFtueGoDotVisible && !Menus().IsTopKey(UIManager::ActionHUD),
             isBelow = Tutorial().IsBelowAnotherMenu(next.At.Control);  // a panel of the map, which hides its marker
  if (!isWorldCovered && !isBelow) return WhereHeSeesIt(next);
  const Step out = Step::Go("close", top.MenuName, Ways::OutOfMenu());
  const double now = Engine::Time::UnscaledNow();
  if (!next.IsToDo() || !next.At) return HasObjective(quest) && now > lastUse_ + untilLeavingScreen ? out : Step();
  lastUse_ = now;
  // Also a panel over a building or a road. An item's menu is in front of all others.
  const bool isInWorld = !next.At.Object->GetAbove<Menu>() && !next.At.Object->GetAbove<ContextMenuInstance>();
  return isInWorld || isBelow ? out : next;
}

void Guide::Show(const Step& next) {
  const Waypoint& at = next.At;
  TellReason(next);
  if (!at.Control.empty()) return Tutorial().LeadTo(at.Control, at.Look);
  Tutorial().LeadTo(*at.Object, at.Object->Transform.Rotation() * at.Offset, at.Look);
  if (Ways::IsInLevel()) LayArrow();
}

// Where the marker sends him somewhere else than his quest. In a level he has his hands full. What he thinks hangs on
// him, as the globe turns below the view.
void Guide::TellReason(const Step& next) {
  constexpr float seconds = 7, height = 2.4f;
  Engine::GameObject* himself = next.Reason.empty() || Ways::IsInLevel() ? nullptr : Ways::Himself();
  if (!himself || !Menus().Top()->KeepFtueGoDotVisible) return;
  thought_ = himself->AddChild("Thought");
  thought_->Transform.SetPosition(himself->Transform.Position() + himself->Transform.Rotation() * Engine::up * height);
  Hub().TriggerSpeechBubble(*thought_, next.Reason, seconds, {0, 0, 0});
}

void Guide::LayArrow() {
  CharacterComponent* player = FindMainCharacter();
  const auto look = Engine::Catalogue::Find<Engine::Template>("ArrowGuidancePlayer");
  if (!player || !look) return;
  arrow_ = Engine::Instantiate(*look, &player->Object());
  arrow_->Transform.SetLocalPosition({0, 0.2f, 0});
  signpost_ = Engine::Scenes::Active().Add("Signpost");
  arrow_->Get<ArrowGuidance>()->currTarget = signpost_;
}

void Guide::Withdraw() {
  for (auto* part : {&arrow_, &signpost_, &thought_}) {
    if (const auto old = std::exchange(*part, nullptr)) Engine::Destroy(*old);
  }
  const Step old = std::exchange(shown_, {});
  if (!old.At) return;
  if (UIManager* hub = FindHub(); hub && old.IsAWait()) hub->RemoveSpeechBubble(*old.At.Object);
  if (TutorialManager* presenter = FindTutorial(); presenter && old.IsToDo()) presenter->Release();
}

}  // namespace Game
