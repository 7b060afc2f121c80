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
  ResourceData* resource =
      objective.ObjectiveType == EObjectiveType::OfferingResources && !keywords.empty() ? MaterialOf(keywords.front()) : nullptr;
  if (resource) offering.AddResource(resource, objective.AmountRequired);
  return offering;
}

double MinutesToGather(int missing) {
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
      return MinutesToGather(Steps::MissingFor(OfferingOf(objective)));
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

double GainPerMinute(const HomebaseItemData& building) {
  return building.InstantCost() / MinutesToGather(Steps::MissingFor(building.Recipe()));
}

const HomebaseItemData* BuildingOf(const std::string& errand) {
  return errand.empty() ? nullptr : MetaData().Database.GetObjectAs<HomebaseItemData>(errand);
}

}  // namespace

Step NextOf(const std::string& errand) {
  if (const QuestInstance* quest = Ways::OwnQuest(errand)) {
    return IsOpen(*quest) ? Steps::ObjectiveOf(*quest).Because(InvitationTo(*quest)) : Step();
  }
  if (const HomebaseItemData* building = BuildingOf(errand)) return Steps::SaveFor(*building);
  ResourceData* material = MaterialOf(errand);
  return material ? Steps::StockUpOn(*material) : Step();
}

std::string ProgressOf(const std::string& errand) {
  const QuestInstance* quest = Ways::OwnQuest(errand);
  if (const auto objective = quest ? quest->Objective() : nullptr) {
    return Engine::Format("{0} {1}, {2} missing", objective->ObjectiveID, objective->ProgressText(),
                          Steps::MissingFor(OfferingOf(*objective)));
  }
  const HomebaseItemData* building = BuildingOf(errand);
  ResourceData* material = MaterialOf(errand);
  return Engine::ToText(building   ? Steps::MissingFor(building->Recipe())
                        : material ? Profile().Resources.GetResourceQuantityFromBackpackAndStash(material)
                                   : 0);
}

std::string Best(const QuestInstance& waiting, const Freshness& freshness) {
  std::string best;
  double most = 0;
  const auto canGoOnWith = [&](const std::string& errand, double gainPerMinute) {
    const double fresh = freshness(errand);
    const Step next = fresh > 0 ? NextOf(errand) : Step();
    if (!next.IsToDo()) return false;
    const double gain = gainPerMinute * fresh / (1 + RecentPlaces::VisitsTo(next.Place));
    if (gain > most) {
      best = errand;
      most = gain;
    }
    return true;
  };
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (quest.get() == &waiting || !IsOpen(*quest)) continue;
    canGoOnWith(quest->QuestID, WorthOf(*quest) / MinutesFor(*quest->Objective()));
  }
  for (const HomebaseItemData* building : Steps::ToSaveFor()) {
    if (canGoOnWith(building->ID(), GainPerMinute(*building))) break;
  }
  for (const ResourceData* material : Steps::WildMaterials()) {
    if (canGoOnWith(material->ID(), 1)) break;
  }
  return best;
}

}  // namespace Game::Errands
