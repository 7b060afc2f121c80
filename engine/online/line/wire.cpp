/*
 * Writes and reads the basic values on which the templates of the header build. Texts and byte
 * strings go behind a 32-bit length, and the reader cuts each piece from the front of what is
 * left, never past its end. Received values are checked as they are read, and the first bad one
 * ends the reading by Malformed.
 */
#include "engine/online/line/wire.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine::Wire {

static constexpr size_t longestJson = 512 * 1024;  // as tokens it takes many times that

static std::string Mended(std::string_view text) {
  std::u16string units = ToUtf16(text);
  std::ranges::replace(units, u'\0', u'\uFFFD');
  return ToUtf8(units);
}

bool IsSoundText(std::string_view text) {
  // As signed chars, bytes from 0x80 on are negative. So plain ASCII without zeros passes at once,
  // and only other texts are converted to be compared.
  return std::ranges::all_of(text, [](signed char byte) { return byte > 0; }) || Mended(text) == text;
}

namespace Detail {

void Writer::Write(const std::string& text) {
  if (!IsSoundText(text)) return Write(Mended(text));
  Write(static_cast<uint32_t>(text.size()));
  Append(text.data(), text.size());
}

void Writer::Write(const Bytes& bytes) {
  Write(static_cast<uint32_t>(bytes.size()));
  Append(bytes.data(), bytes.size());
}

void Writer::Write(const Json& json) {
  Write(PrintJson(json));
}

void Writer::Append(const void* bytes, size_t count) {
  if (bytes_.empty()) bytes_.reserve(64);
  const auto* first = static_cast<const uint8_t*>(bytes);
  bytes_.insert(bytes_.end(), first, first + count);
}

void Reader::ExpectEnd() const {
  if (!left_.empty()) throw Malformed("The message goes on after its end.");
}

void Reader::Read(float& number) {
  // Vectors and rotations are read through here too, so neither NaN nor infinity gets into them.
  number = std::bit_cast<float>(Next<uint32_t>());
  if (!std::isfinite(number)) throw Malformed("A number is none.");
}

void Reader::Read(std::string& text) {
  const ByteSpan bytes = Take(Next<uint32_t>());
  text.assign(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  if (!IsSoundText(text)) throw Malformed("A text isn't UTF-8.");
}

void Reader::Read(Bytes& bytes) {
  const ByteSpan taken = Take(Next<uint32_t>());
  bytes.assign(taken.begin(), taken.end());
}

void Reader::Read(Json& json) {
  const auto text = Next<std::string>();
  if (text.size() > longestJson) throw Malformed("A JSON text is too long.");
  try {
    json = ParseJson(text);
  } catch (const JsonError& error) {
    throw Malformed(error.what());
  }
}

void Reader::Read(DateTime& date) {
  date = DateTime(TimeSpan(Next<int64_t>()));
  if (date < DateTime() || date > DateOf(9999, 12, 31)) throw Malformed("A date is none.");
}

size_t Reader::NextCount() {
  const size_t count = Next<uint32_t>();
  // All lists of a message draw on one allowance, nested ones too: after one of 60,000 elements
  // 40,000 are left, and another of 50,000 throws before any of it is read.
  if (count > elementsLeft_) throw Malformed("The lists are too long.");
  elementsLeft_ -= count;
  return count;
}

ByteSpan Reader::Take(size_t count) {
  if (count > left_.size()) throw Malformed("The message ends in the middle.");
  const ByteSpan taken = left_.first(count);
  left_ = left_.subspan(count);
  return taken;
}

}  // namespace Detail
}  // namespace Engine::Wire
