// What the two battles share: the download of the art, the field with its clock, the switches and
// the way out. They report nothing and show no result; the player leaves when they like.
#pragma once

#include "proto/scenes/field.h"
#include "shell/net/art_download.h"
#include "shell/page.h"

namespace brimhold::proto {

// What the two battles read of the stored reply to their start request.
struct StartRecord {
    std::vector<ArtFile> images;
    std::optional<int> chapter;
    std::vector<UnitData> monsters;  // None when no record is stored.
};

class FieldPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

    // Null until the art has come.
    Field* field() const { return field_.get(); }

protected:
    // Bare names of server art.
    struct Backgrounds {
        std::string loading;
        std::string battle;
    };

    virtual Backgrounds backgrounds(const StartRecord& record) const = 0;
    // There is at least one monster. What is drawn into `hud` lies above the switches.
    virtual void setUpSides(Field& field, const StartRecord& record, const Canvas& hud) = 0;
    virtual void afterStep(Step, const Speed&) {}

private:
    void build(const StartRecord& record);
    void addExit(const Canvas& layer);
    void addSwitches(const Canvas& layer);
    void step();
    void leave();
    void goHome();

    std::unique_ptr<Field> field_;
    bool hasMonsters_ = false;
    Speed speed_;
    Millis lastFrameTime_ = 0;
    Handle<Text> timeLabel_;
    Task loop_;
};

}  // namespace brimhold::proto
