// The pages are read beside the code, which moves on without them.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include <gtest/gtest.h>

namespace {

using std::filesystem::path;
using Matches = std::sregex_iterator;

// The paths are relative, so the tests have to run from the root of the repository. Folders below
// docs aren't searched.
std::vector<path> Pages() {
  std::vector<path> pages{"README.md", "content/README.md"};
  for (const auto& file : std::filesystem::directory_iterator("docs")) {
    if (file.path().extension() == ".md") pages.push_back(file.path());
  }
  return pages;
}

// A page that can't be opened gives an empty text, and so no anchors.
std::string TextOf(const path& page) {
  std::ifstream file(page);
  return {std::istreambuf_iterator(file), {}};
}

// As a reader's browser names them: "Who owns what?" is #who-owns-what.
std::set<std::string> AnchorsOf(const std::string& text) {
  static const std::regex heading("(?:^|\n)#+ ([^\n]+)"), unnamed("[^a-z0-9_ -]"), space(" ");
  std::set<std::string> anchors;
  for (Matches found(text.begin(), text.end(), heading), end; found != end; ++found) {
    std::string words = found->str(1);
    std::ranges::transform(words, words.begin(), [](unsigned char letter) { return std::tolower(letter); });
    // Lowering comes first, since the pattern would drop capitals. Punctuation goes before spaces
    // become hyphens: "What's new? Part 2" ends as "whats-new-part-2".
    anchors.insert(std::regex_replace(std::regex_replace(words, unnamed, ""), space, "-"));
  }
  return anchors;
}

TEST(ThePages, NameOnlyWhatIsThere) {
  // The first group is the file, the second the anchor; either may be absent. Web links are passed
  // over.
  static const std::regex link(R"(\]\((?!https?:)([^)#\s]*)(?:#([^)\s]+))?\))");
  // Only a path in backticks that starts with one of these folders counts. One with a space or an
  // asterisk doesn't match.
  static const std::regex source("`((?:app|benchmarks|content|docs|engine|game|server|tests|tools)/[\\w./-]*)`");
  for (const path& page : Pages()) {
    const std::string text = TextOf(page);
    for (Matches found(text.begin(), text.end(), link), end; found != end; ++found) {
      // A link counts from the folder of its page, and one with only an anchor means the page
      // itself.
      const path target = found->length(1) ? page.parent_path() / found->str(1) : page;
      EXPECT_TRUE(exists(target)) << page << " leads to " << target;
      if (found->length(2)) {
        EXPECT_TRUE(AnchorsOf(TextOf(target)).contains(found->str(2))) << page << " leads to " << found->str();
      }
    }
    for (Matches found(text.begin(), text.end(), source), end; found != end; ++found) {
      EXPECT_TRUE(std::filesystem::exists(found->str(1))) << page << " names " << found->str(1);
    }
  }
}

}  // namespace
