/*
 * Checks what is shown over and around characters: plates, damage and healing numbers, speech
 * bubbles, emojis and the dots of the minimap. Most of the tests start the whole HUD, act on a
 * character or target, and then read labels or containers, with waits set just before or after the
 * moment something should vanish. Floating damage is drawn by particles instead of labels, so
 * FloatingFrom turns their data back into text.
 */
#include "engine/gpu/sprite.h"
#include "game/characters/allies/ai_player_component.h"
#include "game/data/tables/world_map_tables.h"
#include "game/effects/code_built_effects.h"
#include "game/hud/combat_text/damage_indicator.h"
#include "game/hud/minimap/mini_map.h"
#include "game/hud/plates/damage_count.h"
#include "game/hud/speech/emoji_manager.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/speech_bubbles.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/quests/quest_manager.h"
#include "game/ui/navigation/screen_params.h"
#include "hud_fixture.h"

namespace Game {
namespace {

using HudPlates = HudFixture;

// Reads the particles as their shader does. An empty cell is a blank.
std::vector<std::string> FloatingFrom(TextRendererParticleSystem& source) {
  const std::u16string& symbols = source.textureData.particleTextAsset->characters;
  std::vector<std::string> texts;
  for (const Engine::ParticleSystem* system : source.Object().GetAllBelow<Engine::ParticleSystem>()) {
    for (const Engine::Particle& particle : system->Particles()) {
      // A particle carries 24 two-digit numbers, three to a float, in two vectors of four. Index
      // 13 is in Custom[1][0], and dividing by 100 and taking the rest of 100 gives its middle
      // pair. Six digits still fit a float exactly.
      const auto pairAt = [&](int index) {
        return static_cast<int>(particle.Custom[index / 12][index / 3 % 4]) / std::array{10000, 100, 1}[index % 3] %
               100;
      };
      std::u16string text;
      // The last pair, 23, holds the length, which leaves room for 23 characters.
      for (int index = 0; index < pairAt(23); ++index) {
        // A pair names a cell in a grid of ten by ten: the tens are the column, the units the row
        // counted from the bottom. So 37 is row 9 - 7 = 2, column 3, the symbol at place 23.
        const auto place = static_cast<size_t>((9 - pairAt(index) % 10) * 10 + pairAt(index) / 10);
        text += place < symbols.size() ? symbols[place] : u' ';
      }
      texts.push_back(Engine::ToUtf8(text));
    }
  }
  return texts;
}

TEST_F(HudPlates, ACharacterHasOnePlateWhichGoesWithIt) {
  Begin();
  CharacterComponent& enemy = Spawn("Enemies/FrailStillwalker", {15, 0, 15});
  enemy.SetupPlayerInfo();
  // One plate for the player and one for the enemy; setting up the enemy's must not leave it with
  // two.
  EXPECT_EQ(hub->PlayersInfoParent->Children().size(), 2);
  EXPECT_TRUE(PlateOf(enemy).healthBar->IsActive());
  // At this distance the enemy has a plate but its main container is hidden. Moved to 1.2 from the
  // player, it appears.
  EXPECT_FALSE(PlateOf(enemy).MainContainer->IsActive());

  enemy.TeleportCharacter(Engine::Vector3(0, 0, 1.2f));
  EXPECT_TRUE(ComesTo([&] { return PlateOf(enemy).MainContainer->IsActive(); }, 2));

  Engine::Destroy(enemy.Object());
  // Destroy takes effect later than the call, so a few frames have to pass before the plate can be
  // counted as gone.
  RunFrames(3);
  EXPECT_EQ(hub->PlayersInfoParent->Children().size(), 1);
}

TEST_F(HudPlates, DamageAddsUpOverThePlayerAndShowsInTheVitals) {
  Begin();
  const auto most = static_cast<int>(Player().Health()->Max());
  EXPECT_EQ(CountShown(Engine::Format("{0}/{0}", most)), 1);
  // No time passes between the hits, so they share one number. The expected sum comes from the
  // health really lost, whatever a hit of 11 takes off.
  for (int hit = 0; hit < 3; ++hit) Hurt(Player(), 11);
  const int left = static_cast<int>(Player().Health()->Current());
  EXPECT_EQ(CountShown(Engine::ToText(most - left)), 1);
  EXPECT_EQ(CountShown(Engine::Format("{0}/{1}", left, most)), 1);
  RunFor(1.2);
  EXPECT_EQ(CountShown(Engine::ToText(most - left)), 0);
}

TEST_F(HudPlates, EachBlowShowsItsOwnDamage) {
  Begin();
  for (const int blow : {30, 11}) {
    Hurt(Player(), static_cast<float>(blow));
    EXPECT_EQ(CountShown(Engine::ToText(blow)), 1);
    // Long enough for the next blow to start a number of its own: 11 has to appear, and not 41.
    RunFor(0.8);
  }
}

TEST_F(HudPlates, HealingAddsUpInGreenHoweverItComes) {
  Begin();
  Hurt(Player(), 50);
  // Lets the damage number go first, so that the one found below belongs to the healing.
  RunFor(1.2);
  Player().Health()->ApplyOwnEffect(GameplayEffects::ForceHealth(Player().Health()->Current() + 13));
  // 4 * 100 / Max is the percentage that equals 4 points, so the two ways of healing add up to 13
  // + 4 = 17.
  Player().Health()->HealPercentage(4 * 100 / Player().Health()->Max());
  const auto* number = PlateOf(Player()).DamageContainer->GetBelow<DamageCount>();
  ASSERT_TRUE(number);
  EXPECT_EQ(number->label->Text(), "17");
  EXPECT_EQ(number->label->Color, number->HealingColor);
}

TEST_F(HudPlates, ANamedPlayerSaysThatHisBackpackIsFull) {
  Profile().Identity.ApplyChangePlayerName("Wren");
  Begin();
  const auto wood = Profile().Inventories.GetBackpackByCategory(MakeItem("Wood")->Category());
  while (!wood->IsFull(false)) wood->InsertItemAt(MakeItem("Stone"), -1);
  // With the wood's part of the backpack filled with stone, the pile offered here can't be taken
  // and the player says so over his plate.
  auto& pile = Engine::Scenes::Active().Add("Pile").Add<CollectibleComponent>();
  pile.Fill("Wood", 5, "");
  RunFrames(1);
  pile.OfferTo(Player());
  EXPECT_EQ(CountShown("My backpack is full!"), 1);
}

TEST_F(HudPlates, ABlowFloatsUpFromItsVictim) {
  Begin();
  CharacterComponent& enemy = SpawnDummy({0, 0, 1.2f});
  // The comma uses the weapon on each check and then tests the enemy's health, so the attack goes
  // on until a blow has landed. StopWeapon() then keeps further blows from changing the amount.
  ASSERT_TRUE(ComesTo([&] { return Player().UseWeapon(), !enemy.Health()->AtMax(); }, 5));
  Player().StopWeapon();
  auto& source = *enemy.Object().GetBelow<TextRendererParticleSystem>();
  const std::string amount = Engine::ToText(static_cast<int>(enemy.Health()->Max() - enemy.Health()->Current()));
  // The amount may carry an exclamation mark, so both forms are accepted.
  EXPECT_TRUE(
      std::ranges::any_of(FloatingFrom(source), [&](auto& text) { return text == amount || text == amount + "!"; }));
  RunFor(2);
  EXPECT_TRUE(FloatingFrom(source).empty());

  source.SpawnParticle({0, 0, 0}, 0.4f, {});
  source.SpawnParticle({0, 0, 0}, -3.6f, {});
  source.SpawnParticle({0, 0, 0}, std::string(30, 'x'), {});
  source.SpawnParticle({0, 0, 0}, "a§b", {});
  // Four calls give three texts: 0.4 rounds to nothing and spawns no particle, -3.6 rounds to -4,
  // thirty letters are cut to the 23 that fit, and the sign the font lacks becomes a blank.
  EXPECT_EQ(FloatingFrom(source), (std::vector<std::string>{"-4", std::string(23, 'x'), "a b"}));

  RunFor(2);
  source.miss = true;
  // The first call uses up the miss, so the second must not show it again.
  source.ApplyChanges();
  source.ApplyChanges();
  EXPECT_EQ(FloatingFrom(source), std::vector<std::string>{"Miss"});
}

TEST_F(HudPlates, ARevivedFriendIsNamedAgain) {
  Begin();
  auto& ally = *Await(party.LoadFakePlayer(MetaData().WorldMap.GetFakePlayer("1"), {}, {}, true, party.LocalPlayer()))
                    ->Get<CharacterComponent>();
  RunFrames(5);
  ASSERT_TRUE(PlateOf(ally).MainContainer->IsActive());
  ally.Health()->Kill(/*forceKill=*/true);
  RunFor(1.5);
  // The plate hides at death while the character stays, so reviving has to bring it back.
  EXPECT_FALSE(PlateOf(ally).MainContainer->IsActive());
  ally.Revive(0);
  EXPECT_TRUE(ComesTo([&] { return PlateOf(ally).MainContainer->IsActive(); }, 5));
}

TEST_F(HudPlates, ANewTextReplacesTheTimerOfTheOldAndQueuedOnesWait) {
  Begin();
  UISpeechBubble& bubble = *PlateOf(Player()).SpeechBubble;
  TriggerSpeechBubble(Profile().Identity.PlayerName(), "First", 0.5f);
  TriggerSpeechBubble(Profile().Identity.PlayerName(), "Stays", UISpeechBubble::untilRemoved);
  bubble.QueueSpeechBubble("Second");
  bubble.QueueSpeechBubble("Third");
  // Waits past the half second of "First": its timer must not take away the text that replaced it.
  RunFor(1);
  EXPECT_EQ(CountShown("Stays"), 1);

  // Removing the current text brings on the next in the queue at once, with no frame between.
  // Queued texts stay about two seconds, so 2.1 is enough to move on by one.
  bubble.RemoveCurrentSpeechBubble();
  EXPECT_EQ(CountShown("Second"), 1);
  RunFor(2.1);
  EXPECT_EQ(CountShown("Third"), 1);
  RunFor(2.1);
  EXPECT_FALSE(bubble.IsActive());
}

TEST_F(HudPlates, BubblesOverAnObjectGoOldestFirstAndWithTheObject) {
  Begin();
  Engine::GameObject& stone = Engine::Scenes::Active().Add("Stone");
  for (const char* text : {"Older", "Newer"}) hub->TriggerSpeechBubble(stone, text, UISpeechBubble::untilRemoved, {});
  // Names the object and not a text, so the older of its two bubbles is the one to go.
  hub->RemoveSpeechBubble(stone);
  RunFrames(2);
  EXPECT_EQ(std::pair(CountShown("Older"), CountShown("Newer")), std::pair(0, 1));
  Engine::Destroy(stone);
  RunFrames(3);
  EXPECT_EQ(CountShown("Newer"), 0);
}

TEST_F(HudPlates, ASpeakerHasOneThoughtAtATime) {
  Begin();
  for (const char* text : {"First", "Second"}) {
    // Unlike bubbles triggered through the hub, a second text for the same speaker replaces the
    // first, even one that stays until removed.
    CharacterSpeech().TriggerSpeechBubble(Player().Object(), text, UISpeechBubble::untilRemoved, {});
  }
  RunFrames(2);
  EXPECT_EQ(std::pair(CountShown("First"), CountShown("Second")), std::pair(0, 1));
}

TEST_F(HudPlates, APickedEmojiShowsForThreeSeconds) {
  Begin();
  hub->emojiList->SetActive(true);
  RunFor(0.3);
  ASSERT_TRUE(TapControl("EmojiUnavailable"));
  // 2.5 seconds after the tap the emoji still shows, and after one more it has gone, which puts
  // its end around three.
  RunFor(2.5);
  EXPECT_FALSE(hub->emojiList->IsActive());
  EXPECT_TRUE(PlateOf(Player()).EmojiContainer->IsActive());
  RunFor(1);
  EXPECT_FALSE(PlateOf(Player()).EmojiContainer->IsActive());
}

TEST_F(HudPlates, AWandererWhoIsAcceptedJoinsTheParty) {
  Begin();
  auto& wanderer = *Await(party.LoadFakePlayer(MetaData().WorldMap.GetFakePlayer("1"), {}, {}, false, nullptr))
                        ->Get<CharacterComponent>();
  RunFrames(5);
  auto& emojis = *wanderer.Object().Get<EmojiManager>();
  // The HUD has to have subscribed by itself. Its handler is then cleared so that the test's own
  // can catch the callback and give the answers.
  EXPECT_TRUE(emojis.TriggerBattleJoin.HasSubscribers());
  emojis.TriggerBattleJoin.Clear();
  BattleJoinCallback answer;
  emojis.TriggerBattleJoin.Subscribe(emojis, [&](const BattleJoinCallback& callback, auto&) { answer = callback; });
  emojis.TriggerBattleJoinPopup(wanderer);
  // Refusing leaves the callback usable, so the same one can accept afterwards.
  answer(false);
  EXPECT_TRUE(Player().Allies.empty());
  answer(true);
  EXPECT_EQ(Player().Allies.size(), 1);
}

TEST_F(HudPlates, TheMapHoldsEnemiesAtItsRimAndForgetsTheDeadWhomNobodyCanHelpUp) {
  TargetableComponent& farTree = AddTarget(TargetClass::Wood, {-30, 0, 0});
  TargetableComponent& fire = AddTarget(TargetClass::CampFire, {0, 0, 9});
  Begin();
  // Added after the HUD has started, while the tree and the fire were there before; the map has to
  // take in both.
  TargetableComponent& enemy = AddTarget(TargetClass::Enemy, {60, 0, 0});
  RunFrames(2);
  const MiniMap& map = *ActionHud().miniMap;
  const float radius = map.Land->Rectangle().Width() / 2;
  EXPECT_FALSE(map.DotOf(farTree)->IsEnabled());
  // Nine units away is half the radius, so the map reaches 18. The world's z becomes the map's y.
  EXPECT_NEAR(map.DotOf(fire)->Object().Transform.LocalPosition().y, radius / 2, 1);
  // An enemy at 60 lies far outside and is held just within the rim, at 60/62 of the radius. The
  // tree at 30 is outside too, but its dot is switched off.
  EXPECT_NEAR(map.DotOf(enemy)->Object().Transform.LocalPosition().x, radius * 60 / 62, 1);

  enemy.Health()->Kill(/*forceKill=*/true);
  fire.UnregisterTarget();
  EXPECT_EQ(map.DotOf(enemy), nullptr);
  // Unregistering a target isn't the same as its death: the fire keeps its dot. So does the fallen
  // player, who can still be helped up.
  EXPECT_NE(map.DotOf(fire), nullptr);
  Player().Health()->Kill(/*forceKill=*/true);
  EXPECT_NE(map.DotOf(*AsTarget(Player())), nullptr);
}

struct Hunt : IObjectiveTask {
  const Engine::GameObject* Prey = nullptr;
  bool IsInitialized() const override { return true; }
  void Skip() override {}
  std::string ClassName() const override { return "Hunt"; }
  // Compares addresses, so it is this one enemy that is sought and not others of its class.
  bool Seeks(const Engine::GameObject& object) const override { return &object == Prey; }
};

TEST_F(HudPlates, TheMapShowsWhatEachThingIsAndWhatTheTrackedQuestIsAfter) {
  const auto put = [](const char* address) -> Engine::GameObject& {
    return Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address), {3, 0, 3});
  };
  const TargetableComponent& iron = *put("Harvestables/IronRock").Get<TargetableComponent>();
  const TargetableComponent& climb = *put("Spots/RopeClimb").GetBelow<TargetableComponent>();
  const TargetableComponent& keg = *put("Harvestables/PowderKeg").Get<TargetableComponent>();
  TargetableComponent &wolf = AddTarget(TargetClass::Enemy, {9, 0, 0}),
                      &bear = AddTarget(TargetClass::Enemy, {0, 0, 9});
  global_->AddChild("Quests").Add<QuestManager>();
  Begin();
  const auto shown = [&](const TargetableComponent& target) {
    // Gives the map a few frames to choose the icon before it is read. The result tells a missing
    // dot, "none", from one with an unlisted icon, "another".
    RunFrames(3);
    const Engine::Image* dot = ActionHud().miniMap->DotOf(target);
    for (const char* icon : {"Iron", "Stone", "Spot", "Enemy", "Quest"}) {
      const auto sprite = Engine::Catalogue::Find<Engine::Sprite>(std::string("2d/Minimap/") + icon);
      if (dot && dot->OverrideSprite == sprite) return std::string(icon);
    }
    return std::string(dot ? "another" : "none");
  };
  EXPECT_EQ(shown(iron) + " " + shown(climb) + " " + shown(keg), "Iron Spot none");

  Hunt hunt;
  hunt.Prey = &bear.Object();
  const auto quest = std::make_shared<QuestInstance>();
  const auto step = std::make_shared<ObjectiveInstance>();
  step->ActionTaskObjective = hunt;
  quest->AddObjective(step);
  // The tracked quest is set before the event is raised, because the event makes the map look
  // again at what is sought. The end of the test does the same in reverse, and the bear becomes a
  // plain enemy.
  Quests().UserTrackedQuest = quest;
  Event::QuestEventDispatcher::RaiseQuestTracked(quest);
  EXPECT_EQ(shown(wolf) + " " + shown(bear), "Enemy Quest");
  // Nothing hides the player, then what he is after, then who is after him.
  const auto layer = [&](const ITargetable& target) {
    const Engine::GameObject& dot = ActionHud().miniMap->DotOf(target)->Object();
    const auto& dots = dot.Parent()->Children();
    // The place among the siblings serves as the layer, as later children are drawn over earlier
    // ones. The projection turns each child into its address to compare it with the dot.
    return std::ranges::find(dots, &dot, [](const auto& child) { return &*child; }) - dots.begin();
  };
  EXPECT_GT(layer(*AsTarget(Player())), layer(bear));
  EXPECT_GT(layer(bear), layer(wolf));
  EXPECT_GT(layer(wolf), layer(iron));
  Quests().UserTrackedQuest = nullptr;
  Event::QuestEventDispatcher::RaiseQuestCompleted(quest);
  EXPECT_EQ(shown(bear), "Enemy");
}

}  // namespace
}  // namespace Game
