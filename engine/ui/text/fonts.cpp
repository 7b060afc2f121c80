/*
 * Finds letters in a fixed set of font files through FreeType, and measures and draws them. Find
 * picks a face and an index for a letter, Advance and Kerning give distances as shares of the
 * font's size, and Draw turns a glyph into a picture with its offset. They share one FontLibrary,
 * which opens a face when it is first needed. The answers of Find, Advance and Kerning are kept in
 * small tables, while Draw works anew on each call.
 */
#include "engine/ui/text/fonts.h"

#include <array>
#include <filesystem>
#include <ft2build.h>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include FT_ADVANCES_H
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace Engine {
namespace {

// The values are also places in fontFiles, so both must keep the same order. Faces below
// FirstFallbackFace have to be installed, the rest may be missing.
enum Face : uint8_t { ProseFace, HeavyFace, SymbolFace, FirstFallbackFace };

// Below the system's folders of fonts. The fallbacks serve as far as they are installed.
constexpr std::array fontFiles{"truetype/lato/Lato-Bold.ttf",
                               "truetype/lato/Lato-Black.ttf",
                               "truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf",
                               "truetype/dejavu/DejaVuSans-Bold.ttf",
                               "opentype/noto/NotoSansCJK-Bold.ttc",
                               "truetype/droid/DroidSansFallbackFull.ttf"};

constexpr int unitsInAStep = 64 / GlyphRequest::steps;  // FreeType counts in 64ths of a pixel

// The latest answers of the library, which takes long to look a thing up. Each question has one place.
template <class Answer>
class RecentAnswers {
 public:
  template <class Ask>
  Answer To(uint64_t question, Ask ask) {
    constexpr uint64_t scatter = 0x9E3779B97F4A7C15;
    // The upper 10 bits of the product pick one of 1024 places. Two questions may meet in one, and
    // the newer then replaces the older.
    auto& [known, answer] = places_[question * scatter >> (64 - placeBits)];
    if (known != question) {
      answer = ask();
      known = question;
    }
    return answer;
  }

 private:
  static constexpr int placeBits = 10;
  std::array<std::pair<std::optional<uint64_t>, Answer>, 1 << placeBits> places_{};
};

uint64_t NumberOf(Glyph glyph) {
  // An index has to stay below 2^24 to keep clear of the face. The number then fits into 32 bits,
  // which lets Kerning join two of them in one question.
  return uint64_t{glyph.Face} << 24 | glyph.Index;
}

// Opened once for the whole program: what it holds never changes.
class FontLibrary {
 public:
  static FontLibrary& Get() {
    static FontLibrary library;
    return library;
  }
  FontLibrary() {
    if (FT_Init_FreeType(&library_) || FT_Stroker_New(library_, &stroker_)) {
      throw std::runtime_error("The library for fonts could not be started.");
    }
  }
  ~FontLibrary() {
    // FT_Done_FreeType frees the faces but not the stroker, which therefore has to go first, while
    // its library still exists.
    FT_Stroker_Done(stroker_);
    FT_Done_FreeType(library_);
  }

  FT_Stroker Stroker() const { return stroker_; }
  FT_Face FaceAt(uint8_t face) {
    // Marked as sought even if the search fails, so that a missing fallback isn't looked for on
    // the disk again with each letter.
    if (!std::exchange(wasSought_[face], true)) Open(face);
    if (!faces_[face] && face < FirstFallbackFace) {
      throw std::runtime_error(std::string("This font is not installed: ") + fontFiles[face]);
    }
    return faces_[face];
  }

 private:
  void Open(uint8_t face) {
    for (const std::filesystem::path folder : {"/usr/local/share/fonts", "/usr/share/fonts"}) {
      if (FT_New_Face(library_, (folder / fontFiles[face]).c_str(), 0, &faces_[face]) == 0) return;
    }
    faces_[face] = nullptr;
  }

  FT_Library library_ = nullptr;
  FT_Stroker stroker_ = nullptr;
  std::array<FT_Face, fontFiles.size()> faces_{};
  std::array<bool, fontFiles.size()> wasSought_{};
};

Glyph GlyphIn(uint8_t face, char32_t letter) {
  const FT_Face opened = FontLibrary::Get().FaceAt(face);
  return {face, opened ? FT_Get_Char_Index(opened, letter) : 0};
}

// Leaves the outline in the face's slot.
bool LoadOutline(FT_Face face, const GlyphRequest& request) {
  const FT_Int32 hinting = request.Glyph.Face == SymbolFace ? FT_LOAD_NO_HINTING : FT_LOAD_TARGET_LIGHT;
  if (FT_Set_Char_Size(face, 0, FT_F26Dot6{request.Size} * unitsInAStep, 72, 72) ||
      FT_Load_Glyph(face, request.Glyph.Index, hinting | FT_LOAD_NO_BITMAP)) {
    return false;
  }
  constexpr FT_Fixed one = 1 << 16;
  // Moves each point to the right by a fifth of its height above the baseline: 10 pixels up gives
  // 2 pixels.
  constexpr FT_Matrix slant{one, one / 5, 0, one};
  if (request.IsSlanted) FT_Outline_Transform(&face->glyph->outline, &slant);
  FT_Outline_Translate(&face->glyph->outline, FT_Pos{request.Shift} * unitsInAStep, 0);
  return true;
}

GlyphPicture PictureOf(const FT_BitmapGlyphRec& glyph) {
  const int width = static_cast<int>(glyph.bitmap.width), height = static_cast<int>(glyph.bitmap.rows);
  Picture picture({width, height});
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // The bitmap's rows count from the top and the picture's from the bottom: with a height of
      // 10, y = 0 reads row 9.
      const uint8_t cover = glyph.bitmap.buffer[(height - 1 - y) * glyph.bitmap.pitch + x];
      picture.At(x, y) = {cover, cover, cover, cover};
    }
  }
  // The offset leads to the lower left corner: a top of 12 above the baseline and a height of 15
  // put it at -3, below the baseline.
  return {std::move(picture), {glyph.left, glyph.top - height}};
}

Glyph SeekGlyph(char32_t letter, bool bold) {
  // Unicode leaves this range to private use, so the symbol font is asked for it, bold or not.
  const bool isPrivate = letter >= 0xE000 && letter <= 0xF8FF;
  const Glyph wanted = GlyphIn(isPrivate ? SymbolFace : bold ? HeavyFace : ProseFace, letter);
  if (wanted.Index) return wanted;
  for (uint8_t face = FirstFallbackFace; face < fontFiles.size(); ++face) {
    if (const Glyph other = GlyphIn(face, letter); other.Index) return other;
  }
  // Index 0 is the glyph that a font shows for letters it lacks.
  return {ProseFace, 0};
}

}  // namespace

Glyph Fonts::Find(char32_t letter, bool bold) {
  static RecentAnswers<Glyph> glyphs;
  return glyphs.To(uint64_t{letter} * 2 + bold, [&] { return SeekGlyph(letter, bold); });
}

float Fonts::Advance(Glyph glyph) {
  static RecentAnswers<float> advances;
  return advances.To(NumberOf(glyph), [&] {
    const FT_Face face = FontLibrary::Get().FaceAt(glyph.Face);
    FT_Fixed advance = 0;
    FT_Get_Advance(face, glyph.Index, FT_LOAD_NO_SCALE, &advance);
    return static_cast<float>(advance) / face->units_per_EM;
  });
}

float Fonts::Kerning(Glyph first, Glyph second) {
  if (first.Face != second.Face) return 0;
  static RecentAnswers<float> kernings;
  return kernings.To(NumberOf(first) << 32 | NumberOf(second), [&] {
    const FT_Face face = FontLibrary::Get().FaceAt(first.Face);
    FT_Vector kerning{0, 0};
    FT_Get_Kerning(face, first.Index, second.Index, FT_KERNING_UNSCALED, &kerning);
    return static_cast<float>(kerning.x) / face->units_per_EM;
  });
}

GlyphPicture Fonts::Draw(const GlyphRequest& request) {
  FontLibrary& library = FontLibrary::Get();
  const FT_Face face = library.FaceAt(request.Glyph.Face);
  FT_Glyph glyph = nullptr;
  // Nothing is drawn below a size of one pixel. FT_Get_Glyph copies the outline out of the face's
  // slot, which the next load overwrites.
  if (request.Size < GlyphRequest::steps || !LoadOutline(face, request) || FT_Get_Glyph(face->glyph, &glyph)) return {};
  if (request.Outline > 0) {
    FT_Stroker_Set(library.Stroker(), FT_Fixed{request.Outline} * unitsInAStep, FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    // Puts the outer border in place of the glyph, so the picture shows the whole letter grown on
    // all sides, not a hollow ring.
    FT_Glyph_StrokeBorder(&glyph, library.Stroker(), /*inside=*/false, /*destroy=*/true);
  }
  const bool isDrawn = FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, /*destroy=*/true) == 0;
  // Takes ownership only now, since the calls above may swap the glyph for a new one. If the
  // drawing fails, the outline is still there to be freed.
  const std::unique_ptr<FT_GlyphRec, decltype(&FT_Done_Glyph)> owned(glyph, &FT_Done_Glyph);
  return isDrawn ? PictureOf(*reinterpret_cast<FT_BitmapGlyph>(glyph)) : GlyphPicture{};
}

}  // namespace Engine
