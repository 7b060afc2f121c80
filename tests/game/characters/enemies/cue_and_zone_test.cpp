/*
 * Follows effects from their source to what they do to characters: a tag on a player becomes an
 * icon and an object on the body, banter becomes spoken lines, a burning zone sets its target
 * class alight, and a tower shoots at whoever is in its zone. The zone and tower tests rest on
 * colliders noticing who is inside. That is why characters are warped across the border, and why a
 * few frames run before a test checks that someone has left.
 */
#include <set>

#include "content/weapons/armoury.h"
#include "enemy_fixture.h"
#include "engine/navigation/navigation_agent.h"
#include "game/characters/cues/banter_component.h"
#include "game/characters/cues/icon_cue_handler_component.h"
#include "game/characters/cues/speech_cue_handler_component.h"
#include "game/characters/structures/non_living_component.h"
#include "game/characters/zones/zone_detection.h"
#include "game/characters/zones/zone_gameplay_effect_component.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/levels/speech_bubbles.h"
#include "game/weapons/managers/structure_weapon_manager_component.h"

namespace Game {
namespace {

using Cues = EnemyFixture;
using GameplayEffects::GameplayTags;

TEST_F(Cues, AnAilmentShowsAsIconAndOnTheBodyWhileItLasts) {
  PlayerComponent& player = SpawnPlayer();
  auto& icons = *player.Object().GetBelow<IconCueHandlerComponent>();
  // Both handlers write to one string, so a single comparison at the end checks the order, the
  // number and the icon of the events.
  std::string told;
  icons.AddOrUpdateStatusEffectPlayer.Subscribe(player, [&](auto&, auto& status) { told += "+" + status.Icon; });
  icons.RemoveStatusEffectPlayer.Subscribe(player, [&](auto&, auto& status) { told += "-" + status.Icon; });
  // The player has children of its own already, so the test looks at the change and not at the
  // total.
  const size_t children = player.Object().Children().size();

  const auto smouldering = GameplayTags::RegisterTag("Cue.Visual.Burning.Low");
  player.ActiveEffects()->AddLooseTag(smouldering);
  EXPECT_EQ(player.Object().Children().size(), children + 1);
  player.ActiveEffects()->RemoveLooseTag(smouldering);
  // The new child is there at once, but the old one is gone only after a frame.
  RunFrames(1);
  EXPECT_EQ(player.Object().Children().size(), children);
  EXPECT_EQ(told, "+2d/Status/Burning-2d/Status/Burning");
}

TEST_F(Cues, LinesTakeTurnsAndWaitForTheirCooldown) {
  // Takes the place of the level's speech bubbles: on creation it makes itself the receiver of
  // character speech. Only lines spoken over a game object are kept; the other overload is left
  // empty.
  struct Bubbles : Engine::Component, ICharacterSpeech {
    std::vector<std::string> Said;
    void OnCreated() override { SetCharacterSpeech(*this); }
    void TriggerSpeechBubble(const std::string&, const std::string&, float) override {}
    void TriggerSpeechBubble(Engine::GameObject&, const std::string& text, float, Engine::Vector3) override {
      Said.push_back(text);
    }
  };
  const auto& said = Point({}).Add<Bubbles>().Said;
  const auto addBanterer = [&](float east) {
    auto& banter = SpawnDummy({east, 0, 0}).Object().Add<BanterComponent>();
    // Without variation the attempts fall at about 7, 14, 21, 28, 35, 42 and 49 seconds. With a
    // cooldown of 20, lines can come at 7, 28 and 49: one by second 22, three by second 50.
    banter.Interval = 7;
    banter.RandomVariation = 0;
    return banter.Object().GetBelow<SpeechCueHandlerComponent>();
  };
  addBanterer(0)->HasWords = true;
  addBanterer(5);  // as enemies are, he says nothing

  RunFor(22);  // the lines' cooldown is 20 seconds
  EXPECT_EQ(said.size(), 1u);
  RunFor(28);
  ASSERT_EQ(said.size(), 3u);
  // A set drops duplicates, so equal sizes mean that no line was said twice.
  EXPECT_EQ(std::set(said.begin(), said.end()).size(), said.size());
}

class EffectZones : public EnemyFixture {
 protected:
  EffectZones() {
    Engine::GameObject& fire = Point({0, 0, 0});
    // Inactive while it is being filled in, so that the zone starts up with its effects and target
    // class already in place.
    fire.SetActive(false);
    fire.Add<Engine::SphereCollider>();
    zone_ = fire.Add<GameplayEffects::RangeGameplayEffectComponent>();
    zone_->EffectIDs = {"Unknown", "CampfireEffect"};
    zone_->AffectedTargetClass = TargetClass::Enemy;
    fire.SetActive(true);
  }
  static bool Burns(CharacterComponent& character) {
    return character.ActiveEffects()->HasTag(GameplayTags::RequestTag("Status.Debuff.Burning"));
  }

  Engine::Ref<GameplayEffects::RangeGameplayEffectComponent> zone_;
};

TEST_F(EffectZones, TakeTheirMeasuresFromTheirEffects) {
  // The fixture sets neither number; both come from the effect that the zone was given.
  EXPECT_EQ(zone_->Duration, 20);
  EXPECT_EQ(zone_->SphereCollider()->Radius(), 2.5f);
  zone_->CreateRangeEffect(*Data().Effects.GetGameplayEffectData("ChillEffect"));
  // The unknown ID left no entry behind: one effect from the fixture and one added here make two.
  EXPECT_EQ(zone_->GameplayEffects.size(), 2u);
  // The argument is an element of the very list that the call adds to, so it must not be read
  // after the list has grown and moved its elements. The duration is then that of the effect added
  // last, 3 in place of 20.
  zone_->CreateRangeEffect(zone_->GameplayEffects.back());
  EXPECT_EQ(zone_->Duration, 3);
}

TEST_F(EffectZones, HoldTheirClassesUntilTheyLeaveOrDieOrItGoesOut) {
  std::vector<CharacterComponent*> enemies;
  for (const float x : {-1.5f, 0.f, 1.5f}) {
    enemies.push_back(&SpawnDummy({x, 0, 9}));
    // They are spawned 9 away, outside the radius of 2.5, and then moved in, so the zone has to
    // notice them entering.
    enemies.back()->NavMeshAgent->Warp({x, 0, 0});
  }
  CharacterComponent& ally = SpawnDummy({0, 0, 1.5f}, TargetClass::Ally);
  const auto burning = [&] { return std::ranges::count_if(enemies, [](auto* enemy) { return Burns(*enemy); }); };
  EXPECT_EQ(burning(), 3);
  EXPECT_TRUE(IsHurt(*enemies[0]));
  EXPECT_FALSE(Burns(ally));

  // Three ways out of the fire, one after another: leaving, dying and the zone being switched off
  // take the count from 3 to 2, 1 and 0. Leaving is given a few frames; the other two have to work
  // at once.
  enemies[0]->NavMeshAgent->Warp({9, 0, 0});
  RunFrames(3);
  EXPECT_EQ(burning(), 2);
  Hurt(*enemies[1], 1000);
  EXPECT_EQ(burning(), 1);
  zone_->SetEnabled(false);
  EXPECT_EQ(burning(), 0);
}

void BuildTestTower(Engine::GameObject& root) {
  auto& tower = root.Add<NonLivingComponent>();
  tower.TargetClass = TargetClass::NonLiving;
  tower.weaponSpot = root.AddChild("Top");
  root.Add<HealthComponent>();
  root.Add<StructureWeaponManagerComponent>();
  Armoury::AddWeapon(root, "ArrowSlit");
  Engine::GameObject& zone = root.AddChild("Zone");
  zone.Add<Engine::SphereCollider>().SetRadius(8);
  // A trigger reports who is inside without standing in anyone's way.
  zone.Get<Engine::SphereCollider>()->SetTrigger(true);
  tower.collider = zone.Add<ZoneDetection>();
}

using Towers = EnemyFixture;

TEST_F(Towers, ShootAtTheNearestEnemyInTheirZoneUntilTheyFall) {
  auto& tower = Spawn<NonLivingComponent>(*Engine::Template::Unlisted("Tower", BuildTestTower), {0, 0, 0});
  // Starts hidden, so that its being active at the end can only come from the fall of the tower.
  tower.destroyVisual = Point({});
  tower.destroyVisual->SetActive(false);
  SpawnDummy({2, 0, 0}, TargetClass::Ally);
  EXPECT_FALSE(tower.CurrentTarget());

  CharacterComponent& far = SpawnDummy({7, 0, 0});
  CharacterComponent& near = SpawnDummy({-4, 0, 0});
  // The nearer one wins at 4 against 7, though it was spawned later. The ally at 2 is nearer still
  // but is no target.
  EXPECT_EQ(tower.CurrentTarget(), AsTarget(near));
  ASSERT_TRUE(ComesTo([&] { return near.IsDead(); }, 30));
  RunFrames(1);
  EXPECT_EQ(tower.CurrentTarget(), AsTarget(far));
  // From 7, inside the radius of 8, to 15, well outside it.
  far.NavMeshAgent->Warp({15, 0, 0});
  RunFrames(3);
  EXPECT_FALSE(tower.CurrentTarget());

  Hurt(tower, 1000);
  RunFrames(1);
  // The fallen tower is switched off and not destroyed, so the reference can still be used here.
  EXPECT_FALSE(tower.Object().IsActive());
  EXPECT_TRUE(tower.destroyVisual->IsActive());
}

}  // namespace
}  // namespace Game
