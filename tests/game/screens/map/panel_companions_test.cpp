/*
 * Checks what the map's explore menu tells about an encounter, and the pieces that go with it: the
 * ally picker, the encounter sections and the weapon box. A test makes an encounter from its table
 * row, changes it or the profile, and only then opens the menu, because the panel is read as it
 * stands on opening. Pieces that are not menus are copied under whatever menu is on top, and set
 * up by hand.
 */
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/owned_things.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_item_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/fake_player_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/weapon_info/weapon_info_container.h"
#include "game/screens/map/allies_container.h"
#include "game/screens/map/encounter_panel.h"
#include "game/screens/map/map_explore_menu.h"
#include "game/screens/shop/missing_resources_popup.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/buttons/currency_button.h"
#include "menu_fixture.h"

namespace Game {
namespace {

struct EncounterPanels : MenuFixture {
  static Encounter Of(const char* row) {
    const auto encounter = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter(row));
    encounter->RegionID = "Alderfold";
    return encounter;
  }
  static MapExploreMenu& Explore(Encounter encounter) {
    return Open<MapExploreMenu>(UIManager::MapExploreMenu, EncounterPanelPushParam{std::move(encounter)});
  }
  template <class T>
  static T& PutOnTopMenu(const char* address) {
    // The address must exist, a menu must be open and the template must carry a T, since the
    // results are dereferenced at once.
    return *Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address), &Menus().Top()->Object()).Get<T>();
  }
};

TEST_F(EncounterPanels, ATimerKeepsThePlayerOutUnlessItTellsWhenTheEncounterExpires) {
  // The table row itself is changed, so this must come before an encounter is made from it. Only
  // NightRaid is given an expiry here, which is what sets the two rows of the loop apart.
  JsonTokenExtentions::Populate({{"EncounterTimeExpire", "20h"}}, *Data().Encounters.GetEncounter("NightRaid"));
  for (const auto& [row, mayEnter] : {std::pair{"AlderGrove", false}, {"NightRaid", true}}) {
    const auto encounter = Of(row);
    // Both encounters get the same timer of 600, so the different answers cannot come from its
    // length.
    encounter->SetTimer(Profile().Places.CreateCooldownTimer(600));
    EXPECT_EQ(Explore(encounter).EncounterPanel->explore_btn->IsEnable(), mayEnter) << row;
  }
  // The same grove without a timer can be entered, which shows that it was the timer that shut it
  // above.
  EXPECT_TRUE(Explore(Of("AlderGrove")).EncounterPanel->explore_btn->IsEnable());

  const EncounterPanel& outpost = *Explore(Of("TollBridge")).EncounterPanel;
  EXPECT_TRUE(outpost.outpost_btn->IsActive() && !outpost.explore_btn->IsActive());
}

TEST_F(EncounterPanels, AnOutpostIsEnteredOnlyFromNearby) {
  // The tutorial flag and the 100 food are set beforehand so that distance is the one thing that
  // differs between the two passes.
  Profile().Quests.IsFTUECompleted = true;
  Profile().Resources.Currencies.SetQuantity(dynamic_cast<ResourceData*>(MetaData().GetItemByID("Food")), 100);
  const auto outpost = Of("TollBridge");
  for (const auto& [distance, isOpen] : {std::pair{1.0f, true}, {100.0f, false}}) {
    // The place is measured from the player's own position: 1 away is open, 100 away is shut. The
    // limit lies somewhere between and is not pinned down here.
    outpost->EncounterPosition = Profile().Map.WorldMapPosition + Engine::up * distance;
    EXPECT_EQ(Explore(outpost).EncounterPanel->outpost_btn->IsEnable(), isOpen);
  }
}

TEST_F(EncounterPanels, ARaidAsksForATowerUntilOneStands) {
  // Buildings pile up from call to call. The spikes must be tried first: after the watchtower, the
  // hint would be gone whatever was added.
  const auto asksWith = [](const char* building) {
    auto* row = MetaData().Database.GetObjectAs<HomebaseItemData>(building);
    Profile().Homebase.Buildings.push_back(HomebaseItemInstance::Create(*row, {0, 0}));
    return Explore(Of("NightRaid")).EncounterPanel->RaidTxt->Text().ends_with("A watchtower would help.");
  };
  EXPECT_TRUE(asksWith("SpikeRow_1"));
  EXPECT_FALSE(asksWith("Watchtower_1"));

  const auto longest = Of("LongNight");
  // The quest is attached by hand before the menu opens, and the raid text must then mention the
  // single try.
  longest->SetQuestInstance(QuestInstance::Create(*MetaData().Quests.GetQuestData("Weekly_LongNight")));
  const std::string text = Explore(longest).EncounterPanel->RaidTxt->Text();
  EXPECT_NE(text.find("You have one try."), text.npos) << text;
}

TEST_F(EncounterPanels, WhoHasBeenThereIsToldWhichWeaponsSuitTheEncounter) {
  const auto grove = Of("AlderGrove");
  EXPECT_FALSE(Explore(grove).EncounterPanel->Classes->IsActive());

  // Three visitors of two classes: the repeated Pistol gets no second icon, so the list holds two,
  // with Heavy at index 1.
  grove->AddCharacterClasses(std::vector{EClass::Pistol, EClass::Heavy, EClass::Pistol});
  const RecommendedClasses& classes = *Explore(grove).EncounterPanel->Classes;
  EXPECT_TRUE(classes.IsActive());
  const auto icons = classes.List->GetAllBelow<Engine::Image>();
  // This has to stop the test on failure, as icons[1] is read next.
  ASSERT_EQ(icons.size(), 2);
  EXPECT_EQ(icons[1]->OverrideSprite, Engine::Catalogue::Find<Engine::Sprite>("2d/Classes/HeavyWhite"));
}

TEST_F(EncounterPanels, ANeighboursBaseShowsHisLevelAndSaysWhatTheVisitLacks) {
  const auto host = Profile().People.Players.emplace_back(std::make_shared<PublicPlayerData>());
  host->BackendID = host->Name = "Ivo";
  host->Level = "4";
  const auto base = Profile().Routes.CreateBaseEncounter(*host);
  // The base gets level 5 while its host has level 4, so a heading that ends in 4 can only have
  // taken the host's.
  base->Level = 5;
  Profile().Quests.IsFTUECompleted = true;
  EncounterPanel& panel = *Explore(base).EncounterPanel;
  EXPECT_TRUE(panel.Heading.LevelTxt->Text().ends_with("4"));
  EXPECT_FALSE(panel.RarityTxt->IsActive());

  // The player was given nothing for the visit, so the click ends in the popup of missing
  // resources instead of a departure.
  panel.ExploreButton_OnClick();
  Engine::FrameLoop::StepThrough(0.5);
  EXPECT_TRUE(dynamic_cast<MissingResourcesPopup*>(Menus().Top()));
}

TEST_F(EncounterPanels, ThePickerFindsAlliesInAnyCaseAndItsMarkFollowsTheChosenOne) {
  for (const char* name : {"Ansgar", "Élodie"}) {
    const auto player = std::make_shared<PublicPlayerData>();
    player->BackendID = player->Name = name;
    Profile().People.NetPlayers.push_back(std::make_shared<FakePlayerInstance>(player));
  }
  MapExploreMenu& menu = Explore(Of("AlderGrove"));
  auto& picker = PutOnTopMenu<AlliesContainer>("UI/AlliesContainer");
  picker.Show(menu);
  Engine::FrameLoop::StepThrough(0.3);
  TapControl("Élodie");
  ASSERT_TRUE(menu.selectedAlliesPlayerInstance);

  // The search must fold the accented letter as well: "éLO" finds "Élodie" and drops "Ansgar",
  // which leaves one row.
  picker.inputFieldTxt->SetText("éLO");
  TapControl("SearchButton");
  ASSERT_EQ(picker.alliesList->TotalCount(), 1);
  // The list has been narrowed since the tap, yet the row must still bear the mark, as the choice
  // is kept in the menu.
  EXPECT_TRUE(picker.alliesList->GetItemByDataIndex(0)->Get<AlliesListItem>()->IsSelected());
  // A second tap on the chosen ally takes the choice back.
  TapControl("Élodie");
  EXPECT_FALSE(menu.selectedAlliesPlayerInstance);
}

TEST_F(EncounterPanels, SectionsShowTheirEncounterAndItsScoreIfItHasABoard) {
  const auto grove = Of("AlderGrove"), hollow = Of("OldKnotsHollow");
  PutOnTopMenu<RegularEncounterUiContainer>("UI/RegularEncounterSection").Setup(*grove);
  auto& boss = PutOnTopMenu<BossEncounterUiContainer>("UI/BossEncounterSection");
  boss.Setup(*hollow);
  EXPECT_TRUE(Reads(grove->Description()) && Reads(hollow->Name()));
  EXPECT_TRUE(boss.Progress->IsActive());
  // The same section is set up again, so the progress shown for the hollow has to be hidden, not
  // merely left unset.
  boss.Setup(*grove);
  EXPECT_FALSE(boss.Progress->IsActive());
}

TEST_F(EncounterPanels, AWeaponThatCannotBeBuiltSaysWhyInPlaceOfItsButton) {
  auto& info = PutOnTopMenu<WeaponInfoContainer>("UI/WeaponInfoContainer");
  auto* weapon = dynamic_cast<WeaponData*>(Record("Longbow_01"));
  // One box serves both passes, with the unbuildable weapon first, so the second pass also proves
  // that the reason disappears when the button comes back.
  for (const bool isBuildable : {false, true}) {
    info.Setup(WeaponItemData(weapon, isBuildable), nullptr);
    EXPECT_EQ(Reads("To craft this"), !isBuildable);
    EXPECT_EQ(info.buildButton->IsActive(), isBuildable);
  }
  EXPECT_TRUE(Reads("[Weapons]") && Reads("Durability"));
}

}  // namespace
}  // namespace Game
