// Amounts without an upper limit, and numbers as players see them.
#include "game/core/numbers/LargeValueExtensions.h"

namespace {

using LargeValueExtensions::Pow;

// Checks a number type that goes on where a double ends: its arithmetic, its order, its
// conversions and its written form. Reading and saving need a Names to look objects up in; plain
// amounts refer to none, so one that finds nothing will do.
struct NoNames : Names {
    void Find(std::string_view, std::vector<Object*>&) const override {}
    std::vector<std::string> All() const override { return {}; }
};

TEST(LargeValue, CalculatesLikeADoubleAndBeyond) {
    LargeValue huge = Pow(1e200, 3);
    // "huge" is 1e600, while a double ends near 1.8e308. LargeValue(1.5, 1) is 1.5 times one
    // thousand. NAN and a division by 0 give 0, so they can't spread through later sums. 2^549
    // survives beside 2^600 because 51 binary places still fit into a double's 53.
    struct {
        LargeValue is, expected;
    } table[] = {
        {LargeValue(1.5, 1), 1500},
        {LargeValue(0.1) + 0.2, 0.1 + 0.2},
        {1234567.0 - LargeValue(1234568), -1},
        {3 * LargeValue(0.5f) / 2, 0.75},
        {LargeValue(1e200) * 1e200 / 1e200, 1e200},
        {huge / 1e200 / 1e200, 1e200},
        {huge / huge, 1},
        {huge + 5 - huge, 0},
        {Pow(2, 600) + Pow(2, 549) - Pow(2, 600), Pow(2, 549)},
        {-huge + huge, 0},
        {1 / huge, 0},
        {LargeValue(NAN), 0},
        {LargeValue(5) / 0, 0},
        {Pow(0, 0), 1},
        {Pow(0, 3), 0},
        {Pow(1.15f, 1), 1.15f},
        {Pow(1.5f, -2), 1 / 2.25},
        {Pow(2, 2000) / Pow(2, 1999), 2},
    };
    for (int row = 0; auto& [is, expected] : table) EXPECT_TRUE(is == expected) << "row " << row++ << ": " << double(is);
}

TEST(LargeValue, ComparesAcrossItsWholeRange) {
    LargeValue rising[] = {-Pow(10, 700), -Pow(10, 400), -1e300, -2, 0, 1e-9, 1, 1e100, 1e300, Pow(10, 400), Pow(10, 700)};
    // The array is sorted, so the addresses tell the expected order; each value also meets itself,
    // where "less" must be false.
    for (auto& a : rising)
        for (auto& b : rising) EXPECT_EQ(a < b, &a < &b);
    EXPECT_EQ(int(LargeValue(-2.9)), -2);
    // What doesn't fit is held at the nearest limit of the target type instead of overflowing.
    EXPECT_EQ(int(LargeValue(3e9)), std::numeric_limits<int>::max());
    EXPECT_EQ(double(-Pow(10, 400)), std::numeric_limits<double>::lowest());
}

TEST(LargeValue, ReadsWhatPeopleAndSavesWrite) {
    NoNames names;
    auto read = [&](std::string text) {
        JsonDocument document("value.json", text);
        Reader reader(document, names);
        // No case expects -1, so a reader that neither sets the value nor reports a problem would
        // be noticed.
        LargeValue value = -1;
        reader.Read(value, reader.GetRoot());
        return reader.GetProblems().empty() ? std::optional(value) : std::nullopt;
    };
    EXPECT_EQ(read("1500"), 1500);
    EXPECT_EQ(read("\"-1.5K\""), -1500);
    // Single letters go on in steps of a thousand from a = 1e15. After the 26 letters up to z
    // comes aa, at 15 + 26 * 3 = 93 zeros.
    EXPECT_EQ(read("\"2a\""), 2e15);
    EXPECT_EQ(read("\"2.5aa\""), 2.5e93);
    for (std::string wrong : {"\"\"", "\"K\"", "\"1 K\"", "\"1k2\"", "\"5aaaaaaaa\"", "[1]"}) EXPECT_EQ(read(wrong), std::nullopt) << wrong;
    for (LargeValue value : {LargeValue(0.1), LargeValue(1e15), LargeValue(1.7e308), Pow(1000, 200)})
        EXPECT_EQ(read(Save(value, names)), value) << Save(value, names);
}

}
