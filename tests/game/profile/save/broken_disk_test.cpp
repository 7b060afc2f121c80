/*
 * Spoils the save of a long-played profile at random and compares what a load brings back with the
 * document that was saved. Each round starts from two whole copies, damages one or both and loads
 * them into a SavedProfile of its own. One damaged copy must cost nothing as long as the digest is
 * there; without it, or with both copies wrong, a loss has to be told. The draws come from a fixed
 * seed.
 */
#include "engine/base/random.h"
#include "game/profile/save/saved_profile.h"
#include "played_save.h"

namespace Game {
namespace {

using Values = std::multiset<std::string>;

// All plain values of a document, each with its name. Objects are numbered anew when one is missing.
Values ValuesIn(const Engine::Json& token, const std::string& name = "") {
  if (!token.is_structured()) return {name + " " + Engine::PrintJson(token)};
  // Empty lists and objects leave no entry, so their loss is not seen here.
  Values values;
  for (const auto& [key, part] : token.items()) {
    // Entries of a list go by the list's name: {"A": [3, 5]} gives "A 3" and "A 5". A lost entry
    // therefore does not rename those behind it.
    if (key != "$id" && key != "$ref") values.merge(ValuesIn(part, token.is_array() ? name : key));
  }
  return values;
}

// What a disk does to the save of somebody who has played for a while. GAME_DAMAGES=1000 asks for a longer search.
class BrokenDisk : public PlayedSave {
 protected:
  // One value is of another kind.
  struct Change {
    Engine::Json Document;
    Place Where;
    // Reads like "/seed = null". It is the message of a failure, and one test searches it for the
    // places that it leaves out.
    std::string What;
  };

  void ForEachDamage(const std::function<void()>& damage) {
    const char* wanted = std::getenv("GAME_DAMAGES");
    const int rounds = wanted ? Engine::Parse<int>(wanted).value() : 40;
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
      // Clears away what the last round left, such as copies of damaged files, so that rounds do
      // not depend on each other.
      std::filesystem::remove_all(Files().Folder() / "Data");
      for (const char* copy : {file, backup}) Files().Write(copy, whole_);
      damage();
    }
  }

  Change AnyChange() {
    static const Engine::Json values = Engine::ParseJson(R"([null, true, -7, 2.5, "x", [], {}, [3], {"x": 1}])");
    while (true) {
      const Place& place = places_[Below(places_.size())];
      const Engine::Json& value = values[Below(values.size())];
      const Engine::Json& old = document_.at(place);
      // Draws again until the kind differs. Whole numbers and fractions count as one kind, and
      // true in place of false is no change of kind either.
      if (old.type() == value.type() || (old.is_number() && value.is_number())) continue;
      Change change{document_, place, Engine::Format("{0} = {1}", place.to_string(), Engine::PrintJson(value))};
      change.Document[place] = value;
      return change;
    }
  }

  // The content comes by value, so the caller's text stays whole for the next round. Bit 5 turned
  // over makes 'A' (65) of 'a' (97).
  std::string FlipBit(std::string content, const char* copy) {
    const size_t place = Below(content.size()), bit = Below(8);
    content[place] ^= static_cast<char>(1 << bit);
    Files().Write(copy, content);
    return Engine::Format("bit {0} at {1} of {2}", bit, place, copy);
  }

  // As the next start would find it.
  Engine::Json Load() {
    SavedProfile found;
    // Set anew by each load, so a test has to load before it asks.
    wasTold_ = !SaveLoadManager().LoadAndReplace(found).Damaged.empty();
    return serializer_->Write(found);
  }

  Values ValuesBeside(const Place& place) const {
    Engine::Json rest = document_;
    // An empty object has no plain values, so this takes out the place with everything below it.
    rest[place] = Engine::Json::object();
    return ValuesIn(rest);
  }
  // The object that has the value; of the profile itself, the member.
  Place OwnerOf(Place place) const {
    // Lists are passed over: /A/0/B/2 leads past the list B to the object /A/0. The loop ends at a
    // member of the profile, so /A/2 gives /A and not the whole document, whose loss would then be
    // allowed.
    while (!place.parent_pointer().empty()) {
      place.pop_back();
      if (document_.at(place).is_object()) break;
    }
    return place;
  }

  size_t Below(size_t count) { return static_cast<size_t>(random_.Range(0, static_cast<int>(count))); }

  // The order of these members counts: places_ is found in document_, which is read from the file
  // that the base's constructor has saved.
  const std::string whole_ = Files().Read(file);
  const Engine::Json document_ = Saved();
  const std::vector<Place> places_ = FindPlaces(document_);
  const std::unique_ptr<Engine::Serializer> serializer_ = MakeSaveSerializer();
  Engine::Random random_{7};
  bool wasTold_ = false;
};

TEST_F(BrokenDisk, AFlippedBitLosesNothing) {
  ForEachDamage([&] {
    // One round in four spoils the backup instead, and that must not be reported either.
    const std::string where = FlipBit(whole_, Below(4) == 0 ? backup : file);
    EXPECT_EQ(Load(), document_) << where;
    EXPECT_FALSE(wasTold_) << where;
  });
}

TEST_F(BrokenDisk, AFlippedBitInTheSaveOfAnOlderGameLosesNothingInSilence) {
  // Printed anew from the document, so the last line with the digest is missing in both copies.
  const std::string withoutDigest = Engine::PrintJsonIndented(document_);
  ForEachDamage([&] {
    for (const char* copy : {file, backup}) Files().Write(copy, withoutDigest);
    const std::string where = FlipBit(withoutDigest, file);
    // The left side is evaluated first, so wasTold_ belongs to this load.
    EXPECT_TRUE(Load() == document_ || wasTold_) << where;
  });
}

TEST_F(BrokenDisk, AWrongValueLosesNothingThatTheOtherCopyHas) {
  // Starts at the last line break and includes it, so it can be put behind another document, which
  // it then does not fit.
  const std::string digest = whole_.substr(whole_.rfind('\n'));
  ForEachDamage([&] {
    const Change change = AnyChange();
    Files().Write(file, Engine::PrintJsonIndented(change.Document) + digest);
    EXPECT_EQ(Load(), document_) << change.What;
    EXPECT_FALSE(wasTold_);
  });
}

TEST_F(BrokenDisk, AWrongValueInBothCopiesCostsItsObjectAtMostAndThatIsTold) {
  ForEachDamage([&] {
    const Change change = AnyChange();
    if (change.What.find("rodivInventory/m_Items =") != std::string::npos) return;  // a recovery of nothing is over
    if (change.What.find("/timer") != std::string::npos) return;                    // work that has no end is done
    for (const char* copy : {file, backup}) Files().Write(copy, Engine::PrintJson(change.Document));
    const Values found = ValuesIn(Load());
    // Multisets are sorted, as includes requires, and equal values are counted. The object around
    // the value may be lost if that is told; in silence, nothing beside the value itself may be
    // missing.
    EXPECT_TRUE(std::ranges::includes(found, ValuesBeside(OwnerOf(change.Where)))) << change.What;
    EXPECT_TRUE(wasTold_ || std::ranges::includes(found, ValuesBeside(change.Where))) << change.What;
  });
}

}  // namespace
}  // namespace Game
