/*
 * Turns end-sets, rounds and events into mails and into posts for Facebook and Twitter, and shares
 * single pictures. A Result table holds what is special to each kind of record, and a Network
 * table what is special to each network, so one mail() and one post() serve all combinations. The
 * public functions pair a record with its table. Posts then go through sendFacebookMessage() or
 * sendTwitterMessage(), which use the phone's sharing or, for Facebook outside iOS, the app's own
 * login. The end comes back through PostEnd.
 */
#include "sharing/results/utilsSocial.h"

#include <cerrno>
#include <cstring>

#include "app/Navigation.h"
#include "app/behindIndicator.h"
#include "app/phone.h"
#include "base/Notices.h"
#include "base/log.h"
#include "base/storage/BuildSettings.h"
#include "base/text/utilsString.h"
#include "base/tr.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextBox.h"
#include "model/equipment/quiverMax.h"
#include "model/journal/XLogicMedia.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "platform/sys.h"
#include "reports/exports/XLogicCSV.h"
#include "reports/exports/XLogicToHTML.h"

using namespace XLogicToHTML;
using sharing::PostEnd;

namespace {

using Archer = Ptr<XLogicUser>;
using Record = TotalledRecord;

// What differs between the mails and posts of an end-set, a round and an event.
struct Result {
    // `page` and `csv` are used as they are, so the next mail of the same kind overwrites these
    // files. `face` is only the beginning of a name, which captureFace() completes.
    const char *page, *csv, *face;  // file names, the last without extension
    const char* subject;            // the key of a text
    // Plain function pointers, so the tables can be constexpr; the lambdas below must therefore
    // capture nothing. They take the common base type and cast it back to their own kind.
    std::string (*toTable)(Record&, const Archer&);
    std::string (*toText)(Record&, const Archer&);
    bool (*capture)(const Record&, double pixelDiameter, const File&);
    bool (*toCSV)(Record&, const File&, std::optional<int> quiverMax);
    std::string (*postText)(const Record&, const std::string& score, const std::string& maxScore);
};

// The cast isn't checked at run time. A record must be used only with the table of its own kind,
// as the public functions below take care to do.
template <class Kind>
Kind& as(Record& record) {
    return static_cast<Kind&>(record);
}
template <class Kind>
const Kind& as(const Record& record) {
    return static_cast<const Kind&>(record);
}

// The values are matched to the fields of Result by position, so a new field needs its place in
// all three tables.
constexpr Result ofEndSet{
    "SetData.html",
    "endset.csv",
    "setFaceCropped",
    "sceneSummaryEndSet_endSetResults",
    [](Record& set, const Archer& archer) { return setToTable(archer, as<XLogicSet>(set)); },
    [](Record& set, const Archer& archer) { return setToText(archer, as<XLogicSet>(set)); },
    [](const Record& set, double diameter, const File& file) {
        return captureSetAsFaceAndArrows(as<XLogicSet>(set), diameter, file);
    },
    [](Record& set, const File& file, std::optional<int> quiverMax) {
        return XLogicCSV::setToCSV(as<XLogicSet>(set), file, quiverMax);
    },
    [](const Record& set, const std::string& score, const std::string& maxScore) {
        const auto distance = as<XLogicSet>(set).getDistance();
        // Without a distance, a text with just the two scores is used, and getDistanceString()
        // isn't called.
        if (!distance) return tr("sceneSummaryEndSetBooyah", score, maxScore);
        return tr("sceneSummaryEndSetBooyahDistance", score, maxScore,
                  as<XLogicSet>(set).getDistanceString());
    }};

constexpr Result ofRound{
    "round.html",
    "round.csv",
    "roundFaceCropped",
    "sceneSummaryRoundResults",
    [](Record& round, const Archer& archer) { return roundToTable(archer, as<XLogicRound>(round)); },
    [](Record& round, const Archer& archer) { return roundToText(archer, as<XLogicRound>(round)); },
    [](const Record& round, double diameter, const File& file) {
        return captureRoundAsFaceAndArrows(as<XLogicRound>(round), diameter, file);
    },
    [](Record& round, const File& file, std::optional<int> quiverMax) {
        return XLogicCSV::roundToCSV(as<XLogicRound>(round), file, quiverMax);
    },
    [](const Record& round, const std::string& score, const std::string& maxScore) {
        // Names the round type as the third value, where the text for an event has the event's own
        // name.
        return tr("sceneSummaryRoundGazumbo", score, maxScore,
                  as<XLogicRound>(round).roundType->getDisplayString());
    }};

constexpr Result ofEvent{
    "event.html",
    "event.csv",
    "eventFaceCropped",
    "sceneSummaryEventEmailSubject",
    [](Record& event, const Archer& archer) { return eventToTable(archer, as<XLogicEvent>(event)); },
    [](Record& event, const Archer& archer) { return eventToText(archer, as<XLogicEvent>(event)); },
    [](const Record& event, double diameter, const File& file) {
        return captureEventAsFaceAndArrows(as<XLogicEvent>(event), diameter, file);
    },
    [](Record& event, const File& file, std::optional<int> quiverMax) {
        return XLogicCSV::eventToCSV(as<XLogicEvent>(event), file, quiverMax);
    },
    [](const Record& event, const std::string& score, const std::string& maxScore) {
        return tr("sceneSummaryEventCowabunga", score, maxScore, as<XLogicEvent>(event).getDisplayString());
    }};

// Without a sharing dialog of the phone, the app logs into Facebook itself, and mails are plain text.
bool hasOwnSharing() {
    return gOSType() == "ios";
}

// Draws the target face with its arrows into a file such as "roundFaceCropped", the record's
// identifier and ".jpg". With the identifier, the pictures of two records don't overwrite each
// other. If drawing fails, there is no file, and mails and posts go out without the face.
std::optional<File> captureFace(const Result& kind, const Record& record, double pixelDiameter) {
    File file{kind.face + std::string(record.uuid.text()) + ".jpg", Folder::Temporary};
    return kind.capture(record, pixelDiameter, file) ? std::optional(file) : std::nullopt;
}

// Attaches only files that were written now: those of an earlier mail may still be there.
void mail(const Result& kind, Record& record, const Archer& archer, double pixelDiameter,
          const std::vector<File>& pictures = {}) {
    sys::Mail mail{.subject = tr(kind.subject)};
    // Both forms are needed on either kind of phone: the page is the body or an attachment, the
    // text is the plain body or the only one.
    const std::string page = pageOf(kind.toTable(record, archer)), text = kind.toText(record, archer);
    // With the phone's own sharing, the mail itself is HTML with the text beside it. Otherwise the
    // body is the text and the page is attached as a file.
    if (hasOwnSharing()) {
        mail.html = true;
        mail.body = page;
        mail.plainBody = text;
    } else {
        mail.body = text;
        const File copy{kind.page, Folder::Temporary};
        if (utilsFile::overwriteFile(copy, page))
            mail.files.push_back({copy, "text/html"});
        else
            logAlways("Unable to write the HTML document: " + std::string(std::strerror(errno)));
    }
    if (const auto face = captureFace(kind, record, pixelDiameter)) mail.files.push_back({*face, "image"});
    // Filled for end-sets alone; mails of rounds and events use the empty default.
    for (const File& picture : pictures) mail.files.push_back({picture, "image"});
    const File csv{kind.csv, Folder::Temporary};
    // A CSV file that couldn't be written is left out, and the mail still opens with the rest.
    if (kind.toCSV(record, csv, quiverMaxOf(archer))) mail.files.push_back({csv, "text"});
    sys::mail(std::move(mail));
}

// The send function and the texts for its outcome. Both functions share one signature, so post()
// needn't know which network it serves.
struct Network {
    void (*send)(Scope&, const std::string&, const std::optional<File>&, PostEnd);
    const char *posted, *failed;  // keys of texts
};
constexpr Network facebook{utilsSocial::sendFacebookMessage, "facebookPosted", "facebookFailed"};
constexpr Network twitter{utilsSocial::sendTwitterMessage, "twitterPosted", "twitterFailed"};

void post(Scope& owner, const Network& network, const Result& kind, const Ptr<Record>& record,
          double pixelDiameter) {
    // The work runs later, so the record is held by its own Ptr. Network and kind are kept as
    // references, which is sound because the tables are constants that last as long as the
    // program; a local one would be gone by then.
    behindIndicator(owner, [=, &owner, &network, &kind] {
        // Totals are fetched when the post is made. A score of 270 out of 300 reaches the text as
        // "270" and "300".
        const Totals totals = record->fetchScore();
        const std::string text =
            kind.postText(*record, std::to_string(totals.score), std::to_string(totals.maxScore));
        const PostEnd end{
            .success = [&network] { notices().transientWarning(tr(network.posted)); },
            .failure = [&network] { notices().transientWarning(tr(network.failed), 2000, true); }};
        // An empty picture is passed on too; the send function decides what to do without one.
        network.send(owner, text, captureFace(kind, *record, pixelDiameter), end);
    });
}

// Treats a cancelled share as a failure, so after a post of a result the archer sees the `failed`
// text. An empty function is skipped.
void shareBy(Scope& owner, const sys::Share& share, const PostEnd& end) {
    sys::share(owner, share, [end](bool isCancelled) {
        if (const auto& call = isCancelled ? end.failure : end.success) call();
    });
}

// Reports a failure although nothing was started. Callers that wait for the end, such as
// PicturePosts with its flag, would otherwise wait forever.
void refusePost(const std::string& why, const PostEnd& end) {
    refuse(why, 3000);
    if (end.failure) end.failure();
}

}  // namespace

namespace utilsSocial {

// Adds the pictures taken at the ends, in increasing order; ends without one are passed over. With
// pictures at ends 1 and 3, two files follow the face.
void emailEndSetSummary(const Ptr<XLogicSet>& set, const Archer& archer, double pixelDiameter) {
    std::vector<File> pictures;
    for (const auto& end : set->sortEnds(SortOrder::Increasing))
        if (const auto media = end->fetchMedia()) pictures.push_back(media->getPath());
    mail(ofEndSet, *set, archer, pixelDiameter, pictures);
}
void emailRoundSummary(const Ptr<XLogicRound>& round, const Archer& archer, double pixelDiameter) {
    mail(ofRound, *round, archer, pixelDiameter);
}
void emailEventSummary(const Ptr<XLogicEvent>& event, const Archer& archer, double pixelDiameter) {
    mail(ofEvent, *event, archer, pixelDiameter);
}

// This and the five functions below only choose the network and the table. The table must fit the
// type of the record, because as() relies on it.
void onFacebookPostEndSetSummary(Scope& owner, const Ptr<XLogicSet>& set, double pixelDiameter) {
    post(owner, facebook, ofEndSet, set, pixelDiameter);
}
void onFacebookPostRoundSummary(Scope& owner, const Ptr<XLogicRound>& round, double pixelDiameter) {
    post(owner, facebook, ofRound, round, pixelDiameter);
}
void onFacebookPostEventSummary(Scope& owner, const Ptr<XLogicEvent>& event, double pixelDiameter) {
    post(owner, facebook, ofEvent, event, pixelDiameter);
}
void onTwitterPostEndSetSummary(Scope& owner, const Ptr<XLogicSet>& set, double pixelDiameter) {
    post(owner, twitter, ofEndSet, set, pixelDiameter);
}
void onTwitterPostRoundSummary(Scope& owner, const Ptr<XLogicRound>& round, double pixelDiameter) {
    post(owner, twitter, ofRound, round, pixelDiameter);
}
void onTwitterPostEventSummary(Scope& owner, const Ptr<XLogicEvent>& event, double pixelDiameter) {
    post(owner, twitter, ofEvent, event, pixelDiameter);
}

void sendFacebookMessage(Scope& owner, const std::string& message, const std::optional<File>& picture,
                         PostEnd end) {
    // The phone's dialog takes text, link and picture at once. If Facebook isn't available there,
    // the post is refused; the app's own login isn't tried instead.
    if (hasOwnSharing()) {
        if (!sys::canShare("facebook")) return refusePost(tr("utilsSocial_noFacebook"), end);
        return shareBy(owner,
                       {.network = "facebook",
                        .text = message + "\n\n" + tr("utilsSocial_sentFrom"),
                        .link = buildSettings().pellwrightWebsiteLink,
                        .picture = picture},
                       end);
    }
    // Runs when the archer confirms the text box, with the text as edited there. A picture is
    // posted with it as its caption, and without a picture it becomes a message.
    const auto send = [=, &owner](const std::string& text) {
        const std::string caption = utilsString::trim(text);
        if (picture)
            utilsFacebook::postImage(owner, caption, *picture, end);
        else
            utilsFacebook::postAppMessage(owner, caption, tr("utilsSocial_try"), "", end);
    };
    // Closing the text box without posting also counts as a failure, so the caller learns that the
    // post has ended.
    const auto cancel = [end] {
        if (end.failure) end.failure();
    };
    nav().popup<XDisplayBlockingDialogTextBox>(
        owner, {.title = tr("caption"), .textValue = message, .callOnOk = send, .callOnCancel = cancel});
}

void sendTwitterMessage(Scope& owner, const std::string& message, const std::optional<File>& picture,
                        PostEnd end) {
    // Unlike Facebook, Twitter has no login of the app to fall back on, so the post is refused on
    // any phone that can't share to it.
    if (!sys::canShare("twitter")) return refusePost(tr("utilsSocial_noTwitter"), end);
    const std::string& account = buildSettings().twitterAccount;
    // The account is named on a line of its own after the message. Without one in the settings,
    // the message stays as it is.
    shareBy(owner,
            {.network = "twitter",
             .text = account.empty() ? message : message + "\nvia " + account,
             .link = buildSettings().pellwrightWebsiteLink,
             .picture = picture},
            end);
}

void onEmailPicture(const File& picture, const std::string& subject) {
    sys::mail({.subject = subject, .html = true, .files = {{picture, "image"}}});
}
// Does nothing without a picture, so callers may pass nullptr.
void onEmailSnapshot(const Ptr<XLogicMedia>& media) {
    if (media) onEmailPicture(media->getPath(), tr("utilsSocial_lookMa"));
}
// Names no network in the share. The address of the website goes into the text, on a new line, and
// is left out if the settings have none.
void onShareSnapshot(Scope& owner, const XLogicMedia& media, PostEnd end) {
    std::string text = tr("utilsSocial_lookieLookie") + "!\n\n" + tr("utilsSocial_sentFrom");
    if (const std::string& page = buildSettings().pellwrightWebsiteLink; !page.empty()) text += '\n' + page;
    shareBy(owner, {.text = text, .picture = media.getPath()}, end);
}
// PicturePosts passes this and the next function to the same template, so both have to keep the
// same parameters. `end` must reach the send function, or its flag would never be cleared.
void onFacebookPostSnapshot(Scope& owner, const XLogicMedia& media, PostEnd end) {
    sendFacebookMessage(owner, tr("utilsSocial_lookie"), media.getPath(), end);
}
void onTwitterPostSnapshot(Scope& owner, const XLogicMedia& media, PostEnd end) {
    sendTwitterMessage(owner, tr("utilsSocial_lookie"), media.getPath(), end);
}

}  // namespace utilsSocial
