// What the touch controls (mobilecontrols.lua) need of the machine.
#include "engine/media.hpp"
#include "platform/system.hpp"

class MobileControls : public script::Instance {
 public:
  METHOD(isPhone) bool isPhone_() {
    const std::string system = platform::system::name();
    // The comparison is exact, so any other name, such as "Windows", makes this false.
    return system == "Android" || system == "iOS";
  }
  METHOD(readImage) Texture* readImage_(std::string name) {
    // `name` comes without folder and ending: "a" reads src/engine/mobilecontrols/a.png.
    Texture* image = readTexture("src/engine/mobilecontrols/" + name + ".png");
    // Keeps the edges of pixels sharp where the picture is drawn larger.
    image->setFilter("nearest");
    return image;
  }
};

SCRIPT_CLASS(MobileControls) {
  METHODS(MobileControls, isPhone, readImage)
  script::runEmbedded("src/engine/mobilecontrols/mobilecontrols.lua");
}
