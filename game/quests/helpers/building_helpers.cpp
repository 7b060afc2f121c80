// What graphs do to the player's buildings.
// Waiting: for graph authors.
#include "engine/graph/graph_parameter.h"
#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/core/events/home_world_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/building_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/helpers/raise_building.h"

namespace Game {
namespace {

using BuildingVariable = Engine::Ref<HomebaseItemInstance>;

// Puts up a building of the given sub-category and level, and hands it to the graph.
class AddBuilding final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<AddBuilding>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&AddBuilding::buildingName>("buildingName")
        .Field<&AddBuilding::level>("level")
        .Field<&AddBuilding::x>("x")
        .Field<&AddBuilding::y>("y")
        .Field<&AddBuilding::rotation>("rotation")
        .Field<&AddBuilding::ignoreBasicValidation>("ignoreBasicValidation")
        .Field<&AddBuilding::resultBuilding>("resultBuilding");
  }

 private:
  // The work goes on after this returns. The action counts as running until Build calls EndAction,
  // so each way through Build has to reach that call.
  void OnExecute() override { MoreAsync::FireAndForgetTask(Build()); }

  Engine::Task<> Build() {
    if (const HomebaseItemData* record =
            MetaData().Buildings.GetBuildingBySubCategory(buildingName.Get(), level.Get())) {
      const auto building =
          co_await RaiseBuilding(record, {x.Get(), y.Get()}, rotation.Get(), ignoreBasicValidation.Get());
      // Set before the action ends, so that what follows in the graph finds the building.
      resultBuilding.Set(building.get());
    } else {
      // The variable keeps its old value here, and the action ends as it does after a success; the
      // graph learns of the mistake only through the log.
      Engine::Log::Error("AddBuilding: there is no \"{0}\" of level {1}.", buildingName.Get(), level.Get());
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> buildingName;  // its sub-category
  Engine::GraphParameter<int> level = 1, rotation = 0;
  Engine::GraphParameter<float> x = 0.0f, y = 0.0f;
  Engine::GraphParameter<bool> ignoreBasicValidation = false;
  Engine::GraphParameter<BuildingVariable> resultBuilding;
};

// Takes a single building, a list, or both together.
class RemoveBuilding final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<RemoveBuilding>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&RemoveBuilding::building>("building")
        .Field<&RemoveBuilding::buildingList>("buildingList");
  }

 private:
  void OnExecute() override {
    // A copy, so adding the single building doesn't change the graph's own list.
    std::vector<BuildingVariable> doomed = buildingList.Get();
    if (building.Get()) doomed.push_back(building.Get());
    // Only a message: the loop then has nothing to do, and the action ends normally.
    if (doomed.empty()) Engine::Log::Error("RemoveBuilding: no building is given.");
    for (const BuildingVariable& one : doomed) {
      // Empty entries in the list are passed over. The shared pointer made here keeps the instance
      // alive until Remove is done with it.
      if (one) Remove(one->shared_from_this());
    }
    EndAction();
  }

  // A building that stands in the scene is taken down by the placement that holds it. One without
  // an object, or with an object that no placement holds, is only struck from the profile.
  static void Remove(const Building& instance) {
    BuildingComponent* object = BuildingComponent::Of(instance.get());
    for (auto* placement : Engine::Scenes::FindAll<BuildingPlacementComponent>(Engine::GameObject::Which::All)) {
      // The return matters: DestroyBuilding has dealt with the building, and the lines below are
      // for those that no placement knows.
      if (object && std::ranges::count(placement->Buildings(), object) > 0) return placement->DestroyBuilding(*object);
    }
    // The instance must not be a reference to an element of this very list, as std::erase moves
    // elements while it still compares with it. The caller passes a pointer of its own.
    std::erase(Profile().Homebase.Buildings, instance);
    Profile().MarkProfileAsChanged();
  }

  Engine::GraphParameter<BuildingVariable> building;
  Engine::GraphParameter<std::vector<BuildingVariable>> buildingList;
};

// Waits until the player sees the base. Fails without such a building, or such a level.
class AutoUpgradeAndRevealBuilding final : public Engine::ActionTask, public Event::IHomeWorldEventHandler {
 public:
  static void Describe(Engine::ClassDescription<AutoUpgradeAndRevealBuilding>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&AutoUpgradeAndRevealBuilding::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&AutoUpgradeAndRevealBuilding::Level>("Level");
  }

 private:
  void OnExecute() override {
    const auto* base = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
    // If the player is at the base the upgrade happens at once; otherwise the action stays open
    // and the event brings it to Upgrade later.
    base && base->IsHomebase() ? Upgrade() : Event::HomeWorldEventDispatcher::Register(*this);
  }
  // A graph that is stopped while it waits must not be called by the event any more.
  void OnStop() override { Event::HomeWorldEventDispatcher::Unregister(*this); }
  void HomeWorldEventHandler_OnEnterHomebase() override { Upgrade(); }

  void Upgrade() {
    // Unregisters first, so that coming home a second time doesn't upgrade again. When OnExecute
    // calls Upgrade directly nothing has been registered, and Unregister is called all the same.
    OnStop();
    const auto found = std::ranges::find_if(Profile().Homebase.Buildings, [&](const auto& building) {
      // Upper and lower case don't matter here, unlike in GetBuildingsByID.
      return Engine::ToLower(IDOf(building->SubCategory())) == Engine::ToLower(BuildingSubCategoryID.Get());
    });
    if (found == Profile().Homebase.Buildings.end()) return EndAction(false);
    // A shared pointer of its own, which stays good even if the calls below change the list that
    // the iterator points into.
    const Building building = *found;
    // With the building at level 3 this writes 4 into the parameter. If the action runs again it
    // asks for 4 once more, not for 5.
    if (Level.Get() < 0) Level.Set(building->Level() + 1);
    HomebaseItemData* record = MetaData().Buildings.GetBuildingBySubCategory(building->SubCategory(), Level.Get());
    // Checked before anything is changed, so a level that doesn't exist leaves the building as it
    // was, not even revealed.
    if (!record) return EndAction(false);
    // A building that is revealed already goes straight to the upgrade.
    if (!building->Revealed()) Profile().Construction.ApplyRevealBuilding(building);
    Profile().Construction.Force_UpgradeBuilding(building, /*instant=*/true, record);
    EndAction();
  }

  Engine::GraphParameter<std::string> BuildingSubCategoryID;
  Engine::GraphParameter<int> Level = -1;  // the next one, and from then on that
};

// Empties the production of the first building found of a sub-category.
class CollectProducedResources final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<CollectProducedResources>& about) {
    about.Base<Engine::ActionTask>().Field<&CollectProducedResources::buildingSubCategory>("buildingSubCategory");
  }

 private:
  void OnExecute() override {
    const auto building = Profile().Homebase.GetFirstFacilityOfSubCategory(std::string_view(buildingSubCategory.Get()));
    // No such building, or one that produces nothing, is no error: the action ends the same way in
    // each case.
    if (ResourceList collected; building && building->ProductionResourcesInstance()) {
      building->ProductionResourcesInstance()->CollectAvailableResources(collected);
    }
    EndAction();
  }

  Engine::GraphParameter<std::string> buildingSubCategory;
};

// Writes the object of the first building of a sub-category into a blackboard variable whose name
// the graph chooses.
class GetBuildingGameObject final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GetBuildingGameObject>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GetBuildingGameObject::NamePropertyInBlackboard>("NamePropertyInBlackboard")
        .Field<&GetBuildingGameObject::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&GetBuildingGameObject::IsSetTranform>("IsSetTranform");
  }

 private:
  void OnExecute() override {
    // Ended up front, so that the early return below can't leave the action running. The rest of
    // the function is still carried out.
    EndAction();
    const std::string variable = NamePropertyInBlackboard.Get(), subCategory = BuildingSubCategoryID.Get();
    if (variable.empty() || subCategory.empty()) {
      return Engine::Log::Error("GetBuildingGameObject: the building or the variable isn't named.");
    }
    const Engine::Ref object(Profile().Homebase.GetFirstFacilityOfSubCategoryGameObject(std::string_view(subCategory)));
    Blackboard().Set(variable, object);
    // With the variable "Hut" the same object is also stored as "HutTransform".
    if (IsSetTranform.Get()) Blackboard().Set(variable + "Transform", object);  // an object stands for its place
  }

  Engine::GraphParameter<std::string> NamePropertyInBlackboard, BuildingSubCategoryID;
  Engine::GraphParameter<bool> IsSetTranform = false;
};

// All of a sub-category.
class GetBuildingsByID final : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<GetBuildingsByID>& about) {
    about.Base<Engine::ActionTask>()
        .Field<&GetBuildingsByID::buildingID>("buildingID")
        .Field<&GetBuildingsByID::VariableSet>("VariableSet");
  }

 private:
  void OnExecute() override {
    // As above, ending first covers the early return. With no name given, VariableSet keeps what
    // it had.
    EndAction();
    if (buildingID.Get().empty()) return Engine::Log::Error("GetBuildingsByID: the building isn't named.");
    std::vector<BuildingVariable> found;
    for (const auto& building : Profile().Homebase.Buildings) {
      // The comparison is exact, so the case of the letters counts.
      if (IDOf(building->SubCategory()) == buildingID.Get()) found.emplace_back(building.get());
    }
    // Replaces the whole list; if nothing matches, the graph gets an empty one and not the result
    // of an earlier run.
    VariableSet.Set(std::move(found));
  }

  Engine::GraphParameter<std::string> buildingID;
  Engine::GraphParameter<std::vector<BuildingVariable>> VariableSet;
};

// The classes are hidden in the unnamed namespace, and these constants make them known under their
// string names. The strings don't follow when a class is renamed.
const Engine::Described<AddBuilding> addBuildingClass("Game.AddBuilding");
const Engine::Described<RemoveBuilding> removeBuildingClass("Game.RemoveBuilding");
const Engine::Described<AutoUpgradeAndRevealBuilding> autoUpgradeClass("Game.AutoUpgradeAndRevealBuilding");
const Engine::Described<CollectProducedResources> collectProducedResourcesClass("Game.CollectProducedResources");
const Engine::Described<GetBuildingGameObject> getBuildingGameObjectClass("Game.GetBuildingGameObject");
const Engine::Described<GetBuildingsByID> getBuildingsByIDClass("Game.GetBuildingsByID");

}  // namespace
}  // namespace Game
