/*
 * Wraps conversions, text comparison, regular expressions and buffering in small functions. Only
 * BufferStream has state: it returns a stream that is its own buffer, and that passes blocks on to
 * the buffer of the stream it was given.
 */
#include "game/core/reflection/platform_wrappers.h"

#include <stdexcept>

#include "engine/base/text.h"
#include "engine/reflect/type.h"

namespace Game::MoreReflection {

int32_t ToInt32(const Engine::Value& value) {
  if (value.IsNone()) return 0;
  if (const auto number = value.To<int32_t>()) return *number;
  throw std::invalid_argument(Engine::Format("\"{0}\" is no number of 32 bits.", value));
}

bool Equals(std::string_view instance, std::string_view other) {
  return Engine::ToLower(instance) == Engine::ToLower(other);
}

int LastIndexOf(std::string_view instance, std::string_view part) {
  // Counts in the lowered text, from its start: "AB" in "abcab" is at 3. An empty part is found at
  // the very end.
  const size_t place = Engine::ToUtf16(Engine::ToLower(instance)).rfind(Engine::ToUtf16(Engine::ToLower(part)));
  return place == std::u16string::npos ? -1 : static_cast<int>(place);
}

std::vector<std::string> CloneStringList(const std::vector<std::string>& instance) {
  return instance;
}

std::regex CreateRegexNewInstance(const std::string& pattern) {
  return std::regex(pattern, std::regex::ECMAScript | std::regex::optimize);
}

namespace {

class Blocks : public std::streambuf {
 public:
  // Only the writing side is set up. The reading side starts without an area, so the first read
  // calls underflow.
  Blocks(std::streambuf& stream, size_t size) : stream_(stream), read_(size), written_(size) { EmptyWritten(); }
  ~Blocks() override { Blocks::sync(); }

 private:
  int_type underflow() override {
    const std::streamsize count = stream_.sgetn(read_.data(), std::ssize(read_));
    setg(read_.data(), read_.data(), read_.data() + count);
    // The conversion keeps a char of value 0xFF apart from the end of the stream.
    return count > 0 ? traits_type::to_int_type(read_[0]) : traits_type::eof();
  }
  int_type overflow(int_type next) override {
    // The full block has to go out first, or sputc would find no room and call overflow again.
    if (sync() != 0) return traits_type::eof();
    if (!traits_type::eq_int_type(next, traits_type::eof())) sputc(traits_type::to_char_type(next));
    return traits_type::not_eof(next);
  }
  int sync() override {
    const std::streamsize count = pptr() - pbase();
    const bool isWritten = stream_.sputn(pbase(), count) == count && stream_.pubsync() == 0;
    EmptyWritten();
    return isWritten ? 0 : -1;
  }
  void EmptyWritten() { setp(written_.data(), written_.data() + written_.size()); }

  std::streambuf& stream_;
  std::vector<char> read_, written_;
};

// Blocks stands before std::iostream so that the buffer is built before the stream is given it,
// and goes after it.
class BufferedStream : Blocks, public std::iostream {
 public:
  BufferedStream(std::streambuf& stream, size_t size) : Blocks(stream, size), std::iostream(this) {}
};

}  // namespace

std::unique_ptr<std::iostream> BufferStream(std::ios& stream, size_t bufferSize) {
  // With no room at all, sputc and overflow would call each other without end.
  if (bufferSize == 0) throw std::invalid_argument("A buffer has room for something.");
  // Only a reference to the buffer of the given stream is kept, and the destructor still writes to
  // it, so that buffer must outlive the result.
  return std::make_unique<BufferedStream>(*stream.rdbuf(), bufferSize);
}

}  // namespace Game::MoreReflection
