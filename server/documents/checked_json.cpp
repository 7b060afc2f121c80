/*
 * Walks through parsed JSON and turns its tokens into checked values. The steps down go through
 * Below, which extends the place that Refuse puts before its reason. Tokens are pointed to and not
 * copied, so the document must outlive what is made from it. Null lets itself be walked through,
 * which makes chains over optional parts work, but the readers of single values refuse it.
 */
#include "server/documents/checked_json.h"

#include "engine/base/text.h"
#include "engine/online/line/wire.h"

namespace Server {

CheckedJson CheckedJson::operator[](const std::string& key) const {
  // Static because the result keeps its address beyond this call.
  static const Engine::Json missing;
  if (*this && !token_->is_object()) Refuse("an object is expected");
  const auto member = token_->find(key);
  // A space follows the source's colon, and a dot goes before deeper members: "a.json:" becomes
  // "a.json: Items", then "a.json: Items[3].ItemId".
  return Below(member == token_->end() ? missing : *member, (place_.ends_with(':') ? " " : ".") + key);
}

std::string CheckedJson::Text() const {
  // The type is tested first, since get_ref throws an error without the place when the token isn't
  // a string.
  if (!token_->is_string() || !Engine::Wire::IsSoundText(token_->get_ref<const std::string&>())) {
    Refuse("a text is expected");
  }
  return token_->get<std::string>();
}

std::string CheckedJson::Name() const {
  std::string text = Text();
  if (text.empty() || text.size() > longestName) Refuse(Engine::Format("1 to {0} bytes are expected", longestName));
  return text;
}

bool CheckedJson::Flag() const {
  if (!token_->is_boolean()) Refuse("true or false is expected");
  return token_->get<bool>();
}

int32_t CheckedJson::Integer(int32_t least, int32_t most) const {
  // Compared as double, which holds each int32_t exactly, before the narrowing below: 4294967297
  // is refused here and doesn't turn into 1. A number written as 3.0 isn't an integer and is
  // refused too.
  if (!token_->is_number_integer() || token_->get<double>() < least || token_->get<double>() > most) {
    Refuse(Engine::Format("a whole number from {0} to {1} is expected", least, most));
  }
  return token_->get<int32_t>();
}

Engine::DateTime CheckedJson::Date() const {
  const std::optional<Engine::DateTime> date = Engine::ParseDate(Text());
  if (!date) Refuse("a date is expected");
  return *date;
}

std::vector<CheckedJson> CheckedJson::Elements() const {
  if (*this && !token_->is_array()) Refuse("a list is expected");
  std::vector<CheckedJson> elements;
  for (const Engine::Json& element : *token_) {
    elements.push_back(Below(element, "[" + Engine::ToText(elements.size()) + "]"));
  }
  return elements;
}

std::vector<std::pair<std::string, CheckedJson>> CheckedJson::Members() const {
  if (*this && !token_->is_object()) Refuse("an object is expected");
  std::vector<std::pair<std::string, CheckedJson>> members;
  for (const auto& member : token_->items()) members.emplace_back(member.key(), (*this)[member.key()]);
  return members;
}

void CheckedJson::Refuse(const std::string& reason) const {
  throw Engine::JsonError(place_ + (place_.ends_with(':') ? " " : ": ") + reason);
}

CheckedJson CheckedJson::Below(const Engine::Json& token, const std::string& step) const {
  CheckedJson below = *this;
  below.token_ = &token;
  below.place_ += step;
  return below;
}

}  // namespace Server
