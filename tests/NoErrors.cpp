// Fails each test in which the game logs an error. A test that expects an error takes it with a LogCapture.
// What the game logs as information would bury the reason of a failure: it is printed only with ASHWALK_LOG=1.
#include "engine/system/Log.h"
#include <gtest/gtest.h>
#include <cstdlib>

namespace {

class NoErrors : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Log::SetLeast(std::getenv("ASHWALK_LOG") ? Severity::Information : Severity::Warning);
        before = Log::CountErrors();
    }
    void OnTestEnd(const testing::TestInfo&) override { EXPECT_EQ(Log::CountErrors(), before) << "the game has logged what stands above as \"error:\""; }
    int before = 0;
};

const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new NoErrors);
    return true;
}();

}  // namespace
