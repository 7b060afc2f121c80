/*
 * Exercises sequences that do their work while they are walked: a walk starts from the beginning,
 * reads its source as it is then, and can be left early. The tests therefore change sources and
 * generators between two walks of the same object. ToList drains one walk into a vector, so each
 * call to it counts as one walk.
 */
#include "game/core/sequences/lazy_sequences.h"

#include <gtest/gtest.h>

#include "game/core/sequences/sequence_extensions.h"

namespace Game::MoreSequences {
namespace {

template <std::ranges::input_range Range>
std::vector<std::ranges::range_value_t<Range>> ToList(Range&& range) {
  std::vector<std::ranges::range_value_t<Range>> list;
  for (auto&& element : range) list.push_back(element);
  return list;
}
using Runs = std::vector<std::pair<char, int>>;

TEST(Sequence, BeginsAnewWithEachWalkAndCanBeLeft) {
  // The coroutine captures nothing and takes its start as a parameter, which is copied into the
  // coroutine frame. It counts that copy down, so the next walk begins at the full number again.
  const auto countdown = [](int from) {
    return Sequence(
        [](int from) -> Walk<int> {
          while (from > 0) co_yield from--;
          throw std::runtime_error("zero");
        },
        from);
  };
  const Sequence<int> numbers = countdown(3);
  for (int walk = 0; walk < 2; ++walk) {
    std::vector<int> seen;
    EXPECT_THROW(for (int number : numbers) seen.push_back(number), std::runtime_error);
    EXPECT_EQ(seen, (std::vector{3, 2, 1}));
  }
  // 9 and 7 are filtered out, 8 and 6 are taken, and the walk is left before the countdown reaches
  // its throw.
  EXPECT_EQ(ToList(countdown(9) | std::views::filter([](int n) { return n % 2 == 0; }) | std::views::take(2)),
            (std::vector{8, 6}));
}

TEST(LazySequences, ReadTheirSourceWhenTheyAreWalked) {
  std::vector<int> numbers{1, 2};
  // The vector is read in place, so the later push_back gives 'c' a partner. The string is a
  // temporary that has to live on inside the sequence. The shorter source ends the pairs.
  const auto pairs = Zip(numbers, std::string("abc"));
  numbers.push_back(3);
  EXPECT_EQ(ToList(pairs), (std::vector<std::pair<int, char>>{{1, 'a'}, {2, 'b'}, {3, 'c'}}));
  numbers.clear();
  EXPECT_TRUE(ToList(pairs).empty());
}

TEST(LazySequences, CountRuns) {
  // A joker joins whatever run it touches: in "**aa*bc" the two leading stars, both letters and
  // the star after them make 2 + 2 + 1 = 5 times 'a'. With nothing but jokers there is no letter
  // to take, and the run gets the zero character.
  struct Case {
    std::string text;
    Runs plain, withJoker;
  };
  const Case cases[] = {
      {"aaabcc", {{'a', 3}, {'b', 1}, {'c', 2}}, {{'a', 3}, {'b', 1}, {'c', 2}}},
      {"**aa*bc", {{'*', 2}, {'a', 2}, {'*', 1}, {'b', 1}, {'c', 1}}, {{'a', 5}, {'b', 1}, {'c', 1}}},
      {"**", {{'*', 2}}, {{'\0', 2}}},
      {"", {}, {}},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(ToList(RunLengthEncode(c.text)), c.plain) << c.text;
    EXPECT_EQ(ToList(RunLengthEncode(c.text, '*')), c.withJoker) << c.text;
    EXPECT_EQ(ToList(RunLengthDecode(c.plain)), ToList(c.text));
  }
  const auto ignoringCase = [](char a, char b) { return std::tolower(a) == std::tolower(b); };
  // The run keeps its first element as the key, here the small 'a'.
  EXPECT_EQ(ToList(RunLengthEncode(std::string("aAb"), ignoringCase)), (Runs{{'a', 2}, {'b', 1}}));
  EXPECT_EQ(ToList(RunLengthDecode(Runs{{'x', 2}, {'y', 0}, {'z', 1}})), ToList(std::string("xxz")));

  // A count of zero yields nothing, but a negative one throws, and not before the walk gets there:
  // both x have been delivered by then.
  std::string decoded;
  EXPECT_THROW(for (char c : RunLengthDecode(Runs{{'x', 2}, {'y', -1}})) decoded += c, std::out_of_range);
  EXPECT_EQ(decoded, "xx");
}

TEST(LazySequences, CutIntoChunksThatShareOneWalk) {
  const std::vector<int> numbers{1, 2, 3, 4, 5, 6, 7};
  std::vector<std::vector<int>> whole;
  for (const Sequence<int>& chunk : Chunks(numbers, 3)) whole.push_back(ToList(chunk));
  EXPECT_EQ(whole, (std::vector<std::vector<int>>{{1, 2, 3}, {4, 5, 6}, {7}}));

  // Reading one element of a chunk doesn't shift the next one: the two elements left unread are
  // skipped, so the firsts are 1, 4 and 7 and not 1, 2 and 3.
  std::vector<int> firsts;
  for (const Sequence<int>& chunk : Chunks(numbers, 3)) firsts.push_back(*chunk.begin());
  EXPECT_EQ(firsts, (std::vector{1, 4, 7}));

  // The chunks draw on the walk that made them. Once it has gone past, a chunk that was kept has
  // nothing left to give.
  const std::vector<Sequence<int>> readTooLate = ToList(Chunks(numbers, 3));
  EXPECT_TRUE(ToList(readTooLate.front()).empty());

  // The size is checked when the walk begins, not when Chunks is called.
  const auto impossible = Chunks(numbers, 0);
  EXPECT_THROW(impossible.begin(), std::invalid_argument);
}

TEST(LazySequences, ShuffleAnewWithEachWalk) {
  const std::vector<int> numbers{1, 2, 3, 4, 5, 6, 7, 8, 9};
  GameRandom random(3), twin(3);
  const auto someOf = Shuffled(numbers, random, 5);
  const std::vector<int> first = ToList(someOf);
  // The five come from the first five numbers; a part limits which elements are mixed, it isn't a
  // sample of all nine.
  EXPECT_TRUE(std::is_permutation(first.begin(), first.end(), numbers.begin(), numbers.begin() + 5));
  EXPECT_NE(ToList(someOf), first);
  EXPECT_EQ(ToList(Shuffled(numbers, random, -1)).size(), 9u);

  // The twin catches up with the three walks so far: two of five elements and one of all nine,
  // which is what -1 asks for.
  for (int i = 0; i < 5 + 5 + 9; ++i) twin.Next();
  EXPECT_EQ(*someOf.begin(), numbers[static_cast<size_t>(twin.Next(0, 5))]) << "one number for each element, no more";
  EXPECT_EQ(random.Next(), twin.Next());
}

// The apostrophe tells a clone from its original.
struct Sheep {
  std::string name;
  std::shared_ptr<Sheep> Clone() const { return std::make_shared<Sheep>(name + "'"); }
};

TEST(LazySequences, CloneWhatIsThere) {
  const std::vector<std::shared_ptr<Sheep>> flock{std::make_shared<Sheep>("Dolly"), nullptr};
  const auto clones = ToList(Clone(flock));
  EXPECT_EQ(clones[0]->name, "Dolly'");
  EXPECT_EQ(clones[1], nullptr);
}

}  // namespace
}  // namespace Game::MoreSequences
