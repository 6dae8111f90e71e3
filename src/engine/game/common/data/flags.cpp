/*
 * Reads, writes and counts up named values; a stored false is returned as it is, and adding starts
 * from 0.
 */
#include "engine/game/common/data/flags.hpp"

using script::Any;

Any Flags::getFlag_(Any name, Any otherwise) {
  const Any value = flags.get()[name];
  return value.absent() ? otherwise : value;
}

void Flags::setFlag_(Any name, Any value) { flags.get().set(name, value); }

double Flags::addFlag_(Any name, double amount) {
  const double sum = flags.get().get(name, 0.0) + amount;
  flags.get().set(name, sum);
  return sum;
}
