/*
 * Writes pictures as PNG and reads PNG and JPEG files back into them. DecodePicture picks the
 * reader by the first bytes of the file. On the way, rows are turned over, since files start at
 * the top and a Picture at the bottom, and for PNG the alpha is divided out or multiplied in.
 */
#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <png.h>
#include <stdexcept>

#include "engine/gpu/picture.h"

// It needs <cstdio> before it.
#include <jpeglib.h>

namespace Engine {

// A file of a few bytes can claim any size.
static bool IsSizeAllowed(uint32_t width, uint32_t height) {
  constexpr uint32_t longestSide = 4096;
  return width > 0 && height > 0 && width <= longestSide && height <= longestSide;
}

// Files keep the colour apart from the alpha.
static Pixel WithAlphaApart(Pixel pixel) {
  // Avoids dividing by zero. A colour that only adds light has no counterpart in the file and
  // becomes empty.
  if (pixel.a == 0) return {};
  const auto apart = [&](int part) {
    // Half the alpha is added to round to the nearest. A part may exceed its alpha, hence the
    // limit: 200 with alpha 100 would give 510.
    return static_cast<uint8_t>(std::min((part * 255 + pixel.a / 2) / pixel.a, 255));
  };
  return {apart(pixel.r), apart(pixel.g), apart(pixel.b), pixel.a};
}

static Pixel WithAlphaMultiplied(Pixel pixel) {
  // Rounds to the nearest: 101 with alpha 128 is 50.7 and becomes 51.
  const auto multiplied = [&](int part) { return static_cast<uint8_t>((part * pixel.a + 127) / 255); };
  return {multiplied(pixel.r), multiplied(pixel.g), multiplied(pixel.b), pixel.a};
}

static png_int_32 StrideFromBottom(const png_image& image) {
  // A negative stride tells libpng that the bottom row comes first in memory; the pointer passed
  // along is still the start of the buffer.
  return -static_cast<png_int_32>(PNG_IMAGE_ROW_STRIDE(image));
}

std::string EncodePng(const Picture& picture) {
  std::vector<Pixel> pixels(picture.Pixels().size());
  std::ranges::transform(picture.Pixels(), pixels.begin(), WithAlphaApart);

  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = picture.Width();
  image.height = picture.Height();
  image.format = PNG_FORMAT_RGBA;
  // An upper bound, not the real size. Writing replaces it with the number of bytes used, to which
  // the string is cut afterwards.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string file(size, '\0');
  if (pixels.empty() ||
      !png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), StrideFromBottom(image), nullptr)) {
    throw std::runtime_error(std::string("The picture can't be written as a PNG file. ") + image.message);
  }
  file.resize(size);
  return file;
}

static std::optional<Picture> DecodePng(std::string_view file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  // Frees what libpng holds on each way out, also after a failure.
  const std::unique_ptr<png_image, decltype(&png_image_free)> reading(&image, &png_image_free);
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return std::nullopt;
  // Only the header has been read so far, so a refused size never costs the memory for its pixels.
  if (!IsSizeAllowed(image.width, image.height)) return std::nullopt;

  // Set after the header is read, this asks libpng to convert whatever the file holds to four
  // bytes a pixel.
  image.format = PNG_FORMAT_RGBA;
  Picture picture({static_cast<int>(image.width), static_cast<int>(image.height)});
  if (!png_image_finish_read(&image, nullptr, picture.Pixels().data(), StrideFromBottom(image), nullptr)) {
    return std::nullopt;
  }
  std::ranges::transform(picture.Pixels(), picture.Pixels().begin(), WithAlphaMultiplied);
  return picture;
}

namespace {

// The library ends a failed reading with a long jump, so all that needs destroying lives here, outside of it.
class JpegReading {
 public:
  // Replaces the library's error handler, which would end the process. Errors and warnings lead to
  // Fail, which finds its way back to this object through client_data.
  JpegReading() {
    reader_.err = jpeg_std_error(&errors_);
    reader_.client_data = this;
    errors_.error_exit = &Fail;
    errors_.emit_message = [](j_common_ptr reader, int level) {
      if (level < 0) Fail(reader);  // a warning means damaged or missing data
    };
    // The library calls this as it works through the file. Scan 101 ends the reading.
    progress_.progress_monitor = [](j_common_ptr reader) {
      constexpr int mostScans = 100;  // each walks the whole picture, and takes only a few bytes to ask for
      if (reinterpret_cast<j_decompress_ptr>(reader)->input_scan_number > mostScans) Fail(reader);
    };
  }
  ~JpegReading() { jpeg_destroy_decompress(&reader_); }

  std::optional<Picture> Read(std::string_view file) {
    // Gives 0 at first. When Fail jumps, control returns here with 1, and the destructor cleans up
    // what was begun.
    if (setjmp(failure_)) return std::nullopt;
    jpeg_create_decompress(&reader_);
    // Creating the reader clears its fields except err and client_data, so this can't be set
    // earlier.
    reader_.progress = &progress_;
    jpeg_mem_src(&reader_, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_read_header(&reader_, TRUE);
    if (!IsSizeAllowed(reader_.image_width, reader_.image_height)) return std::nullopt;

    // The alpha is filled with 255, so the colours need no multiplying afterwards.
    reader_.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&reader_);
    picture_ = Picture({static_cast<int>(reader_.output_width), static_cast<int>(reader_.output_height)});
    // Scanlines arrive from the top, so a picture three rows high fills row 2, then 1, then 0.
    for (int y = picture_.Height() - 1; y >= 0; --y) {
      auto* row = reinterpret_cast<JSAMPLE*>(&picture_.At(0, y));
      jpeg_read_scanlines(&reader_, &row, 1);
    }
    return std::move(picture_);
  }

 private:
  [[noreturn]] static void Fail(j_common_ptr reader) {
    std::longjmp(static_cast<JpegReading*>(reader->client_data)->failure_, 1);
  }

  jpeg_decompress_struct reader_{};
  jpeg_error_mgr errors_{};
  jpeg_progress_mgr progress_{};
  std::jmp_buf failure_{};
  Picture picture_;
};

}  // namespace

std::optional<Picture> DecodePicture(std::string_view file) {
  if (file.starts_with("\x89PNG")) return DecodePng(file);
  if (file.starts_with("\xFF\xD8")) return JpegReading().Read(file);
  return std::nullopt;
}

}  // namespace Engine
