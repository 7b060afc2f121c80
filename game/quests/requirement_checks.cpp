/*
 * Tells a quest's requirements what the profile already holds, so that they needn't wait for an
 * event that has passed. CheckQuestRequirement picks a check by each requirement's type; the check
 * reads the profile and reports through UpdateRequirementQuest. Reports go to the quest by type
 * and name, not to the single requirement, and may complete it.
 */
#include "game/quests/requirement_checks.h"

#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_data.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/quests/requirement_instance.h"
#include "game/quests/quest_manager.h"

namespace Game {
namespace {

// Made for one requirement and one round of the loop: it keeps references to quest and requirement
// and must not outlive them. The constructor reads Data() untested, so the requirement must have
// it.
class RequirementCheck {
 public:
  RequirementCheck(QuestInstance& quest, const RequirementInstance& requirement)
      : quest_(quest), requirement_(requirement), name_(requirement.Data()->ValueString()) {}

  void CheckPlayerLevel() const { FeedHere(EObjectiveType::PlayerReachLevel, {}, PlayerFacts().HQLevel()); }

  // Reports only what the requirement has not counted yet: with 5 buildings and a Count() of 3 it
  // feeds 2. If there are fewer buildings than counted, nothing is fed and nothing is taken back.
  // An empty name counts all buildings.
  void CheckBuildingCount() const {
    const size_t count = name_.empty() ? Profile().Homebase.Buildings.size() : NamedBuildings().size();
    const int uncounted = static_cast<int>(count) - requirement_.Count();
    if (uncounted > 0) Feed(EObjectiveType::ConstructBuilding, name_, uncounted);
  }

  // Reports each matching building's level under both types, so requirements for an exact level in
  // the same quest hear of it too.
  void CheckBuildingLevel() const {
    for (const auto& building : NamedBuildings()) {
      FeedHere(EObjectiveType::BuildingAtLevel, name_, building->Level());
      FeedHere(EObjectiveType::BuildingEqualToLevel, name_, building->Level());
    }
  }

  void CheckBuildingEqualToLevel() const {
    for (const auto& building : NamedBuildings()) {
      FeedHere(EObjectiveType::BuildingEqualToLevel, name_, building->Level());
    }
  }

  // The name only has to be there; it doesn't narrow the search. Each completed quest is reported
  // under its own ID, and the quest has to find the one it wants. Failed quests are also in that
  // list and are left out.
  void CheckQuestCompleted(const QuestManager& manager) const {
    if (name_.empty()) return;
    for (const auto& other : manager.GetCompletedQuest()) {
      if (!other->IsFailed()) Feed(EObjectiveType::QuestCompleted, other->QuestID);
    }
  }

  void CheckRegionUnlock() const {
    const auto region = std::ranges::find(Profile().Map.Regions, name_, &MapRegionInstance::ID);
    // An ID that no region has ends here too, before the iterator is read.
    if (region == Profile().Map.Regions.end() || (*region)->State() != RegionState::unlocked) return;
    Feed(EObjectiveType::UnlockRegion, name_);
  }

  void CheckRevealBuilding() const {
    const std::string_view name = name_;
    if (name.empty()) return;
    // The name may be that of a building, a category or a subcategory. One match is enough, and
    // however many there are, one report is made.
    if (Profile().Homebase.GetFirstBuildingBeingReveal(name) ||
        Profile().Homebase.GetFirstBuildingBeingRevealByCategory(name) ||
        Profile().Homebase.GetFirstBuildingBeingRevealBySubCategory(name)) {
      Feed(EObjectiveType::RevealBuilding, name_);
    }
  }

 private:
  // Leaves the encounter empty, where FeedHere names the current one.
  void Feed(EObjectiveType type, std::string_view id, int value = 0) const {
    quest_.UpdateRequirementQuest(type, {}, id, value, /*canComplete=*/true);
  }
  void FeedHere(EObjectiveType type, std::string_view id, int value) const {  // in the encounter that is played
    quest_.UpdateRequirementQuest(type, Profile().Outing.EncounterID(), id, value, /*canComplete=*/true);
  }

  // Works on a copy of the list, so the profile keeps its buildings. One stays if its category or
  // its subcategory fits.
  std::vector<Building> NamedBuildings() const {
    const CategoryData* category = MetaData().GetExistingCategory(name_);
    auto buildings = Profile().Homebase.Buildings;
    std::erase_if(buildings, [&](const auto& building) {
      return !IsCategory(category, building->Category()) && !IsCategory(category, building->SubCategory());
    });
    return buildings;
  }

  QuestInstance& quest_;
  const RequirementInstance& requirement_;
  std::string name_;
};

}  // namespace

void CheckQuestRequirement(QuestInstance& quest, const QuestManager& manager) {
  for (const auto& requirement : RequirementList(quest.Requirements())) {
    // The type is read through a pointer below, so a requirement without one must be skipped here.
    if (requirement->IsInvalid() || !requirement->RequirementType()) continue;
    const RequirementCheck check(quest, *requirement);
    // clang-format off
    switch (requirement->RequirementType()->Type()) {
      case EObjectiveType::PlayerReachLevel:     check.CheckPlayerLevel(); break;
      case EObjectiveType::ConstructBuilding:    check.CheckBuildingCount(); break;
      case EObjectiveType::BuildingAtLevel:      check.CheckBuildingLevel(); break;
      case EObjectiveType::BuildingEqualToLevel: check.CheckBuildingEqualToLevel(); break;
      case EObjectiveType::QuestCompleted:       check.CheckQuestCompleted(manager); break;
      case EObjectiveType::UnlockRegion:         check.CheckRegionUnlock(); break;
      case EObjectiveType::RevealBuilding:       check.CheckRevealBuilding(); break;
      // These types can't be read from the profile, so nothing is fed for them.
      default: break;
    }
    // clang-format on
  }
}

}  // namespace Game
