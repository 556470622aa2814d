// The error report: its file can be read with the key, and only with it.
#include "engine/data/Template.h"
#include "engine/services/Reports.h"
#include "engine/services/Service.h"
#include "game/core/economy/KV_Currency.h"
#include "game/save/SavedValues.h"
#include "game/services/report/Encryption.h"
#include "game/services/report/KV_Report.h"
#include "game/services/report/KV_ReportSecurityKey.h"
#include "tests/RestartableGame.h"
#include <cstdlib>
#include <fstream>

namespace {

class ReportTest : public RestartableGame {
protected:
    KV_Report* report = nullptr;

    void SetUp() override {
        Begin();
        report = Statics<Content>().Find<Template>("ReportRow")->Instantiate().Get<KV_Report>();
        game->Run(0.1);
    }
    std::string Send() {
        report->Report();
        game->Run(1);
        std::ifstream file(data / "report.data");
        return {std::istreambuf_iterator<char>(file), {}};
    }
    std::string Read(const std::string& text) const {
        using namespace Encryption;
        return Decrypt(FromBase64(text), FromBase64(report->keyStore->EncryptionKey()), FromBase64(report->keyStore->IV()));
    }
};

TEST_F(ReportTest, ItsFileHoldsTheProgressOfNow) {
    Send();
    Statics<Content>().Find<KV_Currency>("Ingot")->Earn(77);
    SavedValues all(Read(Send()));
    EXPECT_EQ(all.GetKeys(), std::vector<std::string_view>{"saveData"});
    SavedValues groups(all.GetJson("saveData"));
    EXPECT_EQ(SavedValues(groups.GetJson("Others")).GetJson("KV_currency_Ingot"), "77.0");
    auto* mail = Reports::Find("share");
    ASSERT_TRUE(mail);
    EXPECT_EQ(mail->GetText("attachment"), (data / "report.data").string());
    EXPECT_TRUE(mail->GetText("subject").starts_with("(ASHWALK - "));
}

TEST_F(ReportTest, WithoutAKeyNothingLeaves) {
    report->keyStore->encryptionKey = "none";
    EXPECT_EQ(Send(), "");
    EXPECT_FALSE(Reports::Find("share"));
}

TEST_F(ReportTest, ItNamesTheCountry) {
    for (auto [locale, country] : {std::pair{"en_GB.UTF-8", "United Kingdom"}, {"C.UTF-8", "Unknown"}, {"de", "Unknown"}}) {
        setenv("LC_ALL", locale, 1);
        EXPECT_EQ(report->GetCountryFromRegionInfo(), country) << locale;
    }
    unsetenv("LC_ALL");
}

}  // namespace
