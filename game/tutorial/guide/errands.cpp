/*
 * Rates what else the player could do by gain per minute and picks the best of it. The three kinds
 * of errand wrap a quest, a building to save for and a material to store; each works out its next
 * step and its gain when asked, from the present profile. Best takes an untired story quest first,
 * then compares quests and buildings, and turns to materials when nothing was found or the best
 * quest has grown stale. The caller's freshness function scales each gain, and 0 rules an errand
 * out.
 */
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

double WorthOf(const QuestInstance& quest) {
  if (quest.IsReadyToClaim()) return 1000;
  if (!quest.IsRepeatable()) return 60;  // a piece of the story, or a friend
  if (quest.IsWeekly()) return 60;
  // Asked before IsDaily, so a quest that is both is worth 10 and not 25.
  if (quest.IsDailyBaseDefense()) return 10;  // who loses it loses what he carries
  return quest.IsDaily() ? 25 : 15;
}

ResourceList OfferingOf(const ObjectiveInstance& objective) {
  ResourceList offering;
  const auto& keywords = objective.ObjectiveKeyWordID;
  // Another type of objective, no keyword or an unknown resource gives an empty list, which the
  // callers read as no materials asked for.
  if (objective.ObjectiveType != EObjectiveType::OfferingResources || keywords.empty()) return offering;
  ResourceData* resource = MetaData().Resources.GetResource(keywords.front());
  if (resource) offering.AddResource(resource, objective.AmountRequired);
  return offering;
}

double MinutesToGather(double missing) {
  // With 30 missing it is 1.7 * (1 + 30 / 30) = 3.4 minutes. It never falls below 0.5, so the
  // gains can be divided by it.
  return missing > 0 ? minutesPerOuting * (1 + missing / findsPerOuting) : 0.5;
}

double MinutesFor(const ObjectiveInstance& objective) {
  // At least 1, so that an objective already met still takes some time; with 0 stars left the
  // result would be 0, and GainPerMinute divides by it.
  const double left = std::max(1, objective.AmountRequired - objective.Count);
  using enum EObjectiveType;
  switch (objective.ObjectiveType) {
    case EncounterStarsCompletion:
      return left * minutesPerOuting;
    case EnemyKilled:
    case WeaponKills:
      // Twelve enemies left make 1.7 + 12 / 6 = 3.7 minutes.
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

// What can be had again waits until his next hall lacks nothing of what it takes.
bool IsOpen(const QuestInstance& quest) {
  // Objective() is tested ahead of the last condition, which dereferences it. GainPerMinute relies
  // on this test too.
  return quest.IsActive() && quest.IsVisible() && quest.Objective() && quest.QuestID != Steps::questOfSpares &&
         (!quest.IsEvent() || quest.IsReadyToClaim()) &&
         (!quest.IsRepeatable() || Steps::HallCanSpare(OfferingOf(*quest.Objective())));
}

// By its name, as the book may have a new one meanwhile.
class QuestErrand final : public Errand {
 public:
  using Errand::Errand;

  Step Next() const override {
    const QuestInstance* quest = OpenQuest();
    if (!quest) return {};
    const std::string title = LocalizationManager::Localize(quest->Data()->Title());
    return Steps::ObjectiveOf(*quest).Because(LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_Meanwhile", title));
  }
  std::string Progress() const override {
    // Not OpenQuest, so that progress can still be read while the quest isn't open. The missing
    // amount is part of the text, so a change in it shows as progress even if the objective's own
    // count stands still.
    const QuestInstance* quest = Ways::OwnQuest(Name);
    const auto objective = quest ? quest->Objective() : nullptr;
    if (!objective) return "";
    const int missing = Steps::MissingFor(OfferingOf(*objective));
    return Engine::Format("{0} {1}, {2} missing", objective->ObjectiveID, objective->ProgressText(), missing);
  }
  double GainPerMinute() const override {
    const QuestInstance* quest = OpenQuest();
    return quest ? WorthOf(*quest) / MinutesFor(*quest->Objective()) : 0;
  }
  bool IsForMaterials() const override {
    const QuestInstance* quest = Ways::OwnQuest(Name);
    // Only an offering counts: ResourceCollected and CollectItem give an empty list, and so false.
    return quest && quest->Objective() && !OfferingOf(*quest->Objective()).empty();
  }

 private:
  const QuestInstance* OpenQuest() const {
    const QuestInstance* quest = Ways::OwnQuest(Name);
    return quest && IsOpen(*quest) ? quest : nullptr;
  }
};

// Its cost stays as it was when he set out.
class BuildingErrand final : public Errand {
 public:
  explicit BuildingErrand(const Steps::Savings& goal) : Errand(goal.Row->ID()), goal_(goal) {}

  Step Next() const override { return Steps::SaveFor(goal_); }
  std::string Progress() const override { return Engine::ToText(Steps::MissingFor(goal_.Cost)); }
  double GainPerMinute() const override {
    // The less is missing, the higher the gain: a cost of 34 with 30 missing gives 34 / 3.4 = 10,
    // with nothing missing 34 / 0.5 = 68.
    return goal_.Row->InstantCost() / MinutesToGather(Steps::MissingFor(goal_.Cost));
  }
  bool IsForMaterials() const override { return true; }

 private:
  const Steps::Savings goal_;
};

class StoreErrand final : public Errand {
 public:
  explicit StoreErrand(ResourceData& material) : Errand(material.ID()), material_(material) {}

  Step Next() const override { return Steps::StockUpOn(material_); }
  std::string Progress() const override {
    return Engine::ToText(Profile().Resources.GetResourceQuantityFromBackpackAndStash(&material_));
  }
  // The same for each material, so freshness and recent visits alone decide between them.
  double GainPerMinute() const override { return 1; }
  bool IsForMaterials() const override { return true; }
  bool IsDoneByOneOuting() const override { return true; }

 private:
  // A reference, so the material's record must outlive the errand.
  ResourceData& material_;
};

}  // namespace

std::shared_ptr<const Errand> ForQuest(const QuestInstance& quest) {
  return std::make_shared<QuestErrand>(quest.QuestID);
}

std::shared_ptr<const Errand> ForBuilding(const Steps::Savings& goal) {
  return std::make_shared<BuildingErrand>(goal);
}

std::shared_ptr<const Errand> ForStoreOf(ResourceData& material) {
  return std::make_shared<StoreErrand>(material);
}

// His story goes on, whatever he tracks.
static std::shared_ptr<const Errand> NextOfStory(const QuestInstance& waiting, const Freshness& freshness) {
  // The first fit in the book's order wins, without a look at its gain. Freshness above 0 is
  // enough, so a story quest goes on even when it is no longer fresh.
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (!quest->AutoTracked() || quest.get() == &waiting) continue;
    const auto errand = ForQuest(*quest);
    const Step next = errand->Next();
    if (next.IsToDo() && freshness(*errand, next) > 0) return errand;
  }
  return nullptr;
}

std::shared_ptr<const Errand> Best(const QuestInstance& waiting, const Freshness& freshness) {
  if (const auto story = NextOfStory(waiting, freshness)) return story;
  std::shared_ptr<const Errand> best;
  double most = 0;
  const auto consider = [&](const std::shared_ptr<const Errand>& errand) {
    const double gainAtBest = errand->GainPerMinute();
    // Freshness is at most 1 and visits only divide, so the gain can't rise from here. What can't
    // win is dropped before its next step is worked out.
    if (gainAtBest <= most) return;
    const Step next = errand->Next();
    // A gain of 10 at freshness 0.5, with one visit to the place, becomes 10 * 0.5 / 2 = 2.5.
    const double gain = gainAtBest * freshness(*errand, next) / (1 + RecentPlaces::VisitsTo(next.Place));
    if (gain <= most || !next.IsToDo()) return;
    best = errand;
    most = gain;
  };
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (quest.get() != &waiting) consider(ForQuest(*quest));
  }
  for (const Steps::Savings& goal : Steps::ToSaveFor()) consider(ForBuilding(goal));
  // Some quests take ten outings. After two of them he would rather gather for a while.
  constexpr double afterTwo = 1 / 3.0;
  const bool isTired = best && !best->IsForMaterials() && freshness(*best, best->Next()) <= afterTwo;
  if (!best || isTired) {
    // A store gains at most 1 and would lose to nearly any quest: one worth 60 with a single star
    // left has 60 / 1.7, about 35, and still about 12 at a third of its freshness. From 0 a
    // material can win, and if none does, the tired quest stays in best.
    most = 0;
    for (ResourceData* material : Steps::WildMaterials()) consider(ForStoreOf(*material));
  }
  return best;
}

}  // namespace Game::Errands
