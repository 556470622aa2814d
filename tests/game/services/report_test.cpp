// The error report: its file can be read with the key, and only with it.
#include "engine/data/Template.h"
#include "engine/services/Prompts.h"
#include "engine/services/Reports.h"
#include "engine/services/Service.h"
#include "game/core/economy/KV_Currency.h"
#include "game/save/SavedValues.h"
#include "game/services/report/Encryption.h"
#include "game/services/report/KV_Report.h"
#include "game/services/report/KV_ReportSecurityKey.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/FullDisk.h"
#include "tests/RestartableGame.h"
#include "tests/RunUntil.h"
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

TEST_F(ReportTest, ItSaysWhetherAnythingWasSent) {
    ServicePrompts::SetPlayerThere();
    std::string told;
    TheInterface().openConfirm->Register(report, [&](const PopupConfirmData& one) { told = one.Description; });
    for (auto [button, text] : {std::pair(0, "Your mail program has the text."), {1, "Nothing was sent."}}) {
        report->Report();
        ASSERT_TRUE(RunUntil(*game, ServicePrompts::GetShown, 1));
        ServicePrompts::Choose(button);
        game->Run(1);
        EXPECT_TRUE(told.starts_with(text)) << told;
    }
}

TEST_F(ReportTest, OnlyTheSupportReadsWhatAReleaseSends) {
    auto run = [&](const std::string& command) {
        std::string text(1 << 20, '\0');
        FILE* output = popen(command.c_str(), "r");
        text.resize(fread(text.data(), 1, text.size(), output));
        return pclose(output) == 0 ? text : "failed";
    };
    std::string key = data / "support.pem";
    report->keyStore->supportKey = run(fmt::format(
        "openssl genrsa -out {0} 2048 2>/dev/null && openssl rsa -in {0} -pubout 2>/dev/null | grep -v - | tr -d '\n'", key));
    std::string first = Send(), second = Send();
    EXPECT_NE(first.substr(0, 50), second.substr(0, 50)) << "each has a key of its own";
    std::string reader = Folders::Game() / "tools/read-report", sent = data / "report.data";
    EXPECT_EQ(run(fmt::format("\"{}\" {} {}", reader, key, sent)), Read(second.substr(second.find('\n') + 1)));
}

TEST_F(ReportTest, AFullDiskLeavesNoEmptyKey) {
    LogCapture log;  // the disk may refuse in the background, too, which is said at the end
    auto file = Folders::Made() / "report.key", aside = Folders::Made() / "report.key-of-before";
    std::error_code isNone;
    std::filesystem::rename(file, aside, isNone);
    std::ofstream(file).flush();  // as an earlier version left it
    {
        FullDisk disk(0);
        EXPECT_EQ(Send(), "");
    }
    SavedValues all(Read(Send()));
    EXPECT_TRUE(all.Has("saveData"));
    game = nullptr;  // a slow machine may hear of the refusal only now
    if (!isNone) std::filesystem::rename(aside, file);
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
