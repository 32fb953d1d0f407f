#pragma once

#include <string>

#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/lists/XDPickerItem.h"
#include "XDCommon/texts/XDText.h"
#include "data/sync/ServerLink.h"
#include "model/people/XLogicRelation.h"

class XDCWidgetBoxArcherStats;
class XDisplayActionTray;
class XDisplayUserProfileMedia;

namespace social {
struct RelationKind;
}

// The card of a friend, a coach, or one of a coach's archers. It shows the state of the relation, answers
// requests, and opens all that the two can do together.
class XDPickerItemRelation final : public XDPickerItem {
public:
    struct Relation {
        Required<Ptr<XLogicRelation>> relation;
        Required<Uuid> user;  // whose list holds the card
        int unreadMessages = 0;
    };
    XDPickerItemRelation(const Relation&, double width);

    const Uuid uuid;  // of the relation
    const Uuid otherUUID;

    void setUnreadMessages(int);

private:
    std::string preTitle() const override;
    void render() override;
    void updateValues() override;
    void derender() override;
    void _assertionsForSelected() override;
    void _deassertionsForSelected() override;

    void addPortrait();
    void addBadges(const XLogicRelation&);
    void showStatistics(bool);
    void showAnswers(bool);
    void addRetry(const XLogicRelation&);
    void addTray();
    void updateMostRecentActionButton();

    Ptr<XLogicRelation> fetchRelation() const;  // nullptr: deleted
    Ptr<XLogicUser> fetchOther() const;
    void request(bool (&send)(const Uuid&, Replies));

    void gotoOverview();

    // The actions of the tray.
    void handleGoToScoring();
    void openAnalysis();
    void openGallery();
    void handleComment();
    void handleJournalArcher();
    void handleMessages();
    void handleEmail();
    void handlePhone();
    void handleDeleteRelation();
    struct Action;
    static const Action actions[];
    void run(const Action&);

    const social::RelationKind& kind_;
    const Uuid user_;
    const std::int64_t listOpened_;
    int unreadMessages_;
    bool isConnected_ = false;  // as last shown

    Ptr<XDisplayUserProfileMedia> portrait_;
    std::optional<Uuid> portraitUUID_;
    Ptr<XDTapIcon> connection_;
    Ptr<XDText> name_, status_;
    Ptr<XD> answers_;
    ui::NodeRef unreadBadge_;
    Ptr<ui::Text> unreadCount_;
    Ptr<XDCWidgetBoxArcherStats> statistics_;
    Ptr<Component> badges_;
    Ptr<XDisplayActionTray> tray_;
    ui::NodeRef mostRecentActionButton_;
    struct Standing {
        XEnumRelationStatus status;
        Uuid requester;
        bool operator==(const Standing&) const = default;
    };
    std::optional<Standing> controlsFor_;  // what the controls of the selected card were made for
};
