// The clinic of an earlier hero hall, where the heroes of the party are cured.
#pragma once

#include "legacy/screens/clinic/patient_card.h"
#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct Clinic {
    static constexpr std::string_view kPage = "clinic";
    static constexpr PageKind kKind = PageKind::Overlay;
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class ClinicPage : public Page {
public:
    explicit ClinicPage(Game& game);

    void create() override;

private:
    void addHeader();
    void addMenu();
    void buildCards();
    void askToCure(Id unit_idx, CureType type);

    ClinicArt art_{game_};
    Cures cures_;
    Canvas cards_;
};

}  // namespace brimhold::legacy
