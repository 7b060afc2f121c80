/*
 * Checks that a news event can change fields of loaded records for a while and that the old values
 * come back afterwards. Event builds an event from one JSON entry, Apply writes its fields into
 * the row and Restore undoes them. While changed, the row holds the event in LiveEvent, and the
 * subscription made in the constructor counts the change notices of Wood. Both calls return
 * whether they did anything.
 */
#include "game/data/overwritten_data.h"

#include "engine/json/serializer.h"
#include "game/core/localization/languages.h"
#include "game/data/news_event.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/items/resource_data.h"
#include "table_fixture.h"

namespace Game {
namespace {

class LiveOverrides : public TableFixture {
 protected:
  LiveOverrides() {
    ShipTexts("FR", R"({"WoodName": "Bois"})");
    ShipTexts("EN", R"({"WoodName": "Wood", "PineName": "Pine"})");
    Ship("Materials", R"([{"ID": "Wood", "Name": "WoodName", "MaximumStack": 5, "HCValue": 1, "Rarity": "Rare"},
                          {"ID": "Ash", "Enabled": false}])");
    table_ = Initialized().GetTable<ResourceData>("Materials");
    wood_ = (*table_)[0];
    wood_->DataChanged.Subscribe(*metaData_, [this](OverridableData&) { ++changes_; });
  }

  static std::shared_ptr<NewsEvent> Event(const std::string& data) {
    auto event = std::make_shared<NewsEvent>();
    // The entries of "Data" end up in Overrides, so the single one given here is Overrides[0].
    Engine::Serializer().Fill(Engine::ParseJson(R"({"Data": [)" + data + "]}"), *event);
    return event;
  }
  bool Apply(const std::shared_ptr<NewsEvent>& event) {
    // The last argument chooses the direction: false writes the values of the event, true puts
    // back the former ones.
    return OverwriteDataFields(metaData_->Database, event, event->Overrides[0], false);
  }
  bool Restore(const std::shared_ptr<NewsEvent>& event) {
    return OverwriteDataFields(metaData_->Database, event, event->Overrides[0], true);
  }

  Table<ResourceData>* table_;
  ResourceData* wood_;
  int changes_ = 0;
};

TEST_F(LiveOverrides, ChangeARowAndPutItBack) {
  // $ID picks the row and $__Type the kind of record, not the table, which is called Materials
  // here. Field names must match in case, so "maximumstack" does not set the stack to 9.
  const auto event = Event(R"({"$ID": "Wood", "$__Type": "ResourceData", "Name": "PineName", "MaximumStack": 2.5,
                               "HCValue": "0.5", "Rarity": "Epic", "maximumstack": 9, "IsCraftable": true})");
  EXPECT_TRUE(Apply(event));
  EXPECT_EQ(wood_->Name(), "Pine");
  EXPECT_EQ(wood_->MaximumStack(), 2) << "halves go to the even number";
  EXPECT_EQ(wood_->HCValue(), 0.5f);
  EXPECT_EQ(wood_->Rarity(), Rarity::Epic);
  EXPECT_EQ(wood_->LiveEvent(), event);
  // Several fields changed, but listeners are told once for the whole event.
  EXPECT_EQ(changes_, 1);

  EXPECT_TRUE(Restore(event));
  EXPECT_EQ(wood_->MaximumStack(), 5);
  EXPECT_EQ(wood_->HCValue(), 1);
  EXPECT_EQ(wood_->Rarity(), Rarity::Rare);
  EXPECT_EQ(wood_->LiveEvent(), nullptr);
  EXPECT_EQ(changes_, 2);
  Languages::SetCurrent("FR");
  // What is put back is the text key WoodName, not the English text it stood for at the time.
  EXPECT_EQ(wood_->Name(), "Bois") << "the name still follows the language";
  // The row no longer belongs to the event, so there is nothing left to undo.
  EXPECT_FALSE(Restore(event));
}

TEST_F(LiveOverrides, ColourARarityForAWhile) {
  Ship("RarityData", R"([{"ID": "Epic", "StringIDColor": "#00FF00"}])");
  const RarityData& epic = *(*Initialized().GetTable<RarityData>("RarityData"))[0];
  const auto event = Event(R"({"$ID": "Epic", "$__Type": "RarityData", "StringIDColor": "FF000000"})");
  EXPECT_TRUE(Apply(event));
  // Eight digits end with alpha, so FF000000 is red with alpha 0. The six digits of the table
  // leave alpha at 1.
  EXPECT_EQ(epic.stringIDColor(), (Engine::Color{1, 0, 0, 0}));
  EXPECT_TRUE(Restore(event));
  EXPECT_EQ(epic.stringIDColor(), (Engine::Color{0, 1, 0, 1}));
}

TEST_F(LiveOverrides, BringRowsOfTheirOwn) {
  const auto event = Event(R"({"$ID": "Ice", "$__Type": "ResourceData", "HCValue": 3})");
  // No row is called Ice, so one is appended, and restoring removes it again.
  EXPECT_TRUE(Apply(event));
  ASSERT_EQ(table_->size(), 3u);
  EXPECT_EQ((*table_)[2]->HCValue(), 3);
  EXPECT_TRUE(Restore(event));
  EXPECT_EQ(table_->size(), 2u);
}

TEST_F(LiveOverrides, LeaveAloneWhatTheyDoNotKnow) {
  // In turn: no field to change, no type, an unknown type, an unknown rarity and no ID. Each is
  // turned down with false, without an exception or a change notice.
  for (const char* data : {R"({"$ID": "Wood", "$__Type": "ResourceData"})", R"({"$ID": "Wood", "HCValue": 9})",
                           R"({"$ID": "Wood", "$__Type": "Unheard", "HCValue": 9})",
                           R"({"$ID": "Wood", "$__Type": "ResourceData", "Rarity": "Unheard"})",
                           R"({"$__Type": "ResourceData", "HCValue": 9})"}) {
    EXPECT_FALSE(Apply(Event(data))) << data;
  }
  EXPECT_EQ(wood_->HCValue(), 1);
  EXPECT_EQ(wood_->Rarity(), Rarity::Rare);
  EXPECT_EQ(changes_, 0);
}

TEST_F(LiveOverrides, CanBeTakenBackAfterAnError) {
  for (const char* value : {R"("many")", "[1]", "null"}) {
    // Fields are written in the order of the document. HCValue is already 9 when MaximumStack
    // fails, and Quantity is not reached. The former value was kept before the failure, so Restore
    // can still bring back 1. The doubled braces are literal ones for Format.
    const auto event = Event(Engine::Format(
        R"({{"$ID": "Wood", "$__Type": "ResourceData", "HCValue": 9, "MaximumStack": {0}, "Quantity": 9}})", value));
    EXPECT_THROW(Apply(event), DataError) << value;
    EXPECT_EQ(wood_->HCValue(), 9);
    EXPECT_EQ(wood_->Quantity(), 1);
    EXPECT_TRUE(Restore(event));
    EXPECT_EQ(wood_->HCValue(), 1);
  }
}

TEST_F(LiveOverrides, KeepTheRowOfAnotherEvent) {
  const auto running = Event(R"({"$ID": "Wood", "$__Type": "ResourceData", "HCValue": 2})");
  const auto over = Event(R"({"$ID": "Wood", "$__Type": "ResourceData", "HCValue": 3})");
  Apply(running);
  // Only the event that holds the row may restore it; otherwise this call would wipe out the value
  // 2 of the running one.
  EXPECT_FALSE(Restore(over)) << "it never began";
  EXPECT_EQ(wood_->LiveEvent(), running);
  EXPECT_EQ(wood_->HCValue(), 2);
}

}  // namespace
}  // namespace Game
