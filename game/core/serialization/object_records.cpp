/*
 * Writes records as a stream of bytes and reads them back. RecordWriter and RecordReader mirror
 * each other step by step, and both take their number types from the table in NumberFormats, so a
 * change to one side needs the same change to the other. Records are numbered 1, 2, 3 in their
 * order, which the reader insists on. The library and the texts get numbers after those, which the
 * reader passes over. Input that runs out or has an unknown mark ends in SerializationError.
 */
#include "game/core/serialization/object_records.h"

#include "engine/base/binary.h"
#include "engine/base/text.h"
#include "engine/reflect/type.h"
#include "game/core/serialization/serialization_error.h"

namespace Game {
namespace {

// What a record begins with.
enum Mark : uint8_t {
  HeaderMark = 0,
  ClassMark = 5,  // with the names and types of its members
  TextMark = 6,
  NumberMark = 8,  // a number, flag or date that stands where anything may stand
  ReferenceMark = 9,
  NothingMark = 10,
  EndMark = 11,
  LibraryMark = 12,
  ListMark = 16,
};
// The type of a member in a class record.
enum MemberType : uint8_t { NumberMember = 0, TextMember = 1, AnyMember = 2 };

constexpr std::string_view libraryName = "Game";
constexpr char notTheFormat[] = "The data is no graph of objects";

// Numbers, flags and dates have codes of their own and no record around them.
struct NumberFormat {
  // Stands for the type in the stream. It must be unique in the table, as FindFormat takes the
  // first match.
  uint8_t code;
  const Engine::Type& type;
  void (*write)(Engine::BinaryWriter& writer, const Engine::Value& number);
  Engine::Value (*read)(Engine::BinaryReader& reader);
};

template <class T>
NumberFormat FormatOf(uint8_t code) {
  // The pointer from As is used without a test, so write must get a value of exactly this type.
  // Callers look the format up by the value's type first.
  return {code, Engine::TypeOf<T>(),
          [](Engine::BinaryWriter& writer, const Engine::Value& number) { writer.Write(*number.As<T>()); },
          [](Engine::BinaryReader& reader) { return Engine::Value(reader.Read<T>()); }};
}

// Dates count in 62 bits; the topmost two bits say that it is universal time.
constexpr uint64_t universalTime = uint64_t{1} << 62;
NumberFormat FormatOfDates() {
  return {
      13, Engine::TypeOf<Engine::DateTime>(),
      [](Engine::BinaryWriter& writer, const Engine::Value& date) {
        // A count of 5 is written as 0x4000000000000005. Reading masks the two topmost bits away
        // and has 5 again.
        writer.Write(static_cast<uint64_t>(date.As<Engine::DateTime>()->time_since_epoch().count()) | universalTime);
      },
      [](Engine::BinaryReader& reader) {
        const uint64_t count = reader.Read<uint64_t>() & (universalTime - 1);
        return Engine::Value(Engine::DateTime(Engine::TimeSpan(static_cast<int64_t>(count))));
      }};
}

std::span<const NumberFormat> NumberFormats() {
  static const NumberFormat formats[] = {
      FormatOf<bool>(1),    FormatOf<uint8_t>(2),   FormatOf<double>(6),    FormatOf<int16_t>(7),
      FormatOf<int32_t>(8), FormatOf<int64_t>(9),   FormatOf<int8_t>(10),   FormatOf<float>(11),
      FormatOfDates(),      FormatOf<uint16_t>(14), FormatOf<uint32_t>(15), FormatOf<uint64_t>(16),
  };
  return formats;
}

const NumberFormat* FindFormat(const Engine::Value& value) {
  for (const NumberFormat& format : NumberFormats()) {
    // Types are compared by address, so this relies on one Type object for each type.
    if (value.GetType() == &format.type) return &format;
  }
  // Texts, references and nothing end up here; WriteValue gives them marks of their own.
  return nullptr;
}
const NumberFormat& FindFormat(uint8_t code) {
  for (const NumberFormat& format : NumberFormats()) {
    if (format.code == code) return format;
  }
  throw SerializationError(Engine::Format("There are no numbers of type {0}", code));
}

// With 3 records the library gets number 4 and the texts get 5, 6 and so on, so that no number is
// used twice.
class RecordWriter {
 public:
  explicit RecordWriter(std::span<const ObjectRecord> records)
      : records_(records), libraryId_(static_cast<int32_t>(records.size()) + 1), lastId_(libraryId_) {}

  std::vector<uint8_t> Write() {
    WriteMarked(HeaderMark, int32_t{1}, int32_t{-1}, int32_t{1}, int32_t{0});  // first record, no headers, version 1.0
    WriteMarked(LibraryMark, libraryId_, libraryName);
    int32_t id = 0;
    for (const ObjectRecord& record : records_) {
      if (record.ClassName.empty()) {
        WriteList(record, ++id);
      } else {
        WriteObject(record, ++id);
      }
    }
    WriteMarked(EndMark);
    return writer_.Bytes();
  }

 private:
  template <class... Parts>
  void WriteMarked(Mark mark, const Parts&... parts) {
    writer_.Write(static_cast<uint8_t>(mark));
    (writer_.Write(parts), ...);
  }

  void WriteList(const ObjectRecord& list, int32_t id) {
    WriteMarked(ListMark, id, static_cast<int32_t>(list.Values.size()));
    for (const Engine::Value& element : list.Values) WriteValue(element);
  }

  void WriteObject(const ObjectRecord& object, int32_t id) {
    // The count is that of the values, but the reader uses it for the names as well. MemberNames
    // must therefore be as long as Values, or everything after it is read from the wrong position.
    WriteMarked(ClassMark, id, std::string_view(object.ClassName), static_cast<int32_t>(object.Values.size()));
    for (const std::string& name : object.MemberNames) writer_.Write(std::string_view(name));
    // The type bytes of all members come first, then the codes of the numbers alone. A text
    // followed by an int32_t gives 1, 0 and then 8.
    for (const Engine::Value& value : object.Values) writer_.Write(static_cast<uint8_t>(TypeOfMember(value)));
    for (const Engine::Value& value : object.Values) {
      if (const NumberFormat* number = FindFormat(value)) writer_.Write(number->code);
    }
    writer_.Write(libraryId_);
    for (const Engine::Value& value : object.Values) {
      if (const NumberFormat* number = FindFormat(value)) {
        // No mark is needed here, since the code above already tells the type. In a list there is
        // no such description, so WriteValue puts mark and code before each number.
        number->write(writer_, value);
      } else {
        WriteValue(value);
      }
    }
  }

  static MemberType TypeOfMember(const Engine::Value& value) {
    if (FindFormat(value)) return NumberMember;
    return value.As<std::string>() ? TextMember : AnyMember;
  }

  void WriteValue(const Engine::Value& value) {
    if (value.IsNone()) {
      WriteMarked(NothingMark);
    } else if (const NumberFormat* number = FindFormat(value)) {
      WriteMarked(NumberMark, number->code);
      number->write(writer_, value);
    } else if (const auto* text = value.As<std::string>()) {
      // Counted up before it is written, so the first text gets the number after the library's.
      WriteMarked(TextMark, ++lastId_, std::string_view(*text));
    } else if (const auto* reference = value.As<ObjectReference>()) {
      WriteMarked(ReferenceMark, reference->id);
    } else {
      throw SerializationError(Engine::Format("Values of type {0} can't be sent", value.GetType()->Name()));
    }
  }

  std::span<const ObjectRecord> records_;
  Engine::BinaryWriter writer_;
  // Must stay declared before lastId_, which is initialised from it.
  int32_t libraryId_;
  int32_t lastId_;  // texts have numbers too
};

// Takes the bytes strictly in order: each read also moves the position for the next one, so no
// read can be left out even where its result isn't used.
class RecordReader {
 public:
  explicit RecordReader(std::span<const uint8_t> bytes) : reader_(bytes) {}

  std::vector<ObjectRecord> Read() {
    // The order of the two reads matters, and && guarantees it: first the mark, then the number of
    // the first record.
    Expect(reader_.Read<uint8_t>() == HeaderMark && reader_.Read<int32_t>() == 1);
    // The other three numbers of the header are skipped.
    reader_.ReadBytes(3 * sizeof(int32_t));
    while (true) {
      switch (reader_.Read<uint8_t>()) {
        case LibraryMark:
          reader_.Read<int32_t>();
          reader_.ReadText();
          break;
        case ClassMark:
          // ReadObject ends before the record is appended, so ExpectNextId counts finished records
          // only: after two of them the next must have number 3.
          records_.push_back(ReadObject());
          break;
        case ListMark:
          records_.push_back(ReadList());
          break;
        case EndMark:
          // Whatever follows the end mark isn't read.
          return std::move(records_);
        default:
          throw SerializationError(notTheFormat);
      }
    }
  }

 private:
  static void Expect(bool isFormat) {
    if (!isFormat) throw SerializationError(notTheFormat);
  }

  // Records are numbered as they come, so that a reference tells the place.
  void ExpectNextId() { Expect(reader_.Read<int32_t>() == static_cast<int32_t>(records_.size()) + 1); }

  // Whatever is counted takes a byte at least.
  size_t ReadCount() {
    const int32_t count = reader_.Read<int32_t>();
    // A count of 1000 with 20 bytes left is refused here, before a loop runs on it.
    Expect(count >= 0 && static_cast<size_t>(count) <= reader_.Left());
    return static_cast<size_t>(count);
  }

  ObjectRecord ReadList() {
    ExpectNextId();
    ObjectRecord list;
    for (size_t left = ReadCount(); left > 0; --left) list.Values.push_back(ReadValue());
    return list;
  }

  ObjectRecord ReadObject() {
    ExpectNextId();
    ObjectRecord object;
    object.ClassName = reader_.ReadText();
    // An empty name marks a list in ObjectRecord, so an object without a name would be taken for
    // one.
    Expect(!object.ClassName.empty());
    const size_t count = ReadCount();
    for (size_t i = 0; i < count; ++i) object.MemberNames.push_back(reader_.ReadText());
    std::vector<const NumberFormat*> numbers;
    // The type bytes are taken as one block before the loop starts, so the codes read inside it
    // are those that follow the block.
    for (const uint8_t type : reader_.ReadBytes(count)) {
      // Texts and all other members get nullptr alike, as their values bring a mark that ReadValue
      // understands.
      numbers.push_back(type == NumberMember ? &FindFormat(reader_.Read<uint8_t>()) : nullptr);
    }
    reader_.Read<int32_t>();  // the library
    for (const NumberFormat* number : numbers) {
      object.Values.push_back(number ? number->read(reader_) : ReadValue());
    }
    return object;
  }

  Engine::Value ReadValue() {
    switch (reader_.Read<uint8_t>()) {
      case NothingMark:
        return {};
      case NumberMark:
        return FindFormat(reader_.Read<uint8_t>()).read(reader_);
      case TextMark:
        // The number of a text is dropped, because references are resolved by the places of
        // records, and texts have none.
        reader_.Read<int32_t>();
        return reader_.ReadText();
      case ReferenceMark:
        return ObjectReference{reader_.Read<int32_t>()};
      default:
        throw SerializationError(notTheFormat);
    }
  }

  Engine::BinaryReader reader_;
  std::vector<ObjectRecord> records_;
};

}  // namespace

std::vector<uint8_t> WriteObjectRecords(std::span<const ObjectRecord> records) {
  return RecordWriter(records).Write();
}

std::vector<ObjectRecord> ReadObjectRecords(std::span<const uint8_t> bytes) {
  try {
    return RecordReader(bytes).Read();
  } catch (const Engine::EndOfBytes&) {
    // Running out of bytes anywhere in the reader arrives here, so callers see the same error as
    // for a wrong mark.
    throw SerializationError(notTheFormat);
  }
}

}  // namespace Game
