// The popups that show what one draw, or ten, brought. OK and the back key close them.
#pragma once

#include "shell/toolkit/canvas.h"
#include "shop/api.h"

namespace brimhold::shop {

void showPrize(const Canvas& parent, const Prize& prize, Action onClose);
void showPrizes(const Canvas& parent, std::span<const Prize> prizes, Action onClose);

}  // namespace brimhold::shop
