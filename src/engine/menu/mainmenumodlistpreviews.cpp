// How mods present themselves while they are selected: their scripts, their layers and their music.
#include "engine/assets/music.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/menu/mainmenumodlist.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/objects/modbutton.hpp"

using namespace mainmenu;

namespace {

constexpr double preview_fade_time = 0.5;  // seconds, of pictures and music alike
// A preview whose full volume is 0.8 counts as silent at 0.08 and below.
constexpr double faint_share = 0.1;        // of a preview's volume: below it, the next music may begin

// Takes one tick's step towards 1 or 0. A tick of 0.05 seconds moves the fade by 0.1, so a whole
// fade lasts preview_fade_time.
double fadedTowards(double fade, bool shown) { return utils::approach(fade, shown ? 1 : 0, DT / preview_fade_time); }

}  // namespace

// --- setting them up

void MainMenuModList::startPreviewScript(const ModRecord& mod, ModButton& button) {
  const std::optional<PreviewScript> preview = PreviewScript::run(mod);
  // A script is kept only once its "init" has succeeded. The drawing hooks look it up in
  // `scripts`, so one that failed here is not asked to draw.
  if (!preview || !preview->tell(mod, "init", mod, button)) return;
  scripts.set(mod.id(), preview);
  button.preview_script = preview;
}

void MainMenuModList::openPreviewMusic(const ModRecord& mod) {
  const ModRecord::Text path = mod.previewMusicPath();
  if (!path) return;
  MusicHandler* handler = newMusic();
  // The file is played at once to learn whether it can be. On failure the handler is removed here,
  // since no map holds it yet through which removePreviewMusic could find it.
  if (const auto problem = problemOf([&] { handler->playFile(path, 0, 1); })) {
    warn("The preview music of " + mod.shownName() + " can't be played: " + *problem);
    return handler->remove();
  }
  const ModRecord::MusicOptions options = mod.previewMusicOptions();
  handler->setLooping(options.loop());
  // That was only the trial. The music now waits until fadeInPreview or showTargetPreview starts
  // it.
  handler->stop();
  music.set(mod.id(), handler);
  // Both maps get the same ids: previewVolumeOf takes the options of any id in `music` without
  // checking.
  music_options.set(mod.id(), options);
}

void MainMenuModList::removePreviewMusic() {
  for (const std::string& id : music.keys()) music[id]->remove();
  music.clear();
  music_options.clear();
}

// It is there from the first frame on, and its music is the menu's.
void MainMenuModList::showTargetPreview(const std::string& id) {
  fades.set(id, 1);
  if (hidesBackground(id)) menu->background_fade = 0;
  MusicHandler* handler = music[id];
  if (!handler) return;
  menu->music->remove();
  // From now on menu->music and music[id] are one handler. updatePreviewMusic would fade it
  // against itself, and the menu skips that call while TARGET_MOD is set.
  menu->music = handler;
  handler->setVolume(previewVolumeOf(id));
  handler->play();
}

// --- pictures

bool MainMenuModList::hidesBackground(const std::string& id) {
  const std::optional<PreviewScript> preview = scripts[id];
  return preview && preview->hidesBackground();
}

void MainMenuModList::updatePreviewFades() {
  const ModRecord selected = menu->selected_mod ? *menu->selected_mod : ModRecord();
  const std::string selected_id = selected.id();
  const bool has_preview = selected.hasPreviewPictures() || scripts[selected_id];
  menu->background_fade = fadedTowards(menu->background_fade, !hidesBackground(selected_id));
  // Each known id takes its step, not just the selected one, so the last preview fades out while
  // the next fades in.
  for (const std::string& id : fades.keys())
    fades.set(id, fadedTowards(fades[id].value_or(0), has_preview && id == selected_id));
}

void MainMenuModList::drawWithScript(const ModRecord& mod, const char* hook) {
  const std::optional<PreviewScript> preview = scripts[mod.id()];
  if (!preview) return;
  const SavedTransform saved;
  Draw->setColor(white);
  // A script that fails in a hook is dropped, so it is not run again in the next frame.
  if (!preview->tell(mod, hook)) scripts.erase(mod.id());
}

// A mod's layer covers what the scripts of the mods before it drew.
void MainMenuModList::drawPreviews() {
  for (const ModRecord& mod : mods) {
    if (mod.hasPreviewPictures()) fillScreen(black.withAlpha(fades[mod.id()].value_or(0)));
    // The script is told whether or not its mod is selected.
    drawWithScript(mod, "draw");
  }
}

void MainMenuModList::drawPreviewOverlays() {
  for (const ModRecord& mod : mods) drawWithScript(mod, "drawOverlay");
}

// --- music. One fades out before the next comes in; the menu's own plays on in silence.

double MainMenuModList::previewVolumeOf(const std::string& id) { return music_options[id].value().volume(); }

bool MainMenuModList::isPreviewHeard() {
  return std::ranges::any_of(music.keys(), [this](const std::string& id) {
    return music[id]->started && music[id]->volume > faint_share * previewVolumeOf(id);
  });
}

void MainMenuModList::updatePreviewMusic() {
  MusicHandler& own = *menu->music;
  const std::optional<std::string> selected = menu->selected_mod ? menu->selected_mod->id() : ModRecord::Text();
  if (selected && music[*selected]) {
    // A new preview waits until the menu's music is at 0 and the previous preview is faint.
    fadeInPreview(*selected, own.volume == 0 && !isPreviewHeard());
    if (own.volume > 0) own.fade(0, preview_fade_time);
  } else if (own.volume < 1 && !isPreviewHeard()) {
    own.fade(1, preview_fade_time);
  }
  // Without a selected mod no id is equal to `selected`, so every preview fades out.
  for (const std::string& id : music.keys())
    if (id != selected) fadeOutPreview(id);
}

void MainMenuModList::fadeInPreview(const std::string& id, bool may_start) {
  MusicHandler& preview = *music[id];
  if (!preview.started && may_start) {
    // It starts from silence, and the fade below then brings it up.
    preview.setVolume(0);
    preview.resume();
    // A synced preview joins in where the menu's music is, which is why that plays on at volume 0.
    if (music_options[id].value().sync() && menu->music->source) preview.seek(menu->music->tell());
  }
  if (preview.isPlaying()) preview.fade(previewVolumeOf(id), preview_fade_time);
}

void MainMenuModList::fadeOutPreview(const std::string& id) {
  MusicHandler& preview = *music[id];
  if (!preview.started) return;
  // This is called again each tick: the music fades while it has volume, and at 0 it is paused, if
  // its options ask for that, or stopped.
  if (preview.isPlaying() && preview.volume > 0)
    preview.fade(0, preview_fade_time);
  else if (preview.isPlaying() && music_options[id].value().pause())
    preview.pause();
  else
    preview.stop();
}
