#pragma once

#include <string>

namespace Game {

// What a purchase is of. Several may be under way, and all who listen hear each answer.
struct Ware {
  static constexpr const char* shop = "store";
  static constexpr const char* rewards = "rewards";  // sells only to who has a claim

  std::string StoreId;
  std::string ItemId;

  bool operator==(const Ware&) const = default;
};

}  // namespace Game
