/*
 * Checks what the app concludes from the stored role and state of a cloud device, where its
 * credentials are kept and under which identifier it acts. Most tests set role, state or stored
 * keys in a seeded database, change the facts of a simulated machine and then ask the getters
 * again. Credentials can stand in the database file or among the machine's secrets, and the
 * getters also weigh who joined and who is the current user before they hand any out. The last
 * test starts several runs on one folder instead.
 */
#include "data/sync/utilsCloudState.h"

#include "SeededDatabase.h"
#include "data/settings/Key.h"
#include "data/signals.h"

using data::setKeyText;
using namespace utilsCloudState;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::Pair;

namespace {

struct CloudState : SeededDatabase {
    // Searches the raw content of the files in the documents folder, so it also finds text that no
    // query would return any more. A file that cannot be read counts as not holding the secret.
    static bool standsInAFile(const std::string& secret) {
        return std::ranges::any_of(utilsFile::list({".", Folder::Documents}), [&](const std::string& name) {
            return utilsFile::readFile({name, Folder::Documents}).value_or("").find(secret) !=
                   std::string::npos;
        });
    }
};

TEST_F(CloudState, FollowsFromRoleAndState) {
    struct Case {
        std::string role, state;
        Standing standing;
        std::string holds;
    };
    using enum Standing;
    // The words in holds must come in the order in which the checks below append them. "available"
    // stands in no row, so fetchIsDeviceConnectedAndAvailable() has to be false in all ten. An
    // unknown role such as "OTHER" still counts as connected, but with "AUTHORING" it is Joining
    // where "MASTER" is InStep.
    for (const Case& c : {
             Case{"nil", "nil", None, ""},
             Case{"VOID", "SYNCHRONIZING", AwaitingCode, "account activation"},
             Case{"VOID", "DISCONNECTING", Leaving, "account"},
             Case{"TBD", "SYNCHRONIZING", Joining, "account connected synchronizing"},
             Case{"TBD", "DISCONNECTED", None, ""},
             Case{"MASTER", "SYNCHRONIZING", Joining, "account connected master"},
             Case{"MASTER", "AUTHORING", InStep, "account connected master"},
             Case{"MASTER", "DISCONNECTING", Leaving, "account connected master"},
             Case{"MASTER", "DISCONNECTED", None, ""},
             Case{"OTHER", "AUTHORING", Joining, "account connected"},
         }) {
        setCloudDeviceRole(c.role);
        setCloudDeviceState(c.state);
        EXPECT_EQ(standing(), c.standing) << c.role << ' ' << c.state;
        std::string holds = gIsCloudEnabledAccount() ? "account" : "";
        if (fetchNeedsActivation()) holds += " activation";
        if (fetchIsDeviceConnected()) holds += " connected";
        if (fetchIsDeviceConnectedAndAvailable()) holds += " available";
        if (fetchIsDeviceSynchronizing()) holds += " synchronizing";
        if (isActiveMaster()) holds += " master";
        EXPECT_EQ(holds, c.holds) << c.role << ' ' << c.state;
    }
    // With the database closed the question must still get an answer, and that answer is no.
    db().close();
    EXPECT_FALSE(gAllowFriendConnections());
}

TEST_F(CloudState, IsToldAlsoWhenItStaysTheSame) {
    Lines told;
    deviceStateSet.connect(scope, [&](const std::string& state) { told.push_back(state); });
    setCloudDeviceState(cloudDeviceState_Disconnected);
    EXPECT_THAT(told, ElementsAre("DISCONNECTED"));
}

TEST_F(CloudState, LeavesNoTraceOfCredentialsInTheFile) {
    // With this off, SQLite leaves the bytes of deleted content in the file, so removing the rows
    // alone would not pass the search at the end.
    db().run("PRAGMA secure_delete = OFF");  // as earlier versions had it
    setCloudAccessSecret("kept-secret");
    setCloudPassword("replaced");
    // Written straight to the database, past the credential setters. The first password is
    // overwritten by the second, yet its remains must be gone as well.
    for (const char* password : {"first-password, a rather long one", "hunter2"})
        setKeyText("cloudPassword", password);
    // "nil" stands for no value here: the move must not let it replace "kept-secret", while the
    // real password in the file does replace "replaced".
    setKeyText("cloudAccessSecret", "nil");
    // Proves that the search can find a secret at all; otherwise the checks after the move could
    // pass for no reason.
    ASSERT_TRUE(standsInAFile("hunter2"));

    moveCloudCredentialsToStore();
    EXPECT_THAT(run.machine->secrets,
                ElementsAre(Pair("cloudAccessSecret", "kept-secret"), Pair("cloudPassword", "hunter2")));
    for (const char* secret : {"first-password", "hunter2", "kept-secret", "cloudAccessSecret"})
        EXPECT_FALSE(standsInAFile(secret)) << secret;
}

TEST_F(CloudState, LeavesCredentialsInTheFileWhereNothingElseKeepsThem) {
    setKeyText("cloudPassword", "hunter2");
    // Without a key service the move has nowhere to put the password and must leave it where it
    // is, so that a later call can still take it along.
    run.machine->hasKeyService = false;
    moveCloudCredentialsToStore();
    EXPECT_THAT(run.machine->secrets, Not(Contains(Pair("cloudPassword", "hunter2"))));
    run.machine->hasKeyService = true;  // one was installed
    moveCloudCredentialsToStore();
    EXPECT_EQ(getCloudPassword(), "hunter2");
}

// Earlier versions named the device after the machine alone, which several people may share.
TEST_F(CloudState, OnlyAnAccountKeepsTheEarlierIdentifier) {
    // Gives the machine both names: "desktop" becomes the earlier identifier and "desktop of Ann"
    // the present one. The app adds "-QEL" to whichever it uses.
    const auto moveTo = [this](const std::string& computer) {
        run.machine->facts.earlierId = computer;
        run.machine->facts.id = computer + " of Ann";
    };
    moveTo("desktop");
    EXPECT_EQ(getCloudDeviceUUID(), "desktop of Ann-QEL");

    // Nothing has been kept yet, so an account that is already active is taken to have joined
    // under the machine's name alone.
    setCloudDeviceState(cloudDeviceState_Authoring);
    EXPECT_EQ(getCloudDeviceUUID(), "desktop-QEL") << "it joined with an earlier version";
    keepCloudDeviceUUID();
    EXPECT_EQ(getCloudDeviceUUID(), "desktop-QEL");
    // The kept "desktop-QEL" fits neither name of the laptop, so it is passed over there, but it
    // holds again once the folder is back on the desktop.
    moveTo("laptop");
    EXPECT_EQ(getCloudDeviceUUID(), "laptop of Ann-QEL") << "the folder was copied";
    moveTo("desktop");
    setCloudDeviceState(cloudDeviceState_Disconnecting);
    EXPECT_EQ(getCloudDeviceUUID(), "desktop-QEL");

    // Without an account the earlier name loses its claim. The identifier kept next is the new
    // one, and a later account stays with it.
    setCloudDeviceState(cloudDeviceState_Disconnected);
    EXPECT_EQ(getCloudDeviceUUID(), "desktop of Ann-QEL");
    keepCloudDeviceUUID();
    setCloudDeviceState(cloudDeviceState_Authoring);
    EXPECT_EQ(getCloudDeviceUUID(), "desktop of Ann-QEL") << "it has joined again";

    // Both names of this machine are recognized as its own, but neither a missing holder nor
    // another user of the same desktop is.
    for (const char* holder : {"desktop-QEL", "desktop of Ann-QEL"}) EXPECT_TRUE(isThisDevice(holder));
    for (const auto& holder : {std::optional<std::string>(), {"desktop of Bob-QEL"}})
        EXPECT_FALSE(isThisDevice(holder));
}

// The key ring of a computer to which a folder was copied may hold another login.
TEST_F(CloudState, OnlyTheDeviceThatJoinedHasKeys) {
    run.machine->facts.earlierId = "desktop";
    run.machine->facts.id = "desktop of Ann";
    setCloudAccessKey("key");
    setCloudAccessSecret("secret");
    setCloudDeviceState(cloudDeviceState_Authoring);
    const std::pair<const char*, bool> cases[] = {
        {"", true},  // it joined with an earlier version
        {"desktop-QEL", true},
        {"desktop of Ann-QEL", true},
        {"desktop of Bob-QEL", false},
        {"laptop of Ann-QEL", false},
        {"laptop-QEL", false},
    };
    // The loop changes nothing but the recorded identifier, so the getters must compare it with
    // the machine at each read. Joining both results demands that key and secret are given out or
    // withheld together.
    for (const auto& [joinedAs, isIt] : cases) {
        setKeyText("cloudDeviceUUID", joinedAs);
        EXPECT_EQ(getCloudAccessKey() + getCloudAccessSecret(), isIt ? "keysecret" : "") << joinedAs;
    }
}

// Two archers of one computer have left each other's accounts there, and one has put an old copy back.
TEST_F(CloudState, OnlyTheArcherWhoLoggedInHasKeys) {
    setCloudDeviceState(cloudDeviceState_Authoring);
    setCloudAccessKey("key");
    EXPECT_EQ(getCloudAccessKey(), "key");
    // The key was stored for the user before, so the new current user must not get it, although
    // device and state are unchanged.
    db().currentUserUUID = utilsUUID::getUUID();
    EXPECT_EQ(getCloudAccessKey(), "");
    run.machine->keepSecret(accessKeyName, "another");  // by an earlier version, which tells no user
    EXPECT_EQ(getCloudAccessKey(), "another");
}

TEST(CloudDevice, KeepsItsIdentifier) {
    const auto folder = std::make_shared<TemporaryFolder>();
    const auto identifier = [&](RunOptions options, const std::string& ofTheMachine) {
        // Each call is a run of its own, and the shared folder is what carries an identifier from
        // one to the next.
        const PlainRun run(std::move(options), folder);
        run.machine->facts.id = ofTheMachine;
        return getCloudDeviceUUID();
    };
    const std::string made = identifier({.seed = 1}, "");
    // Another seed would lead to another random identifier, so an equal one must have been stored
    // by the first run.
    EXPECT_EQ(identifier({.seed = 2}, ""), made);
    EXPECT_EQ(identifier({}, "phone"), "phone-QEL");
    EXPECT_EQ(identifier({.edition = Edition::Coach}, "phone"), "phone-VRT");
    EXPECT_EQ(identifier({.debug = true}, "phone"), made) << "a developer acts as another device";
}

}  // namespace
