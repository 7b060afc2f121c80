/*
 * Checks how converters take part in reading and writing JSON through a Serializer. A converter
 * answers with Converted, with NoValue, which leaves the target as it was, or with Declined, which
 * passes the token on to the next converter or to plain reading. Some converters are bound to a
 * type for any serializer, others are registered with a single one. A serializer keeps the
 * converters it has made, so their state lasts from one read to the next.
 */
#include "engine/json/converter.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"

namespace Engine {
namespace {

using Reading = Converter::Reading;

struct Seconds {
  int value = 0;
  static void Describe(ClassDescription<Seconds>& about) { about.Field<&Seconds::value>("Value"); }
};
const Described<Seconds> seconds("Test.Seconds");

// "5s"; an empty text means nothing.
class SecondsConverter : public ConverterFor<Seconds> {
 public:
  // Counts the converters made, not the values read; a test resets it before it compares.
  inline static int made = 0;
  SecondsConverter() { ++made; }

 private:
  // Shows each way to answer: an object is declined, an empty text has no value, and 5s gives 5. A
  // text without the s throws a JsonError, and one like xs throws when value() finds no number.
  Reading Read(const Json& token, Seconds& target, Serializer&) override {
    if (!token.is_string()) return Reading::Declined;
    const std::string& text = token.get_ref<const std::string&>();
    if (text.empty()) return Reading::NoValue;
    if (!text.ends_with('s')) throw JsonError("a duration ends with s");
    target.value = Parse<int>(text.substr(0, text.size() - 1)).value();
    return Reading::Converted;
  }
};
const BoundConverter<Seconds, SecondsConverter> boundSeconds;

struct Metal {
  std::string id;
};
// The records of a table that has been loaded.
Metal& Iron() {
  // A single record for the whole run, so the tests can compare pointers to it.
  static Metal iron{"Iron"};
  return iron;
}

class MetalConverter : public ConverterFor<Metal*> {
 public:
  // SecondsConverter doesn't say this, which is why Seconds are written plainly as an object with
  // a Value.
  bool CanWrite() const override { return true; }

 private:
  Reading Read(const Json& token, Metal*& target, Serializer&) override {
    if (token != Iron().id) return Reading::NoValue;
    target = &Iron();
    return Reading::Converted;
  }
  // Uses the pointer unchecked. The null coating doesn't get here, as the expected text leaves
  // Coating out.
  Json Write(Metal* const& value, Serializer&) override { return value->id; }
};
const BoundConverter<Metal*, MetalConverter> boundMetal;

struct Alloy {
  // Pointer to const, yet the converter for a plain Metal* has to serve it as well.
  const Metal* base = nullptr;
  Metal* coating = nullptr;
  OrderedMap<Metal*, int> amounts;
  Seconds melting{60};
  std::shared_ptr<Seconds> cooling;
  std::vector<Seconds> steps;
  static void Describe(ClassDescription<Alloy>& about) {
    about.Field<&Alloy::base>("Base")
        .Field<&Alloy::coating>("Coating")
        .Field<&Alloy::amounts>("Amounts")
        .Field<&Alloy::melting>("Melting")
        .Field<&Alloy::cooling>("Cooling")
        .Field<&Alloy::steps>("Steps");
  }
};
const Described<Alloy> alloy("Test.Alloy");

TEST(Converter, ServesItsTypeWhereverItStands) {
  // Dust names no record, so as a key it drops its whole entry and as a field it leaves the null
  // pointer. The empty text leaves Melting at 60 and adds no step, so two of the three steps
  // remain.
  const Json document = ParseJson(R"({"Base": "Iron", "Coating": "Dust", "Amounts": {"Iron": 3, "Dust": 4},
                                      "Melting": "", "Cooling": "7s", "Steps": ["1s", {"Value": 2}, ""]})");
  Serializer serializer;
  const Alloy read = serializer.Read<Alloy>(document);
  EXPECT_EQ(read.base, &Iron());
  EXPECT_EQ(read.coating, nullptr) << "no value changes nothing";
  EXPECT_EQ(read.amounts, (OrderedMap<Metal*, int>{{&Iron(), 3}}));
  EXPECT_EQ(read.melting.value, 60);
  ASSERT_TRUE(read.cooling);
  EXPECT_EQ(read.cooling->value, 7);
  ASSERT_EQ(read.steps.size(), 2u);
  EXPECT_EQ(read.steps[1].value, 2) << "what it declines is read plainly";
  EXPECT_EQ(PrintJson(serializer.Write(read)),
            R"({"Base":"Iron","Amounts":{"Iron":3},"Melting":{"Value":60},"Cooling":{"Value":7},)"
            R"("Steps":[{"Value":1},{"Value":2}]})");
}

TEST(Converter, IsMadeOnceForEachSerializer) {
  SecondsConverter::made = 0;
  Serializer first, second;
  first.Read<Alloy>(ParseJson(R"({"Melting": "1s", "Cooling": "2s", "Steps": ["3s"]})"));
  first.Read<Alloy>(ParseJson(R"({"Melting": "1s"})"));
  // Two documents with four durations in them were read, and one converter served them.
  EXPECT_EQ(SecondsConverter::made, 1);
  second.Read<Alloy>(ParseJson(R"({"Melting": "1s"})"));
  EXPECT_EQ(SecondsConverter::made, 2);
}

TEST(Converter, HasItsErrorsPlaced) {
  const auto messageFor = [](const char* text) -> std::string {
    try {
      Serializer().Read<std::vector<Alloy>>(ParseJson(text));
      return "no error";
    } catch (const JsonError& error) {
      return error.what();
    }
  };
  EXPECT_EQ(messageFor(R"([{}, {"Steps": ["1s", "2m"]}])"), "[1].Steps[1]: a duration ends with s");
  // The 13 characters are the path with its colon and space. What follows depends on the exception
  // and isn't compared.
  EXPECT_EQ(messageFor(R"([{"Cooling": "xs"}])").substr(0, 13), "[0].Cooling: ") << "whatever it throws";
}

// Answers the same whatever it reads.
class FixedNumber : public Converter {
 public:
  FixedNumber(int number, Reading reading) : number_(number), reading_(reading) {}
  bool Accepts(const Type& type) const override { return type.Info() == typeid(int); }
  Reading Read(const Json&, const Type&, void* target, Serializer&) override {
    // The cast relies on Accepts, which lets through nothing but int.
    if (reading_ == Reading::Converted) *static_cast<int*>(target) = number_;
    return reading_;
  }

 private:
  int number_;
  Reading reading_;
};

TEST(Converter, IsAskedInOrderOfRegistration) {
  Serializer serializer;
  serializer.Register(std::make_unique<FixedNumber>(1, Reading::Declined));
  // The first converter declines, so the number is read plainly.
  EXPECT_EQ(serializer.Read<int>(7), 7);
  serializer.Register(std::make_unique<FixedNumber>(2, Reading::Converted));
  serializer.Register(std::make_unique<FixedNumber>(3, Reading::Converted));
  EXPECT_EQ(serializer.Read<int>(7), 2);
  // SecondsConverter declines an object, so its Value is read as an int, and there the registered
  // converters are asked: the first declines, the second gives 2.
  EXPECT_EQ(serializer.Read<Seconds>(ParseJson(R"({"Value": 7})")).value, 2);
  EXPECT_EQ(serializer.Read<Seconds>("5s").value, 5) << "a bound one comes first";
  EXPECT_EQ(serializer.Write(7), 7);
}

struct Blade {
  virtual ~Blade() = default;
  std::string id;
  std::string model = "none";
  int level = 0;
  static void Describe(ClassDescription<Blade>& about) {
    about.Field<&Blade::id>("ID").Field<&Blade::model>("Model").Field<&Blade::level>("Level");
  }
};
const Described<Blade> blade("Test.Blade");

// The first row of a run gives what the others leave out; a row of level 50 ends it.
class BladeRowConverter : public ConverterFor<Blade> {
  // The first row is copied before the token is read, so the fields a row has replace the copied
  // ones. ReadPlainly fills the fields without asking this converter again, which would never end.
  // In the test a1 opens a run, a50 takes over its model Axe and closes the run, and b1 opens the
  // next with the default model.
  Reading Read(const Json& token, Blade& target, Serializer& serializer) override {
    if (first_) target = *first_;
    serializer.ReadPlainly(token, target);
    if (target.level == 50) {
      first_.reset();
    } else if (!first_) {
      first_ = target;
    }
    return Reading::Converted;
  }
  std::optional<Blade> first_;
};
const BoundConverter<Blade, BladeRowConverter> boundBlade;

TEST(Converter, ReadsWholeRowsHoweverTheirRecordsAreHeld) {
  const Json rows = ParseJson(R"([{"ID": "a1", "Model": "Axe", "Level": 1}, {"ID": "a50", "Level": 50},
                                  {"ID": "b1", "Level": 1}])");
  // One serializer for each way of holding records, because the last row leaves a run open. With a
  // common one, the next pass would still have b1 as its first row, and a50 would get the model
  // none.
  Serializer shared, owned, values;
  const auto records = shared.Read<std::vector<std::shared_ptr<Blade>>>(rows);
  const auto copies = values.Read<std::vector<Blade>>(rows);
  ASSERT_EQ(records.size(), 3u);
  ASSERT_EQ(copies.size(), 3u);
  for (size_t row = 0; row < 3; ++row) {
    const auto record = std::make_unique<Blade>();
    // Filling row by row must give the same as reading the whole list, so the open run has to last
    // between calls.
    owned.Fill(rows[row], *record);
    for (const Blade& blade : {*records[row], *record, copies[row]}) {
      EXPECT_EQ(rows[row]["ID"], blade.id);
      EXPECT_EQ(blade.model, row == 2 ? "none" : "Axe");
    }
  }
}

// A form of its own, with a document within the document.
class BladeTextConverter : public ConverterFor<std::vector<Blade>> {
  Reading Read(const Json& token, std::vector<Blade>& target, Serializer& serializer) override {
    if (!token.is_string()) return Reading::Declined;
    // Reads with the serializer that is already at work on the outer document. The parsed text is
    // a list, which this converter declines when asked again, so the nesting ends there.
    target = serializer.Read<std::vector<Blade>>(ParseJson(token.get_ref<const std::string&>()));
    return Reading::Converted;
  }
};

TEST(Converter, MayReadAnotherDocumentMeanwhile) {
  Serializer serializer;
  serializer.Register(std::make_unique<BladeTextConverter>());
  // The first element is a text that holds a list, the second a plain list; the outer reading must
  // find its place again after the inner one.
  const Json texts = ParseJson(R"(["[{\"ID\": \"a\"}, {\"ID\": \"b\"}]", [{"ID": "c"}]])");
  const auto read = serializer.Read<std::vector<std::vector<Blade>>>(texts);
  ASSERT_EQ(read.size(), 2u);
  EXPECT_EQ(read[0].at(1).id, "b");
  EXPECT_EQ(read[1].at(0).id, "c");
}

}  // namespace
}  // namespace Engine
