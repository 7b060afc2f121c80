#include "engine/json/json.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine {

// Printing and copying a tree walks it recursively: what a person writes never comes near this.
static constexpr int deepestNesting = 512;

static std::string PlaceOf(std::string_view text, size_t offset) {
  const std::string_view before = text.substr(0, std::min(offset, text.size()));
  const auto line = 1 + std::count(before.begin(), before.end(), '\n');
  const size_t column = before.size() - (before.rfind('\n') + 1) + 1;  // npos + 1 is 0
  return Format("line {0}, column {1}", line, column);
}

static void RefuseDeepNesting(std::string_view text) {
  int depth = 0;
  bool isInText = false;
  for (size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (isInText) {
      if (c == '\\') ++i;
      if (c == '"') isInText = false;
    } else if (c == '"') {
      isInText = true;
    } else if (c == '{' || c == '[') {
      if (++depth > deepestNesting) throw JsonError(Format("{0}: nested too deeply", PlaceOf(text, i)));
    } else if (c == '}' || c == ']') {
      --depth;
    }
  }
}

Json ParseJson(std::string_view text) {
  RefuseDeepNesting(text);
  try {
    return Json::parse(text);
  } catch (const Json::parse_error& error) {
    throw JsonError(Format("{0}: this is no valid JSON", PlaceOf(text, error.byte == 0 ? 0 : error.byte - 1)));
  }
}

// Broken text is written with replacement characters: a save must not fail for one bad letter.
std::string PrintJson(const Json& json) {
  return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}
std::string PrintJsonIndented(const Json& json) {
  return json.dump(2, ' ', false, Json::error_handler_t::replace);
}

}  // namespace Engine
