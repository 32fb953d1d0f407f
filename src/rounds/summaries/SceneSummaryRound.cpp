#include "rounds/summaries/SceneSummaryRound.h"

#include "app/look/covers.h"
#include "app/look/frames.h"
#include "app/routes/menu.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/panels/XDSceneHeader.h"
#include "platform/screen.h"
#include "rounds/summaries/XDisplaySummaryRound.h"

SceneSummaryRound::SceneSummaryRound() {
    view->add(createBackground());
    view->add(page_)->moveTo(ui::screen().left, ui::screen().top);
    page_->appendItem<XDSceneHeader>({.maxWidth = screenSize().w,
                                      .title = tr("summary"),
                                      .backCallback = [this] { doGoBack(); },
                                      .homeCallback = [this] { goHome(); }});
}

void SceneSummaryRound::open(const Route& route) {
    constexpr double top = 44;
    if (body_) body_->remove();
    body_ = page_->appendItem<XDisplaySummaryRound>({.archer = db().currentUserUUID,
                                                     .round = route.round,
                                                     .maxWidth = screenSize().w - 4,
                                                     .maxHeight = screenSize().h - top,
                                                     .pixelDiameter = 300},
                                                    {.x = 2, .y = top});
}

void SceneSummaryRound::willHide() {
    if (body_) std::exchange(body_, nullptr)->remove();
}

void SceneSummaryRound::goHome() {
    notices().playSound("backButton");
    nav().go(route::SceneMenu{});
}
