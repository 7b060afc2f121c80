#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/async/waits.h"

namespace Engine {

// Everything that has an address: templates, meshes, materials, pictures, lighting, sounds, graphs. Each type has
// addresses of its own. An address is only ever looked up here, so one that came from a peer can do no harm.
class Catalogue {
 public:
  // Made at the first asking and shared for as long as anybody holds it. None for an unknown address; an error in the
  // making reaches the caller.
  template <class T>
  static std::shared_ptr<T> Find(std::string_view address) {
    return std::static_pointer_cast<T>(Find(typeid(T), address));
  }
  // The same with the next frame. Loads end in the order in which they were asked for.
  template <class T>
  static Task<std::shared_ptr<T>> Load(std::string address) {
    co_await NextFrame{};
    co_return Find<T>(address);
  }
  // Those that were registered one by one, sorted.
  template <class T>
  static std::vector<std::string> Addresses() {
    return Addresses(typeid(T));
  }

 private:
  template <class T>
  friend class Asset;
  template <class T>
  friend class AssetFamily;

  static void Add(std::type_index type, std::string address, std::function<std::shared_ptr<void>()> make);
  static void AddFamily(std::type_index type, std::string prefix,
                        std::function<std::shared_ptr<void>(std::string_view)> make);
  static std::shared_ptr<void> Find(std::type_index type, std::string_view address);
  static std::vector<std::string> Addresses(std::type_index type);
};

// Registers how one asset is made. The entry stays when this object goes, so a loop can register many.
//
//   static const Engine::Asset<Mesh> pine("Meshes/Pine", [] { return std::make_shared<Mesh>(PineShape()); });
template <class T>
class Asset {
 public:
  Asset(std::string address, std::function<std::shared_ptr<T>()> make) : address_(std::move(address)) {
    Catalogue::Add(typeid(T), address_, std::move(make));
  }

  const std::string& Address() const { return address_; }
  std::shared_ptr<T> Get() const { return Catalogue::Find<T>(address_); }

 private:
  std::string address_;
};

// Serves the addresses that begin with a prefix and have no entry of their own; the longest prefix is asked first.
// The function gets the rest of the address, and answers none when it has nothing of that name.
template <class T>
class AssetFamily {
 public:
  AssetFamily(std::string prefix, std::function<std::shared_ptr<T>(std::string_view name)> make) {
    Catalogue::AddFamily(typeid(T), std::move(prefix), std::move(make));
  }
};

}  // namespace Engine
