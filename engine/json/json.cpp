#include "engine/json/json.h"

#include <algorithm>
#include <sstream>

#include "engine/base/text.h"
#include "engine/reflect/type.h"

namespace Engine {

static std::string PlaceOf(std::string_view text, size_t offset) {
  const std::string_view before = text.substr(0, std::min(offset, text.size()));
  const auto line = 1 + std::count(before.begin(), before.end(), '\n');
  const size_t column = before.size() - (before.rfind('\n') + 1) + 1;  // npos + 1 is 0
  return Format("line {0}, column {1}", line, column);
}

// What the parser would walk into too deep, or take for the end.
static void RefuseTraps(std::string_view text) {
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
  if (const size_t zero = text.find('\0'); zero != std::string_view::npos) {
    throw JsonError(Format("{0}: this is no valid JSON", PlaceOf(text, zero)));
  }
}

Json ParseJson(std::string_view text) {
  RefuseTraps(text);
  std::istringstream stream{std::string(text)};  // knows how far the parser has come, whatever it finds wrong
  try {
    return Json::parse(stream);
  } catch (const Json::exception&) {
    const auto read = static_cast<size_t>(stream.tellg());  // -1, which is past the end, when all has been read
    throw JsonError(Format("{0}: this is no valid JSON", PlaceOf(text, read - 1)));
  }
}

Json ParseBeginningOfJson(std::string_view text) {
  Json beginning;
  try {
    RefuseTraps(text);
    nlohmann::detail::json_sax_dom_parser<Json> builder(beginning);
    Json::sax_parse(text, &builder);
  } catch (const std::exception&) {  // the tree stays as far as it has grown
  }
  return beginning;
}

Value ToValue(const Json& token) {
  switch (token.type()) {
    case Json::value_t::boolean:
      return token.get<bool>();
    case Json::value_t::string:
      return token.get<std::string>();
    case Json::value_t::number_integer:
      return token.get<int64_t>();
    case Json::value_t::number_unsigned:
      return token.get<uint64_t>();
    case Json::value_t::number_float:
      return token.get<double>();
    default:
      return {};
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
