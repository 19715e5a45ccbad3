#include "legacy/pages.h"

#include "legacy/effects/effect_test_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::legacy {

void registerPages(PageTable& table) {
    table.add<EffectTestPage>(route::EffectTest{});
}

}  // namespace brimhold::legacy
