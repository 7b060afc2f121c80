/*
 * Drives the world map through its whole round of encounters: they are generated, found by
 * walking, selected by a tap, travelled to, completed, put on cooldown and removed. The tests act
 * through the open map and the global Profile(), then compare the stored encounter with its
 * marker, since either can outlive or lag behind the other. Reopening the map brings the markers
 * in line with the profile, and SaveAndReload shows what survives in the save. Time has two forms
 * here: Pass runs the game for a short while, and PassSeconds covers the long timers.
 */
#include "engine/render/renderers/mesh_renderer.h"
#include "game/core/json/json_token_extentions.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/worldmap/encounters/encounter_hint_component.h"
#include "game/worldmap/encounters/encounter_particle_state.h"
#include "game/worldmap/encounters/seeker_encounter_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/globe_math.h"
#include "world_map_fixture.h"

namespace Game {
namespace {

// Being Referable lets a test pass itself as the owner of its event subscriptions.
struct MapEncounters : WorldMapFixture, Engine::Referable {
  MapEncounters() {
    // Both random sources are seeded before the map opens, because opening it already generates
    // encounters. Seeding later would leave those first ones to chance.
    Engine::Random::Shared() = Engine::Random(1);
    RewardContext().Random() = GameRandom(1);
    OpenMap();
    SetWater(100);
  }
  static auto RandomOnesIn(const std::string& region) {
    return EncountersWhere([&](const EncounterInstance& encounter) {
      return encounter.IsGeneratedAs(EncounterGenerationType::randomEncounter) && encounter.RegionID == region;
    });
  }
  // Three places far apart give new encounters room to appear, which the tests of limits and
  // spacing depend on.
  void Roam() const {
    for (const Globe::Place place : {Globe::Place(-12, -29), {-31, -18}, {-12, -3}}) WalkTo(place);
  }
  // Borrows one quest row and overwrites its encounter ID, so any encounter can be requested
  // whatever the row names. The result is looked up on the map afterwards, and callers use it
  // without a null check.
  static Encounter AskFor(const std::string& encounterID) {
    const auto quest = Profile().Quests.CreateGrimoire(*Data().Quests.GetQuestData("FTUE_01"));
    quest->EncounterID = encounterID;
    Profile().Places.CreateOrEnableQuestEncounter(quest);
    return WorldMapComponent::GetEncounter(encounterID);
  }
};

TEST_F(MapEncounters, EveryRowHasItsPointAndVisualAndEverySpotItsEncounters) {
  for (const EncounterData* row : Data().Encounters.GetEncounters(/*force=*/true)) {
    // A position of "." passes without a lookup; any other has to name a point that exists on the
    // map.
    EXPECT_TRUE(row->Position() == "." || Map().FindPOI(row->Position())) << row->ID();
    EXPECT_TRUE(Engine::Catalogue::Find<Engine::Template>(row->SpawnPrefab())) << row->ID();
  }
  for (const Globe::Region& region : Globe::Regions()) {
    const auto& hints = Map().FindRegion(std::string(region.ID))->EncounterHint();
    EXPECT_GE(hints.size(), 15) << region.ID;
    for (const auto& hint : hints) {
      SCOPED_TRACE(Engine::Format("{0}.{1}", region.ID, hint->Object().Name));
      EXPECT_EQ(Map().Fog()->GetFactionBiomeAtPoint(hint->Object().Transform.Position()), region.Biome);
      // Only the hint's first tag is compared, so each hint needs at least one. Rows for level 1
      // are used, which means that even a beginner has something to find at each spot.
      EXPECT_TRUE(std::ranges::any_of(Data().Encounters.GetEncountersForLevel(1), [&](const EncounterData* row) {
        return row->Biome() == region.Biome && std::ranges::count(row->Tags(), hint->Tags.at(0)) > 0;
      }));
    }
  }
}

// Its name plate would go on telling the old level.
TEST_F(MapEncounters, ARaidThatIsAskedForAgainIsAnnouncedAgain) {
  // The first request is made before subscribing, so only the second can change the number from 0.
  const auto raid = AskFor("NightRaid");
  int announced = 0;
  WorldMapComponent::EncounterFound().Subscribe(*this, [&](const auto& encounter) { announced = encounter->Level; });
  AskFor("NightRaid");
  EXPECT_EQ(announced, raid->Level);
}

TEST_F(MapEncounters, ALockedRegionGivesAForetasteAndItsFixedOnesWhenBought) {
  EXPECT_TRUE(MarkerOf(*Map().GetEncounter("OldMill")));
  EXPECT_FALSE(Map().GetEncounter("TollBridge"));
  EXPECT_EQ(RandomOnesIn("Alderfold").size(), 0);
  // A locked region shows a single random encounter and none of its fixed ones, while the open
  // region has its fixed mill from the start.
  ASSERT_EQ(RandomOnesIn("Rimeheath").size(), 1);

  std::shared_ptr<MapRegionInstance> selected;
  Map().RegionSelected.Subscribe(*this, [&](auto region) { selected = region; });
  // Tapping the encounter in a locked region selects the region itself and makes no travel offer.
  Tap(RandomOnesIn("Rimeheath")[0]->EncounterPosition);
  ASSERT_EQ(selected, Profile().Map.GetMapRegion("Rimeheath"));
  EXPECT_FALSE(Map().Travel().HasOffer());

  std::vector<MapStateChangedReason> reasons;
  Map().MapRegionStateChanged.Subscribe(*this, [&](MapRegionComponent&, auto reason) { reasons.push_back(reason); });
  selected->Unlock();
  // The parentheses build a vector of three equal reasons: one unlock is expected to raise the
  // event exactly three times.
  EXPECT_EQ(reasons, std::vector(3, MapStateChangedReason::regionUnlocked));
  EXPECT_EQ(Map().GetEncounter("TollBridge")->UIPlacement->Parent()->Name, "TollBridge");
  EXPECT_FALSE(selected->RegionObject->Mist->IsActive());
  EXPECT_EQ(Map().RegionUnlockEffect->Parent(), &selected->RegionObject->Object());
  EXPECT_TRUE(Map().RegionUnlockEffect->IsActive());
  // Waits just past the effect's own duration, so the check holds if that setting is changed.
  Pass(Map().RegionUnlockVFXDuration + 0.1);
  EXPECT_FALSE(Map().RegionUnlockEffect->IsActive());
}

TEST_F(MapEncounters, WalkingFindsThemApartUpToTheLimitAndTheyLastUntilTheReset) {
  Roam();
  const auto found = RandomOnesIn("Alderfold");
  ASSERT_EQ(found.size(), 5);
  for (const auto& encounter : found) {
    EXPECT_EQ(encounter->Biome(), BiomeType::Forest);
    EXPECT_TRUE(encounter->IsRevealed && encounter->Level >= 1 && encounter->Level <= 2);
    // The distance is measured to all encounters in the profile, fixed ones included, and each is
    // spared the comparison with itself.
    for (const auto& other : Profile().Places.Encounters) {
      EXPECT_TRUE(other == encounter || glm::distance(other->EncounterPosition, encounter->EncounterPosition) > 4);
    }
  }

  const Engine::Vector3 stood = Avatar();
  SaveAndReload();
  OpenMap();
  EXPECT_LT(glm::distance(Avatar(), stood), 0.01);
  // The entries in found date from before the reload, so they are compared by position and not by
  // identity. Asking for index 4 also requires all five to have come back.
  EXPECT_LT(
      glm::distance(RandomOnesIn("Alderfold").at(4)->UIPlacement->Transform.Position(), found[4]->EncounterPosition),
      0.01);

  // One second past twelve hours. The short pass after it gives the map time to act on the expiry.
  PassSeconds(12 * 3600 + 1);
  Pass(0.1);
  EXPECT_EQ(RandomOnesIn("Alderfold").size(), 0);
  EXPECT_EQ(Map().Markers().RandomEncountersParent().Children().size(), 3);  // a new one in each locked region
}

TEST_F(MapEncounters, QuestsCanKeepNewOnesFromAppearing) {
  Map().SetActiveEncounters(false, /*exceptHomebase=*/true);
  WalkTo({-12, -29});
  EXPECT_FALSE(Map().GetEncounter("OldMill")->UIPlacement->IsActive());
  EXPECT_TRUE(Map().Homebase()->IsActive());
  Map().SetActiveEncounters(true, true);
  // The encounters are switched on again, but the chance is now 0. The count below therefore
  // covers both walks: the first was stopped by the switch, the second by the chance.
  Map().FindRegion("Alderfold")->Data()->SetEncounterChancePercentOverride(0);
  WalkTo({-31, -18});
  EXPECT_EQ(RandomOnesIn("Alderfold").size(), 0);

  Map().FindRegion("Alderfold")->Data()->SetEncounterChancePercentOverride(100);
  // With a chance of 100 only the limit can hold the number down, so exactly 2 must appear.
  Cheats().DebugNewNumberOfMaxEncounters = 2;
  WalkTo({-12, -29});
  EXPECT_EQ(RandomOnesIn("Alderfold").size(), 2);
}

TEST_F(MapEncounters, AHiddenOneIsRevealedByWalkingNearAndThenLeadsThere) {
  const auto mill = Map().GetEncounter("OldMill");
  // Checks that the mill was revealed and hides it in the same step.
  EXPECT_TRUE(std::exchange(mill->IsRevealed, false));
  std::vector<bool> sounds;
  Map().EncounterSelected.Subscribe(*this, [&](auto, bool, bool playSFX) { sounds.push_back(playSFX); });
  Tap(mill->EncounterPosition);
  EXPECT_TRUE(sounds.empty());

  // Spawning is turned off so that the walk towards the mill adds no other encounter.
  Map().FindRegion("Alderfold")->SetCanSpawnEncounters(false);
  WalkTo({-19, -14});
  Tap(mill->EncounterPosition);
  // The walk and the tap together bring two selections, the first with sound and the second
  // without. The extra parentheses keep the macro from splitting the list at its comma.
  EXPECT_EQ(sounds, (std::vector{true, false}));
  EXPECT_TRUE(MarkerOf(*mill)->IsSelected());
  Map().ConfirmPlayerTravel();
  AwaitArrival();
  EXPECT_LT(glm::distance(Avatar(), mill->EncounterPosition), 0.1);
  EXPECT_EQ(Map().ClickedEncounter, MarkerOf(*mill));
}

TEST_F(MapEncounters, ATapOnANameMeansThatPlaceAndNotWhatLiesBehindIt) {
  EncounterComponent* mill = MarkerOf(*Map().GetEncounter("OldMill"));
  MapRegionComponent* heath = Map().FindRegion("Rimeheath");
  // Touches the corner of the screen, where no place on the globe lies under the finger, so only a
  // name can decide what was meant.
  const auto tapOverTheSky = [&] {
    Engine::InputFeed::BeginTouch(1, {0, Engine::Screen::Height() - 1});
    Engine::InputFeed::EndTouch(1);
    Pass(1);
  };
  auto& input = *global_->Get<InputManagerComponent>();
  bool isRegion = false;
  // Plays the part of a name plate: at each tap it reports which name was touched, the mill's at
  // first and the region's once isRegion is set.
  input.OnTouchTap.Subscribe(*this, [&](const TouchInfo&) {
    if (isRegion) {
      Map().RegionNamedUnderTap = heath;
    } else {
      Map().EncounterNamedUnderTap = mill;
    }
  });
  Tap(Home());
  // The tap landed on the home base, yet the named mill wins. The selection is emptied here so
  // that the next tap has to set it afresh.
  EXPECT_EQ(std::exchange(Map().SelectedEncounter, nullptr).Get(), mill);
  tapOverTheSky();
  EXPECT_EQ(Map().SelectedEncounter.Get(), mill);
  isRegion = true;
  tapOverTheSky();
  EXPECT_EQ(Map().LastRegionSelected(), heath);
}

TEST_F(MapEncounters, AFixedOneComesBackAfterItsCooldownAndWithAChangedRow) {
  const auto mill = Map().GetEncounter("OldMill");
  // The cooldown is set by hand to 60 seconds. Opening the map must leave the mill without a
  // marker, and generating after 61 seconds must give it one.
  mill->State = EncounterState::inCooldown;
  mill->SetTimer(Profile().Places.CreateCooldownTimer(60));
  OpenMap();
  EXPECT_FALSE(mill->UIPlacement);
  PassSeconds(61);
  Map().Generator().GenerateEncounters(EncounterGenerationType::fixedEncounter);
  EXPECT_TRUE(mill->UIPlacement);

  mill->Data()->DataChanged.Raise(*mill->Data());
  Map().Generator().GenerateEncounters(EncounterGenerationType::fixedEncounter);
  // A changed row makes the next generation replace the encounter with a new instance. The single
  // child at the point shows that the old visual did not stay beside the new one.
  EXPECT_NE(Map().GetEncounter("OldMill"), mill);
  EXPECT_EQ(Map().FindPOI("Alderfold.OldMill")->Point->Children().size(), 1);
}

TEST_F(MapEncounters, AFixedOneOutlastsADefeatAndReturnsSomeTimeAfterAVictory) {
  const auto mill = Map().GetEncounter("OldMill");
  // The defeat has to come first: it leaves the mill standing, so the same encounter can be
  // started again and won. Only the victory takes its marker away.
  for (const bool success : {false, true}) {
    mill->Initiate(ServerClock::GetServerTime(), {});
    mill->Complete(success, ServerClock::GetServerTime());
    OpenMap();
    EXPECT_EQ(MarkerOf(*mill) == nullptr, success);
  }
  PassSeconds(MetaData().WorldMap.WorldMapTravelData->FixedEncounterCooldownSeconds());
  OpenMap();
  EXPECT_TRUE(MarkerOf(*mill) && mill->IsRevealed && mill->IsUnexplored());
}

TEST_F(MapEncounters, AFixedOneDoesNotRestWhileAQuestSendsThePlayerThere) {
  const auto mill = Map().GetEncounter("OldMill");
  mill->Initiate(ServerClock::GetServerTime(), {});
  mill->Complete(/*success=*/true, ServerClock::GetServerTime());
  OpenMap();
  const auto quest = Profile().Quests.CreateGrimoire(*Data().Quests.GetQuestData("Onboarding02_OldMill"));
  quest->State = EQuestState::InProgress;
  quest->AddObjective(std::make_shared<ObjectiveInstance>());
  quest->Objective()->ObjectiveType = EObjectiveType::EncounterStarted;
  quest->Objective()->ObjectiveKeyWordID = {"OldMill"};
  Pass(0.1);
  EXPECT_FALSE(mill->UIPlacement);
  // The quest alone does not bring the mill back. Once its objective is started, the mill returns
  // within a tenth of a second, with no cooldown passed and no reopening of the map.
  quest->Objective()->State = EObjectiveState::Started;
  Pass(0.1);
  EXPECT_TRUE(MarkerOf(*mill) && mill->IsRevealed && mill->IsUnexplored());
}

TEST_F(MapEncounters, AFixedOneThatWasVisitedGrowsWithTheHallWithinBounds) {
  JsonTokenExtentions::Populate({{"FixedEncounterLevelLead", 2}}, *Data().WorldMap.WorldMapTravelData);
  const auto mill = Map().GetEncounter("OldMill");
  // The rounds share one mill, so their order matters. At hall 3 it stays at level 1 until it has
  // been visited, then rises to 3; hall 5 takes it to 4, and going back to hall 2 leaves it at 4.
  for (const auto& [hall, wasThere, level] : {std::tuple(3, false, 1), {3, true, 3}, {5, true, 4}, {2, true, 4}}) {
    Profile().Homebase.Buildings.assign(
        {HomebaseItemInstance::Create(*Data().Buildings.GetBuildingBySubCategory("Headquarters", hall), {9, 9})});
    // The list of buildings was just replaced, so the headquarters must be pointed at the new one
    // as well.
    Profile().Homebase.HQ = Profile().Homebase.Buildings.front();
    if (wasThere) mill->CompletedOn = ServerClock::GetServerTime();
    OpenMap();
    EXPECT_EQ(mill->Level, level) << "at hall " << hall;
  }
}

TEST_F(MapEncounters, AQuestClearsItsNamedPointAndARaidGathersNearTheBase) {
  // The raid gets twenty hours here, so its disappearance after 61 seconds further down must come
  // from the quest's timer.
  JsonTokenExtentions::Populate({{"EncounterTimeExpire", "20h"}}, *Data().Encounters.GetEncounter("NightRaid"));
  const Engine::Vector3 farm = Map().FindPOI("Alderfold.BurntFarm")->Position();
  const auto grove =
      Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("AlderGrove"), nullptr, "Alderfold");
  // The grove is put 5 units from the farm's point, close enough to be in the way. The farm must
  // take its exact point and the grove must go.
  grove->EncounterPosition = farm + Engine::Vector3(0, 5, 0);
  Map().CreateEncounterComponent(grove);
  EXPECT_EQ(AskFor("BurntFarm")->EncounterPosition, farm);
  EXPECT_FALSE(Map().GetEncounter("AlderGrove"));

  const Engine::Vector3 nearest = AskFor("NightRaid")->EncounterPosition;
  // Accepts any distance from 8 to 11 units from home.
  EXPECT_NEAR(glm::distance(nearest, Home()), 9.5, 1.5);
  Map().RemoveEncounter("NightRaid");
  // The grove is listed and shown again by hand on the very spot the raid had chosen. Asked for
  // once more, the raid must take the same spot and drive the grove off instead of moving aside.
  grove->EncounterPosition = nearest;
  Profile().Places.Encounters.push_back(grove);
  Map().CreateEncounterComponent(grove);
  const auto raid = AskFor("NightRaid");
  EXPECT_EQ(raid->EncounterPosition, nearest) << "whoever stands there";
  EXPECT_FALSE(Map().GetEncounter("AlderGrove"));
  Pass(1);
  const Engine::GameObject& arrow = Engine::Scenes::FindFirst<SeekerEncounterComponent>()->Object();
  const Engine::Transform& heading = arrow.Transform;
  // A product above 0.8 allows the arrow to stray about 37 degrees from the way home, while the
  // 0.99 below keeps it upright to about 8 degrees.
  EXPECT_GT(glm::dot(heading.Forward(), DirectionOf(Home() - heading.Position())), 0.8) << "whom they want";
  EXPECT_GT(glm::dot(heading.Up(), arrow.Parent()->Transform.Up()), 0.99);
  raid->QuestInstance->CooldownTimer = Profile().Places.CreateCooldownTimer(60);
  PassSeconds(61);
  Pass(0.05);
  EXPECT_FALSE(Map().GetEncounter("NightRaid") || raid->UIPlacement);

  // With its quest gone, the farm must not come back from the save.
  Profile().Quests.Grimoire.clear();
  SaveAndReload();
  OpenMap();
  EXPECT_FALSE(Map().GetEncounter("BurntFarm"));
}

TEST_F(MapEncounters, ACompletedOneIsConsumedEvenBeforeItsVisualHasLoaded) {
  const auto grove = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("AlderGrove"));
  grove->EncounterPosition = Globe::PointAt({-10, -20});
  int removed = 0;
  // Counts only the grove's removal, so the final 1 also rules out a second announcement.
  WorldMapComponent::EncounterRemoved().Subscribe(*this, [&](auto encounter) { removed += encounter == grove; });
  // Completed before a single frame has passed since the marker was made. The consumed state has
  // to wait for the visual, and hiding the effects must not undo it.
  Map().CreateEncounterComponent(grove)->CompleteEncounterSequence();
  Pass(0.3);
  Map().HideAllEncounterVFX();  // any tap
  EXPECT_EQ(grove->UIPlacement->GetBelow<EncounterParticleState>()->State(), ParticleState::CONSUMED);
  Pass(2.5);
  EXPECT_EQ(removed, 1);
}

TEST_F(MapEncounters, MarkersFadeBehindTheHorizonAndAFilterShadesThoseOfNoSuchQuest) {
  const EncounterComponent& mill = *MarkerOf(*Map().GetEncounter("OldMill"));
  // Turns the camera to a point and gives the marker a moment to adjust before reading how opaque
  // it is.
  const auto alphaWhenFacing = [&](Engine::Vector3 point) {
    WorldCamera().SetPositionToFace(point);
    Pass(0.1);
    return mill.spriteRenderer->Color.a;
  };
  EXPECT_EQ(alphaWhenFacing(Globe::PointAt({35, 25})), 0);
  EXPECT_EQ(alphaWhenFacing(Home()), 1);

  const auto& figure = *mill.Object().GetBelow<Engine::MeshRenderer>();
  const Engine::Color plain = mill.spriteRenderer->Color;
  const auto isShadedBy = [&](EQuestCategory filter) {
    Map().FilterQuestEncounters(filter, true);
    // Both the flat sprite and the figure must change. Switching the filter off again has to
    // restore the plain colour, so one call does not affect the next.
    const bool isShaded = mill.spriteRenderer->Color == mill.filterOutColor && figure.Tint != Engine::Color();
    Map().FilterQuestEncounters(filter, false);
    EXPECT_EQ(mill.spriteRenderer->Color, plain);
    return isShaded;
  };
  EXPECT_TRUE(isShadedBy(EQuestCategory::Onboarding));
  const auto story = Profile().Quests.CreateGrimoire(*Data().Quests.GetQuestData("Story01_Rimeheath"));
  story->State = EQuestState::InProgress;
  story->AddObjective(std::make_shared<ObjectiveInstance>());
  // The keyword ties the quest to the mill. That lifts the shade under the first filter but not
  // under Repeatable, so the quest's category counts and not merely its presence.
  story->Objective()->ObjectiveKeyWordID = {"OldMill"};
  EXPECT_FALSE(isShadedBy(EQuestCategory::Onboarding));
  EXPECT_TRUE(isShadedBy(EQuestCategory::Repeatable));

  // The filter now stays on, so a marker made afterwards has to take the shade by itself once it
  // has loaded.
  Map().FilterQuestEncounters(EQuestCategory::Repeatable, true);
  const auto grove = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("AlderGrove"));
  grove->EncounterPosition = Globe::PointAt({-10, -20});
  const EncounterComponent& late = *Map().CreateEncounterComponent(grove);
  Pass(0.3);
  EXPECT_EQ(late.spriteRenderer->Color, late.filterOutColor);
}

TEST_F(MapEncounters, WithoutWaterTheMarkerLeadsToAFixedOneForMaterialsButToNoBoss) {
  const Ways::LevelWish wood{.Resource = dynamic_cast<ResourceData*>(Data().GetItemByID("Wood"))};
  // The boss's place is confirmed to be on the map first. Otherwise the null result at the end,
  // after the mill is removed, would prove nothing.
  SetWater(0);
  ASSERT_TRUE(MarkerOf(*Map().GetEncounter("OldKnotsHollow")));
  EXPECT_EQ(Ways::PlaceWith(wood), Map().GetEncounter("OldMill"));
  Map().RemoveEncounter("OldMill");
  EXPECT_EQ(Ways::PlaceWith(wood), nullptr);
}

TEST_F(MapEncounters, WeightMovesABorderButNeverTakesAnEpicentre) {
  const FogOfWarObject& fog = *Map().Fog();
  const auto epicentre = [&](int slot) { return fog.FactionEpicenter[slot]->Transform.Position(); };
  // At 0.51 the point lies just past the middle, on the side of the second epicentre, so a small
  // change in weight is enough to tip it.
  const Engine::Vector3 border = glm::mix(epicentre(0), epicentre(1), 0.51f);
  EXPECT_EQ(fog.GetFactionBiomeAtPoint(border), BiomeType::Forest);
  Profile().Identity.FactionWeight = {70, 50};
  EXPECT_EQ(fog.GetFactionBiomeAtPoint(border), BiomeType::Tundra);
  Profile().Identity.FactionWeight = {5000, 0};
  // Even 5000 against 0 must not win a point 3.9 units from the second epicentre, so the ground
  // close around an epicentre keeps its own biome whatever the weights.
  EXPECT_EQ(fog.GetFactionBiomeAtPoint(epicentre(1) + Engine::up * 3.9f), BiomeType::Forest);
}

}  // namespace
}  // namespace Game
