// What is worth doing though no quest asks for it.
#include <algorithm>
#include <optional>
#include <tuple>

#include "engine/base/find.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/available_items.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/research_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/base/meta_hud_collapse_menu.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/seasons/season_views.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/store/player_shop.h"
#include "game/screens/inbox/inbox_rows.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/screens/seasons/season_widgets.h"
#include "game/screens/shop/offers.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/steps.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/player_queries.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/inventory_item.h"

namespace Game::Steps {
namespace {

// The tab of what waits in the inbox, and the button that takes it. Items have one each.
struct Mail {
  const char *Tab, *Button = "";
};

// What waits for room must still wait. Of a currency there is soon some, and nobody is called for a few turnips.
bool IsWorthTaking(const IInventoryItem& item) {
  if (!IsSoftCurrency(item)) return Ways::HasRoomFor(item);
  const int plenty = PlayerFacts().GetStorageCapacity(item.SubCategory()) / 4 * 3;
  return Profile().Resources.GetCurrencyAmountBySubCategory(item.SubCategory()) < plenty;
}

// A letter alone is for who likes to read.
std::optional<Mail> WaitingMail() {
  const PlayerInbox& inbox = Profile().Inbox;
  const auto isWorthIt = [](const auto& item) { return IsWorthTaking(*item); };
  if (std::ranges::any_of(inbox.InboxInventoryMessages, isWorthIt)) return Mail{"InboxItemsTab"};
  for (const auto& message : inbox.InboxServerMessages) {
    if (message->IsReward) return Mail{"InboxRewardsTabTab", "RewardsClaimButton"};
    if (!message->GiftItem.empty()) return Mail{"InboxMessagesTab", "MessagesClaimButton"};
  }
  return std::nullopt;
}

// The menu leads there too, for one whose builders are busy.
Waypoint ToInbox(const Building& mailbox) {
  if (mailbox && !Ways::IsASite(mailbox)) return Ways::ToPanelOf(mailbox, BuildingOptions::GoInButton);
  const MetaHud* hud = FindBaseHud();
  return Waypoint::AtControl(hud && hud->metaHudCollapseMenu->IsOpen() ? "MetaHud_MailButton" : "MetaHud_MenuButton");
}

// Beside those that must wait on.
Waypoint ToWaitingItem() {
  const auto cards = Menus().Object().GetAllBelow<InboxCollectItemListItem>();
  const auto card = std::ranges::find_if(
      cards, [](const InboxCollectItemListItem* each) { return IsWorthTaking(*each->UIitem->ItemInstance()); });
  return card == cards.end() ? Waypoint() : Waypoint::OnRow((*card)->CollectButton.Get());
}

Step TakeMail() {
  const std::optional<Mail> mail = WaitingMail();
  if (!mail) return {};
  const Building mailbox = Ways::OwnBuilding(IDOf(CategoryRoles().Mailbox()));
  const auto* record = MetaData().Buildings.GetBuildingBySubCategory(CategoryRoles().Mailbox(), 1);
  const bool canBuildIt = !mailbox && record && Outfit::IsArmed() &&
                          Profile().Resources.HasEnoughResources(record->Recipe()) &&
                          !Profile().Homebase.GetFirstBuildingInConstruction();
  const std::string reason = LocalizationManager::Localize("UI_Txt_Bubble_Mail");
  if (canBuildIt) return Build(IDOf(record->SubCategory())).Because(reason);
  return Step::Go("take", "mail",
                  Waypoint::AtControl(std::string("InboxMenu_") + mail->Button)
                      .Or(ToWaitingItem())
                      .Or(Waypoint::AtControl(std::string("InboxMenu_") + mail->Tab))
                      .Or(ToInbox(mailbox)))
      .Because(reason);
}

// Not for an advert, which costs time.
Step TakeFreeOffer() {
  for (const StoreInfoData* store : GetAvailableStores()) {
    const auto* offers = Profile().Shop.GetStore(store->ID());
    if (!offers) continue;
    for (const auto& offer : *offers) {
      const bool isFree = offer->Enabled() && !offer->IsAd() && offer->GetMainCurrencyPrice().second == 0;
      if (!isFree || !offer->HasCooldown() || !Offers::CanBeBought(*offer)) continue;
      return Step::Go("take", offer->BundleID(),
                      Waypoint::AtControl("ShopMenu_" + offer->BundleID())
                          .Or(Waypoint::AtControl("ShopMenu_" + ToText(store->TabType()) + "Tab"))
                          .Or(Waypoint::AtControl("MetaHud_ShopButton")))
          .Because(LocalizationManager::Localize("UI_Txt_Bubble_FreeOffer"));
    }
  }
  return {};
}

// A building, or the next level of one that stands already.
struct Improvement {
  const HomebaseItemData* Row;
  Building Present{};
};

// Three towers win a long night, and nobody wants to lay out twenty rows of spikes one by one.
constexpr int enoughOfAKind = 3;

std::vector<Improvement> NewBuildings() {
  std::vector<Improvement> wanted;
  for (const BuildingItemData& item : GetAvailableRecipes()) {
    const HomebaseItemData& row = *item.Building();
    const bool isOfUse = IsCategory(CategoryRoles().Furnishing(), row.Category()) ||
                         IsCategory(CategoryRoles().Defense(), row.Category());
    const int enough = std::min(item.LimitForLevel(), enoughOfAKind);
    if (isOfUse && item.IsBuildable() && item.CurrentCount() < enough) wanted.push_back({&row});
  }
  return wanted;
}

// Of several of a kind it is the lowest one's turn. The hall grows with the story.
std::vector<Improvement> NextLevels() {
  std::vector<Improvement> wanted;
  for (const Building& building : Profile().Homebase.Buildings) {
    const HomebaseItemData* next = NextLevelOf(building);
    const bool isOpen = next && next->HQLevel() <= PlayerFacts().HQLevel() && building->Revealed();
    if (!isOpen || building == Profile().Homebase.HQ) continue;
    if (!IsCategory(CategoryRoles().Structure(), next->Category())) wanted.push_back({next, building});
  }
  return wanted;
}

// Worn weapons are mended, and better ones made, only in buildings that are high enough.
bool ServesHisArms(const HomebaseItemData& row) {
  const CategoryData* kind = row.SubCategory();
  return kind == CategoryRoles().Gunsmith() || kind == CategoryRoles().Armory() || kind == CategoryRoles().Workbench();
}

// What shoots at raiders, as many and as high as his nights take: the more he keeps warm, the more of them come.
bool GuardsHisBase(const Improvement& tower) {
  const int hall = PlayerFacts().HQLevel(), enough = hall > 2 ? 2 : 1, highEnough = hall > 3 ? 2 : 1;
  if (tower.Row->BulletSpeed() <= 0) return false;
  return tower.Present ? tower.Row->Level() <= highEnough
                       : PlayerFacts().GetBuildingCount(tower.Row->SubCategory()) < enough;
}

// What keeps his hall from growing comes first, then what he has none of, and towers, then what his weapons and his
// nights need, then what costs least.
std::vector<Improvement> Improvements() {
  constexpr int firstHallWithStrongEnemies = 3;
  const bool areEnemiesStrong = PlayerFacts().HQLevel() >= firstHallWithStrongEnemies;
  std::vector<Improvement> wanted = NewBuildings();
  std::ranges::copy(NextLevels(), std::back_inserter(wanted));
  std::ranges::stable_sort(wanted, {}, [areEnemiesStrong](const Improvement& each) {
    const bool isForArms = areEnemiesStrong && ServesHisArms(*each.Row);
    const bool isTower = GuardsHisBase(each);
    const bool isMissing = PlayerFacts().GetBuildingCount(each.Row->SubCategory()) == 0 || (isTower && !each.Present);
    const bool isForHall = each.Present && HasToGrowForHall(each.Present);
    return std::tuple(!isForHall, !isMissing, !isTower && !isForArms, each.Row->InstantCost());
  });
  return wanted;
}

std::optional<Improvement> NextTower() {
  const auto wanted = Improvements();
  const auto tower = std::ranges::find_if(wanted, &GuardsHisBase);
  return tower == wanted.end() ? std::nullopt : std::optional(*tower);
}

Step Begin(const Improvement& improvement) {
  return improvement.Present ? Upgrade(improvement.Present) : Build(IDOf(improvement.Row->SubCategory()));
}

std::string CallOfIdleBuilders(const Improvement& next) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_IdleBuilders", next.Row->Name());
}

// The night doesn't wait until he has saved up for his hall. Who has lost his things has scouts to house first.
Step BuildATowerInTime() {
  const auto tower = NextTower();
  const bool canBegin = tower && Profile().Resources.HasEnoughResources(tower->Row->Recipe()) &&
                        !Profile().Homebase.GetFirstBuildingInConstruction();
  return canBegin && !HouseScoutsAtAnyPrice({&asHeIs}).HoldsHim() ? Begin(*tower).Because(CallOfIdleBuilders(*tower))
                                                                  : Step();
}

}  // namespace

// On the ladder that shows, else at the tab of that one.
static Waypoint OnSeasonLadder(const UI::SeasonData::Milestone& milestone) {
  const Engine::GameObject& screens = Menus().Object();
  const auto rows = screens.GetAllBelow<SeasonProgressListItem>();
  const auto row = std::ranges::find(rows, milestone.Tier, &SeasonProgressListItem::MileStoneData);
  if (row != rows.end()) return Waypoint::OnRow(&(*row)->BuyTierButton->Object());
  const auto tabs = screens.GetAllBelow<SeasonTabItem>();
  const auto tab = std::ranges::find(tabs, milestone.FactionID, &SeasonTabItem::StringType);
  return tab == tabs.end() ? Waypoint() : Waypoint::OnRow(&(*tab)->Object());
}

// Not for those that only the pass brings.
Step TradeTokens() {
  const NetManager* net = FindNet();
  const auto season = net ? net->Seasons.CurrentSeasonData() : nullptr;
  if (!season || net->Seasons.GetSeasonState() != SeasonState::SeasonPlayerStarted) return {};
  if (!Profile().Quests.CanAccessSeason) return {};  // its button comes with his second hall
  const auto next = season->NextFreeMilestone();
  const int tokens = Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().FactionCurrency());
  if (!next.Tier || tokens < next.Tier->pointRequieredForNext) return {};
  const MetaHud* hud = FindBaseHud();
  const bool isMenuOpen = hud && hud->metaHudCollapseMenu->IsOpen();
  return Step::Go(
             "trade", "tokens",
             OnSeasonLadder(next).Or(Waypoint::AtControl(isMenuOpen ? "MetaHud_SeasonButton" : "MetaHud_MenuButton")))
      .Because(LocalizationManager::Localize("UI_Txt_Bubble_Tokens"));
}

static Step ClaimRewards() {
  const auto reward = std::ranges::find_if(Profile().Quests.Grimoire, [](const auto& quest) {
    return quest->IsReadyToClaim() && quest->IsVisible() && quest->QuestID != questOfSpares;
  });
  return reward == Profile().Quests.Grimoire.end() ? Step() : Claim(**reward);
}

Step SmallThings(const Test& isOpen) {
  // Meanwhile nothing else can be touched.
  if (const Waypoint place = Ways::ToEndPlacing()) return Step::Go("place", "building", place);
  constexpr float nearlyWornOut = 0.25f;
  // A finished building holds the builders, and perhaps the story, until it is revealed.
  const Step things[] = {
      Reveal(Engine::FirstOrNone(Profile().Homebase.Buildings, false, &HomebaseItemInstance::Revealed)),
      Arm(),
      ClaimRewards(),
      TakeMail().Then(TakeFreeOffer()),
      TradeTokens(),
      MendWhatIsWorn(nearlyWornOut),
      BuildATowerInTime()};
  const auto isAtHand = [&isOpen](const Step& thing) { return isOpen(thing) && thing.At; };  // on the open screen
  const auto first = std::ranges::find_if(things, isAtHand);
  const auto other = first == std::end(things) ? std::ranges::find_if(things, isOpen) : first;
  return other == std::end(things) ? Step() : *other;
}

// No night waits for builders who are at his hall for hours.
Step GuardBase() {
  constexpr double patience = 10 * 60;
  const Step builders = Reveal(Profile().Homebase.GetFirstBuildingInConstruction());
  const bool isLate =
      builders.IsAWait() && Engine::TotalSeconds(builders.Until - ServerClock::GetServerTime()) > patience;
  const auto tower = isLate ? std::nullopt : NextTower();
  return tower ? Begin(*tower) : Step();
}

// What is only nice to have takes nothing that he still lacks for his next hall.
static bool CanBeginNow(const Improvement& improvement) {
  const ResourceList& price = improvement.Row->Recipe();
  if (!Profile().Resources.HasEnoughResources(price)) return false;
  const bool isForHall = improvement.Present && HasToGrowForHall(improvement.Present);
  if (isForHall || GuardsHisBase(improvement) || ServesHisArms(*improvement.Row)) return true;
  ResourceList both = CostOfNextHall();
  both.AddResources(price);
  const ResourceList missing = Profile().Resources.GetMissingResources(both);
  return std::ranges::none_of(price, [&missing](const auto& part) { return missing.Contains(part.first); });
}

Step WorkForBuilders() {
  if (Profile().Homebase.GetFirstBuildingInConstruction()) return {};
  for (const Improvement& each : Improvements()) {
    const bool isHidden = each.Present && Ways::IsHidden(each.Present);
    if (isHidden || !CanBeginNow(each)) continue;
    if (const Step work = Begin(each); work.IsToDo()) return work.Because(CallOfIdleBuilders(each));
  }
  return {};
}

// Of a weapon that he uses, so that the next one is made better.
Step Study() {
  const auto workbench = PlayerQueries::GetCraftWeaponAvailableBuilding();
  if (!workbench || Profile().Crafting.GetFirstWeaponUpgrading()) return {};
  const auto weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons()->GetAllItems();
  for (const ResearchItemData& entry : GetAvailableResearch()) {
    const ResearchData& study = *entry.Research;
    const auto isOfThatKind = [&](const auto& weapon) { return weapon->SubCategory() == study.SubCategory(); };
    if (!entry.HasHQLevel || !entry.HasArmoryLevel || std::ranges::none_of(weapons, isOfThatKind)) continue;
    if (!Profile().Resources.HasEnoughResources(study.Recipe())) continue;
    const std::string menu = "WeaponCraftingMenu_" + IDOf(workbench->SubCategory());
    return Step::Go("study", study.ID(),
                    Ways::ToRowAndButton(menu + "_" + study.ID(), study.ID(), menu + "_BuildButton")
                        .Or(Waypoint::AtControl(menu + "_ResearchTab"))
                        .Or(Waypoint::AtControl("CraftingMenu_WeaponsButton"))
                        .Or(Waypoint::AtControl("MetaHud_CraftButton")))
        .Because(LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_Study", study.Name()));
  }
  return {};
}

// All that it takes has to be in his reach, or he would gather in vain.
static bool CanSaveFor(const Improvement& improvement) {
  return std::ranges::all_of(MissingRawMaterials(improvement.Row->Recipe()), [](const auto& material) {
    return GrowsWild(material.first) || ProducerOf(material.first);
  });
}

// His next hall may ask for what only a land yields that the story hasn't opened yet. He has the rest ready by then.
std::vector<Savings> ToSaveFor() {
  std::vector<Savings> goals;
  const ResourceList hall = CostOfNextHall();
  if (!Profile().Resources.HasEnoughResources(hall)) goals.push_back({NextLevelOf(Profile().Homebase.HQ), hall});
  ResourceList cost;
  for (const Improvement& each : Improvements()) {
    if (!CanSaveFor(each)) continue;
    cost.AddResources(each.Row->Recipe());
    if (!Profile().Resources.HasEnoughResources(cost)) goals.push_back({each.Row, cost});
  }
  return goals;
}

Step SaveFor(const Savings& goal) {
  const bool isHall = goal.Row == NextLevelOf(Profile().Homebase.HQ);
  Step next = Pay(goal.Cost, goal.Row->Name(), isHall ? Trail() : Trail{&afterHall});
  if (next.IsToDo()) next.Reason = LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_SavingFor", goal.Row->Name());
  return next;
}

Step WorkAtHomeForHall() {
  const HomebaseItemData* hall = NextLevelOf(Profile().Homebase.HQ);
  const Step next = hall ? SaveFor({hall, hall->Recipe()}) : Step();
  return next.LeadsOut() ? Step() : next;
}

std::vector<ResourceData*> WildMaterials() {
  std::vector<ResourceData*> materials;
  std::ranges::copy_if(MetaData().Resources.GetResources(), std::back_inserter(materials), &GrowsWild);
  std::ranges::stable_sort(materials, {}, [](ResourceData* each) {
    return Profile().Resources.GetResourceQuantityFromBackpackAndStash(each);
  });
  return materials;
}

static bool IsBeyondHim(const Step& outing) {
  const auto place = Engine::FirstOrNone(Profile().Places.Encounters, outing.Place, &EncounterInstance::EncounterID);
  return place && place->Level > Outfit::LevelHeCanFace();
}

// They are found by luck, so nothing is held against the errand of who comes home without any.
static Step LookForClothes() {
  Step search = Rummage().Because(LocalizationManager::Localize("UI_Txt_Bubble_Clothes"));
  search.IsASearch = search.LeadsOut();
  search.Place.clear();
  return search;
}

// What is left to do when all else has to wait, also for clothes that the scouts bring. It is worth no fall: who would
// risk one is led to better clothes first. In a level without the material, that is what he has come for.
Step StockUpOn(ResourceData& material) {
  const std::string name = LocalizationManager::Localize(material.Name());
  const Step next =
      Get(&material, 1, {&asHeIs}).Because(LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_StockUp", name));
  const bool needsClothes = Ways::IsInLevel()
                                ? !Profile().Outing.CurrentEncounter()->Data()->PotentialLoots().Contains(&material)
                                : IsBeyondHim(next);
  return needsClothes ? LookForClothes().Or(next) : next;
}

}  // namespace Game::Steps
