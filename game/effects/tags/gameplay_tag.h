#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Game::GameplayEffects {

// A dotted name such as "DamageResult.Critical". Tags are plain values: copies are cheap, and two tags of one name are
// equal wherever they came from. Ask GameplayTags for them: only a registered tag reaches other players.
class GameplayTag {
 public:
  GameplayTag() = default;  // no tag
  explicit GameplayTag(std::string_view name);

  explicit operator bool() const { return content_ != nullptr; }
  const std::string& Name() const;
  // Stands for the whole name; the same on every device, because peers send tags as this number.
  int32_t UniqueHash() const { return content_ ? content_->hash : 0; }

  // Whether this tag is the other one or lies below it: "Cue.Audio" matches "Cue".
  bool Matches(const GameplayTag& tagToCheck) const;
  bool MatchesExact(const GameplayTag& tag) const { return content_ && *this == tag; }

  friend bool operator==(const GameplayTag& a, const GameplayTag& b) {
    return a.content_ == b.content_ || (a && b && a.content_->hash == b.content_->hash);
  }

 private:
  struct Content {
    std::string name;
    int32_t hash;
    std::vector<int32_t> levelHashes;  // of each part of the name, the first one first
  };
  std::shared_ptr<const Content> content_;
};

inline std::string ToText(const GameplayTag& tag) {
  return tag.Name();
}

}  // namespace Game::GameplayEffects

template <>
struct std::hash<Game::GameplayEffects::GameplayTag> {
  size_t operator()(const Game::GameplayEffects::GameplayTag& tag) const {
    return static_cast<size_t>(static_cast<uint32_t>(tag.UniqueHash()));
  }
};
