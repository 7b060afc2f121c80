// What graphs show and say. Where there is no UI, they go on without it.
#include "engine/reflect/description.h"
#include "game/hud/base/meta_hud.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/quests/tasks/action_task_quest.h"
#include "game/tutorial/quest_notices.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {
namespace {

// Waiting: for graph authors.
class PlayUICommand final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<PlayUICommand>& about) {
    about.Base<Engine::ActionTask>().Field<&PlayUICommand::Command>("Command").Field<&PlayUICommand::parameters>(
        "parameters");
  }

 private:
  void OnExecute() override {
    // The command and its parameters are passed on unchanged; without a tutorial presenter the
    // node simply ends.
    if (auto* presenter = FindTutorial()) presenter->ExecuteUICommand(Command, parameters);
    EndAction();
  }

  // Plain members, not GraphParameters as in the other tasks here, so they are used without Get.
  std::string Command;
  std::vector<std::string> parameters;
};

// Over an object the text stands as it is; over a named character it is translated.
// Waiting: for graph authors.
class ChatBubble final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ChatBubble>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&ChatBubble::AI_Name>("AI_Name")
        .Field<&ChatBubble::stringID>("stringID")
        .Field<&ChatBubble::timeToWait>("timeToWait")
        .Field<&ChatBubble::gameObject>("gameObject")
        .Field<&ChatBubble::offset>("offset");
  }

 private:
  void OnExecute() override {
    UIManager* hub = FindHub();
    // The object wins when both an object and a name are given. With neither, or without a hub, no
    // bubble is shown.
    if (hub && gameObject.Get()) {
      hub->TriggerSpeechBubble(*gameObject.Get(), stringID.Get(), timeToWait.Get(), offset.Get());
    } else if (hub && !AI_Name.Get().empty()) {
      // The offset is used only over an object; here it has no effect.
      hub->TriggerSpeechBubble(AI_Name.Get(), stringID.Get(), timeToWait.Get());
    }
    // The node does not wait for the bubble: timeToWait is only handed to the hub.
    EndAction();
  }

  Engine::GraphParameter<std::string> AI_Name, stringID;
  Engine::GraphParameter<float> timeToWait = 0.0f;
  Engine::GraphParameter<Engine::Ref<Engine::GameObject>> gameObject;
  Engine::GraphParameter<Engine::Vector3> offset = Engine::Vector3{0, 0, 0};
};

// Waiting: for graph authors.
class StopChatBubble final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<StopChatBubble>& about) {
    about.Base<Engine::ActionTask>().Field<&StopChatBubble::playerName>("playerName");
  }

 private:
  void OnExecute() override {
    // The bubble is looked up by the name alone, so it has to be the one the bubble was shown
    // under.
    if (auto* hub = FindHub()) hub->RemoveSpeechBubble(playerName.Get());
    EndAction();
  }

  Engine::GraphParameter<std::string> playerName;
};

// Waits for its end. No objective remembers it, so it is shown in each run of the graph.
// Waiting: for graph authors.
class StartDialog final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<StartDialog>& about) {
    about.Base<Engine::ActionTask>().Field<&StartDialog::dialogID>("dialogID");
  }

 private:
  void OnExecute() override {
    UIManager* hub = FindHub();
    // Without a hub the callback below would never be called and the graph would stand still, so
    // the node ends here.
    if (!hub) return EndAction();
    hub->ChangeDialogInfo(false);
    // The callback may come after the graph has been torn down. It therefore holds a Ref that can
    // be tested, where a bare this could point to a task that is gone.
    hub->ShowDialog(dialogID.Get(), [task = Engine::Ref(this)] {
      if (task) task->EndAction();
    });
  }

  Engine::GraphParameter<std::string> dialogID;
};

// The quests of the headquarters' level.
// Waiting: for graph authors.
class ShowGrimoireInfoPanel final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ShowGrimoireInfoPanel>& about) { about.Base<Engine::ActionTask>(); }

 private:
  void OnExecute() override {
    // Both are needed: the hub for the menu stack, and the headquarters as the building to show.
    // If one is missing, the node ends without a popup.
    if (FindHub() && Profile().Homebase.HQ) {
      Menus().Push(UIManager::GrimoireBuildingInfoPopup, BuildingInfoParams{{}, Profile().Homebase.HQ});
    }
    EndAction();
  }
};

// Passes the start or end of a quest to the HUDs on the menu stack. The task knows them only by
// IQuestNotices, so a further HUD needs no change here, only that interface.
class ShowQuestNotification final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<ShowQuestNotification>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&ShowQuestNotification::QuestID>("QuestID")
        .Field<&ShowQuestNotification::Completed>("Completed");
  }

 private:
  void OnExecute() override {
    // The quest is looked up first and then tested along with the hub, so an unknown ID shows
    // nothing and Menus() is not used without a hub.
    if (const auto quest = FindQuest(QuestID.Get()); quest && FindHub()) {
      // There may be several such HUDs, or none; each one found is told.
      for (auto* hud : Menus().Object().GetAllBelow<IQuestNotices>(Engine::GameObject::Which::All)) {
        hud->ShowQuestNotification(quest, Completed.Get());
      }
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> QuestID;
  Engine::GraphParameter<bool> Completed = false;
};

// Opens a feature to the player, once. The HUD of the base shows it at once, if that is there.
template <bool SavedQuests::* CanAccess, void (MetaHud::*Unlock)()>
class UnlockFeature final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<UnlockFeature>& about) { about.template Base<Engine::ActionTask>(); }

 private:
  void OnExecute() override {
    // Ended first, so that the early return below also lets the graph go on.
    EndAction();
    // The exchange sets the flag and returns its old value. On the first run that is false and the
    // code goes on; on a later run it is true, so the profile is not marked again and the HUD's
    // unlock is not repeated.
    if (std::exchange(Profile().Quests.*CanAccess, true)) return;
    // Only reached when the flag has really changed.
    Profile().MarkProfileAsChanged();
    // Unlock is a pointer to a member function, hence the brackets around hud->*Unlock. Without a
    // base HUD the flag in the profile is still set.
    if (MetaHud* hud = FindBaseHud()) (hud->*Unlock)();
  }
};
using UnlockNews = UnlockFeature<&SavedQuests::CanAccessNews, &MetaHud::UnlockNews>;
using UnlockSeasons = UnlockFeature<&SavedQuests::CanAccessSeason, &MetaHud::UnlockSeasons>;

// Each use of the template with other arguments is a class of its own, so each needs its own line
// and name here. A further feature takes a flag in SavedQuests, a method of MetaHud, an alias and
// such a line.
const Engine::Described<UnlockNews> unlockNewsClass("Game.UnlockNews");
const Engine::Described<UnlockSeasons> unlockSeasonsClass("Game.UnlockSeasons");
const Engine::Described<ShowQuestNotification> showQuestNotificationClass("Game.ShowQuestNotification");
const Engine::Described<PlayUICommand> playUICommandClass("Game.PlayUICommand");
const Engine::Described<ChatBubble> chatBubbleClass("Game.ChatBubble");
const Engine::Described<StopChatBubble> stopChatBubbleClass("Game.StopChatBubble");
const Engine::Described<StartDialog> startDialogClass("Game.StartDialog");
const Engine::Described<ShowGrimoireInfoPanel> showGrimoireInfoPanelClass("Game.ShowGrimoireInfoPanel");

}  // namespace
}  // namespace Game
