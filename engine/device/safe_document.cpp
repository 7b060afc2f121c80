#include "engine/device/safe_document.h"

#include <algorithm>
#include <functional>
#include <numeric>
#include <optional>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/digest.h"

namespace Engine {

static constexpr size_t digestDigits = 16;  // of four bits

static std::string DigestLine(std::string_view text) {
  std::string line = "\n";
  for (const char digit : Sha256Text(text).substr(0, digestDigits)) {
    const int value = digit <= '9' ? digit - '0' : digit - 'a' + 10;
    for (int bit = 8; bit > 0; bit /= 2) line += (value & bit) != 0 ? '\t' : ' ';
  }
  return line;
}

struct SafeDocument::Copy {
  // What is lost with it, from the best to the worst.
  enum class Loss { Nothing, Unknown, Parts, End, All };

  std::string Path, Content;
  Loss Lost = Loss::All;

  // What the digest says; none when there is none.
  std::optional<bool> IsIntact() const {
    constexpr size_t length = 1 + 4 * digestDigits;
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
    return std::transform_reduce(Content.begin(), Content.end(), other.Content.begin(), 0, std::plus(),
                                 std::not_equal_to()) == 1;
  }

  Loss HandTo(const Use& use) const {
    try {
      const Json document = ParseJson(Content);
      if (!document.is_object()) return Loss::All;
      if (!use(document)) return Loss::Parts;
      return IsDamaged() ? Loss::Unknown : Loss::Nothing;
    } catch (const JsonError& error) {
      Log::Error("{0} is damaged: {1}", Path, std::string_view(error.what()));
    }
    const Json beginning = ParseBeginningOfJson(Content);
    const size_t names = beginning.count("$id");  // which comes first, and tells nothing
    if (!beginning.is_object() || beginning.size() == names) return Loss::All;
    use(beginning);
    return Loss::End;
  }
};

SafeDocument::SafeDocument(const Files& files, std::string path)
    : files_(files), path_(std::move(path)), secondPath_(path_ + ".bak") {}

void SafeDocument::Write(const Json& document) const {
  std::string text = PrintJsonIndented(document);
  text += DigestLine(text);
  files_.Write(path_, text);
  files_.Write(secondPath_, text);
}

// The second copy goes first: on its own, it would be taken for the last one that is left.
void SafeDocument::Delete() const {
  files_.Delete(secondPath_);
  files_.Delete(path_);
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
  if (copies.empty() && refusal) std::rethrow_exception(refusal);

  std::ranges::stable_sort(copies, {}, &Copy::IsDamaged);
  if (copies.size() == 2 && copies[0].Content == copies[1].Content) copies.pop_back();
  return copies;
}

SafeDocument::Found SafeDocument::Read(const Use& use) const {
  std::vector<Copy> copies = FindCopies();
  const bool isInDoubt = copies.size() == 2 && copies[0].IsInDoubtBeside(copies[1]);
  for (Copy& copy : copies) {
    copy.Lost = copy.HandTo(use);
    if (isInDoubt && copy.Lost == Copy::Loss::Nothing) copy.Lost = Copy::Loss::Unknown;
    if (copy.Lost != Copy::Loss::Nothing) continue;
    if (copy.Path == secondPath_) PutInFirstPlace(copy, copies);
    return {.Any = true};
  }
  if (copies.empty()) return {};

  const auto best = std::ranges::min_element(copies, {}, &Copy::Lost);
  if (best->Lost != Copy::Loss::All && best != copies.end() - 1) best->HandTo(use);
  Found found{.Any = best->Lost != Copy::Loss::All};
  for (const Copy& copy : copies) {
    const std::string kept = KeepAside(copy.Content);
    if (&copy == &*best) found.Damaged = kept;
  }
  return found;
}

void SafeDocument::PutInFirstPlace(const Copy& second, const std::vector<Copy>& copies) const {
  const auto damaged = std::ranges::find(copies, path_, &Copy::Path);
  if (damaged != copies.end()) KeepAside(damaged->Content);
  try {
    files_.Write(path_, second.Content);
    Log::Information("{0} has taken the place of {1}", secondPath_, path_);
  } catch (const std::system_error& error) {  // it still is the second copy
    Log::Error("{0}", error.what());
  }
}

std::string SafeDocument::KeepAside(const std::string& content) const {
  std::string copy;
  int number = 0;
  do {
    copy = Format("{0}.damaged-{1}", path_, ++number);
  } while (files_.Exists(copy) && files_.Read(copy) != content);
  files_.Write(copy, content);
  Log::Warning("{0} could not be read whole and is kept as {1}", path_, copy);
  return copy;
}

}  // namespace Engine
