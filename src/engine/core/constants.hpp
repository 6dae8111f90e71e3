// The engine's constants. A mod may change them; leaving it brings every one back.
#pragma once

#include "utils/colors.hpp"

inline script::Global<double> SCREEN_WIDTH{"SCREEN_WIDTH", 640};
inline script::Global<double> SCREEN_HEIGHT{"SCREEN_HEIGHT", 480};

inline script::Global<double> BORDER_WIDTH{"BORDER_WIDTH", 1920};
inline script::Global<double> BORDER_HEIGHT{"BORDER_HEIGHT", 1080};
inline script::Global<double> BORDER_SCALE{"BORDER_SCALE", 0.5};
inline script::Global<double> BORDER_ALPHA{"BORDER_ALPHA", 0};
inline script::Global<std::string> BORDER_FADING{"BORDER_FADING", "OUT"};
inline script::Global<double> BORDER_FADE_TIME{"BORDER_FADE_TIME", 0.5};
inline script::Global<bool> BORDER_TRANSITIONING{"BORDER_TRANSITIONING", false};

inline script::Global<bool> USING_CONSOLE{"USING_CONSOLE", false};
inline script::Global<double> KEY_REPEAT_DELAY{"KEY_REPEAT_DELAY", 0.4};
inline script::Global<double> KEY_REPEAT_INTERVAL{"KEY_REPEAT_INTERVAL", 0.075};

inline script::Global<double> TILE_WIDTH{"TILE_WIDTH", 40};
inline script::Global<double> TILE_HEIGHT{"TILE_HEIGHT", 40};
inline script::Global<double> FOLLOW_DELAY{"FOLLOW_DELAY", 0.4};
inline script::Global<double> MUSIC_VOLUME{"MUSIC_VOLUME", 0.7};

// Sets all of them, and the tables of constants.lua, to what they are without a mod.
void resetConstants();

// A layer by its table and name: layer("BATTLE_LAYERS", "ui").
double layer(const char* table, const char* name);

// Colours by name, as a mod may have changed them: palette("world_text") of PALETTE, namedColor("yellow") of COLORS.
Color palette(const char* name);
Color namedColor(const char* name);
