// The popup that shows what a draw brought. OK and the back key close it.
#pragma once

#include "shell/toolkit/canvas.h"
#include "shop/api.h"

namespace brimhold::shop {

void showPrizes(const Canvas& parent, std::span<const Prize> prizes, Action onClose);

}  // namespace brimhold::shop
