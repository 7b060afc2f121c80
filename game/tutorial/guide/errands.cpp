#include "game/tutorial/guide/errands.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"

namespace Game::Errands {
namespace {

constexpr double minutesPerOuting = 1.7, findsPerOuting = 30;

// In gems, as a player would put it.
double WorthOf(const QuestInstance& quest) {
  if (quest.IsReadyToClaim()) return 1000;
  if (!quest.IsRepeatable()) return 60;  // a piece of the story, or a friend
  if (quest.IsWeekly()) return 60;
  if (quest.IsDailyBaseDefense()) return 10;  // who loses it loses what he carries
  return quest.IsDaily() ? 25 : 15;
}

ResourceData* MaterialOf(const std::string& errand) {
  return errand.empty() ? nullptr : MetaData().Resources.GetResource(errand);
}

ResourceList OfferingOf(const ObjectiveInstance& objective) {
  ResourceList offering;
  const auto& keywords = objective.ObjectiveKeyWordID;
  ResourceData* resource = objective.ObjectiveType == EObjectiveType::OfferingResources && !keywords.empty()
                               ? MaterialOf(keywords.front())
                               : nullptr;
  if (resource) offering.AddResource(resource, objective.AmountRequired);
  return offering;
}

int MissingFor(const ResourceList& cost) {
  int missing = 0;
  for (const auto& [resource, quantity] : Steps::MissingRawMaterials(cost)) missing += quantity;
  return missing;
}

double MinutesToGather(double missing) {
  return missing > 0 ? minutesPerOuting * (1 + missing / findsPerOuting) : 0.5;
}

double MinutesFor(const ObjectiveInstance& objective) {
  const double left = std::max(1, objective.AmountRequired - objective.Count);
  using enum EObjectiveType;
  switch (objective.ObjectiveType) {
    case EncounterStarsCompletion:
      return left * minutesPerOuting;
    case EnemyKilled:
    case WeaponKills:
      return minutesPerOuting + left / 6;
    case OfferingResources:
      return MinutesToGather(MissingFor(OfferingOf(objective)));
    case ResourceCollected:
    case CollectItem:
      return MinutesToGather(left);
    case CraftItem:
    case RepairItem:
    case RecycleItem:
    case ClaimReward:
      return 0.5;
    default:
      return 2 * minutesPerOuting;
  }
}

std::string InvitationTo(const QuestInstance& quest) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_Meanwhile",
                                              LocalizationManager::Localize(quest.Data()->Title()));
}

bool IsOpen(const QuestInstance& quest) {
  return quest.IsActive() && quest.IsVisible() && quest.Objective() && quest.QuestID != Steps::questOfSpares &&
         (!quest.IsEvent() || quest.IsReadyToClaim());
}

std::optional<Steps::Savings> SavingsFor(const std::string& building) {
  if (building.empty()) return std::nullopt;
  const auto goals = Steps::ToSaveFor();
  const auto goal = std::ranges::find(goals, building, [](const Steps::Savings& each) { return each.Row->ID(); });
  return goal == goals.end() ? std::nullopt : std::optional(*goal);
}

}  // namespace

Step NextOf(const std::string& errand) {
  if (const QuestInstance* quest = Ways::OwnQuest(errand)) {
    return IsOpen(*quest) ? Steps::ObjectiveOf(*quest).Because(InvitationTo(*quest)) : Step();
  }
  if (const auto savings = SavingsFor(errand)) return Steps::SaveFor(*savings);
  ResourceData* material = MaterialOf(errand);
  return material ? Steps::StockUpOn(*material) : Step();
}

std::string ProgressOf(const std::string& errand) {
  const QuestInstance* quest = Ways::OwnQuest(errand);
  if (const auto objective = quest ? quest->Objective() : nullptr) {
    return Engine::Format("{0} {1}, {2} missing", objective->ObjectiveID, objective->ProgressText(),
                          MissingFor(OfferingOf(*objective)));
  }
  if (const auto savings = SavingsFor(errand)) return Engine::ToText(MissingFor(savings->Cost));
  ResourceData* material = MaterialOf(errand);
  return material ? Engine::ToText(Profile().Resources.GetResourceQuantityFromBackpackAndStash(material)) : "";
}

bool IsForMaterials(const std::string& errand) {
  const QuestInstance* quest = Ways::OwnQuest(errand);
  return !errand.empty() && (!quest || (quest->Objective() && !OfferingOf(*quest->Objective()).empty()));
}

std::string Best(const QuestInstance& waiting, const Freshness& freshness) {
  std::string best;
  double most = 0;
  const auto consider = [&](const std::string& errand, double gainPerMinute, const Step& next) {
    const double gain = gainPerMinute * freshness(errand, next) / (1 + RecentPlaces::VisitsTo(next.Place));
    if (gain <= most || !next.IsToDo()) return;
    best = errand;
    most = gain;
  };
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (quest.get() == &waiting || !IsOpen(*quest)) continue;
    consider(quest->QuestID, WorthOf(*quest) / MinutesFor(*quest->Objective()), NextOf(quest->QuestID));
  }
  for (const Steps::Savings& goal : Steps::ToSaveFor()) {
    consider(goal.Row->ID(), goal.Row->InstantCost() / MinutesToGather(MissingFor(goal.Cost)), Steps::SaveFor(goal));
  }
  if (!best.empty()) return best;
  for (ResourceData* material : Steps::WildMaterials()) consider(material->ID(), 1, Steps::StockUpOn(*material));
  return best;
}

}  // namespace Game::Errands
