/*
 * Damages the two copies of a document in many ways and checks what Read still recovers. Read
 * offers a document to its user, who may refuse it, and then turns to the other copy or to what
 * can be joined from both. Copies that could not be used are set aside under a name with .damaged-
 * in it. Found is false if there was nothing to read, and its Damaged names the file set aside
 * when the result may be incomplete.
 */
#include "engine/device/safe_document.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/text.h"

namespace Engine {
namespace {

class SafeDocuments : public testing::Test {
 protected:
  SafeDocuments() { Log::SetQuiet(true); }

  // Its user knows only numbers.
  SafeDocument::Found Read() {
    // The answer tells whether the document is usable. read_ keeps the last one offered, even if
    // it was refused, so the tests can look at it.
    return safe_.Read([this](const Json& document) {
      read_ = document;
      return std::ranges::all_of(document, [](const Json& value) { return value.is_number(); });
    });
  }
  static std::string FirstCopy() { return DataFiles().Read("safe.json"); }

  const SafeDocument safe_{DataFiles(), "safe.json"};
  const Json document_{{"Wood", 5}, {"Gems", 125}};
  Json read_;
};

TEST_F(SafeDocuments, SurviveEveryFlippedBitInOneCopy) {
  safe_.Write(document_);
  const std::string whole = FirstCopy();
  for (const char* copy : {"safe.json", "safe.json.bak"}) {
    // Steps of 5 reach all eight places within a byte, as 5 and 8 have no common factor, at a
    // fifth of the time.
    for (size_t bit = 0; bit < 8 * whole.size(); bit += 5) {
      std::string damaged = whole;
      damaged[bit / 8] ^= static_cast<char>(1 << bit % 8);
      DataFiles().Write(copy, damaged);
      ASSERT_TRUE(Read().Damaged.empty());
      ASSERT_EQ(read_, document_) << "bit " << bit << " of " << copy;
      // Reading has also repaired the first copy, which is still plain JSON.
      ASSERT_EQ(ParseJson(FirstCopy()), document_);
      DataFiles().Write(copy, whole);
      // Without this the files set aside would pile up through hundreds of rounds.
      for (const std::string& kept : DataFiles().List("")) {
        if (kept.find(".damaged-") != kept.npos) DataFiles().Delete(kept);
      }
    }
  }
}

TEST_F(SafeDocuments, AreBackWhenTheFirstCopyIsGoneAndGoneWhenBothAre) {
  EXPECT_FALSE(Read());
  safe_.Write(document_);
  DataFiles().Delete("safe.json");
  EXPECT_TRUE(Read());
  EXPECT_EQ(read_, document_);
  safe_.Delete();
  EXPECT_FALSE(Read());
}

TEST_F(SafeDocuments, BelieveAnOlderGameUnlessTheyCanNotUseWhatItWrote) {
  safe_.Write(document_);
  // An older game changes only the first copy. Its content is valid and usable, so it wins
  // although the second copy differs.
  DataFiles().Write("safe.json", R"({"Wood": 6})");
  Read();
  EXPECT_EQ(read_, Json({{"Wood", 6}}));
  DataFiles().Write("safe.json", R"({"Wood": "six"})");
  Read();
  // The user refuses a text, so the second copy is used. It still holds the first document, as
  // reading the 6 did not write over it.
  EXPECT_EQ(read_, document_);
  EXPECT_EQ(DataFiles().Read("safe.json.damaged-1"), R"({"Wood": "six"})");
}

TEST_F(SafeDocuments, AreReadFromTheBetterCopyWhenBothAreDamaged) {
  const std::string broken = R"({"Wood": 5, "Ge)", odd = R"({"Wood": 5, "Gems": "many"})";
  // One copy is cut short, the other is complete JSON with a value that the user refuses.
  // Whichever place it is in, the fuller one is chosen.
  for (const auto& [first, second] : {std::pair(broken, odd), {odd, broken}, {"", odd}, {odd, ""}}) {
    DataFiles().Write("safe.json", first);
    DataFiles().Write("safe.json.bak", second);
    const SafeDocument::Found found = Read();
    EXPECT_TRUE(found);
    EXPECT_EQ(read_["Gems"], "many");
    EXPECT_EQ(DataFiles().Read(found.Damaged), odd);
  }
  EXPECT_EQ(DataFiles().Read("safe.json.damaged-1"), broken) << "it may have what the other lacks";
}

TEST_F(SafeDocuments, LoseNothingThatEitherOfTwoDamagedCopiesHas) {
  Json large;
  for (int i = 0; i < 100; ++i) large["Thing" + ToText(i)] = i;
  safe_.Write(large);
  const std::string whole = FirstCopy();
  const auto flipped = [&](size_t place) { return std::string(whole).replace(place, 1, 1, whole[place] ^ 1); };
  // Erased parts keep the length, so what follows stays at its place and can be matched with the
  // other copy.
  const auto erased = [&](size_t place) { return std::string(whole).replace(place, 300, 300, '\0'); };
  const auto cut = [&](size_t place) { return whole.substr(0, place); };
  // The first four pairs are damaged at different places, so each copy fills the other's gaps and
  // all 100 things return. In the last two both lack what follows byte 1500, which leaves 89.
  for (const auto& [first, second, things] :
       std::initializer_list<std::tuple<std::string, std::string, size_t>>{{flipped(200), flipped(1500), 100},
                                                                           {erased(1200), erased(0), 100},
                                                                           {cut(700), erased(100), 100},
                                                                           {flipped(200), cut(1500), 100},
                                                                           {cut(200), cut(1500), 89},
                                                                           {cut(1500), cut(200), 89}}) {
    DataFiles().Write("safe.json", first);
    DataFiles().Write("safe.json.bak", second);
    // The result counts as undamaged exactly when nothing is missing.
    EXPECT_EQ(Read().Damaged.empty(), things == large.size());
    EXPECT_EQ(read_.size(), things);
  }
}

}  // namespace
}  // namespace Engine
