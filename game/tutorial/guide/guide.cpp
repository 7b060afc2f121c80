#include "game/tutorial/guide/guide.h"

#include "engine/assets/catalogue.h"
#include "engine/base/find.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/async/more_async.h"
#include "game/core/events/menu_event_dispatcher.h"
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
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

static constexpr float secondsBetweenLooks = 0.3f;  // longer than the presenter takes to show a marker
static constexpr int looksBetweenTurns = 7, looksUntilViewRests = 10 * looksBetweenTurns;
static constexpr int looksBetweenWords = 30, looksUntilLeaving = 3;

static bool HasObjective(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  return objective && objective->IsStarted();
}

// In a bubble, as a marker would ask for a touch. What is soon over needs no words.
static void TellOfWait(const Waypoint& wait) {
  constexpr double worthAWord = 45;
  constexpr float seconds = 7;
  const double left = Engine::TotalSeconds(wait.Until->End - ServerClock::GetServerTime());
  if (left < worthAWord) return;
  const std::string time = StringUtilities::GetShortCountdown(left);
  const std::string words = wait.Until->IsCountedDown
                                ? LocalizationManager::Localize("UI_Txt_Bubble_ThisFirst")
                                : LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_EnoughIn", time);
  Hub().TriggerSpeechBubble(*wait.Object, words, seconds, {0, 0, 0});
}

void Guide::OnStarted() {
  MoreAsync::FireAndForgetTask(Lead());
}

Engine::Task<> Guide::Lead() {
  while (true) {
    co_await Engine::Seconds{secondsBetweenLooks};
    Look();
  }
}

std::shared_ptr<QuestInstance> Guide::TrackedQuest() {
  if (!FindTutorial() || !FindQuests() || !Quests().IsReady() || SceneChanger().IsLoading()) return nullptr;
  return Engine::FirstOrNone(Profile().Quests.Grimoire, &QuestInstance::IsTracked);
}

void Guide::Look() {
  const auto quest = TrackedQuest();
  if (quest && std::exchange(led_, quest->QuestID) != quest->QuestID) errand_ = {};
  Menu* top = quest ? Menus().Top() : nullptr;
  if (std::exchange(seenMenu_, top).Get() != top && top) {
    looksAtNothing_ = 0;
    TurnToWantedRow(*quest, *top);
  }
  const Waypoint next = top ? NextWaypoint(*quest, *top) : Waypoint();
  const bool isNew = next != shown_;
  if (isNew || (next && !Tutorial().Marker())) {
    Withdraw();
    shown_ = next;
    if (next) Show(next);
  }
  if (signpost_ && next) signpost_->Transform.SetPosition(Ways::NextStepTo(*next.Object));
  looksAtShown_ = isNew ? 0 : looksAtShown_ + 1;
  if (next.IsAWait() && looksAtShown_ % looksBetweenWords == 0) TellOfWait(next);
  if (next.Object) TurnViewTo(next);
}

// Until the player has seen it once. The flight to the map may have the camera now, or his finger, and what comes by
// on that flight may end below the HUD.
void Guide::TurnViewTo(const Waypoint& next) {
  if (looksAtShown_ == 0) wasInView_ = false;
  if (wasInView_ || looksAtShown_ > looksUntilViewRests || looksAtShown_ % looksBetweenTurns != 0) return;
  wasInView_ = Ways::BringIntoView(next) && looksAtShown_ > 0;
}

// In a long list it may lie out of sight. Only when the screen opens: the player is free to look at the others.
void Guide::TurnToWantedRow(const QuestInstance& quest, const Menu& menu) const {
  if (errand_.WantedRow().starts_with(menu.MenuName + "_")) return RedirectionManager::Goto(errand_.WantedRow());
  if (!HasObjective(quest)) return;
  const auto objective = quest.Objective();
  if (!objective->Redirection.starts_with(menu.MenuName + "_")) return;
  const EObjectiveType type = objective->ObjectiveType;
  if (type == EObjectiveType::ConstructBuilding || type == EObjectiveType::CraftItem) {
    RedirectionManager::Goto(objective->Redirection);
  }
}

// Out of a screen that has nothing for the objective, unless that is only about to appear.
Waypoint Guide::NextWaypoint(const QuestInstance& quest, const Menu& top) {
  const Waypoint next = errand_.Beside(quest);
  const bool isWorldCovered = !top.KeepFtueGoDotVisible && !Menus().IsTopKey(UIManager::ActionHUD);
  if (!isWorldCovered) return next.IsAWait() ? Ways::Home().Or(next) : next;
  if (!next) return HasObjective(quest) && ++looksAtNothing_ > looksUntilLeaving ? Ways::OutOfMenu() : Waypoint();
  // Also a panel over a building or a road. An item's menu is in front of all others.
  const bool isInWorld = !next.Object->GetAbove<Menu>() && !next.Object->GetAbove<ContextMenuInstance>();
  return isInWorld ? Ways::OutOfMenu() : next;
}

void Guide::Show(const Waypoint& next) {
  using Event::MenuEventDispatcher;
  TellReason(next);
  // Unfolded, the menu may lie over what is marked, unless that is a button beside it or of another screen.
  const bool isBesideMenu = next.Control.starts_with("MetaHud_") || Menus().Count() > 1;
  if (const MetaHud* hud = FindBaseHud(); hud && !isBesideMenu) hud->FoldMenu();
  if (!next.Control.empty()) {
    return MenuEventDispatcher::RaiseHighlightUI(next.Control, {}, next.Look, HighlightAnchorType::TopRight);
  }
  const Engine::Vector3 up = next.Object->Transform.Rotation() * Engine::Vector3(0, next.Height, 0);
  MenuEventDispatcher::RaiseHighlightGameObject(next.Object.Get(), up, next.Look);
  if (Ways::IsInLevel()) LayArrow();
}

// Where the marker sends him somewhere else than his quest. In a level he has his hands full. What he thinks hangs on
// him, as the globe turns below the view.
void Guide::TellReason(const Waypoint& next) {
  constexpr float seconds = 7, height = 2.4f;
  Engine::GameObject* himself = next.Reason.empty() || Ways::IsInLevel() ? nullptr : Ways::Himself();
  if (!himself || !Menus().Top()->KeepFtueGoDotVisible) return;
  thought_ = himself->AddChild("Thought");
  thought_->Transform.SetPosition(himself->Transform.Position() +
                                  himself->Transform.Rotation() * Engine::up * height);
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
  const Waypoint old = std::exchange(shown_, {});
  if (UIManager* hub = FindHub(); hub && old.IsAWait()) hub->RemoveSpeechBubble(*old.Object);
  if (old == Waypoint() || old.Until) return;
  Event::MenuEventDispatcher::RaiseClearHighlight();
  Event::MenuEventDispatcher::RaiseClearHighlightGameObject(nullptr);
}

}  // namespace Game
