/*
 * Ties the names under which the app asks for icons to the signs that are painted for them.
 * art::icon in icons.cpp searches the list for the exact name, picks a style by the name's start
 * and end, and hands both to the painting code. A sign that ends in ".svg" is then drawn as an
 * image, and another one as text in the icon font. One sign can serve several names and look
 * different under each: stag.svg stands in for a photo under "animals_v1/", lies on a button under
 * "btns2/" and is a faint mark under "watermarks/".
 */
#include "app/look/inside/glyphs.h"

namespace app {

namespace {

// No file has these names: each icon is painted when it is first asked for. The beginning of its name decides
// how, on a plate, on a tab or as a watermark: see `styles` in icons.cpp. Beside a letter stands its name in
// the icon font.
// clang-format off
constexpr Glyph table[] = {
    {"animals_v1/unknown_icon.jpg",               "stag.svg"},

    {"appIcons/VRT.png",                          "whistle.svg"},

    {"btns/toggles/autoRepeat.png",               "\uF456"},  // repeat
    {"btns/toggles/autoRepeatNot.png",            "\uF457"},  // repeat-off
    {"btns/toggles/competition.png",              "\uF47A"},  // seal
    {"btns/toggles/competitionNot.png",           "\uF1E6"},  // dumbbell
    {"btns/toggles/counting.png",                 "\uF41B"},  // plus-one
    {"btns/toggles/countingNot.png",              "count-off.svg"},
    {"btns/toggles/facePlotting.png",             "target-edit.svg"},
    {"btns/toggles/facePlottingNot.png",          "\uF4F0"},  // table-edit
    {"btns/toggles/hitCount.png",                 "\uF208"},  // eye
    {"btns/toggles/hitCountNot.png",              "\uF209"},  // eye-off
    {"btns/toggles/insideOut.png",                "line-inside.svg"},
    {"btns/toggles/insideOutNot.png",             "line-touched.svg"},
    {"btns/toggles/metrics.png",                  "\uF4C5"},  // speedometer
    {"btns/toggles/metricsNot.png",               "metrics-off.svg"},
    {"btns/toggles/numbered.png",                 "\uF423"},  // pound
    {"btns/toggles/numberedNot.png",              "unnumbered.svg"},
    {"btns/toggles/sound.png",                    "\uF57E"},  // volume-high
    {"btns/toggles/soundNot.png",                 "\uF581"},  // volume-off
    {"btns/toggles/timer.png",                    "\uF51B"},  // timer
    {"btns/toggles/timerNot.png",                 "\uF51E"},  // timer-off

    {"btns2/action/blankBale.png",                "bare-butt.svg"},
    {"btns2/action/camera.png",                   "\uF100"},  // camera
    {"btns2/action/clone.png",                    "\uF18F"},  // content-copy
    {"btns2/action/cloudDisconnect.png",          "\uF164"},  // cloud-outline-off
    {"btns2/action/cloudResync.png",              "\uF63F"},  // cloud-sync
    {"btns2/action/copyTemplate.png",             "\uF332"},  // library-books
    {"btns2/action/custom.png",                   "\uF412"},  // playlist-plus
    {"btns2/action/customMine.png",               "\uF5C7"},  // playlist-check
    {"btns2/action/delete.png",                   "\uF1C0"},  // delete
    {"btns2/action/experiments.png",              "\uF093"},  // flask
    {"btns2/action/favorite.png",                 "\uF4D2"},  // star-outline
    {"btns2/action/filmLibrary.png",              "\uF230"},  // filmstrip
    {"btns2/action/filter.png",                   "\uF232"},  // filter
    {"btns2/action/flip.png",                     "\uF18A"},  // compare
    {"btns2/action/gallery.png",                  "\uF2F9"},  // image-multiple
    {"btns2/action/invite.png",                   "\uF014"},  // account-plus
    {"btns2/action/localResync.png",              "\uF450"},  // refresh
    {"btns2/action/location.png",                 "\uF34E"},  // map-marker
    {"btns2/action/moveRowDown.png",              "\uF045"},  // arrow-down
    {"btns2/action/moveRowUp.png",                "\uF05D"},  // arrow-up
    {"btns2/action/new3D.png",                    "stag.svg"},
    {"btns2/action/newField.png",                 "\uF405"},  // pine-tree
    {"btns2/action/newJournalEntry.png",          "\uF5DB"},  // book-plus
    {"btns2/action/newMatch.png",                 "match.svg"},
    {"btns2/action/newTarget.png",                "target-stand.svg"},
    {"btns2/action/no.png",                       "\uF156"},  // close
    {"btns2/action/overview.png",                 "\uF56E"},  // view-dashboard
    {"btns2/action/playSound.png",                "\uF57E"},  // volume-high
    {"btns2/action/playVideo.png",                "\uF40C"},  // play-circle
    {"btns2/action/plus.png",                     "\uF415"},  // plus
    {"btns2/action/practice.png",                 "\uF1E6"},  // dumbbell
    {"btns2/action/publish.png",                  "\uF1E7"},  // earth
    {"btns2/action/qel36.png",                    "thirty-six.svg"},
    {"btns2/action/reorder.png",                  "\uF4E2"},  // swap-vertical
    {"btns2/action/scoreCard.png",                "\uF4F0"},  // table-edit
    {"btns2/action/scoreCardToTarget.png",        "target-edit.svg"},
    {"btns2/action/scoreTarget.png",              "target-edit.svg"},
    {"btns2/action/search.png",                   "\uF349"},  // magnify
    {"btns2/action/selectAll.png",                "\uF138"},  // checkbox-multiple-marked
    {"btns2/action/selectAllNot.png",             "\uF137"},  // checkbox-multiple-blank-outline
    {"btns2/action/selectRound.png",              "round-type.svg"},
    {"btns2/action/shoot.png",                    "shoot.svg"},
    {"btns2/action/shootArcher.png",              "shoot.svg"},
    {"btns2/action/shootTeam.png",                "target-team.svg"},
    {"btns2/action/shootingEnabled.png",          "shoot.svg"},
    {"btns2/action/stopwatch.png",                "\uF51B"},  // timer
    {"btns2/action/submit.png",                   "\uF12C"},  // check
    {"btns2/action/targetToScoreCard.png",        "\uF4F0"},  // table-edit
    {"btns2/action/timerDisabled.png",            "\uF51E"},  // timer-off
    {"btns2/action/timerEnabled.png",             "\uF51B"},  // timer
    {"btns2/action/uninvite.png",                 "\uF015"},  // account-remove
    {"btns2/action/unpublish.png",                "\uF1E8"},  // earth-off
    {"btns2/action/upload.png",                   "\uF167"},  // cloud-upload
    {"btns2/action/video.png",                    "\uF567"},  // video

    {"btns2/control/cancel.png",                  "\uF156"},  // close
    {"btns2/control/fastForward.png",             "\uF211"},  // fast-forward
    {"btns2/control/fastReverse.png",             "\uF45F"},  // rewind
    {"btns2/control/pause.png",                   "\uF3E4"},  // pause
    {"btns2/control/play.png",                    "\uF40A"},  // play
    {"btns2/control/stop.png",                    "\uF4DB"},  // stop
    {"btns2/control/toEnd.png",                   "\uF4AD"},  // skip-next
    {"btns2/control/toStart.png",                 "\uF4AE"},  // skip-previous

    {"btns2/edit/calendar.png",                   "\uF0ED"},  // calendar
    {"btns2/edit/coach.png",                      "whistle.svg"},
    {"btns2/edit/configure.png",                  "\uF493"},  // settings
    {"btns2/edit/delta.png",                      "\uF4E1"},  // swap-horizontal
    {"btns2/edit/distance.png",                   "distance.svg"},
    {"btns2/edit/dropbox.png",                    "\uF1E3"},  // dropbox
    {"btns2/edit/edit.png",                       "\uF3EB"},  // pencil
    {"btns2/edit/equipConfig.png",                "setup.svg"},
    {"btns2/edit/eventType.png",                  "\uF23C"},  // flag-checkered
    {"btns2/edit/groups.png",                     "\uF24C"},  // folder-account
    {"btns2/edit/hitCount.png",                   "\uF199"},  // counter
    {"btns2/edit/language.png",                   "\uF5CA"},  // translate
    {"btns2/edit/name.png",                       "\uF60E"},  // textbox
    {"btns2/edit/participationPolicy.png",        "\uF00B"},  // account-key
    {"btns2/edit/preferences.png",                "\uF62E"},  // tune
    {"btns2/edit/scales.png",                     "\uF5D1"},  // scale-balance
    {"btns2/edit/scoringMethod.png",              "\uF3ED"},  // pencil-box-outline
    {"btns2/edit/scoringStyle.png",               "\uF3A0"},  // numeric
    {"btns2/edit/tag.png",                        "\uF4F9"},  // tag
    {"btns2/edit/targetFace.png",                 "\uF5DD"},  // bullseye
    {"btns2/edit/targetSize.png",                 "\uF5DD"},  // bullseye
    {"btns2/edit/time.png",                       "\uF150"},  // clock
    {"btns2/edit/tournamentType.png",             "\uF53A"},  // trophy-outline
    {"btns2/edit/versus.png",                     "match.svg"},

    {"btns2/logEntry/archer.png",                 "\uF004"},  // account
    {"btns2/logEntry/bowComment.png",             "bow.svg"},
    {"btns2/logEntry/change.png",                 "\uF4E1"},  // swap-horizontal
    {"btns2/logEntry/comment.png",                "\uF39E"},  // note-text
    {"btns2/logEntry/equipConfigComment.png",     "setup.svg"},
    {"btns2/logEntry/equipConfigMetric.png",      "\uF46D"},  // ruler
    {"btns2/logEntry/event.png",                  "\uF0F5"},  // calendar-text
    {"btns2/logEntry/exercise.png",               "\uF46E"},  // run
    {"btns2/logEntry/location.png",               "\uF34E"},  // map-marker
    {"btns2/logEntry/quiverComment.png",          "quiver.svg"},
    {"btns2/logEntry/round.png",                  "target-arrow.svg"},
    {"btns2/logEntry/roundType.png",              "round-type.svg"},

    {"btns2/nav/archer.png",                      "\uF004"},  // account
    {"btns2/nav/archers.png",                     "\uF00E"},  // account-multiple
    {"btns2/nav/arrow.png",                       "arrow.svg"},
    {"btns2/nav/arrowLeft.png",                   "\uF141"},  // chevron-left
    {"btns2/nav/arrowRight.png",                  "\uF142"},  // chevron-right
    {"btns2/nav/back.png",                        "\uF04D"},  // arrow-left
    {"btns2/nav/bow.png",                         "bow.svg"},
    {"btns2/nav/cloudDetails.png",                "\uF162"},  // cloud-download
    {"btns2/nav/favoritePlus.png",                "\uF4CE"},  // star
    {"btns2/nav/home.png",                        "\uF2DC"},  // home
    {"btns2/nav/journal.png",                     "\uF5DA"},  // book-open-page-variant
    {"btns2/nav/journalArcher.png",               "\uF331"},  // library
    {"btns2/nav/learning.png",                    "\uF474"},  // school
    {"btns2/nav/notifications.png",               "\uF09A"},  // bell
    {"btns2/nav/quiver.png",                      "quiver.svg"},
    {"btns2/nav/roundType.png",                   "round-type.svg"},
    {"btns2/nav/sightMarks.png",                  "sight.svg"},

    {"btns2/result/achievements.png",             "\uF124"},  // certificate
    {"btns2/result/analysis.png",                 "\uF128"},  // chart-bar
    {"btns2/result/clustering.png",               "\uF2B1"},  // google-circles-communities
    {"btns2/result/listing.png",                  "\uF279"},  // format-list-bulleted
    {"btns2/result/standings.png",                "\uF27B"},  // format-list-numbers
    {"btns2/result/summary.png",                  "\uF14E"},  // clipboard-text

    {"btns2/share/chat.png",                      "\uF361"},  // message
    {"btns2/share/email.png",                     "\uF1EE"},  // email
    {"btns2/share/facebook.png",                  "\uF20C"},  // facebook
    {"btns2/share/phone.png",                     "\uF3F2"},  // phone
    {"btns2/share/share.png",                     "\uF497"},  // share-variant
    {"btns2/share/twitter.png",                   "\uF544"},  // twitter

    {"graphing/faceOverlay.png",                  "\uF5DD"},  // bullseye
    {"graphing/graphOverlay.png",                 "\uF128"},  // chart-bar

    {"groups/groupCIRCLE.png",                    "\uF12F"},  // checkbox-blank-circle
    {"groups/groupDROP.png",                      "\uF58C"},  // water
    {"groups/groupFLAG.png",                      "\uF23B"},  // flag
    {"groups/groupHEXAGON.png",                   "\uF2D8"},  // hexagon
    {"groups/groupLEAF.png",                      "\uF32A"},  // leaf
    {"groups/groupSHIELD.png",                    "\uF498"},  // shield
    {"groups/groupSQUARE.png",                    "\uF12E"},  // checkbox-blank
    {"groups/groupTRIANGLE.png",                  "\uF536"},  // triangle

    {"icons/backKey.png",                         "\uF04D"},  // arrow-left
    {"icons/camera.png",                          "\uF100"},  // camera
    {"icons/checkMark.png",                       "\uF5E0"},  // check-circle
    {"icons/checkmarkEmpty.png",                  "\uF130"},  // checkbox-blank-circle-outline
    {"icons/checkmarkFilled.png",                 "\uF5E0"},  // check-circle
    {"icons/clock.png",                           "\uF150"},  // clock
    {"icons/close.png",                           "\uF156"},  // close
    {"icons/etcClosed.png",                       "\uF140"},  // chevron-down
    {"icons/etcOpen.png",                         "\uF143"},  // chevron-up
    {"icons/iconTools.png",                       "\uF5B7"},  // wrench
    {"icons/imageSpeaker.png",                    "\uF57E"},  // volume-high
    {"icons/imageWebLink.png",                    "\uF3CC"},  // open-in-new
    {"icons/infoIcon.png",                        "\uF2FC"},  // information
    {"icons/invited.png",                         "\uF517"},  // ticket-account
    {"icons/leftOpenClose.png",                   "\uF13D"},  // chevron-double-left
    {"icons/linked.png",                          "\uF008"},  // account-check
    {"icons/liveTournament.png",                  "\uF352"},  // map-marker-radius
    {"icons/lock.png",                            "\uF33E"},  // lock
    {"icons/marker.png",                          "\uF12F"},  // checkbox-blank-circle
    {"icons/medal.png",                           "\uF47A"},  // seal
    {"icons/message.png",                         "\uF361"},  // message
    {"icons/participationPolicyInvite.png",       "\uF517"},  // ticket-account
    {"icons/participationPolicyOpen.png",         "\uF010"},  // account-multiple-plus
    {"icons/pencil.png",                          "\uF3EB"},  // pencil
    {"icons/published.png",                       "\uF1E7"},  // earth
    {"icons/rightOpenClose.png",                  "\uF13E"},  // chevron-double-right
    {"icons/scorecardIcon.png",                   "\uF4F0"},  // table-edit
    {"icons/scoringInsideOut.png",                "line-inside.svg"},
    {"icons/shootingDisabled.png",                "shoot-off.svg"},
    {"icons/shootingEnabled.png",                 "shoot.svg"},
    {"icons/smallCircle.png",                     "\uF12F"},  // checkbox-blank-circle
    {"icons/star.png",                            "\uF1A5"},  // crown
    {"icons/targetFaceIcon.png",                  "target-edit.svg"},
    {"icons/unlinked.png",                        "\uF012"},  // account-off
    {"icons/unpublished.png",                     "\uF1E8"},  // earth-off
    {"icons/virtualTournament.png",               "\uF350"},  // map-marker-multiple
    {"icons/warning.png",                         "\uF026"},  // alert

    {"qelIcons/archery3D.png",                    "stag.svg"},
    {"qelIcons/archeryField.png",                 "\uF405"},  // pine-tree
    {"qelIcons/archeryTarget.png",                "target-stand.svg"},
    {"qelIcons/cloud.png",                        "\uF15F"},  // cloud
    {"qelIcons/cloudDisconnected.png",            "\uF374"},  // minus
    {"qelIcons/cloudUnavailable.png",             "\uF156"},  // close
    {"qelIcons/cloudWhite.png",                   "\uF15F"},  // cloud
    {"qelIcons/cloudWhiteDownload.png",           "cloud-down.svg"},
    {"qelIcons/cloudWhiteUpload.png",             "cloud-up.svg"},
    {"qelIcons/completeRounds.png",               "\uF5E0"},  // check-circle
    {"qelIcons/connection.png",                   "\uF339"},  // link-variant
    {"qelIcons/countBubble.png",                  "\uF12F"},  // checkbox-blank-circle
    {"qelIcons/hexTargetAndFubar.png",            "\uF2D9"},  // hexagon-outline
    {"qelIcons/hexTargetAndFubarBackground.png",  "\uF2D8"},  // hexagon
    {"qelIcons/limits.png",                       "\uF0F0"},  // calendar-clock
    {"qelIcons/mediaStateCloud.png",              "\uF15F"},  // cloud
    {"qelIcons/mediaStateDevice.png",             "\uF11C"},  // cellphone
    {"qelIcons/mediaTypePicture.png",             "\uF2E9"},  // image
    {"qelIcons/mediaTypeVideo.png",               "\uF567"},  // video
    {"qelIcons/numberHash.png",                   "\uF423"},  // pound
    {"qelIcons/sampleData.png",                   "\uF668"},  // test-tube
    {"qelIcons/scoreTeam.png",                    "target-team.svg"},
    {"qelIcons/shotMetrics.png",                  "\uF4C5"},  // speedometer
    {"qelIcons/unscoredShots.png",                "bare-butt.svg"},

    {"slideTabs/sliderSetup.png",                 "\uF5B7"},  // wrench
    {"slideTabs/sliderSponsors.png",              "\uF2D1"},  // heart
    {"slideTabs/sliderThumbBowArrows.png",        "setup.svg"},
    {"slideTabs/sliderThumbConfig.png",           "\uF493"},  // settings
    {"slideTabs/sliderThumbGroups.png",           "\uF24C"},  // folder-account
    {"slideTabs/sliderThumbJournal.png",          "\uF5DA"},  // book-open-page-variant
    {"slideTabs/sliderThumbMessages.png",         "\uF361"},  // message
    {"slideTabs/sliderThumbPicture.png",          "\uF100"},  // camera
    {"slideTabs/sliderThumbPictureHas.png",       "\uF2E9"},  // image
    {"slideTabs/sliderThumbSummary.png",          "\uF14E"},  // clipboard-text
    {"slideTabs/standings.png",                   "\uF27B"},  // format-list-numbers

    {"unknownMedia/unknown.png",                  "\uF2EB"},  // image-area
    {"unknownMedia/user.png",                     "\uF004"},  // account

    {"watermarks/coach.png",                      "whistle.svg"},
    {"watermarks/icon3D.png",                     "stag.svg"},
    {"watermarks/iconField.png",                  "\uF405"},  // pine-tree
    {"watermarks/iconTarget.png",                 "target-stand.svg"},
    {"watermarks/iconTeam.png",                   "target-team.svg"},
    {"watermarks/match.png",                      "match.svg"},
    {"watermarks/tournament.png",                 "\uF538"},  // trophy
};
// clang-format on

}  // namespace

// To add an icon, add a row. Its path must be unique, for the search stops at the first match, and
// it must equal the requested name to the letter, with folder and extension. A drawing needs the
// ending ".svg", or its name would be written out as text. A path whose beginning no special style
// knows gets the last one, plain ink at full size. A switch with two states needs two rows:
// "btns/toggles/sound.png" lands on the green plate, and "btns/toggles/soundNot.png" on the gray
// one because of its ending.
std::span<const Glyph> glyphs() {
    // The span is a view of the table, not a copy, and takes its length from the array, so a new
    // row needs no count to be changed. The table is static and its texts are literals, so the
    // view and iterators into it stay valid as long as the program runs. Callers rely on this:
    // art::icon compares an iterator from one call with the end from another, which works because
    // both point into the same array.
    return table;
}

}  // namespace app
