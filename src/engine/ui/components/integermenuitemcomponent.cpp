/*
 * Writes a range out as a list of numbers and leaves the rest to the list item.
 */
#include "engine/ui/components/integermenuitemcomponent.hpp"

constexpr int most_item_numbers = 100'000;

void IntegerMenuItemComponent::init_(double from, double to, Any first, Function changed, Options options) {
  // The negated test also refuses NaN, which fails every comparison.
  if (!(from <= to && to - from <= most_item_numbers))
    script::fail("a menu item's numbers must go upwards, by " + std::to_string(most_item_numbers) + " at most");
  Array<Any> numbers;
  int start = 1;
  for (int offset = 0; offset <= to - from; ++offset) {
    numbers.add(from + offset);
    // From 5 to 8, a first value of 7 has offset 2 and starts at place 3.
    if (first.isNumber() && first.to<double>() == from + offset) start = offset + 1;
  }
  BASE(ListMenuItemComponent, init)(numbers, start, changed, options);
}

SCRIPT_CLASS(IntegerMenuItemComponent, ListMenuItemComponent) {}
