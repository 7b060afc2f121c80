/*
 * Keeps a list of purse changes until each is answered, and writes it to the preferences after
 * every change to it. Reports read at construction wait in ofLastRun_ until the loaded purse can
 * tell which of them count; those join underWay_, where Remove finds them by receipt.
 */
#include "game/network/store/currency_reports.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "engine/device/digest.h"
#include "engine/device/preferences.h"
#include "engine/json/json.h"
#include "game/network/store/currency_codes.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

static constexpr std::string_view currencyReportsKey = "CurrencyReports";

static int AmountInPurse(const std::string& currency) {
  return FindProfile() ? Profile().Resources.GetCurrencyAmount(ResourceOfCurrency(currency)) : 0;
}

CurrencyReports::CurrencyReports() {
  for (const Engine::Json& saved : Engine::ParseBeginningOfJson(Engine::Preferences::Text(currencyReportsKey, "[]"))) {
    try {
      // An entry that is too short or of the wrong type is skipped alone; the others are still
      // read.
      ofLastRun_.push_back({saved.at(0), saved.at(1), saved.at(2), saved.at(3), saved.at(4)});
    } catch (const std::exception&) {  // of a damaged file
    }
  }
}

CurrencyReport CurrencyReports::Add(const std::string& function, const std::string& currency, int amount) {
  // The purse is read here, so the change must already be in it, or Remainder won't match at the
  // next start.
  underWay_.push_back({function, currency, amount, AmountInPurse(currency), Engine::SecretText(8)});
  Save();
  return underWay_.back();
}

void CurrencyReports::Remove(const CurrencyReport& answered) {
  std::erase_if(underWay_, [&](const CurrencyReport& report) { return report.Receipt == answered.Receipt; });
  Save();
}

// The file has a change when its purse holds what remained of that one, or of a later one.
std::vector<CurrencyReport> CurrencyReports::TakeThoseOfLastRun() {
  if (ofLastRun_.empty()) return {};
  std::vector<CurrencyReport> saved;
  std::set<std::string> savedCurrencies;
  // Newest first: with remainders 90, 70, 40 and a purse of 70, the 40 is dropped, the 70 matches,
  // and the 90 before it is kept too. Inserting at the front restores the order. The exchange
  // empties ofLastRun_, so that Save doesn't write these twice.
  for (const CurrencyReport& report : std::exchange(ofLastRun_, {}) | std::views::reverse) {
    if (report.Remainder == AmountInPurse(report.Currency)) savedCurrencies.insert(report.Currency);
    if (savedCurrencies.contains(report.Currency)) saved.insert(saved.begin(), report);
  }
  underWay_.insert(underWay_.begin(), saved.begin(), saved.end());
  Save();
  return saved;
}

void CurrencyReports::Save() const {
  Engine::Json saved = Engine::Json::array();
  // Both lists are written, so an Add before TakeThoseOfLastRun doesn't lose the older reports.
  for (const auto* reports : {&ofLastRun_, &underWay_}) {
    for (const CurrencyReport& report : *reports) {
      saved.push_back({report.Function, report.Currency, report.Amount, report.Remainder, report.Receipt});
    }
  }
  Engine::Preferences::SetText(currencyReportsKey, Engine::PrintJson(saved));
  Engine::Preferences::Save();
}

}  // namespace Game
