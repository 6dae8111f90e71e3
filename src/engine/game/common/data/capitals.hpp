// How battle texts call items and spells: the letters a to z in capitals, all other characters as they are.
#pragma once

#include <string>

inline std::string capitals(std::string text) {
  for (char& letter : text)
    if (letter >= 'a' && letter <= 'z') letter = char(letter - 'a' + 'A');
  return text;
}
