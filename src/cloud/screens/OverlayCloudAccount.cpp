/*
 * Shows the overlay in which an archer creates, joins, activates or leaves a cloud account. It is
 * driven by the table `tasks`, which says whether a choice is for a device with or without an
 * account, which fields it needs and which method runs. choose() and edit() rebuild the page
 * through showTasks(), and doIt() starts the task once its fields are filled. The handlers of the
 * replies store keys or device status first and only then go on to connected() or to the
 * activation task, because the page and connected() read that stored state.
 */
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
#include "cloud/screens/accountReplies.h"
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
using cloud::credentialsIn;
using cloud::deviceStatusIn;
using cloud::refuseReply;

// Describes one entry row. Either `member` is set, or both `stored` and `store` are: valueIn() and
// edit() call these without a check when `member` is null.
struct OverlayCloudAccount::Field {
    const char *id, *labelKey, *titleKey;
    std::size_t maxLength = validate::maxLengthName;
    ui::Keyboard keyboard = ui::Keyboard::Default;
    // Null means that the editor gets no check besides the maximum length.
    std::optional<std::string> (*objection)(const std::string&) = nullptr;
    // The value is a member of the screen, or is stored on the device.
    std::string OverlayCloudAccount::*member = nullptr;
    std::string (*stored)() = nullptr;
    void (*store)(const std::string&) = nullptr;

    std::string valueIn(const OverlayCloudAccount& screen) const {
        return member ? screen.*member : stored();
    }
    // An empty password stays empty here, so the archer can see that it is still to be entered.
    std::string shownIn(const OverlayCloudAccount& screen) const {  // not even the length of a password shows
        const std::string value = valueIn(screen);
        return keyboard == ui::Keyboard::Masked && !value.empty() ? "••••••••" : value;
    }
};

// Username and password are stored as soon as they are edited, before the service has accepted
// them. createAccount() and logIn() read them back from there.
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
// Starts as the address of the current user, see open(). An edit changes only the screen; the user
// gets the new address once the account has been created.
const OverlayCloudAccount::Field OverlayCloudAccount::email{.id = "EMAIL",
                                                            .labelKey = "email",
                                                            .titleKey = "sceneCloudAccount_email",
                                                            .maxLength = validate::maxLengthEmail,
                                                            .keyboard = ui::Keyboard::Email,
                                                            .objection = utilsEdit::objectionToEmail,
                                                            .member = &OverlayCloudAccount::email_};
// Lives only as long as the screen, so a code that was typed but not sent is lost on closing.
const OverlayCloudAccount::Field OverlayCloudAccount::code{.id = "CODE",
                                                           .labelKey = "code",
                                                           .titleKey = "sceneCloudAccount_activate",
                                                           .maxLength = validate::maxLengthPassword,
                                                           .member = &OverlayCloudAccount::code_};

// The rows are static, so the screen can keep a pointer to one as its choice and compare by
// address.
struct OverlayCloudAccount::Task {
    const char* titleKey;
    bool hasAccount;  // offered to a device that belongs to one
    void (OverlayCloudAccount::*run)();
    // In the order of the rows on the page, which is also the order in which doIt() looks for an
    // empty one.
    std::vector<const Field*> fields;
    std::string_view splainationKey{};
};
// clang-format off
const OverlayCloudAccount::Task OverlayCloudAccount::tasks[] = {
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

// A dialog with one button, for texts that a passing toast would not leave enough time to read.
void inform(Scope& owner, std::string text) {
    notices().ask(owner, tr("information"), std::move(text), {tr("ok")}, {});
}

}  // namespace

void OverlayCloudAccount::open(const Route& route) {
    successCallback_ = route.successCallback;
    email_ = fetchCurrentUser()->email.value_or("");
    // The archer leaves the app to read the code in a mail.
    scope_.keep(lifeCycle().gDontExitOnMenuSuspend());
    panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                      .titleImage = "titles/qelCloud.png",
                                      .backCallback = [this] { close(); },
                                      .homeCallback =
                                          [] {
                                              notices().playSound("click");
                                              nav().go(route::SceneMenu{});
                                          }});
    panel->add(ui::box({.at = {0, contentTop, ui::Left}, .size = {width, 2}, .fill = "ORANGE"}));
    showTasks();
}

// Returns true even if close() did nothing because the screen was still entering.
bool OverlayCloudAccount::handleBackKeyReleased() {
    close();
    return true;
}

// Besides the back button and key, connected() and the end of disconnect() come here too.
void OverlayCloudAccount::close() {
    if (!hasEntered()) return;
    notices().playSound("click");
    nav().hideOverlay();
}

// Also called by the handlers of replies to lead the archer on to the activation; the page is then
// built from the account state as it is at that moment.
void OverlayCloudAccount::choose(const Task* task) {
    task_ = task;
    notices().playSound("click");
    showTasks();
}

// Builds the page anew instead of updating it, so each change of task, field or account state
// shows without further bookkeeping. The old page has to go first, or both would lie on top of
// each other.
void OverlayCloudAccount::showTasks() {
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
    // Decides which half of `tasks` is offered. After a successful creation or log-in the next
    // call shows the other half.
    const bool hasAccount = !isDeviceDisconnected();
    for (const Task& task : tasks)
        if (task.hasAccount == hasAccount)
            page->appendItem<XDRadioButton>({.maxWidth = width - 2 * margin,
                                             .title = tr(task.titleKey),
                                             .isChecked = &task == task_,
                                             .stateChangeCallback = [this, &task] { choose(&task); }},
                                            {.xInset = margin});
    // No task is chosen when the screen opens, so at first there are only the choices.
    if (task_) addForm(*page);
    area->content().add(page);
}

// Needs a chosen task: `task_` is used without a check, here and in doIt(), whose button exists
// only on this form.
void OverlayCloudAccount::addForm(XD& page) {
    if (!task_->splainationKey.empty())
        page.appendItem<XDText>({.text = trComputed(task_->splainationKey),
                                 .width = width - 2 * margin,
                                 .font = ItalicFontName,
                                 .fontSize = appValues::SPLAINATION_FONTSIZE},
                                {.xInset = margin});
    for (const Field* field : task_->fields)
        page.appendItem<EntryRow>({.maxWidth = width,
                                   .id = field->id,
                                   .label = tr(field->labelKey),
                                   .value = field->shownIn(*this),
                                   .isRequired = true,
                                   .edit = [this, field] { edit(*field); }});
    constexpr ui::Size button{130, 40};
    constexpr double gap = 8;
    // The height is 40 + 8 = 48. The button is placed at 8 + 20 = 28, which leaves the gap above
    // it.
    const auto row = page.appendItem<XD>({.box = {.fixedHeight = button.h + gap}});
    row->add<XDisplayMenuButton>({.buttonTitle = tr("sceneCloudAccount_buttonDoIt"),
                                  .releaseAction = [this] { doIt(); },
                                  .size = MenuButton::isShort,
                                  .backgroundColor = "BUTTON_BGCOLOR_DGREEN"},
                                 {width / 2, gap + button.h / 2});
}

// The editor gets the real value, not the dots that the row shows for a password. `take` keeps a
// reference to `field`, which must therefore be one of the static ones.
void OverlayCloudAccount::edit(const Field& field) {
    const auto take = [this, &field](const std::string& text) {
        if (field.member)
            this->*field.member = text;
        else
            field.store(text);
        // The row holds a copy of the text, so it shows the new value only after a rebuild.
        showTasks();
    };
    utilsEdit::editField(scope_, {.value = field.valueIn(*this),
                                  .title = tr(field.titleKey),
                                  .maxLength = field.maxLength,
                                  .inputType = field.keyboard,
                                  .callback = take,
                                  .validate = field.objection});
}

// Stops at the first empty field and names it. A task without fields, such as disconnecting, runs
// at once.
void OverlayCloudAccount::doIt() {
    for (const Field* field : task_->fields)
        if (field->valueIn(*this).empty()) return refuse(tr("requiredField", tr(field->labelKey)));
    (this->*task_->run)();
}

// The sample data is purged before the request goes out, so it is gone even if the service then
// refuses the account.
void OverlayCloudAccount::createAccount() {
    purgeSampleData();
    const auto user = fetchCurrentUser();
    const auto created = [this](const Json& reply) {
        const auto credentials = credentialsIn(reply);
        // Without keys nothing is stored, and the device stays as it was.
        if (!credentials) return refuseReply("The service created an account without keys for this device");
        credentials->store();
        setReturningToAccount(false);  // a log-in may have set it, and not been completed
        // Fetched again, because the reply comes later and the user may have changed since the
        // request. An unchanged address causes no save.
        const auto user = fetchCurrentUser();
        if (user->email != email_) {
            user->email = email_;
            user->save();
        }
        // The new account still has to be activated, so the form for the code opens behind the
        // message.
        choose(activation());
        inform(scope_, tr("sceneCloudAccount_createdInfoBeta"));
    };
    // The account may have been made all the same.
    const auto failed = [](const Json* refusal) {
        // Null means that there was no refusal from the service, so this warning replaces the
        // usual one. A refusal returns false and is reported in the usual way, with the reason it
        // came with.
        if (!refusal) notices().transientWarning(tr("noReply_createAccount"), 3000, true);
        return !refusal;
    };
    utilsCloud::createAccount({.uuid = user->uuid,
                               .type = userType(),
                               .name = user->name.value_or(""),
                               .username = getCloudUsername(),
                               .password = getCloudPassword(),
                               .email = email_},
                              {scope_, {.ok = created, .failed = failed}});
}

void OverlayCloudAccount::logIn() {
    purgeSampleData();
    // Without this handler an unauthorized reply would count as a refusal of the device itself.
    // Here it only means that username and password do not match.
    const auto refused = [] { notices().transientWarning(tr("overlayCloudAccount_loginFailed"), 3500); };
    utilsCloud::accountLogin(
        getCloudUsername(), getCloudPassword(),
        {scope_, {.ok = [this](const Json& reply) { takeAccount(reply); }, .unauthorized = refused}});
}

// Checks the whole reply before it changes anything: first keys and user, then the type of user,
// then whether the account belongs to the user of this device. Only the same user connects
// directly; another one needs the archer's consent and goes through takeOver().
void OverlayCloudAccount::takeAccount(const Json& reply) {
    const auto credentials = credentialsIn(reply);
    const auto theirs = member<Json>(reply, "user");
    const auto uuid = theirs ? uuidIn(*theirs, "uuid") : std::nullopt;
    if (!credentials || !uuid) return refuseReply("The service answered a log-in without its user or keys");
    // A reply without a type passes as one of the same type.
    if (member<std::string>(*theirs, "type").value_or(std::string(userType())) != userType())
        return notices().transientWarning(tr("sceneCloudAccount_otherEdition"), 3500, true);

    // The data on this device belongs to another identity and would be replaced. The question
    // depends on whether there is work to lose.
    if (*uuid != db().currentUserUUID) {
        const std::string question =
            holdsWork() ? tr("sceneCloudAccount_uuidInUse") : tr("sceneCloudAccount_uuidInUseOfNew");
        // Takes a copy of the reply, since the answer to the question comes after this handler has
        // returned.
        return confirm(scope_, question, [this, reply] { takeOver(reply); });
    }
    // Keys and flag belong together, so they are written in one transaction. It is committed
    // before connected(), which acts on the stored state.
    Transaction transaction;
    credentials->store();
    setReturningToAccount(true);
    transaction.commit();
    connected();
}

// Replaces the data on this device by the account's, and the user's identity by that of the account.
void OverlayCloudAccount::takeOver(const Json& reply) {
    // Relies on takeAccount() having checked this same reply: the UUID and the keys are used here
    // without another test. It captures no `this`, so the replacement does not depend on the
    // screen staying open.
    const auto becomeTheirs = [reply] {
        const Json& user = reply["user"];
        // The identity changes first, so that the record of the account's user then meets a local
        // user with the same UUID. The caches are cleared in between because they may still hold
        // records under the old one.
        uniquifier::uniquifyUserUUID(*Uuid::parse(user["uuid"].get<std::string>()));
        db().clearCaches();
        // The keys come after this step: if the user cannot be stored, false is returned before
        // any are written.
        if (!updateRecord("user", user)) return false;
        credentialsIn(reply)->store();
        setReturningToAccount(true);
        return true;
    };
    // Only the report of the result is bound to the screen.
    cloud::replaceLocalData(becomeTheirs, scope_.guard([this](bool isReplaced) {
        if (!isReplaced) return refuseReply("The user of an account could not be stored");
        connected();
    }));
}

void OverlayCloudAccount::askForForgotten() {
    const auto tell = [this](const Json&) { inform(scope_, tr("sceneCloudAccount_forgotInfo")); };
    utilsCloud::forgotAccount(userType(), email_, {scope_, {.ok = tell}});
}

// Succeeds only if the reply has both the activated status and a device status. The latter is
// stored before connected(), which decides by it whether synchronisation can start.
void OverlayCloudAccount::activate() {
    const auto answered = [this](const Json& reply) {
        // A missing status becomes an empty text and so fails the comparison below.
        const auto status = member<std::string>(reply, "credentialsStatus").value_or("");
        const auto device = deviceStatusIn(reply);
        if (status != cloudStateActivated || !device)
            return refuseReply("Unexpected credentialsState returned from QELCloud: " + status);
        device->store();
        connected();
    };
    // If the service does not know the user, the account on this device leads nowhere, so the
    // device is disconnected. False is returned in each case, so the usual message still appears.
    const auto refused = [this](const Json* reply) {
        if (reply && member<std::string>(*reply, "userMessage") == "qelcloudMessage_userNotFound")
            disconnect();
        return false;
    };
    utilsCloud::activateAccount(userType(), email_, code_, {scope_, {.ok = answered, .failed = refused}});
}

void OverlayCloudAccount::askForNewCode() {
    const auto answered = [this](const Json& reply) {
        // A reply without `sent` counts as not sent.
        if (!member<bool>(reply, "sent").value_or(false))
            return notices().transientWarning(tr("noReply_resendActivateCode"), 3000, true);
        // Goes to the form where the new code is to be entered.
        choose(activation());
        inform(scope_, tr("sceneCloudAccount_activationResent"));
    };
    utilsCloud::resendActivateCode(userType(), email_, {scope_, {.ok = answered}});
}

void OverlayCloudAccount::disconnect() {
    // The guard keeps close() from running if the screen has ended before the disconnection is
    // complete.
    cloudClient().disconnect(scope_.guard([this] { close(); }), true);
}

// Common end of log-in, takeover and activation. The new keys or status must be stored before,
// because standing() is asked here. A device that is joining starts to synchronise and the screen
// closes; otherwise the archer is led to the activation and the screen stays.
void OverlayCloudAccount::connected() {
    notices().transientWarning(tr("sceneCloudAccount_nowConnected"), toastMs);
    // A do-nothing function stands in for a missing callback, so that `tell` can be called without
    // a check. It is a copy and can outlive the screen.
    const auto tell = successCallback_ ? successCallback_ : [] {};
    if (standing() != Standing::Joining) {
        tell();
        return choose(activation());
    }
    // `tell` is handed over here and also called directly below, so the callback of the route must
    // bear more than one call.
    cloudClient().startSyncOperations(tell);
    tell();
    close();
}

// Finds the row by its method, so the rows can be reordered freely. One of them must run
// activate(), or the result would point past the end of the table.
const OverlayCloudAccount::Task* OverlayCloudAccount::activation() {
    return std::ranges::find(tasks, &OverlayCloudAccount::activate, &Task::run);
}
