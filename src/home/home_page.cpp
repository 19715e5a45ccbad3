/*
 * Lays the background on creation; entering shows the top bar and ensures the main music.
 */
#include "home/home_page.h"

#include "shell/sound/sound.h"
#include "shell/top_bar/top_bar.h"

namespace brimhold::home {

void HomePage::create() {
    canvas().background("images/layer/login_bg.jpg");
}

void HomePage::enter() {
    game_.topBar.topView(true);
    game_.sound.ensureMusic(Bgm::Main);
}

}  // namespace brimhold::home
