/*
 * Builds documents whose text is flat but whose "$ref" links chain objects one inside the other,
 * and checks that the reader refuses a chain of more than deepestNesting links in either
 * direction, since writing it would nest too deep.
 */
#include <gtest/gtest.h>

#include "engine/json/serializer.h"
#include "engine/reflect/description.h"

namespace Engine {
namespace {

struct ChainLink {
  std::shared_ptr<ChainLink> next;
  static void Describe(ClassDescription<ChainLink>& about) { about.Field<&ChainLink::next>("Next"); }
};
struct Chain {
  std::shared_ptr<ChainLink> first;
  std::vector<std::shared_ptr<ChainLink>> all;
  static void Describe(ClassDescription<Chain>& about) {
    about.Field<&Chain::first>("First").Field<&Chain::all>("All");
  }
};
const Described<ChainLink> chainLinkClass("Test.ChainLink");
const Described<Chain> chainClass("Test.Chain");

// Flat, with each link naming the one that stands after it, or the one before it.
Json ChainDocument(int length, int step) {
  Json document{{"All", Json::array()}, {"First", {{"$ref", ToText(step > 0 ? 0 : length - 1)}}}};
  for (int place = 0; place < length; ++place) {
    Json link{{"$id", ToText(place)}};
    // The last link in the direction of the step gets no Next: with length 10 that is link 9 for
    // step 1 and link 0 for step -1.
    if (place + step >= 0 && place + step < length) link["Next"] = {{"$ref", ToText(place + step)}};
    document["All"].push_back(link);
  }
  return document;
}

TEST(HostileDocuments, AreRefusedWhenTheyCouldNotBeWrittenAgain) {
  for (const int step : {1, -1}) {
    EXPECT_TRUE(Serializer().Read<Chain>(ChainDocument(10, step)).first->next);
    EXPECT_THROW(Serializer().Read<Chain>(ChainDocument(deepestNesting + 1, step)), JsonError);
  }
}

TEST(HostileDocuments, DoNotEndAtAZeroByte) {
  // The length of 12 is given because a bare literal would end at the zero byte and leave 123,
  // which is a valid document.
  EXPECT_THROW(ParseJson(std::string_view("123\0anything", 12)), JsonError);
}

}  // namespace
}  // namespace Engine
