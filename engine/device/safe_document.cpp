/*
 * Writes one text with its digest to two paths, and reads back whatever of them can still be used.
 * FindCopies loads and orders the copies, and HandTo gives each to the caller and grades what was
 * lost. The first without loss ends the search, and is written back if it came from the second
 * path. Otherwise PutTogether tries to mend one from both. If that fails too, the least damaged
 * copy is handed over and everything found is kept aside under numbered names.
 */
#include "engine/device/safe_document.h"

#include <algorithm>
#include <functional>
#include <numeric>
#include <tuple>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/digest.h"

namespace Engine {

static constexpr size_t digestDigits = 16;  // of four bits

// Gives a line break and 16 * 4 = 64 characters, one for each bit. The digit "a" is 10, in bits
// 1010, and becomes tab, blank, tab, blank.
static std::string DigestLine(std::string_view text) {
  std::string line = "\n";
  for (const char digit : Sha256Text(text).substr(0, digestDigits)) {
    const int value = digit <= '9' ? digit - '0' : digit - 'a' + 10;
    for (int bit = 8; bit > 0; bit /= 2) line += (value & bit) != 0 ? '\t' : ' ';
  }
  return line;
}

// One copy as it was found on the disk. IsWorseThan compares the values of Loss, so their order
// matters.
struct SafeDocument::Copy {
  // What is lost with it, from the best to the worst.
  enum class Loss { Nothing, Unknown, Parts, End, All };

  std::string Path, Content;
  Loss Lost = Loss::All;
  size_t BytesUsed = 0;  // of its beginning, when the end is lost

  // What the digest says; none when there is none.
  std::optional<bool> IsIntact() const {
    constexpr size_t length = 1 + 4 * digestDigits;
    // Text that is too short, or whose last 65 bytes aren't a line of blanks and tabs, has no
    // digest. That is not the same as a wrong one: IsDamaged is false for it.
    if (Content.size() < length) return std::nullopt;
    const std::string_view text = std::string_view(Content).substr(0, Content.size() - length);
    const std::string_view line = std::string_view(Content).substr(text.size());
    if (line.front() != '\n' || line.find_first_not_of(" \t", 1) != line.npos) return std::nullopt;
    return line == DigestLine(text);
  }
  bool IsDamaged() const { return IsIntact() == false; }

  // Without digests, nobody can tell which of two copies has a flipped bit.
  bool IsInDoubtBeside(const Copy& other) const {
    if (IsIntact().has_value() || other.IsIntact().has_value() || Content.size() != other.Content.size()) return false;
    // Counts the bytes that differ. With "30" in one and "70" in the other the count is 1, which
    // may be a flipped bit; two or more count as different versions, and the first is believed.
    return std::transform_reduce(Content.begin(), Content.end(), other.Content.begin(), 0, std::plus(),
                                 std::not_equal_to()) == 1;
  }

  Loss HandTo(const Use& use) {
    try {
      const Json document = ParseJson(Content);
      if (!document.is_object()) return Loss::All;
      if (!use(document)) return Loss::Parts;
      // It could be used, but the digest contradicts it: some value may be wrong, so the other
      // copy gets its turn.
      return IsDamaged() ? Loss::Unknown : Loss::Nothing;
    } catch (const JsonError& error) {
      Log::Error("{0} is damaged: {1}", Path, std::string_view(error.what()));
    }
    // Reached only when the text doesn't parse, for example because it was cut off. What can be
    // read of its beginning is handed over, unless that is nothing but "$id".
    const Json beginning = ParseBeginningOfJson(Content);
    const size_t names = beginning.count("$id");  // which comes first, and tells nothing
    if (!beginning.is_object() || beginning.size() == names) return Loss::All;
    use(beginning);
    // Tells how much was saved, to choose between two copies that both lost their end.
    BytesUsed = PrintJson(beginning).size();
    return Loss::End;
  }
  bool IsWorseThan(const Copy& other) const {
    // The sizes stand crosswise because fewer bytes are worse. With both at End and 200 against
    // 900 bytes, the pairs are (End, 900) and (End, 200), so the copy with 200 is the worse one.
    return std::tuple(Lost, other.BytesUsed) > std::tuple(other.Lost, BytesUsed);
  }
};

// The parameter is moved away first, so secondPath_ is made from path_, which is declared and thus
// initialised before it.
SafeDocument::SafeDocument(const Files& files, std::string path)
    : files_(files), path_(std::move(path)), secondPath_(path_ + ".bak") {}

void SafeDocument::Write(const Json& document) const {
  std::string text = PrintJsonIndented(document);
  // The digest covers the text without its own line, just as IsIntact cuts that line off before it
  // compares.
  text += DigestLine(text);
  // One after the other: if the first write throws, the second file still has the version before.
  files_.Write(path_, text);
  files_.Write(secondPath_, text);
}

// The second copy goes first: on its own, it would be taken for the last one that is left.
void SafeDocument::Delete() const {
  files_.Delete(secondPath_);
  files_.Delete(path_);
}

// Of a document whose copies are damaged in different places, nothing is lost: where they differ, one of them is right,
// and the digest tells which. None when that isn't so.
std::optional<SafeDocument::Copy> SafeDocument::PutTogether(const std::vector<Copy>& copies) const {
  constexpr size_t mostSpots = 10;
  constexpr size_t soundBytesBetweenSpots = 64;
  if (copies.size() != 2) return std::nullopt;
  const bool isFirstLonger = copies[0].Content.size() > copies[1].Content.size();
  const std::string &longer = copies[isFirstLonger ? 0 : 1].Content, &other = copies[isFirstLonger ? 1 : 0].Content;

  std::vector<std::pair<size_t, size_t>> spots;  // from, to
  for (size_t i = 0; i < other.size(); ++i) {
    if (longer[i] == other[i]) continue;
    // Differences that lie close together make one spot. After one at 100, another at 150 is
    // within 101 + 64 and widens the spot to 100..151; one at 300 begins a new spot.
    if (spots.empty() || i > spots.back().second + soundBytesBetweenSpots) spots.emplace_back(i, i);
    // Each spot doubles the number of attempts below: 10 of them need up to 1024 digests.
    if (spots.size() > mostSpots) return std::nullopt;
    spots.back().second = i + 1;
  }
  // Each bit of the choice decides one spot: 5, in bits 101, takes spots 0 and 2 from the other
  // copy. What the longer one has beyond the other's end stays in every attempt.
  for (size_t choice = 0; choice < size_t{1} << spots.size(); ++choice) {
    Copy whole{path_, longer};
    for (size_t i = 0; i < spots.size(); ++i) {
      const auto [from, to] = spots[i];
      // As many bytes go in as come out, so the later spots keep their positions.
      if ((choice >> i) % 2 == 1) whole.Content.replace(from, to - from, other, from, to - from);
    }
    if (whole.IsIntact() == true) return whole;
  }
  return std::nullopt;
}

std::vector<SafeDocument::Copy> SafeDocument::FindCopies() const {
  std::vector<Copy> copies;
  std::exception_ptr refusal;
  for (const std::string& path : {path_, secondPath_}) {
    try {
      if (files_.Exists(path)) copies.push_back({path, files_.Read(path)});
    } catch (const std::system_error& error) {
      Log::Error("{0}", error.what());
      refusal = std::current_exception();
    }
  }
  // One copy that can be read is enough. Only when there is none does the refusal go to the
  // caller, who must not take an unreadable document for one that was never written.
  if (copies.empty() && refusal) std::rethrow_exception(refusal);

  // False sorts before true, so a copy with a wrong digest is tried last. The sort is stable:
  // otherwise the first path stays ahead.
  std::ranges::stable_sort(copies, {}, &Copy::IsDamaged);
  if (copies.size() == 2 && copies[0].Content == copies[1].Content) copies.pop_back();
  return copies;
}

SafeDocument::Found SafeDocument::Read(const Use& use) const {
  std::vector<Copy> copies = FindCopies();
  const bool isInDoubt = copies.size() == 2 && copies[0].IsInDoubtBeside(copies[1]);
  for (Copy& copy : copies) {
    copy.Lost = copy.HandTo(use);
    // Keeps the loop going to the second copy, and leads to both being kept aside below.
    if (isInDoubt && copy.Lost == Copy::Loss::Nothing) copy.Lost = Copy::Loss::Unknown;
    if (copy.Lost != Copy::Loss::Nothing) continue;
    if (copy.Path == secondPath_) PutInFirstPlace(copy, copies);
    return {.Any = true};
  }
  if (copies.empty()) return {};
  if (std::optional<Copy> whole = PutTogether(copies); whole && whole->HandTo(use) == Copy::Loss::Nothing) {
    PutInFirstPlace(*whole, copies);
    return {.Any = true};
  }

  // With "worse" in the place of "less", the maximum is the copy that lost least. Between equals
  // it is the earlier one.
  const auto best = std::ranges::max_element(copies, &Copy::IsWorseThan);
  // The caller keeps what the last call gave him, so a best copy that isn't last in the list is
  // handed over again.
  if (best->Lost != Copy::Loss::All && best != copies.end() - 1) best->HandTo(use);
  Found found{.Any = best->Lost != Copy::Loss::All};
  for (const Copy& copy : copies) {
    const std::string kept = KeepAside(copy.Content);
    if (&copy == &*best) found.Damaged = kept;
  }
  return found;
}

void SafeDocument::PutInFirstPlace(const Copy& sound, const std::vector<Copy>& copies) const {
  const auto damaged = std::ranges::find(copies, path_, &Copy::Path);
  // Before the write, which replaces this content. If keeping it fails, the exception leaves here
  // and the file stays as it is.
  if (damaged != copies.end()) KeepAside(damaged->Content);
  try {
    files_.Write(path_, sound.Content);
    Log::Information("{0} is whole again", path_);
  } catch (const std::system_error& error) {  // what it was made of is still there
    Log::Error("{0}", error.what());
  }
}

std::string SafeDocument::KeepAside(const std::string& content) const {
  std::string copy;
  int number = 0;
  do {
    // Goes on to the first number that is free or already has this content. So the same damage,
    // found again at each start, doesn't pile up files.
    copy = Format("{0}.damaged-{1}", path_, ++number);
  } while (files_.Exists(copy) && files_.Read(copy) != content);
  files_.Write(copy, content);
  Log::Warning("{0} could not be read whole and is kept as {1}", path_, copy);
  return copy;
}

}  // namespace Engine
