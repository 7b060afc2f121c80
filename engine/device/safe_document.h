#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/files.h"
#include "engine/json/json.h"

namespace Engine {

// A JSON object that must outlast what happens to disks: it is written twice, and each copy bears a digest of itself.
// For "profile.json" these may lie side by side:
//
//   profile.json             the last one that was written
//   profile.json.bak         the same again, for the day when that one is damaged or gone
//   profile.json.damaged-1   what could not be read whole, as it was found; nothing ever deletes it
//
// The digest is a last line of blanks and tabs. Whoever reads JSON skips it, older games too. Whoever writes the file
// without knowing of it leaves it out, and is believed as long as all that he wrote can be used.
//
// What the device refuses is thrown as a std::system_error. Any thread may write, one at a time.
class SafeDocument {
 public:
  SafeDocument(const Files& files, std::string path);

  void Write(const Json& document) const;  // each copy takes the old one's place only when it is complete
  void Delete() const;

  struct Found {
    bool Any = false;       // some of it could be read
    std::string Damaged{};  // where it is kept as it was found, if something may be missing
    explicit operator bool() const { return Any; }
  };
  // Hands over what the best copy says, which is an object. The function answers whether it could use all of that. If
  // not, it is called again with what the other copy says: the last call counts.
  using Use = std::function<bool(const Json&)>;
  Found Read(const Use& use) const;
  // Keeps the first copy as it is for good, and answers where.
  std::string KeepAside() const { return KeepAside(files_.Read(path_)); }

 private:
  struct Copy;
  std::vector<Copy> FindCopies() const;  // the one to be tried first is first
  std::optional<Copy> PutTogether(const std::vector<Copy>& copies) const;
  void PutInFirstPlace(const Copy& sound, const std::vector<Copy>& copies) const;
  std::string KeepAside(const std::string& content) const;

  Files files_;
  std::string path_, secondPath_;
};

}  // namespace Engine
