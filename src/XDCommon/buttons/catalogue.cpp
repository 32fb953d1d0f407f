/*
 * Holds the fixed table of buttons that can be asked for by name, and turns a row's icon into an
 * image path. A row gives, in this order, its name, icon, plate colour and the key of its
 * translated text, then optionally whether it is captioned, its size and its shape.
 * XDButton::getButton() searches the rows through buttonCatalogue(), translates the key and lets
 * its caller's overrides replace size, colour, shape and text. The table is constant and lives as
 * long as the program, so a reference to a row stays valid throughout.
 */
#include "XDCommon/buttons/catalogue.h"

using toolkit::CatalogueButton;

namespace {

// Green adds or starts something, orange shows results, red refuses or switches off.
constexpr ui::Color green = "QEL_GREEN", orange = "QEL_ORANGE", red = "RED_LIGHTER", gray = "GRAY";
// Names for the fifth column, which decides whether the row's own text may stand under the button
// when a caller asks for captions. With `showCaption`, DELETE draws its text, while LOGENTRY_ROUND
// keeps it as the hint. Rows are filled by position, so one that sets a size must fill this column
// too: the LOGENTRY rows need `bare` to reach the 50 behind it, and LOGENTRY_EQUIPCONFIGMETRIC
// goes one column further to name a shape. A caption given in the overrides is not held back by
// this flag.
constexpr bool captioned = true, bare = false;

// clang-format off
constexpr CatalogueButton table[] = {
    {"BLANK",                       "",                             gray},

    {"BACK",                        "nav/back",                     gray,   "button_back"},
    {"HOME",                        "nav/home",                     gray,   "button_mainMenu"},
    {"DETAILSFROMCLOUD",            "nav/cloudDetails",             gray,   "details", captioned},
    {"LEARNING",                    "nav/learning",                 green,  "academy_Title"},
    {"NOTIFICATIONS",               "nav/notifications",            green,  "notifications"},
    {"JOURNAL",                     "nav/journal",                  gray,   "journal", captioned},
    {"JOURNAL_ARCHER",              "nav/journalArcher",            gray,   "journal", captioned},
    {"ARROW",                       "nav/arrow",                    gray,   "xdAnalysisFace_shotTransparency"},
    {"BOW",                         "nav/bow",                      gray,   "bow"},
    {"QUIVER",                      "nav/quiver",                   gray,   "quiver"},
    {"SIGHTMARKS",                  "nav/sightMarks",               gray,   "sightMarks", captioned},
    {"FAVORITE_PLUS",               "nav/favoritePlus",             green,  "button_favorite"},
    {"ARCHERS",                     "nav/archers",                  gray,   "sceneCloudManageArchers_title"},
    {"ARCHER",                      "nav/archer",                   gray,   "archer"},
    {"ARROW_RIGHT",                 "nav/arrowRight",               gray,   "button_next"},
    {"ARROW_LEFT",                  "nav/arrowLeft",                gray,   "button_previous"},
    {"ROUNDTYPE",                   "nav/roundType",                gray,   "newAnalysis_selectRoundTypeTitle"},

    {"LANGUAGE",                    "edit/language",                gray,   "language", captioned},
    {"EQUIPCONFIG",                 "edit/equipConfig",             gray,   "equipmentSetup", captioned},
    {"DROPBOX",                     "edit/dropbox",                 gray,   "dropbox"},
    {"HITCOUNT",                    "edit/hitCount",                gray,   "xdSetupPrefs_showHits"},
    {"TAG",                         "edit/tag",                     gray,   "subjectTag"},
    {"SCORING_METHOD",              "edit/scoringMethod",           gray,   "xdSetupPrefs_EntryMethod"},
    {"TOURNAMENT_TYPE",             "edit/tournamentType",          gray,   "sceneTournamentDetails_tournType"},
    {"POLICY_PARTICIPATION",        "edit/participationPolicy",     gray,   "sceneTournamentDetails_membershipPolicy"},
    {"EDIT",                        "edit/edit",                    gray,   "edit", captioned},
    {"COACH",                       "edit/coach",                   green,  "coach"},
    {"PREFERENCES",                 "edit/preferences",             gray,   "preferences"},
    {"CONFIGURE",                   "edit/configure",               gray,   "configure", captioned},
    {"VERSUS",                      "edit/versus",                  gray,   "opponent"},
    {"DELTA",                       "edit/delta",                   gray,   "change", captioned},
    {"CALENDAR",                    "edit/calendar",                gray,   "date"},
    {"EVENT_TYPE",                  "edit/eventType",               gray,   "isCompetition"},
    {"DISTANCE",                    "edit/distance",                gray,   "distance"},
    {"SCORINGSTYLE",                "edit/scoringStyle",            gray,   "scoringStyle"},
    {"TARGETSIZE",                  "edit/targetSize",              gray,   "face"},
    {"TARGETFACE",                  "edit/targetFace",              gray,   "face"},
    {"NAME",                        "edit/name",                    gray,   "name"},
    {"TIME",                        "edit/time",                    green,  "button_time"},
    {"SCALES",                      "edit/scales",                  gray,   "button_matchPoints"},
    {"GROUPS",                      "edit/groups",                  gray,   "groups"},

    {"SELECTALL",                   "action/selectAll",             gray,   "button_selectAll"},
    {"SELECTALLNOT",                "action/selectAllNot",          gray,   "button_selectNone"},
    {"PLUS",                        "action/plus",                  green,  "button_add"},
    {"PLAYSOUND",                   "action/playSound",             green,  "playSound", captioned},
    {"OVERVIEW",                    "action/overview",              orange, "recentActivityTitle"},
    {"DELETE",                      "action/delete",                gray,   "delete", captioned},
    {"SHOOTING_ENABLED",            "action/shootingEnabled",       gray,   "iconsShootingEnabled"},
    {"UPLOAD",                      "action/upload",                gray,   "cloud"},
    {"NEWJOURNALENTRY",             "action/newJournalEntry",       green,  "newEntry", captioned},
    {"SUBMIT",                      "action/submit",                green,  "ok"},
    {"NO",                          "action/no",                    red,    "no"},
    {"FAVORITE",                    "action/favorite",              gray,   "button_keepAsFavorite"},
    {"FLIP",                        "action/flip",                  gray,   "button_flip"},
    {"NEW_MATCH",                   "action/newMatch",              green,  "match"},
    {"NEW_3D",                      "action/new3D",                 green,  "threeD"},
    {"NEW_FIELD",                   "action/newField",              green,  "field"},
    {"NEW_TARGET",                  "action/newTarget",             green,  "target"},
    {"BLANKBALE",                   "action/blankBale",             green,  "unscoredShotsTaken"},
    {"EXPERIMENTS",                 "action/experiments",           green,  "button_experiments"},
    {"REORDER",                     "action/reorder",               gray,   "button_reorder"},
    {"CLOUDRESYNC",                 "action/cloudResync",           gray,   "button_refresh"},
    {"LOCALRESYNC",                 "action/localResync",           gray,   "button_refresh"},
    {"FILTER",                      "action/filter",                gray,   "button_filter"},
    {"SEARCH",                      "action/search",                green,  "button_search"},
    {"SHOOT",                       "action/shoot",                 gray,   "shoot"},
    {"STOPWATCH",                   "action/stopwatch",             gray,   "timer", captioned},
    {"SCORE_TARGET",                "action/scoreTarget",           green,  "button_scoreOnTarget"},
    {"SCORE_CARD",                  "action/scoreCard",             green,  "button_scoreOnCard"},
    {"GALLERY",                     "action/gallery",               gray,   "button_choosePicture"},
    {"CAMERA",                      "action/camera",                gray,   "camera", captioned},
    {"VIDEO",                       "action/video",                 gray,   "camera"},
    {"FILM_LIBRARY",                "action/filmLibrary",           gray,   "media"},
    {"MOVE_UP",                     "action/moveRowUp",             gray,   "button_moveUp"},
    {"MOVE_DOWN",                   "action/moveRowDown",           gray,   "button_moveDown"},
    {"PLAY_VIDEO",                  "action/playVideo",             green,  "play"},
    {"TIMER_ENABLED",               "action/timerEnabled",          green,  "timerOn"},
    {"TIMER_DISABLED",              "action/timerDisabled",         red,    "timerOff"},
    {"CLOUD_DISCONNECT",            "action/cloudDisconnect",       red,    "sceneCloudControl_disconnectLaunchPointDesc"},
    {"QEL36",                       "action/qel36",                 green,  "qel36"},
    {"CLONE",                       "action/clone",                 green,  "cloneRecent"},
    {"PRACTICE",                    "action/practice",              green,  "practice"},
    {"CUSTOM",                      "action/custom",                green,  "newCustom"},
    {"CUSTOM_MINE",                 "action/customMine",            green,  "myCustom"},
    {"COPY_TEMPLATE",               "action/copyTemplate",          green,  "templates"},
    {"SELECT_ROUND",                "action/selectRound",           green,  "roundTypes"},
    {"SWITCH_TARGET_TO_SCORECARD",  "action/targetToScoreCard",     green,  "xdEndSetSliderPanel_switchToScoreCard"},
    {"SWITCH_SCORECARD_TO_TARGET",  "action/scoreCardToTarget",     green,  "xdEndSetSliderPanel_switchToTarget"},
    {"SHOOT_ARCHER",                "action/shootArcher",           green,  "shoot"},
    {"SHOOT_TEAM",                  "action/shootTeam",             green,  "shoot"},
    {"LOCATION",                    "action/location",              gray,   "location"},
    {"INVITE",                      "action/invite",                green,  "button_invite"},
    {"UNINVITE",                    "action/uninvite",              red,    "button_uninvite"},
    {"PUBLISH",                     "action/publish",               green,  "iconsMatchPublished"},
    {"UNPUBLISH",                   "action/unpublish",             red,    "iconsMatchUnPublished"},

    {"ACHIEVEMENTS",                "result/achievements",          gray,   "summaryPerformance"},
    {"CLUSTERING",                  "result/clustering",            gray,   "summaryDoCluster"},
    {"STANDINGS",                   "result/standings",             gray,   "sceneMatchSummary_title"},
    {"LISTING",                     "result/listing",               orange, "details"},
    {"ANALYSIS",                    "result/analysis",              gray,   "analysis", captioned},
    {"SUMMARY",                     "result/summary",               gray,   "summary"},

    {"EMAIL",                       "share/email",                  gray,   "email"},
    {"PHONE",                       "share/phone",                  gray,   "phoneNumber"},
    {"CHAT",                        "share/chat",                   gray,   "messages"},
    {"TWITTER",                     "share/twitter",                gray,   "button_twitter"},
    {"FACEBOOK",                    "share/facebook",               gray,   "button_facebook"},
    {"SHARE",                       "share/share",                  gray,   "button_share"},

    {"CONTROL_CANCEL",              "control/cancel",               gray,   "cancel", captioned},
    {"CONTROL_FASTFORWARD",         "control/fastForward",          gray,   "button_forward"},
    {"CONTROL_FASTREVERSE",         "control/fastReverse",          gray,   "button_rewind"},
    {"CONTROL_PAUSE",               "control/pause",                gray,   "pause", captioned},
    {"CONTROL_PLAY",                "control/play",                 gray,   "play", captioned},
    {"CONTROL_STOP",                "control/stop",                 gray,   "stop", captioned},
    {"CONTROL_TOSTART",             "control/toStart",              gray,   "restart", captioned},
    {"CONTROL_TOEND",               "control/toEnd",                gray,   "advance", captioned},

    {"LOGENTRY_ARCHER",             "logEntry/archer",              green,  "db_enumLogEntryType_ARCHER_name", bare, 50},
    {"LOGENTRY_BOWCOMMENT",         "logEntry/bowComment",          green,  "db_enumLogEntryType_BOW_COMMENT_name", bare, 50},
    {"LOGENTRY_QUIVERCOMMENT",      "logEntry/quiverComment",       green,  "db_enumLogEntryType_QUIVER_COMMENT_name", bare, 50},
    {"LOGENTRY_EQUIPCONFIGMETRIC",  "logEntry/equipConfigMetric",   green,  "db_enumLogEntryType_EQUIP_CONFIG_METRIC_name", bare, 50, ButtonShape::RRECT_METRIC},
    {"LOGENTRY_EQUIPCONFIGCOMMENT", "logEntry/equipConfigComment",  green,  "db_enumLogEntryType_EQUIP_CONFIG_COMMENT_name", bare, 50},
    {"LOGENTRY_CHANGE",             "logEntry/change",              green,  "db_enumLogEntryType_CHANGE_name", bare, 50},
    {"LOGENTRY_COMMENT",            "logEntry/comment",             green,  "db_enumLogEntryType_TEXT_name", bare, 50},
    {"LOGENTRY_EVENT",              "logEntry/event",               green,  "db_enumLogEntryType_EVENT_name", bare, 50},
    {"LOGENTRY_EXERCISE",           "logEntry/exercise",            green,  "db_enumLogEntryType_EXERCISE_name", bare, 50},
    {"LOGENTRY_LOCATION",           "logEntry/location",            green,  "db_enumLogEntryType_LOCATION_name", bare, 50},
    {"LOGENTRY_ROUND",              "logEntry/round",               green,  "db_enumLogEntryType_ROUND_name", bare, 50},
    {"LOGENTRY_ROUNDTYPE",          "logEntry/roundType",           green,  "db_enumLogEntryType_ROUND_TYPE_name", bare, 50},
};
// clang-format on

}  // namespace

// Gives the path of the icon's picture, which XDButton adds at the same corner and size as the
// plate. An empty result has a meaning: the constructor tests for it and adds no second image, so
// BLANK comes out as a plain tinted plate. Without the check an empty icon would give
// "btns2/.png". The path is put together at each call and returned by value, so it belongs to the
// caller.
std::string CatalogueButton::imagePath() const {
    // For BACK, "nav/back" becomes "btns2/nav/back.png". Rows therefore leave out both the common
    // folder and the ending; writing either in the table would double it. The explicit std::string
    // lets `+` join the icon to the literals around it.
    return icon.empty() ? "" : "btns2/" + std::string(icon) + ".png";
}

// Gives the rows in table order, read-only and without copying them. The lookup in XDButton takes
// the first row whose name matches, so a second row of the same name could not be reached through
// getButton(): names must be unique. Text keys need not be, as SHOOT, SHOOT_ARCHER and SHOOT_TEAM
// share "shoot". The compiler does not check names, so after renaming a row a call with the old
// name still builds and throws when it runs.
std::span<const CatalogueButton> toolkit::buttonCatalogue() {
    // The span takes its length from the array, so a new row needs no count changed elsewhere. It
    // points at static storage, so nothing dangles when it is returned by value, and iterators
    // from two separate calls may be compared, as the lookup does with end().
    return table;
}
