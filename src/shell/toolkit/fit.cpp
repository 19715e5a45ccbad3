/*
 * Works out the size at which a picture, scaled without distortion, is laid over the screen.
 */
#include "shell/toolkit/fit.h"

#include <cmath>

namespace brimhold {

Size bgWH(const Screen& screen) {
    if (screen.smw > kContentSize.width) {
        return {screen.smw, kContentSize.height * screen.smw / kContentSize.width};
    }
    if (screen.smh > kContentSize.height) {
        return {kContentSize.width * screen.smh / kContentSize.height, screen.smh};
    }
    return kContentSize;
}

Size fullFit(const Screen& screen, Size picture) {
    if (picture.width <= 0 || picture.height <= 0) {
        return screen.size();
    }
    // A screen of 1136 by 640 (1.775) is wider in shape than a picture of 960 by 640 (1.5), so the
    // width decides: the height comes to 757.3 and is rounded up to 758.
    if (screen.smw / screen.smh > picture.width / picture.height) {
        return {screen.smw, std::ceil(picture.height * screen.smw / picture.width)};
    }
    return {std::ceil(picture.width * screen.smh / picture.height), screen.smh};
}

}  // namespace brimhold
