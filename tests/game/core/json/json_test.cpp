/*
 * Feeds small JSON texts to the loader, the normalizer, Populate and the SafeGet functions and
 * checks what comes back. A single value that is missing or will not convert gives the caller's
 * default, while arrays and comparables throw on a wrong shape. Dates that cannot be read become
 * an empty DateTime, in some cases with a line in the log.
 */
#include "game/core/json/json.h"

#include <gtest/gtest.h>

#include "engine/reflect/description.h"
#include "game/core/json/json_token_extentions.h"
#include "log_lines.h"

namespace Game {
namespace {

using namespace JsonTokenExtentions;

TEST(Json, RefusesAnotherKindThanAskedFor) {
  EXPECT_EQ(Json::LoadObject(R"({"a": 1})").size(), 1u);
  EXPECT_EQ(Json::LoadArray("[1, 2]").size(), 2u);
  EXPECT_THROW(Json::LoadObject("[]"), Engine::JsonError);
  EXPECT_THROW(Json::LoadArray("{}"), Engine::JsonError);
  EXPECT_THROW(Json::Load("{"), Engine::JsonError);
}

TEST(Json, NormalizesWhatMeansTheSame) {
  // Keys are sorted without regard to case, so "y" comes before "Z" although byte order would put
  // the capital first. The array keeps its order, because there the order carries meaning.
  EXPECT_EQ(Json::NormalizeJsonString(R"({"b": [{"d": 1, "c": null}, 2],  "a": {"Z": 1, "y": 2}})"),
            R"({"a":{"y":2,"Z":1},"b":[{"c":null,"d":1},2]})");
  EXPECT_EQ(Json::NormalizeJsonString(""), "");
  EXPECT_EQ(Engine::Format(Json::ToLogFriendlyString(Json::Load(R"({"k": 1})"))), R"({"k":1})");
}

TEST(Json, SafeGettersFallBackToTheDefault) {
  const Engine::Json json = Json::Load(R"({
    "text": "12", "word": "abc", "none": null, "real": 2.5, "yes": true, "list": [1, "2", null], "mixed": ["x"],
    "object": {}})");
  EXPECT_EQ(SafeGetInt(json, "text", 7), 12);
  EXPECT_EQ(SafeGetInt(json, "real", 7), 2);
  EXPECT_EQ(SafeGetString(json, "real", ""), "2.5");
  EXPECT_TRUE(SafeGetBool(json, "yes", false));
  for (const char* name : {"word", "none", "list", "object", "missing"}) {
    EXPECT_EQ(SafeGetInt(json, name, 7), 7) << name;
  }
  // The getter is handed an array here, which has no names to look up, and still answers with the
  // default.
  EXPECT_TRUE(SafeGetBool(json["list"], "yes", true));
  EXPECT_EQ(SafeGet<std::optional<int>>(json, "text", std::nullopt), 12);

  // The null element becomes 0 and the text "2" becomes 2. A missing array gives the default, but
  // a value that is no array, or an element such as "x" that will not convert, throws.
  EXPECT_EQ(SafeGetArray<int>(json, "list", {}), (std::vector{1, 2, 0}));
  EXPECT_EQ(SafeGetArray<int>(json, "missing", {5}), std::vector{5});
  EXPECT_THROW(SafeGetArray<int>(json, "text", {}), Engine::JsonError);
  EXPECT_THROW(SafeGetArray<int>(json, "mixed", {}), Engine::JsonError);

  EXPECT_EQ(*SafeGetComparable(json, "word").As<std::string>(), "abc");
  EXPECT_TRUE(SafeGetComparable(json, "missing").IsNone());
  EXPECT_THROW(SafeGetComparable(json, "list"), Engine::JsonError);
}

struct Offer {
  int price = 5, amount = 1;
  static void Describe(Engine::ClassDescription<Offer>& about) {
    about.Field<&Offer::price>("price").Field<&Offer::amount>("amount");
  }
};
const Engine::Described<Offer> describedOffer("Test.Offer");

TEST(Json, PopulatesWhatIsThere) {
  Offer offer;
  // A field that the JSON does not name keeps the value it had, so the price stays at 5.
  Populate(Json::Load(R"({"amount": 3})"), offer);
  EXPECT_EQ(offer.amount, 3);
  EXPECT_EQ(offer.price, 5);
}

TEST(Json, ReadsDatesInTwoForms) {
  const Engine::Json json = Json::Load(R"({
    "zero": "0", "number": 86400, "zone": "2026-12-26T08:00:00+02:00", "plain": "2026-12-26T06:00:00", "blank": " ",
    "word": "soon", "far": 9000000000000000000})");
  const LogLines errors;
  const auto epoch = [&](const char* name) { return SafeGetDateTime(json, name, DateTimeFormat::Epoch); };
  const auto iso = [&](const char* name) { return SafeGetDateTime(json, name, DateTimeFormat::ISO8601); };
  EXPECT_EQ(epoch("zero"), Engine::DateOf(1970, 1, 1));
  EXPECT_EQ(epoch("number"), Engine::DateOf(1970, 1, 2));
  // 08:00 at two hours ahead of UTC is 06:00 UTC, and a time without a zone is read as UTC
  // already.
  EXPECT_EQ(iso("zone"), Engine::DateOf(2026, 12, 26, 6));
  EXPECT_EQ(iso("plain"), Engine::DateOf(2026, 12, 26, 6));
  EXPECT_EQ(epoch("blank"), Engine::DateTime());
  EXPECT_EQ(iso("word"), Engine::DateTime());
  // Checked before the next three calls, so that the count of 3 below belongs to them alone: a
  // word instead of seconds, seconds far beyond the calendar, and an unknown format.
  EXPECT_TRUE(errors.lines.empty());

  EXPECT_EQ(epoch("word"), Engine::DateTime());
  EXPECT_EQ(epoch("far"), Engine::DateTime());
  EXPECT_EQ(SafeGetDateTime(json, "zero", DateTimeFormat(7)), Engine::DateTime());
  EXPECT_EQ(errors.lines.size(), 3u);
}

}  // namespace
}  // namespace Game
