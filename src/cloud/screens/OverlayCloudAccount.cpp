#include "cloud/screens/OverlayCloudAccount.h"

#include <nlohmann/json.hpp>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/rows/XDRadioButton.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "XDCommon/texts/XDText.h"
#include "app/LifeCycle.h"
#include "app/look/appValues.h"
#include "app/routes/menu.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "cloud/screens/grants.h"
#include "data/XLogicDatabase.h"
#include "data/migrations/uniquifier.h"
#include "data/purges.h"
#include "data/sql/Transaction.h"
#include "data/sync/serverRecords.h"
#include "data/sync/utilsCloudState.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/rows/EntryRow.h"
#include "model/people/XLogicUser.h"

using namespace utilsCloudState;
using cloud::grantIn;
using cloud::placeIn;
using cloud::refuseReply;

struct OverlayCloudAccount::Field {
    const char *id, *labelKey, *titleKey;
    std::size_t maxLength = validate::maxLengthName;
    ui::Keyboard keyboard = ui::Keyboard::Default;
    std::optional<std::string> (*objection)(const std::string&) = nullptr;
    // A member of the screen, or what the device remembers of the account.
    std::string OverlayCloudAccount::*member = nullptr;
    std::string (*stored)() = nullptr;
    void (*store)(const std::string&) = nullptr;

    std::string valueIn(const OverlayCloudAccount& screen) const {
        return member ? screen.*member : stored();
    }
    std::string shownIn(const OverlayCloudAccount& screen) const {  // nobody counts the letters of a password
        const std::string value = valueIn(screen);
        return keyboard == ui::Keyboard::Masked && !value.empty() ? "••••••••" : value;
    }
};

const OverlayCloudAccount::Field OverlayCloudAccount::username{.id = "USERNAME",
                                                               .labelKey = "username",
                                                               .titleKey = "sceneCloudAccount_username",
                                                               .stored = getCloudUsername,
                                                               .store = setCloudUsername};
const OverlayCloudAccount::Field OverlayCloudAccount::password{.id = "PASSWORD",
                                                               .labelKey = "password",
                                                               .titleKey = "sceneCloudAccount_password",
                                                               .maxLength = validate::maxLengthPassword,
                                                               .keyboard = ui::Keyboard::Masked,
                                                               .stored = getCloudPassword,
                                                               .store = setCloudPassword};
const OverlayCloudAccount::Field OverlayCloudAccount::email{.id = "EMAIL",
                                                            .labelKey = "email",
                                                            .titleKey = "sceneCloudAccount_email",
                                                            .maxLength = validate::maxLengthEmail,
                                                            .keyboard = ui::Keyboard::Email,
                                                            .objection = utilsEdit::objectionToEmail,
                                                            .member = &OverlayCloudAccount::email_};
const OverlayCloudAccount::Field OverlayCloudAccount::code{.id = "CODE",
                                                           .labelKey = "code",
                                                           .titleKey = "sceneCloudAccount_activate",
                                                           .maxLength = validate::maxLengthPassword,
                                                           .member = &OverlayCloudAccount::code_};

struct OverlayCloudAccount::Way {
    const char* titleKey;
    bool hasAccount;  // offered to a device that belongs to one
    void (OverlayCloudAccount::*go)();
    std::vector<const Field*> fields;
    std::string_view splainationKey{};
};
// clang-format off
const OverlayCloudAccount::Way OverlayCloudAccount::ways[] = {
    {"sceneCloudAccount_createNew",        false, &OverlayCloudAccount::createAccount,   {&username, &password, &email}},
    {"sceneCloudAccount_existingAccount",  false, &OverlayCloudAccount::logIn,           {&username, &password}},
    {"sceneCloudAccount_forgotten",        false, &OverlayCloudAccount::askForForgotten, {&email},        "sceneCloudAccount_forgottenSplaination"},
    {"sceneCloudAccount_activateAccount",  true,  &OverlayCloudAccount::activate,        {&code, &email}, "sceneCloudAccount_activateSplaination"},
    {"sceneCloudAccount_resendActivation", true,  &OverlayCloudAccount::askForNewCode,   {&email},        "sceneCloudAccount_reactivateSplaination"},
    {"sceneCloudAccount_disconnect",       true,  &OverlayCloudAccount::disconnect,      {},              "sceneCloudAccount_disconnectSplaination"},
};
// clang-format on

namespace {

constexpr double margin = 10, fadeMs = 500;
constexpr int toastMs = 2500;

std::string_view userType() {
    return stored(fetchCurrentUser()->typeEnum);
}

}  // namespace

void OverlayCloudAccount::open(const Route& route) {
    successCallback_ = route.successCallback;
    email_ = fetchCurrentUser()->email.value_or("");
    scope_.keep(lifeCycle().gDontExitOnMenuSuspend());  // the code is in the archer's mail
    panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                      .titleImage = "titles/qelCloud.png",
                                      .backCallback = [this] { close(); },
                                      .homeCallback =
                                          [] {
                                              notices().playSound("click");
                                              nav().go(route::SceneMenu{});
                                          }});
    panel->add(ui::box({.at = {0, contentTop, ui::Left}, .size = {width, 2}, .fill = "ORANGE"}));
    showWays();
}

bool OverlayCloudAccount::handleBackKeyReleased() {
    close();
    return true;
}

void OverlayCloudAccount::close() {
    if (!hasEntered()) return;
    notices().playSound("click");
    nav().hideOverlay();
}

void OverlayCloudAccount::choose(const Way* way) {
    way_ = way;
    notices().playSound("click");
    showWays();
}

void OverlayCloudAccount::showWays() {
    if (page_) page_->remove();
    const auto area = panel->add(scrollingArea({0, contentTop + 1, width, height - contentTop - 1}));
    page_ = area;
    const auto page = std::make_shared<XDLayoutVertical>(
        XDLayoutVertical::Options{.box = {.padTop = 8},
                                  .maxWidth = width,
                                  .yItemGap = 4,
                                  .alignmentHorizontally = XDLayoutVertical::justifyLeft});
    page->appendItem<XDText>({.text = tr("sceneCloudAccount_splaination"),
                              .width = width - 2 * margin,
                              .fontSize = appValues::SPLAINATION_FONTSIZE},
                             {.xInset = margin});
    const bool hasAccount = !isDeviceDisconnected();
    for (const Way& way : ways)
        if (way.hasAccount == hasAccount)
            page->appendItem<XDRadioButton>({.maxWidth = width - 2 * margin,
                                             .title = tr(way.titleKey),
                                             .isChecked = &way == way_,
                                             .stateChangeCallback = [this, &way] { choose(&way); }},
                                            {.xInset = margin});
    if (way_) addForm(*page);
    area->content().add(page);
}

void OverlayCloudAccount::addForm(XD& page) {
    if (!way_->splainationKey.empty())
        page.appendItem<XDText>({.text = trComputed(way_->splainationKey),
                                 .width = width - 2 * margin,
                                 .font = ItalicFontName,
                                 .fontSize = appValues::SPLAINATION_FONTSIZE},
                                {.xInset = margin});
    for (const Field* field : way_->fields)
        page.appendItem<EntryRow>({.maxWidth = width,
                                   .id = field->id,
                                   .label = tr(field->labelKey),
                                   .value = field->shownIn(*this),
                                   .isRequired = true,
                                   .edit = [this, field] { edit(*field); }});
    constexpr ui::Size button{130, 40};
    constexpr double gap = 8;
    const auto row = page.appendItem<XD>({.box = {.fixedHeight = button.h + gap}});
    row->add<XDisplayMenuButton>({.buttonTitle = tr("sceneCloudAccount_buttonDoIt"),
                                  .releaseAction = [this] { doIt(); },
                                  .size = MenuButton::isShort,
                                  .backgroundColor = "BUTTON_BGCOLOR_DGREEN"},
                                 {width / 2, gap + button.h / 2});
}

void OverlayCloudAccount::edit(const Field& field) {
    const auto take = [this, &field](const std::string& text) {
        if (field.member)
            this->*field.member = text;
        else
            field.store(text);
        showWays();
    };
    utilsEdit::editField(scope_, {.value = field.valueIn(*this),
                                  .title = tr(field.titleKey),
                                  .maxLength = field.maxLength,
                                  .inputType = field.keyboard,
                                  .callback = take,
                                  .validate = field.objection});
}

void OverlayCloudAccount::doIt() {
    for (const Field* field : way_->fields)
        if (field->valueIn(*this).empty()) return refuse(tr("requiredField", tr(field->labelKey)));
    (this->*way_->go)();
}

void OverlayCloudAccount::createAccount() {
    purgeSampleData();
    const auto user = fetchCurrentUser();
    const auto created = [this](const Json& reply) {
        const auto grant = grantIn(reply);
        if (!grant) return refuseReply("The service created an account without keys for this device");
        grant->store();
        const auto user = fetchCurrentUser();
        if (user->email != email_) {
            user->email = email_;
            user->save();
        }
        choose(wayOn());
        notices().ask(scope_, tr("information"), tr("sceneCloudAccount_createdInfoBeta"), {tr("ok")}, {});
    };
    utilsCloud::createAccount({.uuid = user->uuid,
                               .type = userType(),
                               .name = user->name.value_or(""),
                               .username = getCloudUsername(),
                               .password = getCloudPassword(),
                               .email = email_},
                              {scope_, {.ok = created}});
}

void OverlayCloudAccount::logIn() {
    purgeSampleData();
    const auto refused = [] { notices().transientWarning(tr("overlayCloudAccount_loginFailed"), 3500); };
    utilsCloud::accountLogin(
        getCloudUsername(), getCloudPassword(),
        {scope_, {.ok = [this](const Json& reply) { takeAccount(reply); }, .unauthorized = refused}});
}

void OverlayCloudAccount::takeAccount(const Json& reply) {
    const auto grant = grantIn(reply);
    const auto theirs = member<Json>(reply, "user");
    const auto uuid = theirs ? uuidIn(*theirs, "uuid") : std::nullopt;
    if (!grant || !uuid) return refuseReply("The service answered a log-in without its user or keys");
    if (member<std::string>(*theirs, "type").value_or(std::string(userType())) != userType())
        return notices().transientWarning(tr("sceneCloudAccount_otherEdition"), 3500, true);

    if (*uuid != db().currentUserUUID)
        return confirm(scope_, tr("sceneCloudAccount_uuidInUse"), [this, reply] { takeOver(reply); });
    Transaction transaction;
    grant->store();
    setForceUserPull(true);
    transaction.commit();
    connected();
}

// The account's data takes the place of what is on this device, which gets the account's identity.
void OverlayCloudAccount::takeOver(const Json& reply) {
    const auto becomeTheirs = [reply] {
        const Json& user = reply["user"];
        uniquifier::uniquifyUserUUID(*Uuid::parse(user["uuid"].get<std::string>()));
        db().clearCaches();
        if (!updateRecord("user", user)) return false;
        grantIn(reply)->store();
        setForceUserPull(true);
        return true;
    };
    cloud::replaceLocalData(becomeTheirs, scope_.guard([this](bool isReplaced) {
        if (!isReplaced) return refuseReply("The user of an account could not be stored");
        connected();
    }));
}

void OverlayCloudAccount::askForForgotten() {
    const auto tell = [](const Json&) {
        notices().transientWarning(tr("sceneCloudAccount_forgotInfo"), toastMs);
    };
    utilsCloud::forgotAccount(userType(), email_, {scope_, {.ok = tell}});
}

void OverlayCloudAccount::activate() {
    const auto answered = [this](const Json& reply) {
        const auto status = member<std::string>(reply, "credentialsStatus").value_or("");
        const auto place = placeIn(reply);
        if (status != cloudStateActivated || !place)
            return refuseReply("Unexpected credentialsState returned from QELCloud: " + status);
        place->store();
        connected();
    };
    const auto refused = [this](const Json* reply) {
        if (reply && member<std::string>(*reply, "userMessage") == "qelcloudMessage_userNotFound")
            disconnect();
        return false;
    };
    utilsCloud::activateAccount(userType(), email_, code_, {scope_, {.ok = answered, .failed = refused}});
}

void OverlayCloudAccount::askForNewCode() {
    const auto answered = [this](const Json& reply) {
        if (!member<bool>(reply, "sent").value_or(false))
            return notices().transientWarning(tr("noReply_resendActivateCode"), 3000, true);
        choose(wayOn());
        notices().transientWarning(tr("sceneCloudAccount_activationResent"), toastMs);
    };
    utilsCloud::resendActivateCode(userType(), email_, {scope_, {.ok = answered}});
}

void OverlayCloudAccount::disconnect() {
    cloudClient().disconnect(scope_.guard([this] { close(); }), true);
}

void OverlayCloudAccount::connected() {
    notices().transientWarning(tr("sceneCloudAccount_nowConnected"), toastMs);
    const auto tell = successCallback_ ? successCallback_ : [] {};
    if (standing() != Standing::Joining) {
        tell();
        return choose(wayOn());
    }
    cloudClient().startSyncOperations(tell);
    tell();
    close();
}

const OverlayCloudAccount::Way* OverlayCloudAccount::wayOn() {
    return std::ranges::find(ways, &OverlayCloudAccount::activate, &Way::go);
}
