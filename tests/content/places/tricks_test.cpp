/*
 * Visits single places in a running game and sets off what each has in store, such as a chief with
 * his music, falling ice or a bell that hurts. The fixture launches past the tutorial and loads
 * the home base; its helpers then start a place by id, find a spawner in it and kill what that has
 * spawned. Tests move the survivor by teleport, step frames and wait for a condition. Spawners and
 * characters belong to the level that is loaded, so they are looked up again after every visit.
 */
#include "engine/physics/colliders.h"
#include "game/characters/character/character_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/triggers/level_triggers.h"
#include "game/levels/triggers/sound_triggers.h"
#include "game/loading/scene_loaders.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/weapons/telegraphs/damaging_telegraphed_area_component.h"
#include "game/weapons/zones/damaging_collider_component.h"
#include "scripted_game.h"
#include "sound_calls.h"

namespace Game {
namespace {

class PlacesKeepTheirWord : public ScriptedGame {
 protected:
  PlacesKeepTheirWord() {
    LaunchPastTutorial();
    Await(SceneLoader().LoadHomeBase(/*force=*/true));
    Profile().Quests.IsFTUECompleted = false;  // until then all places are free
  }

  void Visit(const std::string& place) { Visit(PlaceCalled(place)); }
  void Visit(const Encounter& place) {
    ASSERT_TRUE(Await(Profile().Routes.StartEncounter(place)));
    // The script waits for the button, so a test can use the level as soon as this returns.
    Play("wait for ShootButton");
  }
  // Each call creates a new encounter. A test that wants to come back to the same one has to keep
  // it.
  static Encounter PlaceCalled(const std::string& id) {
    auto place = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter(id));
    place->Level = 2;
    place->RegionID.clear();  // which is still locked
    return place;
  }
  static CharacterComponent& Survivor() { return *ActionLevel().mc; }

  static EncounterSpawner& SpawnerOf(std::string_view id) {
    for (auto* spawner : Engine::Scenes::FindAll<EncounterSpawner>()) {
      if (spawner->ID == id) return *spawner;
    }
    // A wrong id ends the test with its name in the message, where a null result would only crash
    // later.
    throw std::invalid_argument("Nobody spawns " + std::string(id));
  }
  static Engine::Vector3 MiddleOf(const Engine::GameObject& zone) {
    // The centre is added as it is, without any rotation or scale of the zone.
    return zone.Transform.Position() + zone.Get<Engine::SphereCollider>()->Center();
  }
  // Something must have been spawned already, so wait for a spawner that has a trigger before
  // calling this.
  static void Fell(const EncounterSpawner& spawner) { spawner.spawnedObj()->Get<HealthComponent>()->Kill(true); }
};

TEST_F(PlacesKeepTheirWord, AChiefComesWithHisMusicWhichEndsWithHim) {
  for (const auto& [place, name] : {std::pair("OldMill", "Miller"),
                                    {"TollBridge", "TollCaptain"},
                                    {"DrownedChapel", "Sexton"},
                                    {"SaltWorks", "Stoker"}}) {
    SCOPED_TRACE(place);
    Visit(place);
    const EncounterSpawner& chief = SpawnerOf(name);
    // Arriving alone must bring neither the chief nor his music; entering his zone brings both.
    EXPECT_FALSE(chief.Spawned());
    EXPECT_FALSE(GameSound().isPlayerMinibossLayer());

    Survivor().TeleportCharacter(MiddleOf(chief.Object()));
    RunUntil([&] { return chief.Spawned() && GameSound().isPlayerMinibossLayer(); });
    Settle();
    Fell(chief);
    // Nothing but his death has happened since the music was heard, so that must be what ends it.
    RunUntil([] { return !GameSound().isPlayerMinibossLayer(); });
  }
}

TEST_F(PlacesKeepTheirWord, TheTollCaptainCanBeRobbedOnceAnHour) {
  // All three visits go to this one encounter.
  const auto bridge = PlaceCalled("TollBridge");
  const auto hasChiefsLoot = [&] {
    Visit(bridge);
    const EncounterSpawner& captain = SpawnerOf("TollCaptain");
    Survivor().TeleportCharacter(MiddleOf(captain.Object()));
    RunUntil([&] { return captain.Spawned(); });
    Settle();
    // The list is copied before the captain dies, because his loot component may not outlast him.
    const LootList loot = *captain.spawnedObj()->GetBelow<LootComponent>()->LootItems();
    Fell(captain);
    return loot.Quantity(MetaData().Database.GetObjectAs<ILootableItem>("HealthPack_01")) > 0;
  };
  EXPECT_TRUE(hasChiefsLoot());
  EXPECT_FALSE(hasChiefsLoot());
  // Counted from now, a full hour is also more than an hour after the first visit, so the loot is
  // due again.
  ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::hours(1));
  EXPECT_TRUE(hasChiefsLoot());
}

TEST_F(PlacesKeepTheirWord, TheNextPlaceIsQuietAfterAChiefWhoLives) {
  Visit("OldMill");
  // The music is switched on by hand and no chief dies, which leaves the change of place as the
  // only thing that can end it.
  GameSound().UpdateMinibossMusic(true, 0.5f);
  Visit("AlderGrove");
  Settle();
  EXPECT_FALSE(GameSound().isPlayerMinibossLayer());
}

TEST_F(PlacesKeepTheirWord, AFireAndAFelledPineAreNoticed) {
  Visit("AlderGrove");
  const EncounterSpawner& neighbours = SpawnerOf("Stillwalker");
  auto& fire = *Engine::Scenes::FindFirst<TriggerInteractableCompoment>()->Object().Get<InteractableComponent>();
  Survivor().TeleportCharacter(fire.Object().Transform.Position() - Engine::Vector3(0, 0, 1.2f));
  Settle();
  // Standing 1.2 away from the fire isn't enough; only using it calls the neighbours.
  EXPECT_FALSE(neighbours.Spawned());
  fire.Interact(Survivor(), /*forceInteract=*/true);
  RunUntil([&] { return neighbours.Spawned(); });

  Visit("FrozenCopse");
  const EncounterSpawner& beasts = SpawnerOf("Thornback");
  // Listening begins after the arrival and before the pine falls, so the single ring counted below
  // belongs to this fall.
  const SoundCalls heard;
  Fell(SpawnerOf("Pines"));
  RunUntil([&] { return beasts.Spawned(); });
  EXPECT_EQ(std::ranges::count(heard.lines, "Play_tree_ring on Sound"), 1);
}

TEST_F(PlacesKeepTheirWord, IceFallsWhereIronWasCutOnceItHasShownItsGround) {
  Visit("IceQuarry");
  const EncounterSpawner& vein = SpawnerOf("Vein");
  Survivor().TeleportCharacter(vein.spawnedObj()->Transform.Position() - Engine::Vector3(0, 0, 1));
  Settle();
  const float before = Survivor().Health()->Current();
  Fell(vein);
  // 70 steps of 0.02 make 1.4 seconds in which the marked ground must not hurt yet. Only after
  // that may health drop.
  for (int frame = 0; frame < 70; ++frame) Engine::FrameLoop::Step(0.02);
  EXPECT_EQ(Survivor().Health()->Current(), before);
  RunUntil([&] { return Survivor().Health()->Current() < before; });
}

TEST_F(PlacesKeepTheirWord, TheWheelCreaksBehindWhoHasWalkedPastIt) {
  Visit("MillRuins");
  const SoundCalls heard;
  Survivor().TeleportCharacter(MiddleOf(Engine::Scenes::FindFirst<TriggerSoundPlayer>()->Object()));
  RunUntil([&] { return std::ranges::count(heard.lines, "Play_mill_creak on Sound") == 1; });
}

TEST_F(PlacesKeepTheirWord, TheChapelsBellHurtsOnlyEnemies) {
  Visit("DrownedChapel");
  EncounterSpawner& sexton = SpawnerOf("Sexton");
  Survivor().TeleportCharacter(MiddleOf(sexton.Object()));
  RunUntil([&] { return sexton.Spawned(); });

  auto& ring = Engine::Scenes::FindFirst<DamagingTelegraphedAreaComponent>()->Object();
  std::vector<TargetClass> hurt;
  // The area and its damaging collider sit on the same object. Each first damage notes the class
  // of its victim, so a survivor who was hit would show up in the list.
  ring.Get<DamagingColliderComponent>()->OnFirstDamage.Subscribe(Survivor(), [&](HealthComponent& health) {
    hurt.push_back(health.Object().Get<CharacterComponent>()->TargetClass);
  });
  // The survivor stands in the ring on purpose: that she is spared proves something only if she
  // could have been hit.
  Survivor().TeleportCharacter(ring.Transform.Position());
  ServerClock::SkipServerTime(ServerClock::GetServerTime() + std::chrono::seconds(40));  // whenever he has come
  RunUntil([&] { return !hurt.empty(); });
  // The whole list is compared, so exactly one victim is allowed, and it must be an enemy.
  EXPECT_EQ(hurt, std::vector{TargetClass::Enemy});
  // She is still within 3 of the ring's middle, so she didn't escape by being moved away.
  EXPECT_LT(distance(Survivor().Position(), ring.Transform.Position()), 3);
}

TEST_F(PlacesKeepTheirWord, BrineBurstsThroughTheBoards) {
  Visit("SaltPans");
  const float before = Survivor().Health()->Current();
  // She is put right into the area and left there; the loss of health must come without any
  // further step.
  Survivor().TeleportCharacter(
      Engine::Scenes::FindFirst<DamagingTelegraphedAreaComponent>()->Object().Transform.Position());
  RunUntil([&] { return Survivor().Health()->Current() < before; });
}

TEST_F(PlacesKeepTheirWord, WaterIsNeverEmpty) {
  Visit("DrownedOrchard");
  const EncounterSpawner& apples = SpawnerOf("CinderBurst");
  EXPECT_FALSE(apples.Spawned());
  // These come with time alone, while the neighbours in the hamlet below wait until somebody
  // enters their zone.
  RunUntil([&] { return apples.spawnedObj(); });

  Visit("ReedHamlet");
  const EncounterSpawner& neighbours = SpawnerOf("Stillwalker");
  EXPECT_FALSE(neighbours.Spawned());
  Survivor().TeleportCharacter(MiddleOf(neighbours.Object()));
  RunUntil([&] { return neighbours.Spawned(); });
}

TEST_F(PlacesKeepTheirWord, JossHearsNobodyUntilHeIsSpokenToOrStruck) {
  // He is struck in the first round and spoken to in the second, since a completed quest may
  // outlast the visit and would then rouse him in the other round as well.
  for (const bool isSpokenTo : {false, true}) {
    SCOPED_TRACE(isSpokenTo);
    Visit("BurntFarmNight");
    const auto& joss = *SpawnerOf("Joss").spawnedObj()->Get<EnemyComponent>();
    Survivor().TeleportCharacter(joss.Position() - Engine::Vector3(0, 0, 2));
    // For 200 * 0.02 = 4 seconds the survivor stands 2 away from him without being noticed.
    for (int frame = 0; frame < 200; ++frame) Engine::FrameLoop::Step(0.02);
    EXPECT_FALSE(joss.HasAggro || GameSound().isPlayerMinibossLayer());

    if (isSpokenTo) {
      // Completing the quest stands in for the talk.
      Quests().GetQuest("Side_Nails")->State = EQuestState::Completed;
    } else {
      // One point of damage is enough, with the survivor named as the one who dealt it.
      joss.Health()->ApplyDamage({.Amount = 1, .Inflictor = &Survivor().Object()});
    }
    RunUntil([&] { return joss.HasAggro && GameSound().isPlayerMinibossLayer(); });
  }
}

TEST_F(PlacesKeepTheirWord, WhoWaitsForThePlayerStaysWhereHeLives) {
  Visit("BuriedTown");
  const EncounterSpawner& lio = SpawnerOf("Lio");
  for (int frame = 0; frame < 200; ++frame) Engine::FrameLoop::Step(0.02);
  // The spawner's first child is the place where he was put; after 4 seconds he must be less than
  // 1 away from it.
  EXPECT_LT(distance(lio.spawnedObj()->Transform.Position(), lio.Object().Children()[0]->Transform.Position()), 1);
}

}  // namespace
}  // namespace Game
