// The run-time values that every part of the engine and every script reads and writes directly.
#pragma once

#include "script/script.hpp"

// Time. A tick's length counts in game seconds, DTMULT in frames of 1/30 s.
inline script::Global<double> FRAMERATE{"FRAMERATE", 30};  // ticks a second; 0: as many as there are
inline script::Global<double> BASE_DT{"BASE_DT", 1.0 / 30};
inline script::Global<double> DT{"DT", 1.0 / 30};
inline script::Global<double> DTMULT{"DTMULT", 1};
inline script::Global<double> RUNTIME{"RUNTIME", 0};
inline script::Global<double> FPS{"FPS", 0};
inline script::Global<double> FPS_COUNTER{"FPS_COUNTER", 0};
inline script::Global<double> FPS_TIMER{"FPS_TIMER", 0};

inline script::Global<bool> FAST_FORWARD{"FAST_FORWARD", false};
inline script::Global<double> FAST_FORWARD_SPEED{"FAST_FORWARD_SPEED", 5};
inline script::Global<double> CURRENT_SPEED_MULT{"CURRENT_SPEED_MULT", 1};

// The scales of everything around the object that is being drawn.
inline script::Global<double> CURRENT_SCALE_X{"CURRENT_SCALE_X", 1};
inline script::Global<double> CURRENT_SCALE_Y{"CURRENT_SCALE_Y", 1};

inline script::Global<bool> MOD_LOADING{"MOD_LOADING", false};
inline script::Global<bool> REGISTRY_LOADED{"REGISTRY_LOADED", false};
inline script::Global<bool> HOTSWAPPING{"HOTSWAPPING", false};
inline script::Global<bool> DEBUG_RENDER{"DEBUG_RENDER", false};
inline script::Global<bool> NOCLIP{"NOCLIP", false};
inline script::Global<bool> OVERLAY_OPEN{"OVERLAY_OPEN", false};  // a developer's window holds the keys
inline script::Global<bool> MOUSE_VISIBLE{"MOUSE_VISIBLE", false};

// A screenshot's white frame, from 0 (just taken) to 1 (gone).
inline script::Global<double> SCREENSHOT_DISPLAY{"SCREENSHOT_DISPLAY", 1};
inline script::Global<bool> TAKING_SCREENSHOT{"TAKING_SCREENSHOT", false};

inline script::Global<bool> HTTPS_AVAILABLE{"HTTPS_AVAILABLE", false};
inline script::Global<bool> DISCORD_RPC_AVAILABLE{"DISCORD_RPC_AVAILABLE", false};
inline script::Global<std::string> DOCUMENTATION_PAGE{"DOCUMENTATION_PAGE", ""};  // what F3 opens
inline script::Global<std::string> DISCORD_RPC_ID{"DISCORD_RPC_ID", ""};          // an installation's own setting

// The build customisation: the one mod that a program is made for.
inline script::Global<std::optional<std::string>> TARGET_MOD{"TARGET_MOD", {}};
inline script::Global<bool> AUTO_MOD_START{"AUTO_MOD_START", false};

// ACTIVE_LIB, COROUTINE_TRACEBACK, MOUSE_SPRITE and DISCORD_RPC_PRESENCE are plain globals of the scripts.
