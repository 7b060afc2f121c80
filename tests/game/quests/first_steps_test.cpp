/*
 * Plays the opening of the game from the title screen, with scripted taps for the menus and raised
 * events for what happens in the world. AwaitObjective is the meeting point between the two: a
 * test goes on when the quest has reached an objective and the scene stands. LeaveAndComeBack
 * returns through the splash screen to show that progress and place are resumed.
 */
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/core/events/entity_event_dispatcher.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "scripted_game.h"

namespace Game {
namespace {

class FirstSteps : public ScriptedGame {
 protected:
  static void AwaitObjective(const std::string& questID, const std::string& objectiveID) {
    // The objective can be there while its scene still loads, and acting then would be too early,
    // so both are waited for.
    RunUntil([&] { return Quests().GetQuest(questID)->HasObjective(objectiveID) && !SceneChanger().IsLoading(); });
  }
  void LeaveAndComeBack(const std::string& scene) {
    // A failed assertion ends just this helper, not the test that called it.
    ASSERT_TRUE(Await(SceneChanger().LoadSplash(/*force=*/false)));
    Play("tap TapToStart");
    RunUntil([&] { return Engine::Scenes::Find(scene) && !SceneChanger().IsLoading(); });
    Settle();
  }
};

TEST_F(FirstSteps, TheTitleLeadsToTobbAndBackToWhereThePlayerLeftOff) {
  LaunchToTitle();
  Play("tap TapToStart\nwait for ContinueButton\nwait 1\ntap ContinueButton\nwait for DialogTap");
  EXPECT_EQ(Profile().Outing.EncounterID(), QuestManager::FTUE_QUEST_ID);
  Play("wait 1\ntap DialogTap\ntap DialogTap\ntap DialogTap");
  AwaitObjective("FTUE_01", "takeBillhook");
  Profile().Equipment.EquipWeapon(Profile().Inventories.GetBackpackWeapons()->GetAllItems().front());
  AwaitObjective("FTUE_01", "gatherWood");
  // One wood is reported before leaving and one after coming back. The count of 2 shows that the
  // first was kept, and that the objective listens again.
  Event::EntityEventDispatcher::RaiseLootItem(FindMainCharacter(), "Wood", 1);

  LeaveAndComeBack("ModularLevel");
  Event::EntityEventDispatcher::RaiseLootItem(FindMainCharacter(), "Wood", 1);
  EXPECT_EQ(Quests().UserTrackedQuest->Objective()->Count, 2);
  EXPECT_FALSE(Reads("Ashlin")) << "he has spoken";
}

TEST_F(FirstSteps, WhoHasFelledAllBeforeHeIsAskedToIsShownTheWayOut) {
  LaunchToTitle();
  Play("tap TapToStart\nwait for ContinueButton\nwait 1\ntap ContinueButton\nwait for DialogTap");
  Play("wait 1\ntap DialogTap\ntap DialogTap\ntap DialogTap");
  // The wood is in hand and the enemies are dead before the quest asks for either. After the
  // weapon is equipped the quest therefore goes straight to the stone, where the test above had to
  // gather wood first.
  Play("run AddResources Wood 8");
  for (const auto* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  AwaitObjective("FTUE_01", "takeBillhook");
  Profile().Equipment.EquipWeapon(Profile().Inventories.GetBackpackWeapons()->GetAllItems().front());
  AwaitObjective("FTUE_01", "gatherStone");
  // The three stones finish the objective, and the dialogue that follows leads to the one that
  // sends the player home.
  Event::EntityEventDispatcher::RaiseLootItem(FindMainCharacter(), "Stone", 3);
  Play("wait for DialogTap\nwait 1\ntap DialogTap\ntap DialogTap");
  AwaitObjective("FTUE_01", "hearToTheHearth");
}

TEST_F(FirstSteps, ANameLeadsHomeAndSoDoesTheTitleWhileTheRewardWaits) {
  LaunchToTitle();
  // Finishing the first quest by force jumps to the point where the player gives a name.
  Quests().GetQuest("FTUE_01")->ForceQuestComplete(/*force=*/false);
  Play("wait for NameField");
  AwaitArrival();
  Play("type Wren\nkey Return");
  Play("wait for DialogTap\nwait 1\ntap DialogTap\ntap DialogTap");
  AwaitObjective("FTUE_02", "claim");
  EXPECT_TRUE(SceneChanger().IsHomebaseLoaded() && Profile().Identity.PlayerName() == "Wren");
  // The reward is still unclaimed at this point. The title must then lead to the homebase, and the
  // quest must still offer its reward.
  LeaveAndComeBack("Homebase");
  EXPECT_TRUE(Quests().GetQuest("FTUE_02")->IsReadyToClaim());
}

}  // namespace
}  // namespace Game
