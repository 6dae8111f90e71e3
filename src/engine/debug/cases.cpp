// What the case runner needs of the machine.
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/input/input.hpp"
#include "platform/clock.hpp"
#include "platform/events.hpp"
#include "platform/files.hpp"
#include "platform/memory.hpp"
#include "platform/sanitizers.hpp"
#include "script/script.hpp"

class Cases : public script::Instance {
  SCRIPT_MEMBERS(Cases)

 public:
  static constexpr bool service = true;

  // An event by its handler's name, with the fields that it has (platform/events.hpp).
  METHOD(happen) void happen_(std::string name, script::Any fields) {
    using platform::Event;
    Event event{.kind = Event::quit};
    while (platform::events::name(event.kind) != name && event.kind < Event::threadError)
      event.kind = Event::Kind(event.kind + 1);
    event.text = fields.get<std::string>("text", "");
    event.button = fields.get<int>("button", 0);
    event.presses = fields.get<int>("presses", 0);
    event.device = fields.get<int64_t>("device", 0);
    event.x = fields.get<double>("x", 0);
    event.y = fields.get<double>("y", 0);
    event.dx = fields.get<double>("dx", 0);
    event.dy = fields.get<double>("dy", 0);
    event.value = fields.get<double>("value", 0);
    event.on = fields.get<bool>("on", false);
    platform::events::push(event);
  }
  METHOD(letGo) void letGo_() {  // of every key and button
    platform::events::forget();
    Input->forgetHeld();
  }
  METHOD(setBlind) void setBlind_(bool blind) { renderer().setBlind(blind); }
  METHOD(writePicture) void writePicture_(Canvas& canvas, std::string path) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    if (!(std::ofstream(path, std::ios::binary) << canvas.canvas()->read().png())) script::fail("can't write " + path);
  }
  METHOD(countObjects) int countObjects_() {  // those that something still holds
    script::collectAll();
    return script::alive();
  }
  METHOD(isSanitized) bool isSanitized_() { return platform::sanitized; }
  // Of the process, without what is free and only kept. Unknown under the sanitizers, which hold freed memory back.
  METHOD(residentKilobytes) std::optional<int64_t> residentKilobytes_() {
    if (platform::sanitized) return {};
    platform::memory::giveBack();
    int64_t pages = 0, resident_pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident_pages;
    return resident_pages * sysconf(_SC_PAGESIZE) / 1024;
  }
  METHOD(textureKilobytes) int64_t textureKilobytes_() { return platform::memory::textureBytes() >> 10; }
  METHOD(realSeconds) double realSeconds_() { return platform::clock::real(); }
  METHOD(dropState) void dropState_() { Vantora->dropState(); }
  // A file of the player's folder; without contents, it is removed.
  METHOD(putFile) void putFile_(std::string path, std::optional<std::string> bytes = {}) {
    if (bytes)
      platform::files::write(path, *bytes);
    else
      platform::files::remove(path);
  }
  METHOD(eraseSaves) void eraseSaves_() {
    for (const std::string& folder : platform::files::list("saves"))
      for (const std::string& file : platform::files::list("saves/" + folder))
        if (file.starts_with("file_")) erase("saves/" + folder + "/" + file);
  }
  METHOD(lines) std::vector<std::string> lines_() { return saidLines(); }
  METHOD(forget) void forget_() { forgetLines(); }

 private:
  static void erase(const std::string& path) {  // a case may have put a folder in a file's way
    for (const std::string& inner : platform::files::list(path)) erase(path + "/" + inner);
    platform::files::remove(path);
  }
};
SCRIPT_CLASS(Cases) {}
