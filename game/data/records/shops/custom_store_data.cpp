/*
 * Decides from an offer's custom data whether it is on at a given time, how long it stays on and
 * whether a player qualifies for it. Both questions of time go the same way: the window counts if
 * it has an end, otherwise the list of periods does. The caller passes in the time, and answering
 * changes nothing. The Describe methods tie the members to the keys under which the document holds
 * them.
 */
#include "game/data/records/shops/custom_store_data.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/numbers.h"
#include "engine/reflect/description.h"
#include "game/core/dates/date_time_extentions.h"
#include "game/data/player_facts.h"

namespace Game {

static const Engine::Described<PriceData> price("Game.PriceData");
static const Engine::Described<EnablePeriod> period("Game.EnablePeriod");
static const Engine::Described<CustomStoreData> store("Game.CustomStoreData");

void PriceData::Describe(Engine::ClassDescription<PriceData>& about) {
  about.Field<&PriceData::Currency>("Currency").Field<&PriceData::Count>("Count");
}

void EnablePeriod::Describe(Engine::ClassDescription<EnablePeriod>& about) {
  about.Field<&EnablePeriod::From>("From").Field<&EnablePeriod::To>("To");
}

void CustomStoreData::Describe(Engine::ClassDescription<CustomStoreData>& about) {
  // The strings are the keys of the stored document, so a member that gets a new name must keep
  // its old string here.
  about.Field<&CustomStoreData::OldPrices>("OldPrices")
      .Field<&CustomStoreData::From>("From")
      .Field<&CustomStoreData::To>("To")
      .Field<&CustomStoreData::ExtraQuantity>("ExtraQuantity")
      .Field<&CustomStoreData::ImageOverridePath>("ImageOverridePath")
      .Field<&CustomStoreData::IsAd>("IsAd")
      .Field<&CustomStoreData::Location>("Location")
      .Field<&CustomStoreData::AdsCooldown>("AdsCooldown")
      .Field<&CustomStoreData::Cooldown>("Cooldown")
      .Field<&CustomStoreData::PurchaseMaxLimit>("PurchaseMaxLimit")
      .Field<&CustomStoreData::Tags>("Tags")
      .Field<&CustomStoreData::NeedBattlePass>("NeedBattlePass")
      .Field<&CustomStoreData::EnablePeriods>("EnablePeriods")
      .Field<&CustomStoreData::ShowCurrencyQuantity>("ShowCurrencyQuantity")
      .Field<&CustomStoreData::Requirements>("Requirements")
      .Field<&CustomStoreData::TimeLimit>("TimeLimit");
}

bool CustomStoreData::HasValidEnablePeriod() const {
  return std::ranges::any_of(EnablePeriods, &EnablePeriod::IsValid);
}

// The period that is on at that time; none when there is none.
static const EnablePeriod* FindPeriod(const std::vector<EnablePeriod>& periods, Engine::DateTime time) {
  // The first match in list order wins. With periods from day 1 to 5 and from day 3 to 10, day 4
  // finds the one that ends on day 5. The result points into the vector and must not outlive a
  // change to it.
  return Engine::FirstOrNone(
      periods, [&](const EnablePeriod& period) { return DateTimeExtentions::IsBetween(time, period.From, period.To); });
}

bool CustomStoreData::IsAvailable(Engine::DateTime currentTime) const {
  // A window with an end decides alone: outside it the offer is off, even if one of the periods is
  // on.
  if (HasValidTimer()) return DateTimeExtentions::IsBetween(currentTime, From, To);
  // Without a single period that has an end there is no limit in time, and the offer is on.
  return !HasValidEnablePeriod() || FindPeriod(EnablePeriods, currentTime);
}

int CustomStoreData::GetRemainingTimeInSeconds(Engine::DateTime currentTime) const {
  // The end goes first here and the present second, whereas IsBetween takes the time in question
  // first.
  if (HasValidTimer()) return DateTimeExtentions::RemainingTimeInSeconds(To, currentTime);
  const EnablePeriod* period = FindPeriod(EnablePeriods, currentTime);
  // 0 also comes back for an offer that has no limit in time, so it doesn't mean that the offer is
  // over; IsAvailable tells that.
  return period ? DateTimeExtentions::RemainingTimeInSeconds(period->To, currentTime) : 0;
}

// Requirements that nobody knows, or whose value is no number, are met.
static bool Meets(const KeyValueText& requirement, int level) {
  const std::optional<int> value = Engine::Parse<int>(requirement.Value);
  if (!value) return true;
  // At level 5 a "grimoireLevelMin" of 4 and a "grimoireLevelMax" of 6 are both met, while a
  // "grimoireLevel" of 6 is not.
  if (requirement.Key == "grimoireLevel") return level == *value;
  if (requirement.Key == "grimoireLevelMin") return level >= *value;
  if (requirement.Key == "grimoireLevelMax") return level <= *value;
  return true;
}

bool CustomStoreData::MeetRequierments(const IPlayerFacts& playerProfile) const {
  // Requirements add up, so a minimum and a maximum together make a range. An empty list lets
  // everybody through.
  return std::ranges::all_of(Requirements, [level = playerProfile.HQLevel()](const KeyValueText& requirement) {
    return Meets(requirement, level);
  });
}

}  // namespace Game
