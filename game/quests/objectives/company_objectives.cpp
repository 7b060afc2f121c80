// Objectives that take other players.
#include "engine/reflect/description.h"
#include "game/core/events/multiplayer_coop_event_dispatcher.h"
#include "game/network/net_manager.h"
#include "game/network/social/net_groups.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/tasks/actor_filters.h"
#include "game/quests/tasks/requirement_dialogue.h"

namespace Game {
namespace {

// Players and wanderers who join the player's encounter. They are counted all at once, so a new run of the game begins
// at none.
class QuestObjectiveMultiplayerCoop final : public RequirementDialogue, public Event::IMultiplayerCoopEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveMultiplayerCoop>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveMultiplayerCoop::EncounterID>("EncounterID")
        .Field<&QuestObjectiveMultiplayerCoop::NumberOfPlayersJoining>("NumberOfPlayersJoining");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::MultiplayerCoop;
    record.AmountRequired = NumberOfPlayersJoining.Get();
  }
  void Listen() override { ListenTo<Event::MultiplayerCoopEventDispatcher>(*this); }
  // Who has joined doesn't matter, so the same player counts again if he is reported twice.
  void MultiplayerCoopEventHandler_OnPlayerJoin(PlayerComponent*) override {
    // Joins outside an encounter, or while the outing is marked as a generated default encounter,
    // are passed over.
    if (!Profile().Outing.HasEncounter() || Profile().Outing.IsGenerateDefaultEncounter) return;
    // The total grows only when the encounter fits, because && stops before the increment
    // otherwise. With 3 required, the first two joins raise progression_ to 1 and 2 in silence,
    // and the third calls Count(3).
    if (IsInEncounterOrNone(EncounterID.Get()) && ++progression_ >= NumberOfPlayersJoining.Get()) Count(progression_);
  }

  Engine::GraphParameter<std::string> EncounterID;
  Engine::GraphParameter<int> NumberOfPlayersJoining = 1;
  // Lives only in this object and is never written to the record.
  int progression_ = 0;
};

// It looks at the size of the player's group whenever somebody is added.
// Waiting: for graph authors.
class QuestObjectiveInviteGroup final : public RequirementDialogue {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveInviteGroup>& about) {
    about.Base<RequirementDialogue>().Field<&QuestObjectiveInviteGroup::NumberOfPlayerToInvite>(
        "NumberOfPlayerToInvite");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::InviteGroup;
    record.AmountRequired = NumberOfPlayerToInvite.Get();
  }
  void Listen() override {
    NetManager* net = FindNet();
    // Without a net manager nothing is subscribed, so no later addition is noticed by this run of
    // Listen.
    if (!net) return;
    // The callback keeps the bare net pointer, so the manager has to outlive the subscription.
    ListenTo(net->Groups.OnGroupMemberAdded, [this, net](const std::string&) {
      // Takes the size of the whole group, not the number of additions: with 3 required, growing
      // from 2 to 3 members calls Count(3). A group that is already large enough is noticed only
      // at the next addition.
      const int members = static_cast<int>(net->Groups.GetGroupMembers().size());
      if (members >= NumberOfPlayerToInvite.Get()) Count(members);
    });
  }

  Engine::GraphParameter<int> NumberOfPlayerToInvite = 1;
};

const Engine::Described<QuestObjectiveMultiplayerCoop> multiplayerCoopClass("Game.QuestObjectiveMultiplayerCoop");
const Engine::Described<QuestObjectiveInviteGroup> inviteGroupClass("Game.QuestObjectiveInviteGroup");

}  // namespace
}  // namespace Game
