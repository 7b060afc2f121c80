#pragma once

#include <span>
#include <string>

namespace App {

// The numbers among the words of a step. Throws std::invalid_argument for anything else.
double SecondsAt(std::span<const std::string> words, size_t place, double otherwise = 0);  // when there are fewer words
int WholeNumber(const std::string& word);

}  // namespace App
