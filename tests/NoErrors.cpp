// Fails each test in which the game logs an error. A test that expects an error takes it with a LogCapture.
#include "engine/system/Log.h"
#include <gtest/gtest.h>

namespace {

class NoErrors : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { before = Log::CountErrors(); }
    void OnTestEnd(const testing::TestInfo&) override { EXPECT_EQ(Log::CountErrors(), before) << "what the game has logged as errors stands above"; }
    int before = 0;
};

const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new NoErrors);
    return true;
}();

}  // namespace
