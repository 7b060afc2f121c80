/*
 * Turns a text with tags into a flat list of letters that each carry their whole style, so whoever
 * sets or paints them needs to know nothing of tags. A reader goes through the text once: a tag
 * that it obeys changes its state and vanishes, and the rest is written out in the state of that
 * moment. A text without '<' skips the reader. Colours from tags pass through a shared table of
 * replacements, which has to be filled before a text is read.
 */
#include "engine/ui/text/rich_text.h"

#include <algorithm>

#include "engine/base/colors.h"
#include "engine/base/text.h"

namespace Engine {
namespace {

// Made at the first call, so a ColorInPlace with static lifetime in another source file can enter
// its pair, whichever is initialised first.
std::vector<std::pair<Color, Color>>& ColorsInPlace() {
  static std::vector<std::pair<Color, Color>> colors;
  return colors;
}

// The first pair that matches wins, and its result isn't looked up again: with red to orange and
// orange to yellow, red is shown as orange.
Color AsShown(Color named) {
  for (const auto& [replaced, shown] : ColorsInPlace()) {
    if (replaced == named) return shown;
  }
  return named;
}

// The size is checked because a lone quote would otherwise count as both ends.
std::string_view Unquoted(std::string_view value) {
  const bool isQuoted = value.size() >= 2 && (value[0] == '"' || value[0] == '\'') && value.back() == value[0];
  return isQuoted ? value.substr(1, value.size() - 2) : value;
}

// Colours and sizes are stacks, bold, italic and underlined are depths, and a link is a single
// number. As each has its own state, tags may overlap: in <b><i></b></i> each end finds its own
// beginning.
class TagReader {
 public:
  explicit TagReader(const LetterStyle& style) : base_(style) {}

  RichText Read(std::string_view text) && {
    while (!text.empty()) {
      // A second '<' before any '>' means that the first was no tag. In "1 < 2 <b>" the piece "< 2
      // " is written, and then <b> is tried.
      const size_t end = text.starts_with('<') ? text.find_first_of("<>", 1) : std::string_view::npos;
      if (end != std::string_view::npos && text[end] == '>' && Obey(text.substr(1, end - 1))) {
        text.remove_prefix(end + 1);
      } else {
        // Searching from 1 takes at least one letter, even where a refused tag begins, so the loop
        // comes to an end.
        const std::string_view words = text.substr(0, text.find('<', 1));
        Write(words);
        text.remove_prefix(words.size());
      }
    }
    return std::move(read_);
  }

 private:
  bool Obey(std::string_view tag) {
    const size_t equals = tag.find('=');
    const std::string name = ToLower(tag.substr(0, equals));
    // Within a literal all but its end is refused and so written out. An end without a beginning
    // is shown too, as the exchange then gives false.
    if (name == "/noparse" || isLiteral_) return name == "/noparse" && std::exchange(isLiteral_, false);
    if (equals != std::string_view::npos) return Open(name, Unquoted(tag.substr(equals + 1)));
    if (name.starts_with('/')) return Close(name.substr(1));
    if (name == "br") {
      Write("\n");
      return true;
    }
    isLiteral_ = name == "noparse";
    int* depth = DepthOf(name);
    if (depth) ++*depth;
    return depth || isLiteral_;
  }

  bool Open(const std::string& name, std::string_view value) {
    if (name == "link") {
      // The number is taken before the address is added, so the first link is 0.
      link_ = static_cast<int>(read_.Links.size());
      read_.Links.emplace_back(value);
      return true;
    }
    const std::optional<Color> color = name == "color" ? ParseColor(value) : std::nullopt;
    const std::optional<float> size = name == "size" ? SizeOf(value) : std::nullopt;
    if (color) colors_.push_back(AsShown(*color));
    if (size) sizes_.push_back(*size);
    // A value that can't be parsed changes nothing, and the tag stays visible.
    return color || size;
  }

  bool Close(const std::string& name) {
    int* depth = DepthOf(name);
    // Stopping at 0 keeps a stray </b> from cancelling the next <b>.
    if (depth && *depth > 0) --*depth;
    if (name == "color" && !colors_.empty()) colors_.pop_back();
    if (name == "size" && !sizes_.empty()) sizes_.pop_back();
    if (name == "link") link_ = -1;
    return depth || name == "color" || name == "size" || name == "link";
  }

  int* DepthOf(const std::string& name) {
    return name == "b" ? &bold_ : name == "i" ? &italic_ : name == "u" ? &underlined_ : nullptr;
  }

  // Bounded, because other players write texts too.
  std::optional<float> SizeOf(std::string_view value) const {
    const bool isShare = value.ends_with('%');
    const std::optional<float> number = Parse<float>(value.substr(0, value.size() - isShare));
    if (!number) return std::nullopt;
    // A share is of the base size, not of the enclosing tag's: at a base of 20, 80% gives 16, and
    // the bounds are 5 and 80.
    return std::clamp(isShare ? base_.Size * *number / 100 : *number, base_.Size / 4, base_.Size * 4);
  }

  void Write(std::string_view words) {
    const LetterStyle style{.Size = sizes_.empty() ? base_.Size : sizes_.back(),
                            .IsBold = base_.IsBold || bold_ > 0,
                            .IsItalic = base_.IsItalic || italic_ > 0,
                            .IsUnderlined = underlined_ > 0,
                            .Color = colors_.empty() ? std::nullopt : std::optional(colors_.back()),
                            .Link = link_};
    for (const char32_t code : ToLetters(words)) read_.Letters.push_back({code, style});
  }

  LetterStyle base_;
  RichText read_;
  std::vector<Color> colors_;
  std::vector<float> sizes_;
  int bold_ = 0, italic_ = 0, underlined_ = 0, link_ = -1;
  bool isLiteral_ = false;
};

}  // namespace

RichText RichText::Read(std::string_view text, const LetterStyle& style) {
  return text.find('<') == std::string_view::npos ? Plain(text, style) : TagReader(style).Read(text);
}

RichText RichText::Plain(std::string_view text, const LetterStyle& style) {
  RichText plain;
  plain.Letters.reserve(text.size());
  const auto add = [&](const auto& codes) {
    for (const auto code : codes) plain.Letters.push_back({static_cast<char32_t>(code), style});
  };
  // The byte is taken as unsigned because a signed char above 0x7F would be negative and pass for
  // ASCII.
  const bool isAscii = std::ranges::all_of(text, [](unsigned char byte) { return byte < 0x80; });
  isAscii ? add(text) : add(ToLetters(text));
  return plain;
}

// One pair of tags around all of it could be closed from inside.
std::string RichText::Literal(std::string_view text) {
  // "a<b" becomes "a<noparse><</noparse>b". A </noparse> within the text loses its effect in the
  // same way, as its own '<' is wrapped.
  return Replace(std::string(text), "<", "<noparse><</noparse>");
}

ColorInPlace::ColorInPlace(Color named, Color shown) {
  ColorsInPlace().emplace_back(named, shown);
}

std::string RichText::Colored(std::string_view text, Engine::Color color) {
  std::string tag = "<color=#";
  for (const float part : {color.r, color.g, color.b}) {
    // Rounded to the nearest: 0.5 gives 127.5, then 128, which is written as 80. Alpha is left
    // out.
    const long byte = std::lround(std::clamp(part, 0.f, 1.f) * 255);
    tag += {"0123456789ABCDEF"[byte / 16], "0123456789ABCDEF"[byte % 16]};
  }
  return tag + ">" + std::string(text) + "</color>";
}

}  // namespace Engine
