// Whether this is the build with the address and undefined-behaviour sanitizers.
#pragma once

namespace platform {

#ifdef __SANITIZE_ADDRESS__
inline constexpr bool sanitized = true;
#else
inline constexpr bool sanitized = false;
#endif

}  // namespace platform
