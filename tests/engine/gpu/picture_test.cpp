/*
 * Checks pictures by sending them through encoded files and by pasting and shrinking them. PNG
 * must return the same pixels, while JPEG loses detail and is compared by thresholds. Row 0 of a
 * Picture is its bottom row, whereas the JPEG writer takes rows from the top.
 */
#include "engine/gpu/picture.h"

#include <cstdio>

#include <gtest/gtest.h>

// It needs <cstdio> before it.
#include <jpeglib.h>

using namespace Engine;

// Red above, blue below.
static std::string TwoColorJpeg(int width, int height) {
  jpeg_compress_struct writer{};
  jpeg_error_mgr errors{};
  writer.err = jpeg_std_error(&errors);
  jpeg_create_compress(&writer);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&writer, &bytes, &size);
  writer.image_width = width;
  writer.image_height = height;
  writer.input_components = 4;
  writer.in_color_space = JCS_EXT_RGBA;
  jpeg_set_defaults(&writer);
  jpeg_start_compress(&writer, TRUE);
  for (int y = 0; y < height; ++y) {
    std::vector<Pixel> pixels(width, y < height / 2 ? Pixel{255, 0, 0, 255} : Pixel{0, 0, 255, 255});
    auto* row = reinterpret_cast<JSAMPLE*>(pixels.data());
    jpeg_write_scanlines(&writer, &row, 1);
  }
  jpeg_finish_compress(&writer);
  jpeg_destroy_compress(&writer);
  const std::string file(bytes, bytes + size);
  // With a null buffer, jpeg_mem_dest allocates one itself, and destroying the compressor doesn't
  // free it.
  std::free(bytes);
  return file;
}

TEST(Picture, ComesBackFromAPngAsItWas) {
  Picture picture({3, 2}, {10, 20, 30, 255});
  picture.At(2, 0) = ToPixel({1, 0.5f, 0, 0.5f});
  picture.At(0, 1) = {};

  const std::optional<Picture> read = DecodePicture(EncodePng(picture));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Size(), picture.Size());
  EXPECT_TRUE(std::ranges::equal(read->Pixels(), picture.Pixels()));
}

TEST(Picture, ReadsAJpegWithItsLastRowAtTheBottom) {
  const std::optional<Picture> read = DecodePicture(TwoColorJpeg(16, 64));
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Size(), (PixelSize{16, 64}));
  // The colors meet in the middle of the 64 rows, far from the two rows read here, so compression
  // hardly mixes them.
  EXPECT_GT(read->At(8, 0).b, 240);
  EXPECT_GT(read->At(8, 63).r, 240);
  EXPECT_EQ(read->At(8, 63).a, 255);
}

TEST(Picture, RefusesFilesThatAreBrokenForeignOrHuge) {
  const std::string png = EncodePng(Picture({40, 40}, {1, 2, 3, 255})), jpeg = TwoColorJpeg(64, 64);
  // Cut files must fail both near their start and near their end, and a width of 4097 is refused
  // even with one or two rows.
  for (const std::string& file :
       {std::string(), std::string("<html>"), png.substr(0, 20), png.substr(0, png.size() - 30), jpeg.substr(0, 100),
        jpeg.substr(0, jpeg.size() - 40), EncodePng(Picture({4097, 1})), TwoColorJpeg(4097, 2)}) {
    EXPECT_FALSE(DecodePicture(file)) << file.size() << " bytes";
  }
}

TEST(Picture, PastesWhatFitsAndShrinksToMeans) {
  Picture picture({4, 2});
  // Of the 2x5 picture only its right column lands, in column 0 on rows 0 and 1. The left 2x2
  // block then holds two filled and two empty pixels, so its mean is half of 200, 100, 0, 200.
  picture.Paste(Picture({2, 5}, {200, 100, 0, 200}), -1, -1);
  const Picture shrunk = picture.Shrunk(2);
  EXPECT_EQ(shrunk.At(0, 0), (Pixel{100, 50, 0, 100}));
  EXPECT_EQ(shrunk.At(1, 0), Pixel{});
}
