// How battle texts call items and spells: the letters a to z in capitals, all other characters as they are.
#pragma once

#include <string>

inline std::string capitals(std::string text) {
  for (char& letter : text)
    if (letter >= 'a' && letter <= 'z') letter = char(letter - 'a' + 'A');
  return text;
}

// The reverse: how names of animations and ids are made of names in capitals.
inline std::string smallLetters(std::string text) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
  return text;
}
