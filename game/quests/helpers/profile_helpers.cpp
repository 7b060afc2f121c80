// What graphs read from the profile and write into it: the faction, items and encounters.
// Waiting: for graph authors.
#include <algorithm>

#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {
namespace {

// Nobody is asked, and nobody hears of it.
class SetFaction final : public Engine::ActionTask {
 public:
  // Each Field call ties a member to a string, and the two are written separately: renaming the
  // member leaves the string as it was, while editing the string changes the name the description
  // carries. The other classes here follow the same pattern.
  static void Describe(Engine::ClassDescription<SetFaction>& about) {
    about.Base<Engine::ActionTask>().Field<&SetFaction::FactionID>("FactionID");
  }

 private:
  // FactionID is a plain string, not a graph parameter, so it is read without Get(). An empty one
  // is written like any other value and replaces the faction the profile had.
  void OnExecute() override {
    Profile().Identity.FactionID = FactionID;
    EndAction();
  }

  std::string FactionID;
};

// Looks an item up by ID in the backpack or the stash and leaves a reference to it in the
// blackboard variable whose name the graph gives.
class GetItemInventoryByID final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GetItemInventoryByID>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GetItemInventoryByID::ItemID>("ItemID")
        .Field<&GetItemInventoryByID::NameItemIDInBlackboard>("NameItemIDInBlackboard");
  }

 private:
  // Both parameters must be filled. If either is empty, the task logs an error and touches no
  // variable. EndAction runs on both paths, so a bad setup doesn't keep the graph waiting here.
  void OnExecute() override {
    if (ItemID.Get().empty() || NameItemIDInBlackboard.Get().empty()) {
      Engine::Log::Error("GetItemInventoryByID: the item or the variable isn't named.");
    } else {
      const auto item = Profile().Inventories.GetItemInBackpackOrStashByID(ItemID.Get());
      // When nothing is found the variable is still written, with an empty reference, so it can't
      // go on showing an item from an earlier run.
      Blackboard().Set(NameItemIDInBlackboard.Get(), Engine::Ref(item.get()));
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> ItemID, NameItemIDInBlackboard;
};

// Fails without an item.
class UsableItemInstanceTask final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<UsableItemInstanceTask>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&UsableItemInstanceTask::ItemInstance>("ItemInstance")
        .Field<&UsableItemInstanceTask::Priority>("Priority")
        .Field<&UsableItemInstanceTask::IsMovable>("IsMovable");
  }

 private:
  // Both settings are written together. A node that fills in only Priority also sets IsMovable, to
  // its default of false, and one that fills in only IsMovable sets the priority to 0.
  void OnExecute() override {
    const auto item = ItemInstance.Get();
    if (!item) return EndAction(false);
    item->SetPriority(Priority.Get());
    item->SetIsMovable(IsMovable.Get());
    EndAction();
  }

  Engine::GraphParameter<Engine::Ref<UsableItemInstance>> ItemInstance;
  Engine::GraphParameter<int> Priority = 0;
  Engine::GraphParameter<bool> IsMovable = false;
};

// The first of that row that has a marker on the map.
class GetEncounterByID final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GetEncounterByID>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GetEncounterByID::EncounterID>("EncounterID")
        .Field<&GetEncounterByID::resultEncounterUIPlacement>("resultEncounterUIPlacement");
  }

 private:
  // UIPlacement is tested first, so an encounter without a marker is passed over even when its
  // EncounterID matches. If two entries share the ID and only the second has a marker, the second
  // is the result.
  void OnExecute() override {
    const auto found = std::ranges::find_if(Profile().Places.Encounters, [&](const auto& encounter) {
      return encounter->UIPlacement && encounter->EncounterID() == EncounterID.Get();
    });
    if (found != Profile().Places.Encounters.end()) {
      resultEncounterUIPlacement.Set(found->get());
    } else {
      // On a miss the result parameter isn't written and keeps what it held before.
      Engine::Log::Error("GetEncounterByID: the map shows no encounter \"{0}\".", EncounterID.Get());
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> EncounterID;
  // Holds the encounter itself, not its marker. BreakEncounterInstance takes the same type as
  // input and reads the marker out of it.
  Engine::GraphParameter<Engine::Ref<EncounterInstance>> resultEncounterUIPlacement;
};

// Puts what an encounter knows into variables.
class BreakEncounterInstance final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<BreakEncounterInstance>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&BreakEncounterInstance::inputEncounter>("inputEncounter")
        .Field<&BreakEncounterInstance::outputData>("outputData")
        .Field<&BreakEncounterInstance::outputUIPlacement>("outputUIPlacement")
        .Field<&BreakEncounterInstance::outputID>("outputID")
        .Field<&BreakEncounterInstance::outputEncounterID>("outputEncounterID")
        .Field<&BreakEncounterInstance::outputSceneToLoad>("outputSceneToLoad")
        .Field<&BreakEncounterInstance::outputRegionID>("outputRegionID");
  }

 private:
  // The action is ended ahead of the check, so the early return for a missing encounter leaves it
  // ended too. In that case none of the outputs is written and they keep their earlier values.
  void OnExecute() override {
    EndAction();
    const auto encounter = inputEncounter.Get();
    if (!encounter) return Engine::Log::Error("BreakEncounterInstance: there is no encounter.");
    outputData.Set(encounter->Data());
    outputUIPlacement.Set(encounter->UIPlacement);
    // ID and EncounterID() are two different values: GetEncounterByID searches by the second.
    outputID.Set(encounter->ID);
    outputEncounterID.Set(encounter->EncounterID());
    outputSceneToLoad.Set(encounter->SceneToLoad());
    outputRegionID.Set(encounter->RegionID);
  }

  Engine::GraphParameter<Engine::Ref<EncounterInstance>> inputEncounter;
  Engine::GraphParameter<Engine::Ref<EncounterData>> outputData;
  Engine::GraphParameter<Engine::Ref<Engine::GameObject>> outputUIPlacement;
  Engine::GraphParameter<std::string> outputID, outputEncounterID, outputSceneToLoad, outputRegionID;
};

// These objects are built during static initialisation, and each ties a class to its name string.
// A new task class needs its own line here.
const Engine::Described<SetFaction> setFactionClass("Game.SetFaction");
const Engine::Described<GetItemInventoryByID> getItemInventoryByIDClass("Game.GetItemInventoryByID");
const Engine::Described<UsableItemInstanceTask> usableItemInstanceTaskClass("Game.UsableItemInstanceTask");
const Engine::Described<GetEncounterByID> getEncounterByIDClass("Game.GetEncounterByID");
const Engine::Described<BreakEncounterInstance> breakEncounterInstanceClass("Game.BreakEncounterInstance");

}  // namespace
}  // namespace Game
