/*
 * Keeps the makers of assets by type and address, and makes each asset when it is asked for. Find
 * first looks for a living one in madeAssets, then has the type's Shelf make it. Only weak
 * pointers are stored, so an asset goes when its last holder does and is made again at the next
 * asking.
 */
#include "engine/assets/catalogue.h"

#include <map>
#include <stdexcept>

#include "engine/base/game_static.h"
#include "engine/base/text.h"

namespace Engine {
namespace {

// How the assets of one type are made.
struct Shelf {
  std::map<std::string, std::function<std::shared_ptr<void>()>, std::less<>> single;
  // Descending, so that a prefix stands behind those that extend it.
  std::map<std::string, std::function<std::shared_ptr<void>(std::string_view)>, std::greater<>> families;

  std::shared_ptr<void> Make(std::string_view address) const {
    if (const auto found = single.find(address); found != single.end()) return found->second();
    for (const auto& [prefix, make] : families) {
      if (!address.starts_with(prefix)) continue;
      // A family that answers none passes the address on to the next matching prefix. Below
      // "Meshes/", "Meshes/Pine" is asked for as "Pine".
      if (std::shared_ptr<void> made = make(address.substr(prefix.size()))) return made;
    }
    return nullptr;
  }
};

Shelf& ShelfOf(std::type_index type) {
  // Created at first use, because static Asset objects in other files may register before this
  // file's own statics exist.
  static std::map<std::type_index, Shelf> shelves;
  return shelves[type];
}

GameStatic<std::map<std::type_index, std::map<std::string, std::weak_ptr<void>, std::less<>>>> madeAssets;

}  // namespace

void Catalogue::Add(std::type_index type, std::string address, std::function<std::shared_ptr<void>()> make) {
  if (!ShelfOf(type).single.emplace(address, std::move(make)).second) {
    throw std::logic_error(Format("There are two assets of one type called {0}", address));
  }
}

void Catalogue::AddFamily(std::type_index type, std::string prefix,
                          std::function<std::shared_ptr<void>(std::string_view)> make) {
  if (!ShelfOf(type).families.emplace(prefix, std::move(make)).second) {
    throw std::logic_error(Format("There are two families of assets of one type below {0}", prefix));
  }
}

std::shared_ptr<void> Catalogue::Find(std::type_index type, std::string_view address) {
  // A map's elements don't move when others are added, so this reference holds even if a maker
  // calls Find itself.
  auto& made = (*madeAssets)[type];
  if (const auto found = made.find(address); found != made.end()) {
    if (std::shared_ptr<void> held = found->second.lock()) return held;
  }
  std::shared_ptr<void> asset = ShelfOf(type).Make(address);
  // Replaces an expired entry too. A miss isn't remembered, so the makers are asked again next
  // time.
  if (asset) made[std::string(address)] = asset;
  return asset;
}

std::vector<std::string> Catalogue::Addresses(std::type_index type) {
  std::vector<std::string> addresses;
  for (const auto& [address, make] : ShelfOf(type).single) addresses.push_back(address);
  return addresses;
}

}  // namespace Engine
