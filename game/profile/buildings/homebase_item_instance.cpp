/*
 * Keeps a building of the base: its place, its level, whether it is revealed, and what it
 * produces. Create chooses the class by the record's inventory type and applies the record as the
 * first upgrade. Production starts when a building is revealed, or when a revealed one is
 * upgraded. Once an object in the scene is attached, the building listens to its queue and passes
 * the state on to that object's effects.
 */
#include "game/profile/buildings/homebase_item_instance.h"

#include "engine/base/game_static.h"
#include "engine/reflect/description.h"
#include "engine/scene/frame_loop.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/profile/buildings/footprint.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"

namespace Game {

static const Engine::Described<HomebaseItemInstance> homebaseItemInstanceClass("Game.HomebaseItemInstance");
// A count rather than a flag, so readings may be nested: the state ends when the last
// ReadingForDisplay is gone.
static Engine::GameStatic<int> readingsForDisplay;

// The quoted names are given apart from the members' own, so renaming a member leaves them as they
// are. A field that isn't described here, such as the object in the scene, isn't marked as saved.
void HomebaseItemInstance::Describe(Engine::ClassDescription<HomebaseItemInstance>& about) {
  using Self = HomebaseItemInstance;
  about.Base<CraftableItemInstanceBase>();
  about.Field<&Self::GridPosition>("GridPosition").Saved();
  about.Field<&Self::Rotation>("Rotation").Saved();
  about.Field<&Self::revealed_>("m_revealed").Saved();
  about.Field<&Self::UserCheckedUpgrades>("UserCheckedUpgrades").Saved();
  about.Field<&Self::production_>("ProductionResourcesInstance").Saved();
  about.Field<&Self::characterOnSiteVisible_>("characterOnSiteVisible").Saved();
}

static Building MakeBuildingFor(InventoryType type) {
  switch (type) {
    case InventoryType::craft:
      return std::make_shared<CraftBuildingInstance>();
    case InventoryType::repair:
      return std::make_shared<RepairBuildingInstance>();
    case InventoryType::upgradeItem:
      return std::make_shared<UpgradeBuildingInstance>();
    case InventoryType::repairUpgradeItem:
      return std::make_shared<RepairUpgradeBuildingInstance>();
    case InventoryType::transform:
      return std::make_shared<TransformBuildingInstance>();
    case InventoryType::recoverItem:
      return std::make_shared<RodivBuildingInstance>();
    default:
      return std::make_shared<HomebaseItemInstance>();
  }
}

// The object's class is settled by this first record; a later ApplyUpgrade can't change it.
Building HomebaseItemInstance::Create(HomebaseItemData& data, Engine::Vector2 gridPosition, int rotation,
                                      const std::optional<TimerInstance>& timer) {
  const Building building = MakeBuildingFor(data.InventoryType());
  building->ApplyUpgrade(&data, timer);
  building->GridPosition = gridPosition;
  building->Rotation = rotation;
  return building;
}

HomebaseItemInstance::ReadingForDisplay::ReadingForDisplay() {
  ++*readingsForDisplay;
}

HomebaseItemInstance::ReadingForDisplay::~ReadingForDisplay() {
  --*readingsForDisplay;
}

bool HomebaseItemInstance::IsReadingForDisplay() {
  return *readingsForDisplay > 0;
}

CategoryData* HomebaseItemInstance::Category() const {
  const HomebaseItemData* data = Data();
  return data ? data->Category() : nullptr;
}

CategoryData* HomebaseItemInstance::SubCategory() const {
  const HomebaseItemData* data = Data();
  return data ? data->SubCategory() : nullptr;
}

bool HomebaseItemInstance::IsBuilding(Engine::DateTime currentTime) const {
  return CraftableItemInstanceBase::IsBuilding(currentTime);
}

// The base goes first, because InitializeProduction reads the record through Data(). Production
// that already exists gets the record without a timer. A building not yet revealed starts none;
// SetRevealed does that later.
void HomebaseItemInstance::ApplyUpgrade(HomebaseItemData* record, const std::optional<TimerInstance>& timer) {
  CraftableItemInstance<HomebaseItemData>::ApplyUpgrade(record, timer);
  if (production_) production_->ApplyUpgrade(record, std::nullopt);
  if (revealed_) InitializeProduction();
}

// Of each subcategory, the lowest level that has a recipe, where that asks for this level of the headquarters.
template <class Record, class Records>
static std::vector<Record*> FirstRecipesAt(const Records& records, int level) {
  Engine::OrderedMap<CategoryData*, Record*> lowest;
  for (Record* record : records) {
    // The reference lets the line below write into the map. It also leaves an empty entry for a
    // subcategory without recipes, hence the null check in the second loop. Of equal levels the
    // first one stays.
    Record*& known = lowest[record->SubCategory()];
    if (!record->Recipe().empty() && (!known || record->Level() < known->Level())) known = record;
  }
  std::vector<Record*> unlocked;
  for (const auto& [subCategory, record] : lowest) {
    // The headquarters' level is compared after the lowest record is known. Say level 2 asks for
    // headquarters 3 and level 3 for headquarters 4: the subcategory is listed at 3 and not again
    // at 4. Filtering first would list it twice.
    if (record && record->HQLevel() == level) unlocked.push_back(record);
  }
  return unlocked;
}

// Lists what a level unlocks, by kind of building: the headquarters unlock other buildings, a
// workbench unlocks weapons, and the rest unlock transformations. A negative level means the
// building's own.
HomebaseItemInstance::UpgradesListsData HomebaseItemInstance::GetUpgrades(const MetaDataManagerComponent& metaData,
                                                                          int level) const {
  if (level < 0) level = Level();
  UpgradesListsData upgrades;
  const CategoryData* subCategory = SubCategory();
  if (IDOf(subCategory) == "Headquarters") {
    upgrades.Buildings = FirstRecipesAt<HomebaseItemData>(metaData.Buildings.GetBuildings(), level);
    // The headquarters are a building too and would otherwise appear in their own list.
    std::erase_if(upgrades.Buildings, [&](const HomebaseItemData* data) { return data->SubCategory() == subCategory; });
  } else if (IsCategory(CategoryRoles().Workbench(), subCategory)) {
    upgrades.CraftableItems = FirstRecipesAt<UsableItemData>(metaData.Items.GetWeaponsData(), level);
  } else {
    for (const TransformationData* transformation : metaData.Recipes.GetTransformationData(this)) {
      // The check for an empty output must stay ahead of the begin() below. Of several outputs
      // just the first is listed.
      if (transformation->Output().empty() || transformation->BuildingLevel() != level) continue;
      upgrades.TransformationDatas.push_back(transformation->Output().begin()->first);
    }
  }
  return upgrades;
}

Sequence<Engine::Vector2> HomebaseItemInstance::GridOccupationsList(
    std::shared_ptr<const HomebaseItemInstance> instance) {
  return Sequence(
      [](std::shared_ptr<const HomebaseItemInstance> building) -> Walk<Engine::Vector2> {
        // The walk holds the shared pointer, so the building lives as long as the sequence does.
        // The temporary footprint may go, since Cells() works on a copy.
        for (const Engine::Vector2 cell : Footprint(*building).Cells()) co_yield cell;
      },
      std::move(instance));
}

Sequence<Engine::Vector2> HomebaseItemInstance::GridOccupationsList(const HomebaseItemData* data,
                                                                    Engine::Vector2 gridPosition, int rotation) {
  // Nothing here keeps the record alive; it must outlast the sequence.
  return Footprint(data, gridPosition, rotation).Cells();
}

// Production is set up just on the change from hidden to revealed, so repeating the call does
// nothing more. Hiding a building keeps its production.
void HomebaseItemInstance::SetRevealed(bool revealed) {
  if (revealed && !revealed_) InitializeProduction();
  revealed_ = revealed;
}

void HomebaseItemInstance::InitializeProduction() {
  const HomebaseItemData* data = Data();
  // Production is created once, and just for a record that names both hourly resources and
  // capacities. Later calls go straight to InitializeResources.
  if (!production_ && data && !data->HourlyProductionResources().empty() &&
      !data->ProductionResourcesCapacity().empty()) {
    production_ = std::make_shared<Game::ProductionResourcesInstance>(BoundData());
  }
  if (production_) production_->InitializeResources();
}

std::shared_ptr<InventoryQueueTimer> HomebaseItemInstance::GetQueue() const {
  const HomebaseItemData* data = Data();
  // A craft building answers none here, so the methods below that ask for the queue do nothing
  // with it.
  return data && data->InventoryType() != InventoryType::craft ? QueueOfType(data->InventoryType()) : nullptr;
}

// Attaches the object that shows the building, or detaches it when given null. The object is
// stored before the queue is asked for, so buildings without a queue have their visuals too.
void HomebaseItemInstance::SetBuidlingObject(IBuildingVisuals* object) {
  buildingObject_ = object;
  const std::shared_ptr<InventoryQueueTimer> queue = GetQueue();
  if (!queue) return;
  // Unsubscribing first keeps a second call from subscribing twice, and is all that a null object
  // needs.
  queue->OnItemDequeue.Unsubscribe<&HomebaseItemInstance::OnDeQueue>(*this);
  queue->OnItemEnqueue.Unsubscribe<&HomebaseItemInstance::OnQueueUpdated>(*this);
  if (!object) return;
  queue->OnItemDequeue.Subscribe<&HomebaseItemInstance::OnDeQueue>(*this);
  queue->OnItemEnqueue.Subscribe<&HomebaseItemInstance::OnQueueUpdated>(*this);
  // The new object has missed earlier events, so it is shown the present state at once.
  EvaluateAnimationState(/*justCollected=*/false);
}

IBuildingVisuals& HomebaseItemInstance::Visuals() const {
  // Takes the calls while no object is attached; its methods do nothing, so callers needn't check.
  static IBuildingVisuals outsideOfTheScene;
  return buildingObject_ ? *buildingObject_ : outsideOfTheScene;
}

// Collecting takes precedence over the state of the queue. Otherwise, 2 completed items against a
// current capacity of 3 mean work in progress; 3 against 3, or 0 against 0, show the building
// idle.
void HomebaseItemInstance::EvaluateAnimationState(bool justCollected) {
  const std::shared_ptr<InventoryQueueTimer> queue = GetQueue();
  if (!queue) return;
  if (justCollected) {
    Visuals().PlayReadyVFX();
  } else if (std::ssize(queue->GetAllCompletedItems()) < queue->CurrentCapacity()) {
    Visuals().StartBuildingInActionVFX();
  } else {
    Visuals().PlayRevealInUseVFX();
  }
}

void HomebaseItemInstance::UpdateCharacterStatus(bool visible) {
  // Stored before the event is raised, so a listener that reads the building sees the new value.
  characterOnSiteVisible_ = visible;
  CharacterVisibilityUpdated.Raise(visible);
}

std::string HomebaseItemInstance::GetDebugInfo() {
  // The time grows by one frame per call, so the interval holds when this is called once a frame;
  // two calls a frame would halve it. Between rebuilds the stored text is returned.
  debugTimer_ += Engine::Time::Delta();
  if (debugTimer_ >= debugTextSeconds) {
    debugTimer_ = 0;
    debugText_ = MakeDebugInfo();
  }
  return debugText_;
}

std::string HomebaseItemInstance::MakeDebugInfo() const {
  const HomebaseItemData* data = Data();
  std::string text = Engine::Format(
      "Name: {0}\nLevel: {1}\nCategory: {2}\nSubCategory: {3}\nGridPosition: {4}\nRevealed: {5}\n"
      "User checked upgrades: {6}\nUpgrade Need Client Confirmation: {7}\nIsUpgradable: {8}",
      data ? data->Name() : "", Level(), IDOf(Category()), IDOf(SubCategory()), GridPosition, revealed_,
      UserCheckedUpgrades, UpgradeNeedClientConfirmation(), data ? Engine::ToText(data->IsUpgradable()) : "");
  // Without a record this list is empty, which is why the loop below may use data unchecked.
  const ResourceList produced = data && production_ ? production_->GetResourcesProduced() : ResourceList();
  if (!produced.empty()) text += "\nProductionResources:";
  for (const auto& [resource, amount] : produced) {
    text += Engine::Format("\nResource: {0} Quantity: {1}/{2} Rarity: {3}", resource->ID(), amount,
                           data->ProductionResourcesCapacity().Quantity(resource), resource->Rarity());
  }
  return text;
}

}  // namespace Game
