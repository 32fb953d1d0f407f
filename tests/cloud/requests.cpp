/*
 * Checks how requests are encoded, which keys they carry, when they are held back and how replies
 * are judged. Most tests send requests through the Client fixture and read back what went out;
 * newlyLogged and asked give what has come since their last call, so a call whose result is
 * dropped clears the slate. The last two hand replies straight to judge, without sending anything.
 */
#include "cloud/requests.h"

#include "Client.h"
#include "cloud/judge.h"
#include "cloud/operations.h"

using cloud::judge;
using cloud::Judgement;
using testing::HasSubstr;

namespace {

struct Requests : Client {
    Scope scope;
};

TEST_F(Requests, FormsAndPathsAreEncoded) {
    // A space becomes a plus, a lone line feed becomes a carriage return and a line feed, and even
    // the dot is encoded. Other characters go byte by byte in UTF-8, so é gives two codes.
    const std::pair<const char*, const char*> cases[] = {
        {"a b&c", "a+b%26c"}, {"x\ny", "x%0D%0Ay"}, {"me@a.b", "me%40a%2Eb"}, {"é", "%C3%A9"}, {"", ""}};
    for (const auto& [text, encoded] : cases) EXPECT_EQ(cloud::urlencode(text), encoded);
}

TEST_F(Requests, CarryTheKeysOfTheAccountOnlyWhereTheyBelong) {
    const std::string key = utilsCloudState::getCloudAccessKey();
    // Drops the requests of the start, so that index 0 below is the search for the user.
    newlyLogged("request");
    utilsCloud::findUserViaEmail("a b@c", "ARCHER", {scope, {}});
    utilsCloud::accountLogin("me", "p&w", {scope, {}});

    const auto sent = newlyLogged("request");
    // at throws if too few requests were sent, so the plain index in the following lines is within
    // range.
    EXPECT_EQ(sent.at(0)["url"],
              "https://cloud.localhost:8443/secure/findUserViaEmail/a+b%40c/ARCHER?setLng=en");
    EXPECT_EQ(sent[0]["headers"]["x_accesskey"], key);
    EXPECT_EQ(sent[0]["headers"]["x_deviceuuid"], "test-QEL");
    EXPECT_EQ(sent.at(1)["method"], "POST");
    EXPECT_EQ(sent[1]["body"], "username=me&password=p%26w&deviceID=test%2DQEL&deviceName=test+device");
    // The log-in sends its fields as a form and must not carry the key, although the device has
    // one.
    EXPECT_FALSE(sent[1]["headers"].contains("x_accesskey"));
}

TEST_F(Requests, AreRefusedWhileTheServiceIsAway) {
    failNext("availability", {Trouble::Lost}, 9);
    advance(6000);
    asked();
    // The call reports the refusal by its result. The callback must not run, and a toast tells the
    // archer why.
    EXPECT_FALSE(utilsCloud::findMatches({scope, {.ok = [](const Json&) { FAIL(); }}}));
    EXPECT_THAT(where().toast, HasSubstr("not answering"));
    EXPECT_THAT(asked(), testing::IsEmpty());
}

TEST_F(Requests, BlockTheScreenOnlyUntilTheServiceIsKnownToBeAway) {
    failNext("findMatches", {.kind = Trouble::Late, .ms = 40'000});
    failNext("availability", {Trouble::BadGateway}, 9);
    bool isAnswered = false;
    utilsCloud::findMatches({scope, {.ok = [&](const Json&) { isAnswered = true; }}});
    EXPECT_TRUE(where().isBusy);
    advance(6000);
    EXPECT_FALSE(where().isBusy);
    // The reply takes 40 seconds and 6 have passed, so 35 more bring it in at 41. Freeing the
    // screen must not give the request up.
    advance(35'000);
    EXPECT_TRUE(isAnswered);
}

TEST_F(Requests, WithoutAKeyTheDeviceStaysSilentAndConnected) {
    utilsCloudState::setCloudAccessKey("");
    comeBack();
    // Only the version is asked for, as nothing else may go out without the key. The lack of it
    // must not count as leaving the account.
    EXPECT_THAT(asked(), testing::ElementsAre("fetchCloudVersion"));
    EXPECT_THAT(where().toast, HasSubstr("log in again"));
    EXPECT_TRUE(utilsCloudState::isActiveMaster());
}

// 401 and 502 decide by themselves, even with a readable body. Otherwise the body decides: a 500
// whose status is ok counts as Ok, and a 200 with another status is Refused. A body that is not a
// JSON object is Unreadable. Line breaks in a message become spaces, so two lines give One Two.
TEST_F(Requests, EachReplyIsJudgedByItsStatusAndItsBody) {
    using enum Judgement::Kind;
    struct Case {
        sys::Reply reply;
        Judgement::Kind kind;
        std::string message, failure, logged;
    };
    const std::string away = tr("utilsCloudCommunications_notAvailable"),
                      problem = tr("utilsCloudCommunications_notFavorable");
    // clang-format off
    const Case cases[] = {
        {{.status = 401, .body = R"({"status":"ok"})"},      Unauthorized, "", "", ""},
        {{.status = 502, .body = "{}"},                      Unreachable, "", away, "502 error"},
        {{.networkError = true},                             Unreachable, "", away, "returned error"},
        {{.status = 200},                                    Unreadable,  "", tr("noReply_findMatches"), "nil response: Net"},
        {{.status = 500, .body = "<html>"},                  Unreadable,  "", problem, "unreadable: 500    response: <html>"},
        {{.status = 200, .body = "[]"},                      Unreadable,  "", problem, "unreadable: 200    response: []"},
        {{.status = 500, .body = R"({"status":"ok"})"},      Ok,          "", "", ""},
        {{.status = 200, .body = R"({"status":"no","message":"Full"})"}, Refused, "", "Full", "notOK: no    response: {"},
        {{.status = 200, .body = R"({"status":"no","message":"One\nTwo"})"}, Refused, "", "One Two", "notOK"},
        {{.status = 200, .body = R"({"status":1})"},         Refused,     "", problem, "notOK:     response"},
        {{.status = 200, .body = R"({"status":"no","userMessage":"qelcloudMessage_userNotFound"})"}, Refused, "does not know", "", "notOK"},
        {{.status = 200, .body = R"({"status":"no","userMessage":"unheard of"})"}, Refused, "", problem, "notOK"},
    };
    // clang-format on
    const auto textOf = [](const auto& toast) { return toast ? toast->text : ""; };
    for (const Case& c : cases) {
        // The path matters for the reply without a body, whose text is looked up by its last part,
        // findMatches.
        const Judgement judgement = judge({.path = "secure/findMatches"}, c.reply);
        EXPECT_EQ(judgement.kind, c.kind) << c.reply.body;
        EXPECT_THAT(textOf(judgement.message), HasSubstr(c.message)) << c.reply.body;
        // The failure has to match as a whole, while the message and the log are only searched for
        // a part.
        EXPECT_EQ(textOf(judgement.failure), c.failure) << c.reply.body;
        EXPECT_THAT(judgement.logged, HasSubstr(c.logged)) << c.reply.body;
        // The search for a part would also pass if something was logged where nothing should be,
        // so emptiness is compared separately.
        EXPECT_EQ(judgement.logged.empty(), c.logged.empty()) << judgement.logged;
    }
}

TEST_F(Requests, NothingOfAnAccountsReplyIsToldOrLogged) {
    // The key stands in a refusal, in a body that is not JSON and in a good reply, because judge
    // treats each of these differently.
    for (const char* body : {R"({"status":"no","accessKey":"KEY","sysLog":"KEY"})", R"(KEY)",
                             R"({"status":"ok","sysLog":"KEY"})"}) {
        const Judgement judgement = judge({.path = "public/accountLogin", .headers = cloud::Headers::Form},
                                          {.status = 200, .body = body});
        for (const std::string& told :
             {judgement.failure ? judgement.failure->text : "", judgement.note, judgement.logged})
            EXPECT_THAT(told, Not(HasSubstr("KEY"))) << body;
    }
}

}  // namespace
