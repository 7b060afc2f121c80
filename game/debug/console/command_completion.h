#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Game {

// What may stand in place of the word that is being typed, at the end of a line of the console.
class CommandCompletion {
 public:
  explicit CommandCompletion(std::string_view line);

  const std::string& Help() const { return help_; }  // of the command, once its name stands there
  // Those that begin with the word come first, then those that contain it. Case doesn't count.
  const std::vector<std::string>& Candidates() const { return candidates_; }
  std::string LineWith(size_t candidate) const;

 private:
  void Offer(const std::vector<std::string>& names, const std::string& typed);

  std::string settled_;  // the line before that word
  std::string help_;
  std::vector<std::string> candidates_;
};

}  // namespace Game
