/*
 * Ties each route of the heroes and pets feature to the page class that shows it, so that other
 * code can open a page by its route alone.
 */
#include "heroes/pages.h"

#include "heroes/hero/evolution/evolution_page.h"
#include "heroes/hero/hall_page.h"
#include "heroes/hero/hire_page.h"
#include "heroes/hero/skill_page.h"
#include "heroes/pet/book/book_page.h"
#include "heroes/pet/dragon_hall_page.h"
#include "heroes/pet/enhance/enhance_page.h"
#include "heroes/pet/fusion/fusion_page.h"
#include "heroes/pet/nest/nest_page.h"
#include "heroes/pet/summon/summon_page.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/heroes.h"

namespace brimhold::heroes {

void registerPages(PageTable& table) {
    table.add<HallPage>(route::HeroTempleSetting2{});
    table.add<HirePage>(route::HeroHire{});
    table.add<SkillPage>(route::SkillUpgrade{});
    table.add<EvolutionPage>(route::HeroEvolution{});

    // Route and class names differ here: PetInven leads to the nest, PetCompose to fusion and
    // PetGacha to summoning. Pairing them wrongly would still compile if both pages accept the
    // route.
    table.add<DragonHallPage>(route::PetPosition{});
    table.add<NestPage>(route::PetInven{});
    table.add<EnhancePage>(route::PetUpgrade{});
    table.add<FusionPage>(route::PetCompose{});
    table.add<BookPage>(route::PetBook{});
    table.add<SummonPage>(route::PetGacha{});
}

}  // namespace brimhold::heroes
