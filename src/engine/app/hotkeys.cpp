// What the keys of hotkeys.lua need of the machine.
#include <fmt/format.h>

#include <ctime>

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "platform/files.hpp"
#include "platform/graphics.hpp"
#include "platform/system.hpp"

void Vantora::openDocumentation_() {
  if ((*DOCUMENTATION_PAGE).empty()) return warn("This build names no page for its documentation (DOCUMENTATION_PAGE)");
  platform::system::openAddress(DOCUMENTATION_PAGE);
}

void Vantora::takeScreenshot_() {
  screenshot_ = fmt::format("screenshots/{}-{:.14g}.png", std::time(nullptr), *RUNTIME);
  platform::system::vibrate(0.1);
  Assets->playSound("camera_flash");
  SCREENSHOT_DISPLAY = 0, TAKING_SCREENSHOT = true;
}

// A white frame that narrows after a screenshot. The picture itself is without it.
void Vantora::drawScreenshotFlash() {
  const double thickness = TAKING_SCREENSHOT ? 0 : 20 * (1 - SCREENSHOT_DISPLAY);
  TAKING_SCREENSHOT = false;
  if (thickness <= 0) return;
  platform::Graphics& graphics = platform::Graphics::current();
  const double scale = getGameScale(), width = graphics.width() / scale, height = graphics.height() / scale;
  graphics.setColor({});
  for (const platform::Rect& side : {platform::Rect{0, 0, thickness, height},
                                     {width - thickness, 0, thickness, height},
                                     {0, 0, width, thickness},
                                     {0, height - thickness, width, thickness}})
    graphics.rectangle(platform::Shape::fill, side);
}

void Vantora::keepScreenshot() {
  if (screenshot_.empty()) return;
  platform::files::createFolder("screenshots");
  platform::files::write(std::exchange(screenshot_, {}), platform::Graphics::current().read().png());
}
