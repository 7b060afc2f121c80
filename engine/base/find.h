#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <ranges>
#include <type_traits>

namespace Engine {

namespace Detail {

template <class T>
concept PointerLike = requires(const T& pointer) {
  *pointer;
  pointer == nullptr;
};

template <class T>
auto PointerTo(T& element) {
  if constexpr (!PointerLike<T>) {
    return &element;
  } else if constexpr (std::is_copy_constructible_v<std::remove_const_t<T>>) {
    return std::remove_const_t<T>(element);
  } else {
    return element.get();
  }
}

}  // namespace Detail

// The first element that fits, or none. Of pointers the answer is a copy (of a std::unique_ptr, what it owns), of
// anything else a pointer to it.
//
//   FirstOrNone(quests, id, &QuestInstance::QuestID)    a std::shared_ptr<QuestInstance>
//   FirstOrNone(players, &RoomPlayer::IsMaster)         a RoomPlayer*
template <std::ranges::input_range Items, class Test>
auto FirstOrNone(Items&& items, Test test) {
  static_assert(std::ranges::borrowed_range<Items> || Detail::PointerLike<std::ranges::range_value_t<Items>>,
                "The element would be gone with its list.");
  const auto found = std::ranges::find_if(items, std::move(test));
  using Answer = decltype(Detail::PointerTo(*found));
  return found == std::ranges::end(items) ? Answer(nullptr) : Detail::PointerTo(*found);
}
template <std::ranges::input_range Items, class Value, class By>
auto FirstOrNone(Items&& items, const Value& value, By by) {
  return FirstOrNone(std::forward<Items>(items), [&](const auto& item) { return std::invoke(by, item) == value; });
}

// The same for what a map holds under a key.
template <class Map, class Key = typename Map::key_type>
auto ValueOrNone(Map& map, const Key& key) {
  const auto found = map.find(key);
  using Answer = decltype(Detail::PointerTo(found->second));
  return found == map.end() ? Answer(nullptr) : Detail::PointerTo(found->second);
}

}  // namespace Engine
