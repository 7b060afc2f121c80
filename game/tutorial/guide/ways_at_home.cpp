/*
 * Finds what the player has to touch next on his way to a building, a list or an item at home. The
 * routes are chains of Or: the first step that can be touched now wins, so steps through menus
 * stand in reverse, from the final button back to the one that opens the menu. No progress is
 * stored here; it is read anew from the profile, the open menus and the scene, and asking again
 * after a touch gives the next step. Lists go through ToRowAndButton, and buildings through
 * ToPanelOf, which casts rays to find a part of the building that a tap can hit.
 */
#include "game/tutorial/guide/ways_at_home.h"

#include <algorithm>
#include <optional>

#include "engine/base/find.h"
#include "engine/base/text.h"
#include "engine/physics/colliders.h"
#include "engine/physics/physics.h"
#include "engine/render/cameras/camera.h"
#include "engine/ui/events/event_system.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/homebase/buildings/building_component.h"
#include "game/hud/buildings/building_ui.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/screens/items/queues/queue_rows.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/inventory_item.h"
#include "game/ui/items/inventory_slot.h"

namespace Game::Ways {

// Slots of other screens, as those of loot, bear the names of categories too.
static bool IsInMenuOf(const std::string& button, const Waypoint& row) {
  const Menu* menu = row ? row.Object->GetAbove<Menu>() : nullptr;
  // The name of a button begins with that of its menu, as CraftingMenu_CraftButton does with
  // CraftingMenu. A row in a menu of another name is not the one meant.
  return menu && button.starts_with(menu->MenuName);
}

Waypoint ToRowAndButton(const std::string& row, const std::string& category, const std::string& button) {
  const TutorialManager* presenter = FindTutorial();
  // Only the wanted name is put in lower case here, so the active category has to be kept that way
  // to match.
  const bool isChosen = presenter && presenter->ActiveCategory() == Engine::ToLower(category);
  const Waypoint found = Waypoint::AtControl(row), atRow = IsInMenuOf(button, found) ? found : Waypoint();
  // If the row is chosen but its button can't be touched, the marker stays on the row.
  return isChosen ? Waypoint::AtControl(button).Or(atRow) : atRow;
}

// None while the quest isn't in his book. The bare pointer doesn't keep the quest alive.
const QuestInstance* OwnQuest(std::string_view questID) {
  return Engine::FirstOrNone(Profile().Quests.Grimoire, questID, &QuestInstance::QuestID).get();
}

// The first match decides: a repeatable quest of an event is looked for under the daily tab.
static const char* TabOf(const QuestInstance& quest) {
  if (quest.IsInfiniteRepeatable()) return "JournalMenu_JournalRepeatableTab";
  if (quest.IsRepeatable()) return "JournalMenu_JournalDailyQuestTab";
  return quest.IsEvent() ? "JournalMenu_JournalEventQuestTab" : "JournalMenu_JournalStoryQuestTab";
}

Waypoint ToJournalFor(const QuestInstance& quest, const std::string& button) {
  if (IsInLevel() || Profile().Map.IsInWorldMap) return Home();  // only there are things handed out and over
  return Waypoint::AtControl("JournalMenu_" + button)
      .Or(Waypoint::AtControl("JournalMenu_" + quest.QuestID))
      .Or(Waypoint::AtControl(TabOf(quest)))
      .Or(Waypoint::AtControl("MetaHud_JournalButton"));
}

Building OwnBuilding(std::string_view keyword) {
  // Cuts off what follows the first underscore: RecoveryStation_2 becomes RecoveryStation. Without
  // an underscore find gives npos, and the whole keyword stays.
  return Profile().Homebase.GetFirstFacilityOfSubCategory(keyword.substr(0, keyword.find('_')));
}

// The building must not be null. One that is no longer under construction still counts until it is
// revealed.
bool IsASite(const Building& building) {
  return !building->Revealed() || building == Profile().Homebase.GetFirstBuildingInConstruction();
}

// A building without a queue is never at work.
bool IsAtWork(const Building& workshop) {
  return workshop->GetQueue() && !workshop->GetQueue()->IsEmpty();
}

// The name is made of the subcategory and the option, so two buildings of one kind share it.
static Waypoint AtPanelOf(const Building& building, BuildingOptions option) {
  return Waypoint::AtControl(MarkerTargetOf(IDOf(building->SubCategory()), option));
}

static Engine::Vector3 SizeOf(const BuildingComponent& building) {
  Engine::Box all;
  for (const Engine::Collider* collider : building.Object().GetAllBelow<Engine::Collider>()) {
    const Engine::Box bounds = collider->Bounds();
    // Default boxes are left out, and the first real one replaces the sum instead of joining it;
    // else the default box would count as part of the building.
    if (bounds != Engine::Box()) all = all == Engine::Box() ? bounds : Engine::BoxAround(all, bounds);
  }
  return all.Size();
}

// From its top, to the first point that such a ray meets before it meets another building.
template <class RayTo>
static std::optional<Engine::Vector3> WayToPartInSight(const BuildingComponent& building, RayTo rayTo) {
  // The caller has to make sure that there is a TopUIPlacement.
  const Engine::Vector3 top = building.TopUIPlacement()->Transform.Position(), size = SizeOf(building);
  const float height = top.y - building.Object().Transform.Position().y;
  constexpr float aside[] = {0, -0.25f, 0.25f, -0.45f, 0.45f};
  for (const float east : aside) {
    for (const float north : aside) {
      for (const float below : {0.75f, 0.5f, 0.25f, 0.f, -0.25f}) {
        // Tries up to 125 points, at first straight below the top. With a height of 8, a below of
        // 0.75 lies 6 under the top and -0.25 lies 2 above it; with a width of 10, an aside of
        // 0.45 lies 4.5 from the middle.
        const Engine::Vector3 way(east * size.x, -below * height, north * size.z);
        const std::optional<Engine::Ray> ray = rayTo(top + way);
        const auto hit = ray ? Engine::Physics::Raycast(*ray) : std::nullopt;
        // The first thing hit must belong to this building. What is returned is the offset from
        // the top along the world's axes, not the point that was hit.
        if (hit && hit->Object->GetAbove<BuildingComponent>() == &building) return way;
      }
    }
  }
  return std::nullopt;
}

// Its panel would take the tap.
static bool IsBelowPanelOfAnother(Engine::Vector2 screenPoint, const Building& building) {
  const Engine::GameObject* control = Engine::EventSystem::HitAt(screenPoint);
  const BuildingUI* panel = control ? control->GetAbove<BuildingUI>() : nullptr;
  // The building's own panel is no hindrance.
  return panel && panel->BuildingInstance() != building;
}

// Its own place is a corner of its ground, where a tap would miss it. Behind a taller one, the marker moves up, and
// then to where a part of it shows.
static Waypoint OnMiddleOf(const Building& building) {
  const BuildingComponent* object = BuildingComponent::Of(building.get());
  if (!object || !object->TopUIPlacement()) return {};
  Engine::GameObject& top = *object->TopUIPlacement();
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return Waypoint::Over(&top, 0);
  // A point under another's panel gives no ray, so the search goes on to the next point.
  const auto underFinger = [&](Engine::Vector3 point) {
    const Engine::Vector3 onScreen = camera->WorldToScreen(point);
    const bool isCovered = IsBelowPanelOfAnother(Engine::Vector2(onScreen), building);
    return isCovered ? std::nullopt : std::optional(camera->ScreenToRay(onScreen));
  };
  // If no part is in sight, the marker stays on the top.
  const Engine::Vector3 way = WayToPartInSight(*object, underFinger).value_or(Engine::Vector3(0));
  // A Waypoint keeps its offset along the axes of its object, so the turn of the top is undone: if
  // it is turned half round about the vertical, (2, -6, 0) becomes (-2, -6, 0).
  return {&top, {}, HighlightType::dot, glm::inverse(top.Transform.Rotation()) * way};
}

bool IsHidden(const Building& building) {
  constexpr float farther = 50;  // metres than any building
  const BuildingComponent* object = BuildingComponent::Of(building.get());
  const Engine::Camera* camera = Engine::Camera::Main();
  // What can't be judged doesn't count as hidden.
  if (!object || !object->TopUIPlacement() || !camera) return false;
  const Engine::Vector3 ahead = camera->Object().Transform.Forward();
  // The rays run parallel to the camera's gaze and start 50 before each point, so the direction of
  // the camera matters but not its position. Panels are left out of account.
  return !WayToPartInSight(*object,
                           [ahead](Engine::Vector3 point) { return Engine::Ray{point - farther * ahead, ahead}; });
}

// The panel with its buttons opens at a tap on the building.
Waypoint ToPanelOf(const Building& building, BuildingOptions option) {
  // Or takes a finished Waypoint, so this search by rays runs at each call, even if an earlier
  // step wins.
  const Waypoint onIt = OnMiddleOf(building);
  // The button to reveal it goes before the one asked for.
  return Home().Or(AtPanelOf(building, BuildingOptions::RevealButton)).Or(AtPanelOf(building, option)).Or(onIt);
}

// Where it can't stand, only the way back is left.
Waypoint ToEndPlacing() {
  const auto panels = Engine::Scenes::FindAll<BuildingUI>();
  const auto placed = std::ranges::find_if(panels, &BuildingUI::ReadyToMove);
  // Empty while nothing is being placed, so that ToPlace goes on to its next step.
  if (placed == panels.end()) return {};
  const Building& building = (*placed)->BuildingInstance();
  return AtPanelOf(building, BuildingOptions::ConfirmButton).Or(AtPanelOf(building, BuildingOptions::CancelButton));
}

// A building that he is already placing is settled first, of whatever kind it is; only then comes
// the list.
Waypoint ToPlace(const std::string& subCategoryID) {
  return Home()
      .Or(ToEndPlacing())
      .Or(ToRowAndButton(subCategoryID, subCategoryID, "BuildingMenu_UpgradeButton"))
      .Or(Waypoint::AtControl("MetaHud_BuildButton"));
}

Waypoint ToTransform(const Building& workshop, const ResourceData& output) {
  const std::string button = "TransformMenu_" + IDOf(workshop->SubCategory()) + "_TransformButton";
  // Where neither the row nor the choice of the output can lead on, the button alone will do; the
  // panel comes after that.
  return ToRowAndButton(output.ID(), output.ID(), button)
      .Or(Waypoint::AtControl(button))
      .Or(ToPanelOf(workshop, BuildingOptions::GoInButton));
}

Waypoint ToSlotOf(const Item& item, InventoryType grid, int place) {
  const Waypoint slot = Waypoint::AtControl(Engine::Format("{0}_slot{1}", grid, place));
  const auto* shown = slot ? slot.Object->Get<InventorySlot>() : nullptr;
  // The name of a slot tells just its place in the grid. It counts if it shows this very instance;
  // another item of the same kind won't do.
  return shown && shown->ItemIsDisplayed() && shown->Item->ItemInstance() == item ? slot : Waypoint();
}

// The first category that fits decides, and what fits none is looked for among the resources.
std::string TabOf(const IInventoryItem& item) {
  const CategoryDefinitionData& roles = CategoryRoles();
  return IsCategory(roles.Gear(), item.Category())         ? "GearTab"
         : IsCategory(roles.Weapon(), item.Category())     ? "WeaponTab"
         : IsCategory(roles.Tool(), item.Category())       ? "ToolsTab"
         : IsCategory(roles.Consumable(), item.Category()) ? "ConsumableTab"
                                                           : "ResourceTab";
}

// The button is offered once the slot is selected. Home stands last, as the backpack has a button
// in a level too, and nobody is sent away while that can be touched.
Waypoint ToUse(const Item& item, const std::string& button) {
  const Waypoint slot = ToSlotOf(item, InventoryType::backpack, item->Index());  // in whichever tab that is open
  const bool isChosen = slot && slot.Object->Get<InventorySlot>()->IsSelected();
  return (isChosen ? Waypoint::AtControl(button) : Waypoint())
      .Or(slot)
      .Or(Waypoint::AtControl("BackpackMenu_" + TabOf(*item)))
      .Or(Waypoint::AtControl(IsInLevel() ? "HUD_BackpackButton" : "MetaHud_BackpackButton"))
      .Or(Home());
}

const UsableItemData* FirstItemOf(CategoryData* subCategory) {
  return MetaData().Items.GetItem(subCategory, 1, Rarity::Common);
}

Waypoint ToCraftingOf(const CategoryData& subCategory) {
  return ToRowAndButton(subCategory.ID(), subCategory.ID(), "CraftingMenu_CraftButton")
      .Or(Waypoint::AtControl("MetaHud_CraftButton"))
      .Or(Home());
}

Waypoint ToMakeWeapon(const WeaponData& weapon, const Building& workbench) {
  // For a workbench Forge and a kind Axe the row is WeaponCraftingMenu_Forge_Axe and the button
  // WeaponCraftingMenu_Forge_BuildButton, while the category compared is Axe alone.
  const std::string kind = IDOf(weapon.SubCategory()), menu = "WeaponCraftingMenu_" + IDOf(workbench->SubCategory());
  return ToRowAndButton(menu + "_" + kind, kind, menu + "_BuildButton")
      .Or(Waypoint::AtControl("CraftingMenu_WeaponsButton"))
      .Or(Waypoint::AtControl("MetaHud_CraftButton"))
      .Or(Home());
}

// Rows bear the name of their kind, so of several alike it is the one that shows the item.
static const RepairListItem* RowOf(const UsableItemInstance& item, const Menu& menu) {
  const auto rows = menu.Object().GetAllBelow<RepairListItem>();
  const auto row = std::ranges::find_if(rows, [&item](const RepairListItem* each) {
    // Compares addresses, so the caller must pass the instance that he owns, not a copy.
    return each->ItemIsDisplayed() && each->Item->ItemInstance().get() == &item;
  });
  return row == rows.end() ? nullptr : *row;
}

Waypoint ToSmithingOf(const UsableItemInstance& item, const Building& smithy, const std::string& button) {
  const std::string name = "UpgradeItemMenu_" + IDOf(smithy->SubCategory());
  const Menu* menu = FindHub() ? Menus().Top() : nullptr;
  // The menu on top has to be that of this smithy. With another one open, or without a row for the
  // item, the way begins again at the panel of the building.
  const RepairListItem* row = menu && menu->MenuName == name ? RowOf(item, *menu) : nullptr;
  if (!row) return ToPanelOf(smithy, BuildingOptions::GoInButton);
  return (row->IsSelected() ? Waypoint::AtControl(name + "_" + button) : Waypoint())
      .Or(Waypoint::OnRow(&row->Object()));
}

}  // namespace Game::Ways
