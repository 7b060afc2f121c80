/*
 * Writes object graphs with shared, circular and polymorphic pointers to JSON, reads them back and
 * checks that identity survives. The classes describe their members through Describe, and the
 * Described constants tie them to the names that "$type" carries. Each test uses the fixture,
 * which records log lines, because a bad entry is often reported there while the rest of the
 * document is still read. The later tests cover steps after loading, records behind plain
 * pointers, the nesting limit and random damage.
 */
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"
#include "log_lines.h"

namespace Engine {
namespace {

struct Chest;

// Only members followed by Saved() are written or read here. The link to the chest is weak because
// the chest owns its items; a shared pointer would keep both alive forever.
struct Item {
  virtual ~Item() = default;
  std::string id;
  std::weak_ptr<Chest> chest;
  static void Describe(ClassDescription<Item>& about) {
    about.SavesOnlyMarked().Field<&Item::id>("ID").Saved().Field<&Item::chest>("Chest").Saved();
  }
};
// As the second base of Sword it lies at another address than the Item part, so a pointer to it
// must be adjusted when a reference to the same sword is resolved.
struct IEdged {
  virtual ~IEdged() = default;
  int edge = 1;
};
struct Sword : Item, IEdged {
  // Owning, so a sword that is its own twin is never freed until someone resets this pointer.
  std::shared_ptr<Item> twin;
  static void Describe(ClassDescription<Sword>& about) {
    about.Base<Item>().Interface<IEdged>().Field<&Sword::edge>("Edge").Saved().Field<&Sword::twin>("Twin").Saved();
  }
};
struct Slot {
  std::shared_ptr<Item> item;
  static void Describe(ClassDescription<Slot>& about) { about.Field<&Slot::item>("Item"); }
};
struct Chest {
  std::vector<std::shared_ptr<Item>> items;
  std::map<std::string, Slot> slots;
  std::vector<Slot> row;
  std::optional<Slot> spare;
  std::shared_ptr<IEdged> tool;

  const std::shared_ptr<Item>& Favourite() const { return favourite_; }
  void SetFavourite(const std::shared_ptr<Item>& item) { favourite_ = item; }
  // Returns a copy, so filling the returned slot alone changes nothing in the chest. A value, even
  // one from a reference that is resolved late, has to go back through SetShown.
  Slot Shown() const { return {favourite_}; }
  void SetShown(const Slot& slot) { favourite_ = slot.item; }

  static void Describe(ClassDescription<Chest>& about) {
    about.Field<&Chest::items>("Items")
        .Field<&Chest::slots>("Slots")
        .Field<&Chest::row>("Row")
        .Field<&Chest::spare>("Spare")
        .Field<&Chest::tool>("Tool")
        .Property<&Chest::Favourite, &Chest::SetFavourite>("Favourite")
        .Property<&Chest::Shown, &Chest::SetShown>("Shown");
  }

 private:
  std::shared_ptr<Item> favourite_;
};
const Described<Item> item("Test.Item");
const Described<Sword> sword("Test.Sword");
const Described<Slot> slot("Test.Slot");
const Described<Chest> chest("Test.Chest");

const Serializer::Settings withReferences{.writesReferences = true};

class References : public testing::Test {
 protected:
  template <class T>
  T Read(std::string_view text) {
    // A fresh serializer with default settings is used for each call, and it still understands
    // "$id" and "$ref": the settings only decide whether they are written.
    return Serializer().Read<T>(ParseJson(text));
  }
  LogLines log_;
};

TEST_F(References, AreCountedInWritingOrderAndKeepObjectsShared) {
  const auto chest = std::make_shared<Chest>();
  const auto sword = std::make_shared<Sword>();
  sword->id = "Excalibur";
  sword->chest = chest;
  sword->twin = sword;
  chest->items = {sword, nullptr, std::make_shared<Item>(), sword};
  chest->slots["hand"].item = sword;
  chest->SetFavourite(sword);
  chest->tool = sword;

  Serializer serializer(withReferences);
  // Numbers are given as objects are first met: chest 1, sword 2, plain item 3, the slots map 4,
  // its slot 5 and the Shown slot 6. Lists get none. "$type" appears just where the class differs
  // from the declared one, so the plain item goes without. Tool points at the IEdged part, yet it
  // must yield the same 2 as the other pointers to the sword.
  const Json written = serializer.Write(chest);
  EXPECT_EQ(
      PrintJson(written),
      R"({"$id":"1","Items":[)"
      R"({"$id":"2","$type":"Test.Sword, Game","ID":"Excalibur","Chest":{"$ref":"1"},"Edge":1,"Twin":{"$ref":"2"}},)"
      R"(null,{"$id":"3","ID":""},{"$ref":"2"}],)"
      R"("Slots":{"$id":"4","hand":{"$id":"5","Item":{"$ref":"2"}}},"Row":[],"Tool":{"$ref":"2"},)"
      R"("Favourite":{"$ref":"2"},"Shown":{"$id":"6","Item":{"$ref":"2"}}})");

  const auto read = serializer.Read<std::shared_ptr<Chest>>(written);
  ASSERT_EQ(read->items.size(), 4u);
  const auto copy = std::dynamic_pointer_cast<Sword>(read->items[0]);
  ASSERT_TRUE(copy);
  EXPECT_EQ(copy->chest.lock(), read);
  EXPECT_EQ(read->items[1], nullptr);
  EXPECT_EQ(read->items[3], copy);
  EXPECT_EQ(read->slots["hand"].item, copy);
  EXPECT_EQ(read->Favourite(), copy);
  EXPECT_EQ(read->tool, copy) << "the address is that of the interface";
  EXPECT_EQ(copy->twin, copy);
  copy->twin.reset();  // or it would keep itself alive
  sword->twin.reset();
}

struct Visit {
  std::vector<std::shared_ptr<Item>> items;
  std::shared_ptr<Chest> chest;
  static void Describe(ClassDescription<Visit>& about) {
    about.Field<&Visit::items>("Items").Field<&Visit::chest>("Chest");
  }
};
const Described<Visit> visit("Test.Visit");

// Another player's item comes with the chest that it lies in.
TEST_F(References, MayBeginAtTheBackLink) {
  const auto chest = std::make_shared<Chest>();
  chest->items = {std::make_shared<Item>(), std::make_shared<Item>()};
  for (const auto& item : chest->items) item->chest = chest;

  Serializer serializer(withReferences);
  // The first item is 1, its chest 2, and the second item gets 3 inside that chest. The outer list
  // therefore holds the second item only as a reference.
  const Json written = serializer.Write(chest->items);
  EXPECT_EQ(written[1], (Json{{"$ref", "3"}})) << "it lies in the chest that was written inside the first item";
  // The items point to their chest weakly, so the reader has to keep it alive until the Chest
  // member, which comes after them, takes ownership through "$ref" 2.
  const auto read = serializer.Read<Visit>(Json{{"Items", written}, {"Chest", {{"$ref", "2"}}}});
  ASSERT_EQ(read.items.size(), 2u);
  ASSERT_TRUE(read.chest);
  EXPECT_EQ(read.chest->items, read.items);
  for (const auto& item : read.items) EXPECT_EQ(item->chest.lock(), read.chest);
}

TEST_F(References, MayComeBeforeTheirObject) {
  // Object 7 comes last, and its "$id" is not even its first member. Until then the references
  // wait in list entries, a map, an optional, an interface pointer and a property with a setter.
  // The empty entries make Row grow after its first two references were met, so a remembered
  // address of an entry could dangle.
  const auto read = Read<std::shared_ptr<Chest>>(
      R"({"Row": [{"Item": {"$ref": "7"}}, {"Item": {"$ref": "7"}}, {}, {}, {}], "Slots": {"a": {"Item": {"$ref": "7"}}},
          "Spare": {"Item": {"$ref": "7"}}, "Tool": {"$ref": "7"}, "Shown": {"Item": {"$ref": "7"}},
          "Items": [{"$ref": "7"}, {"$type": "Test.Sword, Game", "ID": "late", "$id": "7"}]})");
  ASSERT_EQ(read->items.size(), 2u);
  const auto sword = std::dynamic_pointer_cast<Sword>(read->items[1]);
  ASSERT_TRUE(sword);
  EXPECT_EQ(read->items[0], sword);
  EXPECT_EQ(read->row.at(0).item, sword);
  EXPECT_EQ(read->row.at(1).item, sword);
  EXPECT_EQ(read->slots["a"].item, sword);
  EXPECT_EQ(read->spare.value().item, sword);
  EXPECT_EQ(read->tool, sword);
  EXPECT_EQ(read->Favourite(), sword);
  EXPECT_TRUE(log_.lines.empty());
}

TEST_F(References, FillObjectsThatExist) {
  const auto present = std::make_shared<Sword>();
  present->edge = 5;
  Chest chest;
  chest.SetFavourite(present);
  chest.tool = present;
  // Favourite names no class and Tool names the one that the sword already has, so both fill the
  // present object instead of replacing it.
  Serializer().Fill(
      ParseJson(R"({"Favourite": {"$id": "2", "ID": "same"}, "Tool": {"$type": "Test.Sword", "Edge": 9}})"), chest);
  EXPECT_EQ(chest.Favourite(), present);
  EXPECT_EQ(present->id, "same");
  EXPECT_EQ(present->edge, 9);
  // The present object is a Sword and the document asks for a Test.Item, so a new object takes its
  // place.
  Serializer().Fill(ParseJson(R"({"Favourite": {"$type": "Test.Item", "ID": "other"}})"), chest);
  EXPECT_NE(chest.Favourite(), present) << "an object can't change its class";
  EXPECT_EQ(chest.Favourite()->id, "other");
}

TEST_F(References, ThatMakeNoSenseCostOnlyTheirEntry) {
  const struct {
    const char *entry, *message;
  } cases[] = {
      {R"({"$type": "Test.Bomb, Game"})", "Items[1]: there is no Test.Bomb that is a Test.Item"},
      {R"({"$type": "Test.Chest, Game"})", "Items[1]: there is no Test.Chest that is a Test.Item"},
      {R"({"$ref": "1"})", "Items[1]: \"$ref\" 1 is a Test.Chest, which doesn't fit here"},
      {R"({"$ref": "99"})", "Items[1]: no fitting object has the \"$id\" 99"},
  };
  // Each bad entry stands between two good ones. Both neighbours must arrive, and exactly one
  // message must name the place, Items[1]. The third case refers to the chest itself, which exists
  // but is no Item.
  for (const auto& [entry, message] : cases) {
    log_.lines.clear();
    const std::string text = std::string(R"({"$id": "1", "Items": [{"ID": "a"}, )") + entry + R"(, {"ID": "b"}]})";
    const auto read = Read<std::shared_ptr<Chest>>(text);
    std::string kept;
    for (const auto& item : read->items) kept += item ? item->id : "";
    EXPECT_EQ(kept, "ab") << entry;
    EXPECT_EQ(log_.lines, std::vector<std::string>{message});
  }
  // A failure at the root has no surrounding entry to give up, so it becomes a JsonError instead
  // of a log line.
  EXPECT_THROW(Read<std::shared_ptr<Item>>(R"({"$type": "Test.Bomb"})"), JsonError) << "nothing is left to answer";
}

TEST_F(References, AreNotNeededToSurviveACircle) {
  const auto chest = std::make_shared<Chest>();
  chest->items = {std::make_shared<Item>()};
  chest->items[0]->id = "a";
  chest->items[0]->chest = chest;
  // Without "$id" the way back to the chest can't be expressed. The item's Chest member is left
  // out, which also ends the recursion.
  EXPECT_EQ(PrintJson(Serializer().Write(chest)), R"({"Items":[{"ID":"a"}],"Slots":{},"Row":[],"Shown":{}})");
}

struct Loaded {
  std::string id;
  std::string owner = "nobody";
  // Runs once the members are filled, so id is already known here. Without a std::string as
  // context the owner stays "nobody". The exception stands for any step that fails and must cost
  // only the object concerned.
  void OnLoaded(const Value& context) {
    if (id == "broken") throw std::runtime_error("no such record");
    if (const std::string* name = context.As<std::string>()) owner = *name + "'s " + id;
  }
  static void Describe(ClassDescription<Loaded>& about) {
    about.Field<&Loaded::id>("ID").AfterLoad<&Loaded::OnLoaded>();
  }
};
struct Loadout {
  // Present from the start, so the step is also tried on an object that the reader fills rather
  // than makes.
  std::shared_ptr<Loaded> main = std::make_shared<Loaded>();
  std::optional<Loaded> second;
  std::vector<Loaded> rest;
  std::map<std::string, std::shared_ptr<Loaded>> named;
  static void Describe(ClassDescription<Loadout>& about) {
    about.Field<&Loadout::main>("Main")
        .Field<&Loadout::second>("Second")
        .Field<&Loadout::rest>("Rest")
        .Field<&Loadout::named>("Named");
  }
};
const Described<Loaded> loaded("Test.Loaded");
const Described<Loadout> loadout("Test.Loadout");

TEST_F(References, AfterLoadStepsSeeTheContextAndFailAlone) {
  Serializer serializer(withReferences);
  serializer.SetContext(std::string("Ada"));
  // Four places hold a broken record. The optional stays empty, the list entry is dropped so that
  // the bow moves to index 0, and the map loses key a. Key b stays with a null pointer, because
  // the failed object can't be found under its "$id" 8. The log still counts by the document,
  // hence Rest[0].
  const auto read = serializer.Read<Loadout>(
      ParseJson(R"({"Main": {"ID": "axe"}, "Second": {"ID": "broken"}, "Rest": [{"ID": "broken"}, {"ID": "bow"}],
                    "Named": {"a": {"$id": "8", "ID": "broken"}, "b": {"$ref": "8"}, "c": {"ID": "cup"}}})"));
  EXPECT_EQ(read.main->owner, "Ada's axe");
  EXPECT_FALSE(read.second);
  ASSERT_EQ(read.rest.size(), 1u);
  EXPECT_EQ(read.rest[0].owner, "Ada's bow");
  EXPECT_FALSE(read.named.contains("a"));
  EXPECT_EQ(read.named.at("b"), nullptr);
  EXPECT_EQ(read.named.at("c")->owner, "Ada's cup");
  EXPECT_EQ(log_.lines,
            (std::vector<std::string>{"Second: no such record", "Rest[0]: no such record", "Named.a: no such record",
                                      "Named.b: no fitting object has the \"$id\" 8"}));
  // At the root even the step's own runtime_error reaches the caller as a JsonError.
  EXPECT_THROW(serializer.Read<Loaded>(ParseJson(R"({"ID": "broken"})")), JsonError);
}

struct Ore {
  std::string id;
  static void Describe(ClassDescription<Ore>& about) { about.Field<&Ore::id>("ID"); }
};
struct Mine {
  // A plain pointer owns nothing: the record belongs to someone else and may be shared by many
  // users.
  Ore* ore = nullptr;
  static void Describe(ClassDescription<Mine>& about) { about.Field<&Mine::ore>("Ore"); }
};
const Described<Ore> ore("Test.Ore");
const Described<Mine> mine("Test.Mine");

TEST_F(References, NeverChangeTheRecordsOfATable) {
  Ore iron{"Iron"};
  Mine mine{&iron};
  Serializer serializer(withReferences);
  EXPECT_EQ(PrintJson(serializer.Write(mine)), R"({"$id":"1","Ore":{"$id":"2","ID":"Iron"}})");
  // Unlike an object behind a shared pointer, the present record isn't filled. The pointer moves
  // to a new record, and iron keeps its name.
  serializer.Fill(ParseJson(R"({"Ore": {"ID": "Gold"}})"), mine);
  EXPECT_EQ(iron.id, "Iron");
  EXPECT_EQ(mine.ore->id, "Gold") << "the document's own record stays for the whole run";
}

TEST_F(References, MayNestAsDeepAsATextMay) {
  std::string text = R"({"ID":"innermost"})";
  // The innermost object is the first level and the loop adds deepestNesting - 1 more, so the text
  // reaches the limit exactly. The twin added further down makes it one too many.
  for (int i = 1; i < deepestNesting; ++i) text = R"({"$type":"Test.Sword","Twin":)" + text + "}";
  const auto outermost = Read<std::shared_ptr<Item>>(text);
  const std::string written = PrintJson(Serializer(withReferences).Write(outermost));
  EXPECT_EQ(PrintJson(Serializer(withReferences).Write(Read<std::shared_ptr<Item>>(written))), written);
  const auto beyond = std::make_shared<Sword>();
  beyond->twin = outermost;
  EXPECT_THROW(Serializer().Write(beyond), JsonError) << "it could not be read again";
}

// Collects the value itself and then everything below it, parents before their parts. The pointers
// lead into the tree and are good only until the tree is changed.
void ListTokens(Json& json, std::vector<Json*>& tokens) {
  tokens.push_back(&json);
  if (!json.is_structured()) return;
  for (Json& part : json) ListTokens(part, tokens);
}

// Whatever a peer or a broken disk makes of a document: it is read, or it is refused.
TEST_F(References, SurviveEveryDamage) {
  const auto chest = std::make_shared<Chest>();
  chest->items = {std::make_shared<Sword>(), nullptr, std::make_shared<Item>()};
  chest->items[0]->chest = chest;
  chest->slots = {{"a", {chest->items[0]}}, {"b", {chest->items[2]}}};
  chest->row = {{chest->items[2]}};
  chest->tool = std::dynamic_pointer_cast<Sword>(chest->items[0]);
  const Json sound = Serializer(withReferences).Write(chest);
  const std::string text = PrintJson(sound);
  // The document is one object that closes with its last character, so every shorter piece, the
  // empty one included, is incomplete.
  for (size_t length = 0; length < text.size(); ++length) EXPECT_THROW(ParseJson(text.substr(0, length)), JsonError);

  // Values that are likely to do harm in a foreign place. The sound document hands out the numbers
  // 1 to 8, so "$ref" 1 leads to the chest while 9 belongs to nobody, unless damage turns an "$id"
  // into "9".
  Json strange = {nullptr, -1, 1e308, "9", "Test.Chest", "Test.Slot, Game", {{"$ref", "1"}}, {{"$ref", "9"}}};
  // A fixed seed repeats the same damage in each run, so a failure can be reproduced.
  Random random(20261226);
  int read = 0, refused = 0;
  for (int turn = 0; turn < 10'000; ++turn) {
    Json document = sound;
    for (int damage = random.Range(1, 5); damage > 0; --damage) {
      // Listed anew for each damage, because the assignment below destroys the parts of the value
      // that it replaces.
      std::vector<Json*> tokens;
      ListTokens(document, tokens);
      Json& damaged = *tokens[random.Range(0, tokens.size())];
      // Added only after the victim is chosen: the victim always lies in the document, while the
      // replacement may come from either tree.
      ListTokens(strange, tokens);
      // The replacement may lie inside the damaged value or around it, so it is copied in full
      // before the assignment begins.
      damaged = Json(*tokens[random.Range(0, tokens.size())]);
    }
    try {
      Serializer().Read<std::shared_ptr<Chest>>(document);
      ++read;
    } catch (const JsonError&) {
      // Only JsonError counts as a refusal. Any other exception leaves the test and fails it.
      ++refused;
    }
  }
  // Both outcomes must be frequent, or the damage would be too mild or too harsh to tell anything.
  EXPECT_GT(read, 1000);
  EXPECT_GT(refused, 1000);
}

}  // namespace
}  // namespace Engine
