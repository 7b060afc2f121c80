/*
 * Sends an effect context through its byte form and back, and checks what arrives, what is left
 * out and what is refused. The fixture ships one effect row, gives the two objects the view IDs 7
 * and 300 and builds the context hit. The tests change hit and call Sent(), which writes and reads
 * the bytes in one process, with the same tables and views on both ends. A refused context comes
 * back as null, while bytes that end too early throw.
 */
#include "game/effects/effect_context_network.h"

#include <limits>

#include <gtest/gtest.h>

#include "game/data/table_fixture.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game::GameplayEffects {
namespace {

struct Views : Engine::Component, INetworkViews {
  std::map<int, Engine::GameObject*> objects;
  // Searches by address because the map is keyed by ID. An object that isn't in the map gets none,
  // which is how a test makes the attacker unknown.
  int GetViewID(const Engine::GameObject& object) const override {
    for (const auto& [id, known] : objects) {
      if (known == &object) return id;
    }
    return none;
  }
  Engine::GameObject* FindObject(int viewID) const override {
    const auto found = objects.find(viewID);
    return found == objects.end() ? nullptr : found->second;
  }
};

struct EffectContextOnItsWay : TableFixture {
  Engine::GameObject& attacker = Engine::Scenes::Active().Add("Attacker");
  Engine::GameObject& victim = Engine::Scenes::Active().Add("Victim");
  // The base class is constructed first, so metaData_ can already be used in this initializer.
  Views& views = metaData_->Object().Add<Views>();
  std::shared_ptr<EffectContext> hit;

  EffectContextOnItsWay() {
    Ship("GameplayEffects", R"([{"ID": "Burn", "Modifier_1":
        "Stat:Health,BackingStat:Damage,BackingStatSource:Source", "EffectTags": "Event"}])");
    metaData_->Effects.gameplayEffectData =
        Initialized().GetDictionary<GameplayEffectData>("GameplayEffects", &GameplayEffectData::ID);
    // 300 doesn't fit into one byte, so the expected bytes also pin the byte order: 44 + 1 * 256.
    views.objects = {{7, &attacker}, {300, &victim}};
    victim.Add<ActiveEffectsComponent>();
    hit = EffectContext::Create(GameplayEffect::FromData(*metaData_->Effects.GetGameplayEffectData("Burn")), &attacker);
    hit->Target = &victim;
    // With a fixed ID the expected bytes can be spelled out.
    hit->UniqueID.Bytes = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
  }
  std::shared_ptr<EffectContext> Sent() {
    return EffectContextNetwork::DeserializeFromBytes(EffectContextNetwork::SerializeToBytes(*hit));
  }
};

TEST_F(EffectContextOnItsWay, HasTheSameBytesForEverybody) {
  hit->SourceTags.Clear();
  hit->ContextTags.AddTag(GameplayTag("abc"));
  // After the name with its length and the ID come both view IDs, then the counts of source stats,
  // source tags and context tags. The one context tag travels as its hash 1099313834, lowest byte
  // first.
  EXPECT_EQ(
      EffectContextNetwork::SerializeToBytes(*hit),
      (std::vector<uint8_t>{4,  'B', 'u', 'r', 'n',  0,    1,    2,   3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15,  //
                            7,  0,   0,   0,                                                                        //
                            44, 1,   0,   0,                                                                        //
                            0,  0,   0,   0,                                                                        //
                            0,  0,   0,   0,                                                                        //
                            1,  0,   0,   0,   0xAA, 0x32, 0x86, 0x41}));
}

TEST_F(EffectContextOnItsWay, ArrivesWithWhatTheEffectReads) {
  hit->SourceStats = std::make_shared<GameplayStatCollection>();
  hit->SourceStats->CreateStat(GameplayStat::Range, 1);
  hit->SourceStats->CreateStat(GameplayStat::Damage, 20);
  // Base and current value differ, so the checks below notice if one is sent in place of the
  // other.
  hit->SourceStats->InitializeStat(GameplayStat::Damage, 20, 25);
  GameplayTags::RegisterTag("DamageResult.Critical");
  hit->ContextTags.AddTags(std::vector{GameplayTag("Nobody.Knows"), GameplayTag("DamageResult.Critical")});

  const auto arrived = Sent();
  ASSERT_TRUE(arrived);
  // Equality doesn't compare tags or stats: one of each is missing from the arrived context, and
  // it still equals hit.
  EXPECT_EQ(*arrived, *hit);
  EXPECT_EQ(arrived->Effect->ID, "Burn");
  EXPECT_EQ(arrived->Instigator, &attacker);
  EXPECT_EQ(arrived->Target, &victim);
  EXPECT_EQ(arrived->TargetStats, victim.Get<ActiveEffectsComponent>()->ActiveEffects()->GetGameplayStats());
  // Range stays behind, because Burn reads nothing but Damage from its source.
  EXPECT_EQ(arrived->SourceStats->Own().size(), 1u);
  EXPECT_EQ((*arrived->SourceStats)[GameplayStat::Damage].Base, 20);
  EXPECT_EQ((*arrived->SourceStats)[GameplayStat::Damage].Current, 25);
  EXPECT_TRUE(std::ranges::equal(arrived->ContextTags, std::vector{GameplayTag("DamageResult.Critical")}));
  EXPECT_TRUE(arrived->SourceTags.HasTagExact(GameplayTag("Event")));
}

TEST_F(EffectContextOnItsWay, IsLostWithoutEffectOrObjects) {
  hit->SourceStats = std::make_shared<GameplayStatCollection>();
  hit->SourceStats->CreateStat(GameplayStat::Damage, 20);
  // Shows that the context is accepted as it stands. Each change below is undone before the next
  // one, so that a refusal has a single cause.
  EXPECT_TRUE(Sent());
  const auto effect = hit->Effect;
  hit->Effect = std::make_shared<GameplayEffect>();
  EXPECT_FALSE(Sent());
  hit->Effect = effect;
  views.objects.erase(7);
  EXPECT_FALSE(Sent());
  views.objects[7] = &attacker;
  hit->Target = &attacker;  // has no effect host
  EXPECT_FALSE(Sent());
}

TEST_F(EffectContextOnItsWay, DoesNotTrustWhatPeersSend) {
  hit->SourceStats = std::make_shared<GameplayStatCollection>();
  EXPECT_FALSE(Sent()) << "without its damage";
  hit->SourceStats->CreateStat(GameplayStat::Damage, 0);
  // 20 has to come last: the bytes taken after the loop must belong to a context that is accepted.
  for (const float damage : {std::numeric_limits<float>::quiet_NaN(), -1000.0f, 20.0f}) {
    hit->SourceStats->InitializeStat(GameplayStat::Damage, damage);
    EXPECT_EQ(Sent() != nullptr, damage == 20) << damage;
  }

  std::vector<uint8_t> bytes = EffectContextNetwork::SerializeToBytes(*hit);
  // The count follows 1 + 4 bytes of name, 16 of ID and 4 + 4 of view IDs, which makes 29. It
  // takes 4 bytes itself, so the first stat begins at 33.
  constexpr int countAt = 29, statAt = 33, statSize = 12;
  std::vector<uint8_t> doubled = bytes;
  doubled[countAt] = 2;
  doubled.insert(doubled.begin() + statAt, bytes.begin() + statAt, bytes.begin() + statAt + statSize);
  EXPECT_FALSE(EffectContextNetwork::DeserializeFromBytes(doubled)) << "a stat twice";

  // This is the highest byte of the count, so 1 becomes 0x7F000001, and reading runs out of bytes.
  bytes[32] = 0x7F;  // two billion stats
  EXPECT_THROW(EffectContextNetwork::DeserializeFromBytes(bytes), Engine::EndOfBytes);
}

}  // namespace
}  // namespace Game::GameplayEffects
