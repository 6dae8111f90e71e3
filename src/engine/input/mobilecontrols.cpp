// What the touch controls (mobilecontrols.lua) need to know of the machine.
#include "platform/system.hpp"
#include "script/script.hpp"

class MobileControls : public script::Instance {
  SCRIPT_MEMBERS(MobileControls)

 public:
  METHOD(isPhone) bool isPhone_() {
    const std::string system = platform::system::name();
    return system == "Android" || system == "iOS";
  }
};

SCRIPT_CLASS(MobileControls) { script::runEmbedded("src/engine/input/mobilecontrols.lua"); }
