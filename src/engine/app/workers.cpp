// Requests to the loader thread and to the web, and what comes back: taken at the start of a tick, never waited for.
#include "engine/app/overlay.hpp"
#include "engine/assets/assets.hpp"
#include "engine/assets/loader.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/mods/mods.hpp"
#include "platform/https.hpp"
#include "platform/thread.hpp"
#include "script/json.hpp"

using platform::Plain;
using script::Any;

namespace {

// The loader and the web use the same bookkeeping: the next key to give out, the number of answers
// still to come, and the callbacks by key.
Any emptyRecord() {
  const Any record = Any::table();
  record.set("next_key", 0);
  record.set("waiting", 0);
  record.set("end_funcs", Any::table());
  return record;
}

// Counts a request and keeps its callback. Gives the key that the answer will carry.
int64_t expectAnswer(const Any& record, const Any& after) {
  // Keys start at 0 and rise by one for each request. A request without a callback still takes a
  // key and counts as waiting, because its answer comes all the same.
  const int64_t key = record.get<int64_t>("next_key", 0);
  if (after) record["end_funcs"].set(key, after);
  record.set("next_key", key + 1);
  record.set("waiting", record.get<int64_t>("waiting", 0) + 1);
  return key;
}

// The callback of a request, which is then forgotten.
Any takeCallback(const Any& record, int64_t key) {
  const Any callbacks = record["end_funcs"];
  const Any callback = callbacks[key];
  // Removing it ensures that the callback runs once at most, and that the table doesn't keep it
  // alive.
  callbacks.set(key, nullptr);
  return callback;
}

// Gives the number still to come. At 0 the loader's overlay can go.
int64_t countAnswer(const Any& record) {
  const int64_t waiting = record.get<int64_t>("waiting", 0) - 1;
  record.set("waiting", waiting);
  return waiting;
}

// Decoded contents get a script object around them: pixels become PictureData, and anything else
// becomes FileData, for its user to unpack by type. Plain values become ordinary script values.
Any toScript(const Plain& value) {
  if (const Plain::Decoded* decoded = value.as<Plain::Decoded>()) {
    using Picture = std::shared_ptr<const platform::Pixels>;
    // Given a pointer, any_cast answers null for another type instead of throwing, so this works
    // as a test.
    if (const Picture* picture = std::any_cast<Picture>(decoded)) return wrap<PictureData>(*picture);
    return wrap<FileData>(*decoded);
  }
  script::pushPlain(script::L, value);
  return Any::pop();
}

Any assetsOf(const Plain& collections) {
  const Any assets = Any::table();
  for (const auto& [name, entries] : collections.record()) {
    const Any collection = Any::table();
    for (const auto& [id, value] : entries.record()) {
      if (name != "frame_ids") {
        collection.set(id, toScript(value));
        continue;
      }
      const Any frames = Any::table();
      // Record names are text, but frames are counted by number, and Lua keeps "3" and 3 apart as
      // keys. So "3" is turned into 3 here; a name that doesn't start with a number makes stoi
      // throw.
      for (const auto& [number, sprite] : value.record()) frames.set(std::stoi(number), sprite.text());
      collection.set(id, frames);
    }
    assets.set(name, collection);
  }
  return assets;
}

Any modOf(const Plain& record) {
  const Any mod = toScript(record);
  for (const char* list : {"preview_data", "icon_data"}) {
    const Plain::List& pictures = record[list].list();
    // The pictures are set one by one so that each becomes PictureData. Script lists count from 1,
    // hence i + 1.
    for (size_t i = 0; i < pictures.size(); ++i) mod[list].set(i + 1, toScript(pictures[i]));
  }
  for (const char* picture : {"window_icon_data", "logo_data"}) mod.set(picture, toScript(record[picture]));
  return mod;
}

Any modsOf(const Plain& records) {
  const Any mods = Any::table();
  for (const auto& [id, record] : records.record()) mods.set(id, modOf(record));
  return mods;
}

// The worker that asks the web, one request after the other.
void serveWeb(std::stop_token stop) {
  // This runs on its own thread and handles Plain values only. Script values are made from the
  // answers later, in takeWebAnswer().
  platform::Channel& requests = platform::channel("https_in");
  // The wait ends without a message when a stop is requested, and that ends the loop and the
  // thread.
  while (const std::optional<Plain> message = requests.demand(stop)) {
    if (message->text() == "stop") return;
    platform::https::Request request{(*message)["url"].text(), (*message)["method"].text("get")};
    for (const auto& [name, value] : (*message)["headers"].record()) request.headers[name] = value.text();
    if (const std::string* data = (*message)["data"].as<std::string>()) request.data = *data;
    const platform::https::Answer answer = platform::https::request(request, stop);
    Plain::Record headers;
    for (const auto& [name, value] : answer.headers) headers.emplace_back(name, value);
    Plain reply;
    // The key goes back unchanged, as it is the only link between this answer and its callback.
    reply.set("key", (*message)["key"].whole()).set("response", answer.status).set("body", answer.body);
    platform::channel("https_out").push(std::move(reply.set("headers", std::move(headers))));
  }
}

}  // namespace

// Only the records are made here. The threads start with the first request, in startLoader() and
// fetch().
void Vantora::openWorkers() {
  const Any self = Any::of(this), loader = emptyRecord();
  loader.set("message", "");
  self.set("Loader", loader);
  self.set("HTTPS", emptyRecord());
  self.set("Mods", Mods);
  self.set("Overlay", Overlay);
  HTTPS_AVAILABLE = platform::https::available();
  clearAssets();
}

// This asks the threads to end but doesn't wait for them here.
void Vantora::closeWorkers() {
  if (loader_) platform::channel("load_in").push("stop");
  if (web_) platform::channel("https_in").push("stop");
}

// --- the loader thread

void Vantora::startLoader() {
  if (loader_ && loader_->running()) return;
  // It ended with an error: nobody will answer what it was asked.
  platform::channel("load_in").clear();
  platform::channel("load_out").clear();
  const Any record = field("Loader");
  // The lost answers must not be waited for. "next_key" isn't reset: after forgetRequests() has
  // set "first_wanted" to 5, new requests counted from 0 would have their answers dropped.
  record.set("waiting", 0);
  record.set("end_funcs", Any::table());
  loader_ = std::make_unique<platform::Worker>(runLoader);
}

void Vantora::loadAssets_(std::string dir, std::string loader, Any paths, Any after) {
  // This has to come before expectAnswer(): when it starts a new thread it empties the channels
  // and the record, and would wipe out a request already entered.
  startLoader();
  const Any record = field("Loader");
  record.set("message", "");
  Overlay->setLoading(true);
  Plain request;
  request.set("key", expectAnswer(record, after)).set("dir", dir).set("loader", loader);
  Plain::List wanted;
  for (const std::string& path : paths.as(std::vector<std::string>())) wanted.push_back(path);
  // One path may be given as plain text instead of a list. With no path at all, the list holds one
  // empty text.
  if (!paths.isTable()) wanted.push_back(paths.as<std::string>(""));
  request.set("paths", std::move(wanted));
  // Sent ahead of the request, so that it is in the queue first.
  if (setting("verboseLoader")) platform::channel("load_in").push("verbose");
  platform::channel("load_in").push(std::move(request));
}

// What was asked for until now is no longer wanted: its answers change nothing.
void Vantora::forgetRequests_() {
  const Any record = field("Loader");
  // "waiting" stays as it is, because the old answers still arrive and must be counted. With
  // "next_key" at 4, answers 0 to 3 are counted and dropped, and 4 is the first to be used.
  record.set("first_wanted", record["next_key"]);
  record.set("end_funcs", Any::table());
  // The web has no such limit: an old answer simply finds no callback.
  field("HTTPS").set("end_funcs", Any::table());
  MOD_LOADING = false;
}

void Vantora::clearAssets_(bool include_mods) {
  Assets->clear();
  if (include_mods) Mods->clear();
}

void Vantora::takeLoaderAnswers() {
  const Any record = field("Loader");
  // Takes every message that is there, so several loads may finish in one tick. The count is read
  // anew each round, since a callback may ask for more.
  while (record.get<int64_t>("waiting", 0) > 0) {
    const std::optional<Plain> message = platform::channel("load_out").pop();
    if (!message) return;
    // A progress report, not an answer: it carries the path being loaded and leaves the count
    // alone.
    if ((*message)["status"].text() == "loading") {
      record.set("message", (*message)["path"].text());
      continue;
    }
    record.set("message", "");
    // Counted before the test for unwanted answers, or forgotten requests would keep the overlay
    // on screen.
    if (countAnswer(record) == 0) Overlay->setLoading(false);
    const int64_t key = (*message)["key"].whole();
    if (key < record.get<int64_t>("first_wanted", 0)) continue;
    const Plain& data = (*message)["data"];
    for (const Plain& problem : data["problems"].list()) warn(problem.text());
    // Assets first, mods next and the callback last, so that the callback finds everything it
    // waited for in place.
    Assets->loadData(assetsOf(data["assets"]));
    Mods->loadData(modsOf(data["mods"]), toScript(data["failed_mods"]));
    if (const Any after = takeCallback(record, key)) after.call();
  }
}

// --- the web

bool Vantora::fetch_(std::string url, Any options) {
  // The result says only whether the request was sent. Whether it succeeded shows in the status
  // that the callback gets.
  if (!HTTPS_AVAILABLE) return false;
  // The thread starts with the first request, and again if it has ended since.
  if (!web_ || !web_->running()) web_ = std::make_unique<platform::Worker>(serveWeb);
  if (!options) options = Any::table();
  const Any headers = options["headers"] ? options["headers"] : Any::table();
  if (!headers["User-Agent"])
    headers.set("User-Agent", "Vantora/" + Any::global("tostring").call<std::string>(field("Version")));
  Plain::Record sent;
  headers.each([&](const Any& name, const Any& value) {
    sent.emplace_back(name.as<std::string>(""), value.as<std::string>(""));
  });
  Plain request;
  request.set("url", url).set("key", expectAnswer(field("HTTPS"), options["callback"]));
  request.set("method", options.get<std::string>("method", "get")).set("headers", std::move(sent));
  // Only a request that has a body gets the field, as serveWeb() tells the two apart by its
  // presence.
  if (const auto data = options["data"].as<std::string>()) request.set("data", *data);
  platform::channel("https_in").push(std::move(request));
  return true;
}

// One a tick, so that many callbacks don't make one long tick.
void Vantora::takeWebAnswer() {
  const Any record = field("HTTPS");
  if (record.get<int64_t>("waiting", 0) == 0) return;
  const std::optional<Plain> message = platform::channel("https_out").pop();
  if (!message) return;
  // Counted before the callback runs, so that an error in it can't leave the count too high.
  countAnswer(record);
  const Plain& answer = *message;
  if (const Any callback = takeCallback(record, answer["key"].whole()))
    callback.call(answer["response"].whole(), answer["body"].text(), toScript(answer["headers"]));
}
