// Objectives about the buildings of the base, and the waits for their work.
#include "engine/reflect/description.h"
#include "game/core/events/menu_event_dispatcher.h"
#include "game/core/events/timer_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/timer_type.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/building_tables.h"
#include "game/homebase/buildings/building_options.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/quests/helpers/raise_building.h"
#include "game/quests/tasks/item_objective.h"

namespace Game {
namespace {

// Common ground of the building objectives: it subscribes them to the building events and offers
// null-proof matching. Derived classes override the handlers for the events they count.
class BuildingObjective : public HighlightingObjective, public Event::IBuildingEventHandler {
 public:
  static void Describe(Engine::ClassDescription<BuildingObjective>& about) { about.Base<HighlightingObjective>(); }

 protected:
  // A derived class that overrides this to hear more events has to call it as well, or the
  // building events stop coming.
  void Listen() override { ListenTo<Event::BuildingEventDispatcher>(*this); }

  // The building is tested before its data is read, so an event or a list entry without a building
  // simply doesn't match.
  static bool Is(const Building& building, const ItemFilter& wanted) {
    return building && wanted.Matches(building->Data());
  }
  // The filter's parts are category, subcategory and building ID, in that order. Only the middle
  // one is filled here.
  static bool IsOf(const Building& building, const std::string& subCategoryID) {
    return Is(building, {{}, subCategoryID, {}});
  }
};

// Its count is all that the player has of the kind, also what he built before.
class QuestObjectiveConstructBuilding final : public BuildingObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveConstructBuilding>& about) {
    about.Base<BuildingObjective>()
        .Field<&QuestObjectiveConstructBuilding::BuildingCategoryID>("BuildingCategoryID")
        .Field<&QuestObjectiveConstructBuilding::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveConstructBuilding::TotalBuildingRequired>("TotalBuildingRequired")
        .Field<&QuestObjectiveConstructBuilding::RedirectionbuttonTextID>("RedirectionbuttonTextID")
        .Field<&QuestObjectiveConstructBuilding::CheckIfBuildingAlreadyBeenBuilt>("CheckIfBuildingAlreadyBeenBuilt")
        .Field<&QuestObjectiveConstructBuilding::HighlightConstructButton>("HighlightConstructButton");
  }

 private:
  ItemFilter Wanted() const { return {BuildingCategoryID.Get(), BuildingSubCategoryID.Get(), {}}; }
  // The redirection is written only when no category is set. With an empty category and the
  // subcategory "Walls" it becomes "BuildingMenu_Walls"; with a category the record keeps the
  // redirection it came with.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::ConstructBuilding;
    record.AmountRequired = TotalBuildingRequired.Get();
    record.ObjectiveKeyWordID = Wanted().Keywords();
    if (BuildingCategoryID.Get().empty()) record.Redirection = "BuildingMenu_" + BuildingSubCategoryID.Get();
    record.RedirectionButtonTextID = RedirectionbuttonTextID.Get();
  }

  // The flag decides only whether buildings are counted at the start. Suppose three are required,
  // two are standing and the flag is off: nothing is counted at first, but when the third is built
  // the recount finds all three.
  void CountWhatIsThere() override {
    if (CheckIfBuildingAlreadyBeenBuilt.Get()) CheckForCompletion();
  }
  // The new building only triggers the count and isn't added by itself. It has to match the filter
  // as the graph filled it in, while the recount uses the Widest() form.
  void BuildingEventHandler_OnConstructBuilding(Building building) override {
    if (Is(building, Wanted())) CheckForCompletion();
  }
  // Counts afresh from the profile's list each time and hands over the total, not a step of one. A
  // repeated event therefore passes the same number again instead of adding to it. An empty filter
  // counts no building, so its total is 0.
  void CheckForCompletion() {
    const ItemFilter counted = Wanted().Widest();
    const auto counts = [&](const Building& building) { return !counted.IsEmpty() && Is(building, counted); };
    CountUpTo(static_cast<int>(std::ranges::count_if(Profile().Homebase.Buildings, counts)));
  }

  // The marker needs a subcategory. An objective that names only a category shows none, even with
  // the highlight switched on.
  void ShowHighlight() override {
    if (!HighlightConstructButton.Get() || BuildingSubCategoryID.Get().empty()) return;
    PointAt("BuildingMenu_UpgradeButton", BuildingSubCategoryID.Get());
  }
  // The subcategory decides when both IDs are filled, and the category is used only without one.
  // Each call raises at most one building, in the first empty slot and without rotation. If the
  // tables have no such record, nothing is raised.
  Engine::Task<> StandInForPlayer() override {
    const ItemFilter wanted = Wanted();
    const HomebaseItemData* record = wanted.SubCategoryID.empty()
                                         ? MetaData().Buildings.GetBuildingByCategory(wanted.CategoryID, 1)
                                         : MetaData().Buildings.GetBuildingBySubCategory(wanted.SubCategoryID, 1);
    if (record) {
      co_await RaiseBuilding(record, Profile().Homebase.GetFirstEmptyBuildingSlot(), 0, /*ignoreBasicValidation=*/true);
    }
  }

  Engine::GraphParameter<std::string> BuildingCategoryID, BuildingSubCategoryID;
  Engine::GraphParameter<std::string> RedirectionbuttonTextID = "Go to Building menu";
  Engine::GraphParameter<int> TotalBuildingRequired = 1;
  Engine::GraphParameter<bool> CheckIfBuildingAlreadyBeenBuilt = true, HighlightConstructButton = false;
};

// It is met when the upgrade begins. Its amount is the level.
class QuestObjectiveBuildingAtLevel final : public BuildingObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveBuildingAtLevel>& about) {
    about.Base<BuildingObjective>()
        .Field<&QuestObjectiveBuildingAtLevel::BuildingSubCategory>("BuildingSubCategory")
        .Field<&QuestObjectiveBuildingAtLevel::LevelRequired>("LevelRequired")
        .Field<&QuestObjectiveBuildingAtLevel::CheckIfBuildingAlreadyBeenUpgraded>("CheckIfBuildingAlreadyBeenUpgraded")
        .Field<&QuestObjectiveBuildingAtLevel::RedirectionbuttonTextID>("RedirectionbuttonTextID")
        .Field<&QuestObjectiveBuildingAtLevel::HighlightUpgradeButton>("HighlightUpgradeButton");
  }

 private:
  // The required level doubles as the amount. With LevelRequired 3 the record asks for 3, and
  // CountIfHighEnough passes 3 in one go, so a building at level 2 shows no partial progress.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::BuildingAtLevel;
    record.AmountRequired = LevelRequired.Get();
    record.ObjectiveKeyWordID = {BuildingSubCategory.Get()};
    record.Redirection = "UpgradeMenu_" + BuildingSubCategory.Get();
    record.RedirectionButtonTextID = RedirectionbuttonTextID.Get();
  }

  void CountWhatIsThere() override {
    if (!CheckIfBuildingAlreadyBeenUpgraded.Get()) return;
    // Runs over a copy of the list, so that a change to the buildings set off by the counting
    // can't invalidate the loop. Several buildings that are high enough don't add up, as each
    // passes the same number to CountUpTo.
    for (const Building& building : std::vector(Profile().Homebase.Buildings)) CountIfHighEnough(building);
  }
  void BuildingEventHandler_OnUpgradeBuilding(Building building) override { CountIfHighEnough(building); }
  // A building may already have the level when it is revealed, with no upgrade to report it, so
  // this event gets the same check.
  void BuildingEventHandler_OnRevealBuilding(Building building) override { CountIfHighEnough(building); }
  // Passes the required level and not the building's own: with 3 required, a building at level 5
  // still gives 3. A missing building or one of another subcategory is ignored.
  void CountIfHighEnough(const Building& building) {
    if (!building || IDOf(building->SubCategory()) != BuildingSubCategory.Get()) return;
    if (building->Level() >= LevelRequired.Get()) CountUpTo(LevelRequired.Get());
  }

  void ShowHighlight() override {
    const std::string subCategory = BuildingSubCategory.Get();
    if (HighlightUpgradeButton.Get()) PointAt("UpgradeMenu_" + subCategory + "_UpgradeButton", subCategory);
  }
  // Looks for a building with the level just under the goal and upgrades it once, instantly. For a
  // goal of 3 it asks with 2. The max keeps the level from going negative: goals of 1 and 0 both
  // ask with 0. If there is no such building, nothing happens.
  Engine::Task<> StandInForPlayer() override {
    const std::string subCategory = BuildingSubCategory.Get();
    const Building below = Profile().Homebase.GetFirstFacilityOfSubCategory(std::string_view(subCategory),
                                                                            std::max(0, LevelRequired.Get() - 1));
    if (below) Profile().Construction.Force_UpgradeBuilding(below, /*instant=*/true);
    // Nothing is awaited in this body, so this statement is what makes it a coroutine and gives
    // the caller its task.
    co_return;
  }

  Engine::GraphParameter<std::string> BuildingSubCategory, RedirectionbuttonTextID = "Go to upgrade menu";
  Engine::GraphParameter<int> LevelRequired = 1;
  Engine::GraphParameter<bool> CheckIfBuildingAlreadyBeenUpgraded = true, HighlightUpgradeButton = false;
};

// Met when a matching building is revealed. The filter can name a category, a subcategory and a
// single building.
class QuestObjectiveRevealBuilding final : public BuildingObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveRevealBuilding>& about) {
    about.Base<BuildingObjective>()
        .Field<&QuestObjectiveRevealBuilding::BuildingCategoryID>("BuildingCategoryID")
        .Field<&QuestObjectiveRevealBuilding::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveRevealBuilding::BuildingID>("BuildingID")
        .Field<&QuestObjectiveRevealBuilding::CheckIfBuildingAlreadyBeenRevealed>("CheckIfBuildingAlreadyBeenRevealed");
  }

 private:
  ItemFilter Wanted() const { return {BuildingCategoryID.Get(), BuildingSubCategoryID.Get(), BuildingID.Get()}; }
  // No amount is written, so the record keeps the one it came with.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::RevealBuilding;
    record.ObjectiveKeyWordID = Wanted().Keywords();
  }
  Building FirstWanted(bool isRevealed) const {
    const ItemFilter wanted = Wanted().Narrowest();
    for (const Building& building : Profile().Homebase.Buildings) {
      if (!wanted.IsEmpty() && Is(building, wanted) && building->Revealed() == isRevealed) return building;
    }
    return nullptr;
  }

  // Counts once however many revealed buildings match, because the search stops at the first.
  void CountWhatIsThere() override {
    if (CheckIfBuildingAlreadyBeenRevealed.Get() && FirstWanted(/*isRevealed=*/true)) Count();
  }
  // Tests the event's building against the filter as filled in, not the narrowed one that
  // FirstWanted uses.
  void BuildingEventHandler_OnRevealBuilding(Building building) override {
    if (Is(building, Wanted())) Count();
  }
  // With no hidden building left to reveal, this finishes without doing anything.
  Engine::Task<> StandInForPlayer() override {
    const Building hidden = FirstWanted(/*isRevealed=*/false);
    if (hidden) co_await Profile().Construction.RevealBuildingTask(Profile().CancellationToken(), hidden);
  }

  Engine::GraphParameter<std::string> BuildingCategoryID, BuildingSubCategoryID, BuildingID;
  Engine::GraphParameter<bool> CheckIfBuildingAlreadyBeenRevealed = true;
};

// A tap on the building.
// Waiting: for graph authors.
class QuestObjectiveBuildingSelected final : public BuildingObjective {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveBuildingSelected>& about) {
    about.Base<BuildingObjective>()
        .Field<&QuestObjectiveBuildingSelected::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveBuildingSelected::HighlightBuilding>("HighlightBuilding");
  }

 private:
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::RevealBuilding;  // selections have no type of their own
    record.ObjectiveKeyWordID = {BuildingSubCategoryID.Get()};
  }
  // Only the subcategory is compared, so a tap on any building of that kind counts.
  void BuildingEventHandler_OnBuildingSelected(Building building) override {
    if (IsOf(building, BuildingSubCategoryID.Get())) Count();
  }
  // Points at the building's object in the scene, not at a menu button. If no object is found, the
  // warning names the quest and the class, and the objective goes on without a marker.
  void ShowHighlight() override {
    if (!HighlightBuilding.Get()) return;
    const std::string subCategory = BuildingSubCategoryID.Get();
    if (auto* object = Profile().Homebase.GetFirstFacilityOfSubCategoryGameObject(std::string_view(subCategory))) {
      return PointAtObject(*object);
    }
    Engine::Log::Warning("QuestID:[{0}] [{1}] - building or buildingObject not found !", Quest().QuestID, ClassName());
  }

  Engine::GraphParameter<std::string> BuildingSubCategoryID;
  Engine::GraphParameter<bool> HighlightBuilding = false;
};

// A tap on a button of the building's panel.
// Waiting: for graph authors.
class QuestObjectiveBuildingOptions final : public BuildingObjective, public Event::IMenuEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveBuildingOptions>& about) {
    about.Base<BuildingObjective>()
        .Field<&QuestObjectiveBuildingOptions::BuildingOptionTarget>("BuildingOptionTarget")
        .Field<&QuestObjectiveBuildingOptions::BuildingSubCategoryID>("BuildingSubCategoryID")
        .Field<&QuestObjectiveBuildingOptions::HighlightButton>("HighlightButton");
  }

 private:
  // No keywords or amount are written: the button and the subcategory stay in this class and are
  // compared when an event comes.
  void WriteObjective(ObjectiveInstanceData& record) override { record.ObjectiveType = EObjectiveType::HighlightUI; }
  // The highlight and the click test both use this name, so the button that is pointed at is also
  // the one whose tap counts.
  std::string Target() const { return MarkerTargetOf(BuildingSubCategoryID.Get(), BuildingOptionTarget.Get()); }
  // The reveal button is a special case. For it the reveal itself counts too, both at the start
  // and by event, and not just the click.
  bool AsksForReveal() const { return BuildingOptionTarget.Get() == BuildingOptions::RevealButton; }

  // If a building of the subcategory is already being revealed when the objective starts, that is
  // enough, since the player may have no button left to tap. The other buttons leave no such trace
  // and have nothing to count here.
  void CountWhatIsThere() override {
    const std::string subCategory = BuildingSubCategoryID.Get();
    if (!AsksForReveal() || subCategory.empty()) return;
    if (Profile().Homebase.GetFirstBuildingBeingRevealBySubCategory(std::string_view(subCategory))) Count();
  }
  // The base call keeps the building events coming. Without it OnRevealBuilding would never be
  // heard, and only clicks would count.
  void Listen() override {
    BuildingObjective::Listen();
    ListenTo<Event::MenuEventDispatcher>(*this);
  }
  // Both sides are lowered before comparing, so a difference in letter case between the menu's ID
  // and the target's name doesn't matter. The second argument isn't used.
  void MenuEventHandler_OnUIClicked(std::string id, std::string) override {
    if (Engine::ToLower(id) == Engine::ToLower(Target())) Count();
  }
  void BuildingEventHandler_OnRevealBuilding(Building building) override {
    if (AsksForReveal() && IsOf(building, BuildingSubCategoryID.Get())) Count();
  }
  void ShowHighlight() override {
    if (HighlightButton.Get()) PointAt(Target(), BuildingSubCategoryID.Get());
  }

  Engine::GraphParameter<BuildingOptions> BuildingOptionTarget = BuildingOptions::GoInButton;
  Engine::GraphParameter<std::string> BuildingSubCategoryID;
  Engine::GraphParameter<bool> HighlightButton = false;
};

// A wait that the player has paid to end. That for a construction counts whatever kind is asked for.
// Waiting: for graph authors.
class QuestObjectiveSkipTimer final : public RequirementDialogue, public Event::ITimerEventHandler {
 public:
  static void Describe(Engine::ClassDescription<QuestObjectiveSkipTimer>& about) {
    about.Base<RequirementDialogue>()
        .Field<&QuestObjectiveSkipTimer::SkipTimerType>("SkipTimerType")
        .Field<&QuestObjectiveSkipTimer::NumberOfTimerToSkip>("NumberOfTimerToSkip");
  }

 private:
  // The amount is a number of skips: with NumberOfTimerToSkip 2 the record asks for two.
  void WriteObjective(ObjectiveInstanceData& record) override {
    record.ObjectiveType = EObjectiveType::SkipTimer;
    record.AmountRequired = NumberOfTimerToSkip.Get();
  }
  void Listen() override { ListenTo<Event::TimerEventDispatcher>(*this); }
  // The test is on bits and not on equality, so the order of the arguments matters: the skipped
  // type comes first, the wanted one second. The event's other two values aren't used.
  void TimerEventHandler_OnTimerSkip(TimerType skipped, int, Engine::Value) override {
    if (AreBitsWithin(skipped, SkipTimerType.Get())) Count();
  }

  Engine::GraphParameter<TimerType> SkipTimerType = TimerType::Constructing;
  Engine::GraphParameter<int> NumberOfTimerToSkip = 1;
};

// The shared base is registered too, under its own name, although it has no fields. The building
// objectives name it as Base in their descriptions, while the timer objective goes straight to
// RequirementDialogue.
const Engine::Described<BuildingObjective> buildingObjectiveClass("Game.BuildingObjective");
const Engine::Described<QuestObjectiveConstructBuilding> constructBuildingClass("Game.QuestObjectiveConstructBuilding");
const Engine::Described<QuestObjectiveBuildingAtLevel> buildingAtLevelClass("Game.QuestObjectiveBuildingAtLevel");
const Engine::Described<QuestObjectiveRevealBuilding> revealBuildingClass("Game.QuestObjectiveRevealBuilding");
const Engine::Described<QuestObjectiveBuildingSelected> buildingSelectedClass("Game.QuestObjectiveBuildingSelected");
const Engine::Described<QuestObjectiveBuildingOptions> buildingOptionsClass("Game.QuestObjectiveBuildingOptions");
const Engine::Described<QuestObjectiveSkipTimer> skipTimerClass("Game.QuestObjectiveSkipTimer");

}  // namespace
}  // namespace Game
