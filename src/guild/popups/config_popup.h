// The master's settings: the two posts, automatic admission, and disbanding the guild.
#pragma once

#include "common/widgets/drop_list.h"
#include "guild/popups/hall_popup.h"

namespace brimhold::guild {

class ConfigPopup : public HallPopup {
public:
    // Each runs when the server has agreed and the guild record has been changed.
    struct Listener {
        Action onAutoJoinChanged;
        Action onMembersChanged;
        Action onHandedOver;
        Action onGuildRemoved;
    };

    ConfigPopup(Game& game, Listener listener);

private:
    Handle<DropBox> addPostBox(GuildGrade post, float x, TextId label, std::string boxName);
    void addAdmission();
    void addDisbanding();
    void addNotes();
    void showState();
    std::vector<GuildMember> membersOf(GuildGrade grade) const;

    void toggleList(GuildGrade post);
    void closeList();
    // The list stays open under the question, and closes when that is cancelled.
    void confirmChoice(const Words& question, Action ok);
    void handOver(const GuildMember& heir);
    void appoint(const GuildMember& member);
    void vacate();
    void setSubMaster(Id user_index);
    void switchAdmission();
    void disband();

    Listener listener_;
    Handle<DropBox> masterBox_;
    Handle<DropBox> subMasterBox_;
    Handle<Image> tick_;
    Handle<DropList> list_;
    GuildGrade listedPost_ = GuildGrade::Master;
};

}  // namespace brimhold::guild
