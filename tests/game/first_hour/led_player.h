#pragma once

#include "app/play/targets.h"
#include "engine/base/random.h"
#include "engine/device/assets.h"
#include "engine/device/screen.h"
#include "engine/input/input_feed.h"
#include "engine/navigation/navigation.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/events/seen_controls.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/ui_binder_component.h"
#include "scripted_game.h"
#include "server/host/in_process_link.h"

namespace Game {

// A player who knows nothing: he reads what he is told, walks to the marker and touches what it sits on. So that luck
// plays no part he can't be hurt, and is lifted out when he is stuck for long. An error in the log fails his test.
class LedPlayer : public ScriptedGame, public Engine::Referable {
 protected:
  LedPlayer() { BeginRun(); }

  static QuestManager& Quests() { return *QuestManager::Instance(); }

  void FollowUntil(const std::function<bool()>& isReached) {
    for (int looks = 0; !isReached(); ++looks) {
      if (looks == patience) throw std::runtime_error("Lost at " + Whereabouts() + "\n" + App::Targets::List());
      if (SceneChanger().IsLoading()) AwaitArrival();
      DoTheObvious();
    }
  }
  void FollowUntilCompleted(const std::string& questID) {
    FollowUntil([&] { return Quests().GetQuest(questID)->IsCompleted(); });
  }

  // As far as the tap on the title.
  void EndAndStartAgain() {
    Engine::FrameLoop::SetPaused(true);
    const auto content = Engine::Assets::Folder();
    Engine::EndGame();
    Engine::Log::SetQuiet(true);
    Engine::Assets::SetFolder(content);
    Engine::SetServerLink(std::make_shared<Server::InProcessLink>(server_.Real()));
    BeginRun();
    Launch();
    Play("wait for TapToStart");
    AwaitArrival();
    Play("wait 1\ntap TapToStart\nwait while TapToStart");
    AwaitArrival();
  }

 private:
  static constexpr int patience = 400;       // looks at the screen, for one goal
  static constexpr size_t longestWalk = 60;  // steps; twice what the largest level takes

  void BeginRun() {
    Engine::Random::SeedNext(++runs_ *
                             1'000'000);  // with the same again, a run would repeat the last one's identifiers
    Engine::Random::Shared() = Engine::Random();
    HealthComponent::GodModePlayerInvulnerable() = true;
    Engine::Log::Written().Subscribe(*this, [](Engine::LogLevel level, const std::string& line) {
      EXPECT_NE(level, Engine::LogLevel::Error) << line;
    });
  }

  static Engine::GameObject* Marker() {
    Engine::GameObject* marker = TutorialManager::Instance() ? TutorialManager::Instance()->Marker() : nullptr;
    return marker && marker->IsActive() ? marker : nullptr;
  }
  static Engine::GameObject* MarkedObject() {
    const auto* binder = Marker() ? Marker()->Get<UiBinderComponent>() : nullptr;
    return binder ? binder->targetObject.Get() : nullptr;
  }
  static std::string TopMenu() { return UIManager::Instance() && Menus().Top() ? Menus().Top()->MenuName : ""; }
  static std::string Whereabouts() {
    const auto quest = Quests().UserTrackedQuest;
    const auto objective = quest ? quest->Objective() : nullptr;
    const Engine::GameObject* marked = MarkedObject() ? MarkedObject() : Marker() ? Marker()->Parent() : nullptr;
    return Engine::Format("{0} {1}, in {2}, marker on {3}", quest ? quest->QuestID : "",
                          objective ? objective->ObjectiveID + " " + objective->ProgressText() : "", TopMenu(),
                          marked ? marked->Name : "nothing");
  }

  void DoTheObvious() {
    if (App::Targets::IsShown("NameField")) {
      Play("wait 1\ntype Wren\nkey Return\nwait while NameField");
    } else if (TopMenu() == "HUD" && Ways::EnemyInReach()) {
      return Fight(*Ways::EnemyInReach());
    } else if (TopMenu() == "DialogMenu" || !Marker()) {
      if (!TapOnward()) ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::seconds(5));
    } else if (MarkedObject() && Ways::IsInLevel()) {
      return WalkTowards(MarkedObject()->Transform.Position());
    } else if (MarkedObject()) {
      Touch(Engine::Vector2(Marker()->Transform.Position()));
    } else if (const auto area = Engine::RectTransform::Of(*Marker()->Parent()).ScreenArea()) {
      Touch(area->At({0.5f, 0.5f}));
    }
    steps_ = 0;
    Play("wait 0.7");
  }

  void Fight(const ITargetable& enemy) {
    if (++blows_ % 6 == 0) return WalkTowards(enemy.Position());  // one that lasts so long may be out of reach
    Play("hold ShootButton 1");
  }

  void Touch(Engine::Vector2 point) {
    if (!Engine::Rect{{0, 0}, Engine::Screen::Size()}.Contains(point)) return;  // the camera is on its way
    Play(Engine::Format("hold {0:0},{1:0} 0.15", point.x, Engine::Screen::Size().y - point.y));
  }

  // Dialogues and popups have one way on, and need no marker.
  bool TapOnward() {
    if (TopMenu() == "MetaHud" || TopMenu() == "HUD") return false;
    const std::vector<Engine::SeenControl> seen = Engine::SeenControls();
    for (const char* name : {"DialogTap", "TapToSkip", "ConfirmButton", "ActionButton", "CollectButton",
                             "ContinueButton", "OkButton", "CloseButton"}) {
      for (const Engine::SeenControl& control : seen) {
        const auto point = control.Name == name ? Engine::CanTap(control) : std::nullopt;
        if (point) return Touch(*point), true;
      }
    }
    return false;
  }

  // A few steps with the keys, round what stands in the way.
  void WalkTowards(Engine::Vector3 goal) {
    const Engine::Vector3 here = FindMainCharacter()->Object().Transform.Position();
    const Engine::Vector3 end = Engine::Navigation::NearestPoint(goal, 3).value_or(goal);
    if (++steps_ % longestWalk == 0)
      return (void)FindMainCharacter()->TeleportCharacter(end);  // eight directions are clumsy
    if (steps_ % 6 == 0 && glm::distance(std::exchange(lastPlace_, here), here) < 0.8f) {  // he is stuck
      return Play(Engine::Format("key {0} 1", std::array{"D", "S", "A", "W"}[steps_ / 6 % 4]));
    }
    Engine::Vector3 next = goal;
    for (const Engine::Vector3 corner : Engine::Navigation::FindPath(here, end).Corners) {
      if (glm::distance(corner, here) < 0.4f) continue;
      next = corner;
      break;
    }
    const Engine::Vector3 right = Engine::Camera::Main()->Object().Transform.Rotation() * Engine::Vector3(1, 0, 0);
    const Engine::Vector3 way = next - here;
    const Engine::Vector2 onScreen(way.x * right.x + way.z * right.z, way.z * right.x - way.x * right.z);
    const float least = 0.38f * glm::length(onScreen);  // of eight directions the nearest
    std::vector<std::string> keys;
    if (std::abs(onScreen.x) >= least) keys.emplace_back(onScreen.x > 0 ? "D" : "A");
    if (std::abs(onScreen.y) >= least) keys.emplace_back(onScreen.y > 0 ? "W" : "S");
    if (glm::length(way) > 4) keys.emplace_back("LeftShift");
    Play(Engine::Format("key {0} {1:0.00}", Engine::Join(keys, "+"), std::clamp(glm::length(way) / 4, 0.2f, 1.0f)));
    if (glm::distance(here, goal) < 2.5f) Play("wait 0.5");  // for the marker to make up its mind
  }

  Engine::Vector3 lastPlace_{};
  size_t steps_ = 0, blows_ = 0;  // steps since he last did anything else
  uint64_t runs_ = 0;
};

}  // namespace Game
