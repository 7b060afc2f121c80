/*
 * Turns a dotted name into hashes, so that comparing and matching tags needs no text. The
 * constructor hashes the whole name for equality and each part for Matches, and copies of the tag
 * then share that constant content.
 */
#include "game/effects/tags/gameplay_tag.h"

#include "engine/base/text.h"
#include "game/core/log/pretty_print.h"

namespace Game::GameplayEffects {

static const PrettyColor<GameplayTag> tagColor("#daed64");

// Peers exchange this number, so any change to the steps or constants breaks their agreement.
// Units go to the two halves in turn: "A" makes even (5381 * 33) ^ 65 = 177636 and leaves odd at
// 5381. Unsigned arithmetic lets overflow wrap, where signed overflow would be undefined.
static int32_t HashOf(std::string_view text) {
  uint32_t even = 5381, odd = 5381;
  bool isEven = true;
  for (const char16_t unit : Engine::ToUtf16(text)) {
    if (unit == 0) break;
    uint32_t& hash = isEven ? even : odd;
    hash = (hash * 33) ^ unit;
    isEven = !isEven;
  }
  return static_cast<int32_t>(even + odd * 1566083941u);
}

GameplayTag::GameplayTag(std::string_view name) {
  std::vector<int32_t> levelHashes;
  for (const std::string_view part : Engine::Split(name, '.')) levelHashes.push_back(HashOf(part));
  content_ = std::make_shared<const Content>(std::string(name), HashOf(name), std::move(levelHashes));
}

const std::string& GameplayTag::Name() const {
  // Static, because the method returns a reference that must stay valid after the call.
  static const std::string none;
  return content_ ? content_->name : none;
}

bool GameplayTag::Matches(const GameplayTag& tagToCheck) const {
  if (!*this || !tagToCheck) return false;
  const std::vector<int32_t>& own = content_->levelHashes;
  const std::vector<int32_t>& above = tagToCheck.content_->levelHashes;
  // The length is checked first, since std::equal reads as many hashes from own as above has.
  return above.size() <= own.size() && std::equal(above.begin(), above.end(), own.begin());
}

}  // namespace Game::GameplayEffects
