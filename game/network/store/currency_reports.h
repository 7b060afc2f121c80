#pragma once

#include <string>
#include <vector>

namespace Game {

// A change of the purse, as the backend is told of it.
struct CurrencyReport {
  std::string Function;
  std::string Currency;
  int Amount = 0;
  int Remainder = 0;  // in the purse after it
  std::string Receipt;
};

// The reports that the backend hasn't answered. The device keeps them, so that they outlast a game that is killed.
class CurrencyReports {
 public:
  CurrencyReports();

  CurrencyReport Add(const std::string& function, const std::string& currency, int amount);  // after the change
  void Remove(const CurrencyReport& answered);
  // Once, when the profile is loaded. Changes that didn't reach its save file have never happened, and are dropped.
  std::vector<CurrencyReport> TakeThoseOfLastRun();

 private:
  void Save() const;

  std::vector<CurrencyReport> ofLastRun_, underWay_;  // the oldest first
};

}  // namespace Game
