// Getting what something costs: from the workshops, the producers and the wild. What one of them lacks comes first.
#include <algorithm>
#include <array>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/temporarily.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/collecting.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"

namespace Game::Steps {
namespace {

const TransformationData* RecipeFor(ResourceData* product) {
  for (const TransformationData* recipe : MetaData().Recipes.GetTransformationData(nullptr)) {
    if (recipe->Output().Contains(product)) return recipe;
  }
  return nullptr;
}

int AmountIn(const Items& loads, const ResourceData& output) {
  int amount = 0;
  for (const Item& load : loads) amount += load->ID() == output.ID() ? load->Quantity() : 0;
  return amount;
}

// Ready or not.
int AmountInWork(const Building& workshop, const ResourceData& output) {
  return Ways::IsAtWork(workshop) ? AmountIn(workshop->GetQueue()->GetAllItems(), output) : 0;
}

// With what his workshops make the rest of.
ResourceList RawMaterialsFor(const ResourceList& cost) {
  ResourceList raw;
  for (const auto& [resource, quantity] : cost) {
    const TransformationData* recipe = RecipeFor(resource);
    const Building workshop =
        recipe ? Profile().Homebase.GetFirstFacilityOfSubCategory(recipe->SubCategory()) : nullptr;
    if (!workshop) {
      raw.AddResource(resource, quantity);
      continue;
    }
    const int lacking =
        Profile().Resources.GetAmountOfMissingResource(resource, quantity) - AmountInWork(workshop, *resource);
    const int perLoad = std::max(1, recipe->Output().Quantity(resource));
    for (int made = 0; made < lacking; made += perLoad) raw.AddResources(recipe->Recipe());
  }
  return raw;
}

std::string NeedOf(const ResourceData& resource, const std::string& purpose) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_StillNeed", resource.Name(), purpose);
}

int VisitsTo(const Step& outing) {
  return RecentPlaces::VisitsTo(outing.Place);
}

// Each level of the hall has its part of the story, which comes before the next level.
const QuestInstance* QuestBeforeUpgradeOf(const Building& building) {
  if (building->SubCategory() != CategoryRoles().HQ()) return nullptr;
  for (const QuestData* row : MetaData().Quests.GetGrimoireQuestData(building->Level())) {
    const QuestInstance* quest = Ways::OwnQuest(row->ID());
    if (quest && !quest->IsCompleted()) return quest;
  }
  return nullptr;
}

// Nobody is called for each load, but for the one that makes it enough. There may be others for something else.
Step CollectLoads(const Building& workshop, const ResourceData& output, int missing) {
  const auto inWork = workshop->GetQueue()->GetItemsInProcess();
  int amount = AmountIn(workshop->GetQueue()->GetAllCompletedItems(), output);
  if (amount >= missing || inWork.empty()) return CollectFrom(workshop);
  const auto last =
      std::ranges::find_if(inWork, [&](const Item& load) { return (amount += AmountIn({load}, output)) >= missing; });
  return Await(workshop, (last == inWork.end() ? inWork.back() : *last)->Timer());
}

constexpr char growth = 0;  // a thing of the trail: what he gets is for a workshop that has to grow for his hall

Step Transform(const Building& workshop, const TransformationData& recipe, ResourceData* output, int missing,
               const Trail& trail) {
  if (Ways::IsASite(workshop)) return Reveal(workshop);
  const bool isHighEnough = workshop->Level() >= recipe.BuildingLevel();
  const bool canLoad = isHighEnough && Profile().Resources.HasEnoughResources(recipe.Recipe()) &&
                       (!trail.Has(&afterHall) || HallCanSpare(recipe.Recipe()));
  if (!trail.Has(&growth) && HasToGrowForHall(workshop)) {
    const Trail asHeWas{&asHeIs};
    const Step growing = Upgrade(workshop, {&growth, trail.Has(&asHeIs) ? &asHeWas : nullptr});
    if (!canLoad || !growing.LeadsOut()) return growing;  // else it has something to do until he is back
  }
  if (!isHighEnough) return Upgrade(workshop, trail);
  if (Ways::IsAtWork(workshop)) {
    const auto queue = workshop->GetQueue();
    const bool isDone = queue->GetItemsInProcess().empty(), isFull = queue->IsFull(/*checkStackable=*/false);
    const bool isEnough = AmountInWork(workshop, *output) >= missing;
    if (isEnough || (canLoad ? isFull : isDone)) return CollectLoads(workshop, *output, missing);
  }
  if (!canLoad) return Pay(recipe.Recipe(), output->Name(), trail);  // also while it works on the load before
  return Step::Go("make", output->ID(), Ways::ToTransform(workshop, *output));
}

std::array<CategoryData*, 2> KindsOfTools() {
  return {CategoryRoles().Axe(), CategoryRoles().Pickaxe()};
}

Items OwnTools(CategoryData* kind) {
  return Profile().Inventories.GetBackpackTools()->GetAllItemFromSubCategory(kind);
}

bool LacksTool(CategoryData* kind) {
  return std::ranges::all_of(OwnTools(kind), &UsableItemInstance::IsBroken);
}

// For who has none and can't make one, wood and stones lie about where everybody begins.
bool LacksToolMadeOf(ResourceData* resource) {
  return std::ranges::any_of(KindsOfTools(), [resource](CategoryData* kind) {
    const UsableItemData* tool = Ways::FirstItemOf(kind);
    return tool && tool->Recipe().Contains(resource) && LacksTool(kind);
  });
}

bool CanGrow(const Building& building) {
  const HomebaseItemData* next = NextLevelOf(building);
  return next && next->HQLevel() <= PlayerFacts().HQLevel() && !Profile().Homebase.GetFirstBuildingInConstruction();
}

// What it produces is lost while the stores are full, and it is what adds to them. Nobody is called for each turnip,
// and a larger one is ready before a small one has brought what takes hours.
Step Produce(const Building& building, const ResourceData& resource, int missing, const Trail& trail) {
  if (Ways::IsASite(building)) return Reveal(building);
  CategoryData* kind = resource.SubCategory();
  const bool isFull =
      Profile().Resources.GetCurrencyAmountBySubCategory(kind) >= PlayerFacts().GetStorageCapacity(kind);
  if (isFull) return Upgrade(building, trail);

  constexpr int longestHours = 2;
  ResourceData* product = MetaData().Resources.GetResource(resource.ID());
  const HomebaseItemData& record = *building->Data();
  const int early = record.ProductionEarlyCollect();
  const int load =
      std::clamp(missing, early, std::max(early, record.ProductionResourcesCapacity().Quantity(product) / 2));
  if (building->ProductionResourcesInstance()->GetAmountOfResourceProduced(product) >= load)
    return CollectFrom(building);
  const bool takesHours = missing > longestHours * record.HourlyProductionResources().Quantity(product);
  const Step growing = takesHours && CanGrow(building) ? Upgrade(building, trail) : Step();
  return growing.IsToDo() ? growing : AwaitAt(building, load);
}

// In a level he picks up what he came for. When there is no more, he takes along what he lacks for the next place.
Step GatherHereFor(ResourceData* resource, const Step& toTools, const Trail& trail) {
  const Waypoint source = Ways::ToHarvest(resource);
  if (source != Ways::OutOfLevel()) return Step::Go("gather", resource->ID(), source);
  if (const Waypoint animal = Ways::ToHunt(resource)) return Step::Go("hunt for", resource->ID(), animal);
  if (toTools.IsToDo()) return toTools;
  const auto next = Ways::PlaceWith({.Resource = resource});
  return next ? Enter(next, trail).Then(ComeHome()) : ComeHome();
}

}  // namespace

// One that breaks on the way would send him home. What tools are made of can also be gathered by hand, as long as he
// can't pay for them.
Step ReplaceTools(ResourceData* resource, const Trail& trail) {
  constexpr float nearlyBroken = 0.25f;
  if (!Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Workbench())) return {};
  const UsableItemData* first = nullptr;
  ResourceList cost;  // of both, as nobody goes out twice for two tools
  for (CategoryData* kind : KindsOfTools()) {
    const UsableItemData* tool = Ways::FirstItemOf(kind);
    const auto isNearlyBroken = [](const auto& each) { return each->RemainingDurabilityInPurcent() < nearlyBroken; };
    if (!tool || !std::ranges::all_of(OwnTools(kind), isNearlyBroken) || !CanHaveRoomFor(*tool)) continue;
    const bool canPay = Profile().Resources.HasEnoughResources(tool->Recipe());
    const bool isWorthIt =
        LacksTool(kind) ? canPay || !tool->Recipe().Contains(resource) : canPay && !Ways::IsInLevel();
    if (!isWorthIt) continue;
    if (!first) first = tool;
    cost.AddResources(tool->Recipe());
  }
  if (!first) return {};
  const bool lacksMaterials = Ways::IsInLevel() && !Profile().Resources.HasEnoughResources(cost);
  return lacksMaterials ? Pay(cost, first->Name(), trail) : Craft(first->SubCategory(), trail);
}

const HomebaseItemData* NextLevelOf(const Building& building) {
  return building ? MetaData().Buildings.GetBuildingBySubCategory(building->SubCategory(), building->Level() + 1)
                  : nullptr;
}

ResourceList CostOfNextHall() {
  const HomebaseItemData* hall = NextLevelOf(Profile().Homebase.HQ);
  return hall ? hall->Recipe() : ResourceList();
}

// Neither what it costs nor what that is made of.
bool HallCanSpare(const ResourceList& gift) {
  const ResourceList hall = CostOfNextHall(), raw = RawMaterialsFor(hall);
  return std::ranges::none_of(gift, [&](const auto& part) {
    const int needed = std::max(hall.Quantity(part.first), raw.Quantity(part.first));
    return needed > 0 && Profile().Resources.GetAmountOfMissingResource(part.first, needed + part.second) > 0;
  });
}

// Some of what the hall costs is only made in a higher one. Who fills it again and again could never raise it.
bool HasToGrowForHall(const Building& workshop) {
  return CanGrow(workshop) &&
         std::ranges::any_of(Profile().Resources.GetMissingResources(CostOfNextHall()), [&](const auto& part) {
           const TransformationData* recipe = RecipeFor(part.first);
           return recipe && recipe->SubCategory() == workshop->SubCategory() &&
                  recipe->BuildingLevel() > workshop->Level();
         });
}

Step Await(const Building& building, const std::optional<TimerInstance>& timer) {
  if (!timer) return {};
  const BuildingComponent* object = BuildingComponent::Of(building.get());
  return Step::Wait(IDOf(building->SubCategory()), Waypoint::Over(object ? object->BottomUIPlacement() : nullptr, 0),
                    timer->EndTime(), timer->Type != TimerType::Producing);
}

Building ProducerOf(ResourceData* resource) {
  return Engine::FirstOrNone(Profile().Homebase.Buildings, [resource](const Building& building) {
    return building->ProductionResourcesInstance() && building->Data() &&
           building->Data()->HourlyProductionResources().Contains(resource);
  });
}

// In a level he gathers for all of it, or he would have to go out again for each load. Then he goes home, where he also
// waits for what is being made. What he can do there comes before he goes out, so that his workshops are at work
// meanwhile; then what lies where he has seldom been lately. While one is full, or being raised, he gathers for later.
// From the map nobody is called home for what he can't get there either: he would be sent out again.
Step Pay(const ResourceList& cost, const std::string& purpose, const Trail& trail) {
  const Step home = ComeHome();
  bool isOfUseAtHome = Ways::IsInLevel() || Profile().Resources.HasEnoughResources(cost);
  Step best = Profile().Resources.HasEnoughResources(cost) ? Step() : Step::Impossible();
  const auto consider = [&](const ResourceList& lacking) {
    for (const auto& [resource, missing] : lacking) {
      const Step way = Get(resource, missing, trail).Because(NeedOf(*resource, purpose));
      const bool onlyLeadsHome = Ways::IsInLevel() ? way.At == home.At : way.Deed == home.Deed;  // where he would wait
      isOfUseAtHome |= way.HoldsHim();
      if (way.IsToDo() && onlyLeadsHome) continue;
      const bool isAtHand = Profile().Map.IsInHomebase && best.LeadsOut() && !way.LeadsOut();
      const bool isSurer = isAtHand || best.IsASearch || VisitsTo(way) < VisitsTo(best);
      best = way.IsToDo() && best.IsToDo() && isSurer ? way : best.Or(way);
    }
  };
  if (!Ways::IsInLevel()) consider(Profile().Resources.GetMissingResources(cost));
  if (!best.IsToDo()) consider(MissingRawMaterials(cost));
  best.SavesUp = best.HoldsHim();
  if (best.SavesUp && !home.IsToDo()) best.Cost.AddResources(cost);
  return isOfUseAtHome ? best.Or(home) : best;
}

ResourceList MissingRawMaterials(const ResourceList& cost) {
  return Profile().Resources.GetMissingResources(RawMaterialsFor(cost));
}

int MissingFor(const ResourceList& cost) {
  int missing = 0;
  for (const auto& [resource, quantity] : MissingRawMaterials(cost)) missing += quantity;
  return missing;
}

Step Build(const std::string& subCategoryID, const Trail& trail) {
  const HomebaseItemData* record = MetaData().Buildings.GetBuildingBySubCategory(subCategoryID, 1);
  if (!record) return Step::Impossible();
  if (!Profile().Resources.HasEnoughResources(record->Recipe())) return Pay(record->Recipe(), record->Name(), trail);
  if (const Building site = Profile().Homebase.GetFirstBuildingInConstruction()) return Reveal(site);
  return Step::Go("build", subCategoryID, Ways::ToPlace(subCategoryID)).InRow("BuildingMenu_" + subCategoryID);
}

Step Upgrade(const Building& building, const Trail& trail) {
  if (building && Ways::IsASite(building)) return Reveal(building);
  const HomebaseItemData* next = NextLevelOf(building);
  if (!next || next->HQLevel() > PlayerFacts().HQLevel() || trail.Has(building.get())) return Step::Impossible();
  const Trail here{building.get(), &trail};
  if (const QuestInstance* first = QuestBeforeUpgradeOf(building)) return ObjectiveOf(*first, here);
  if (!Profile().Resources.HasEnoughResources(next->Recipe())) return Pay(next->Recipe(), next->Name(), here);
  if (const Building site = Profile().Homebase.GetFirstBuildingInConstruction()) return Reveal(site);
  if (building->GetQueue() && building->buildingIsInUse()) return CollectFrom(building);
  const std::string kind = IDOf(building->SubCategory());
  return Step::Go("raise", kind,
                  Waypoint::AtControl("UpgradeMenu_" + kind + "_UpgradeButton")
                      .Or(Ways::ToPanelOf(building, BuildingOptions::UpgradeButton)));
}

Step Craft(CategoryData* subCategory, const Trail& trail) {
  const UsableItemData* item = Ways::FirstItemOf(subCategory);
  if (!item) return Step::Impossible();
  if (!Profile().Resources.HasEnoughResources(item->Recipe())) return Pay(item->Recipe(), item->Name(), trail);
  if (const Step room = MakeRoomAtAnyPrice(*item); room.Is != Step::Case::Nothing) return room;
  const std::string kind = IDOf(subCategory);
  return Step::Go("craft", kind, Ways::ToCraftingOf(*subCategory)).InRow("CraftingMenu_" + kind);
}

Step Reveal(const Building& building) {
  if (!building) return {};
  const auto& timer = building->Timer();
  if (timer && !timer->IsElapsed(ServerClock::GetServerTime())) return Await(building, timer);
  return Step::Go("reveal", IDOf(building->SubCategory()), Ways::ToPanelOf(building, BuildingOptions::RevealButton));
}

Step TakeOutOf(const Building& building, const InventoryQueueTimer& queue) {
  const auto ready = queue.GetAllCompletedItems();
  if (ready.empty()) {
    const auto inWork = queue.GetItemsInProcess();
    return inWork.empty() ? Step() : Await(building, inWork.front()->Timer());
  }
  if (dynamic_cast<const QueueBuildingInstance&>(*building).HasRoomForAnyFinished()) {
    return Step::Go("collect from", IDOf(building->SubCategory()),
                    Ways::ToPanelOf(building, BuildingOptions::InventoryCollect));
  }
  const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
  if (store && Ways::IsASite(store)) return Reveal(store);  // it will be larger
  return MakeRoomAtAnyPrice(*ready.front()).Then(MakeRoomInStoreFor(*ready.front()));
}

// While the builders are at it, and until it is revealed, it gives out nothing.
Step CollectFrom(const Building& building) {
  if (Ways::IsASite(building)) return Reveal(building);
  if (const auto queue = building->GetQueue()) return TakeOutOf(building, *queue);
  if (!building->ProductionResourcesInstance()->HasResourcesReadyToCollect()) {
    return AwaitAt(building, building->Data()->ProductionEarlyCollect());
  }
  return Step::Go("collect from", IDOf(building->SubCategory()),
                  Ways::ToPanelOf(building, BuildingOptions::InventoryCollect));
}

Step AwaitAt(const Building& producer, int amount) {
  for (const auto& product : producer->ProductionResourcesInstance()->Resources) {
    const int hourly = producer->Data()->HourlyProductionResources().Quantity(product.Resource);
    if (!product.Timer || hourly <= 0) continue;
    return Await(producer,
                 ProductionResourcesInstance::CreateProductionTimer(amount, hourly, product.Timer->StartTime));
  }
  return {};
}

// A trail doesn't lead through every question, so some may go round for ever. What he wants takes a few hundred small
// questions at most, eight within each other.
struct Thought {
  int Depth = 0, Questions = 0;
};
static Engine::GameStatic<Thought> thought;

// From a building that produces it or makes it out of others; else from the wild.
Step Get(ResourceData* resource, int missing, const Trail& trail) {
  constexpr int deepest = 12, mostQuestions = 1000;
  if (thought->Depth == 0) thought->Questions = 0;
  if (trail.Has(resource) || thought->Depth == deepest || thought->Questions == mostQuestions) {
    return Step::Impossible();
  }
  ++thought->Questions;
  const Engine::Temporarily deeper(thought->Depth, thought->Depth + 1);
  const Trail here{resource, &trail};
  if (const Building producer = ProducerOf(resource)) return Produce(producer, *resource, missing, here);
  if (const TransformationData* recipe = RecipeFor(resource)) {
    const Building workshop = Profile().Homebase.GetFirstFacilityOfSubCategory(recipe->SubCategory());
    return workshop ? Transform(workshop, *recipe, resource, missing, here) : Build(IDOf(recipe->SubCategory()), here);
  }
  if (!Ways::IsInLevel() && !GrowsWild(resource)) return Step::Impossible();  // he would look for it for ever
  if (Profile().Inventories.IsBackpackFull(*resource) && !PutMaterialsAway().IsToDo()) {
    const Building store = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Stash());
    return store ? Upgrade(store, here) : Build(IDOf(CategoryRoles().Stash()), here);
  }
  const Step toTools = ReplaceTools(resource, here);
  if (Ways::IsInLevel()) return GatherHereFor(resource, toTools, here);
  const bool wouldWaitAtHome = toTools.Deed == ComeHome().Deed;  // and be sent out from there
  if (toTools.IsToDo() && !wouldWaitAtHome) return GetReadyFor({.IsFar = true}).Then(toTools);
  return EnterPlaceWith({.Resource = resource, .RegionID = LacksToolMadeOf(resource) ? FirstLand() : ""}, here);
}

bool GrowsWild(ResourceData* resource) {
  return std::ranges::any_of(Profile().Map.Regions, [resource](const auto& land) {
    return land->State() == RegionState::unlocked && land->PotentialLoots().Contains(resource);
  });
}

}  // namespace Game::Steps
