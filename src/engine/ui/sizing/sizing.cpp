/*
 * Builds the size from getWidth and getHeight, so subclasses need replace only those.
 */
#include "engine/ui/sizing/sizing.hpp"

Object::Pair Sizing::getSize_() { return {getWidth(), getHeight()}; }
std::vector<Object*> Sizing::getComponents_() { return parent->getComponents(); }

SCRIPT_CLASS(Sizing) {}
