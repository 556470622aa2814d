// Amounts without an upper limit, and numbers as players see them.
#include "engine/system/Log.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/numbers/LargeValueExtensions.h"

namespace {

using LargeValueExtensions::Pow;

// Reader and Save ask for a source of object names. A LargeValue refers to no objects, so this one
// finds nothing.
struct NoNames : Names {
    void Find(std::string_view, std::vector<Object*>&) const override {}
    std::vector<std::string> All() const override { return {}; }
};

TEST(LargeValue, CalculatesLikeADoubleAndBeyond) {
    // This is 1e600, far beyond the roughly 1.8e308 that a double can hold, so the rows with huge
    // can't be computed by way of a double.
    LargeValue huge = Pow(1e200, 3);
    // The second constructor argument is a power of 1000, so (1.5, 1) is 1500. Adding 5 to huge is
    // lost to precision, but 2^600 + 2^549 must be exact: 51 binary places apart still fits the 53
    // bits of a double. NAN and division by zero give 0 instead of spreading.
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
    // Must stay in strictly rising order, because the loop takes the position in the array as the
    // truth: a < b has to equal &a < &b. Each value also meets itself, where "less" must be false.
    LargeValue rising[] = {-Pow(10, 700), -Pow(10, 400), -1e300, -2, 0, 1e-9, 1, 1e100, 1e300, Pow(10, 400), Pow(10, 700)};
    for (auto& a : rising)
        for (auto& b : rising) EXPECT_EQ(a < b, &a < &b);
    // Conversion to int cuts towards zero, and values too large for the target stop at its limit
    // instead of overflowing.
    EXPECT_EQ(int(LargeValue(-2.9)), -2);
    EXPECT_EQ(int(LargeValue(3e9)), std::numeric_limits<int>::max());
    EXPECT_EQ(double(-Pow(10, 400)), std::numeric_limits<double>::lowest());
}

TEST(LargeValue, ReadsWhatPeopleAndSavesWrite) {
    NoNames names;
    // Any problem reported by the reader turns the result into nullopt, so a wrong text can't pass
    // as a number.
    auto read = [&](std::string text) {
        JsonDocument document("value.json", text);
        Reader reader(document, names);
        LargeValue value = -1;
        reader.Read(value, reader.GetRoot());
        return reader.GetProblems().empty() ? std::optional(value) : std::nullopt;
    };
    EXPECT_EQ(read("1500"), 1500);
    EXPECT_EQ(read("\"-1.5K\""), -1500);
    // After K, M, B and T come single letters, so "a" is 1000^5 = 1e15 and "z" is 1000^30. "aa"
    // follows as 1000^31 = 1e93.
    EXPECT_EQ(read("\"2a\""), 2e15);
    EXPECT_EQ(read("\"2.5aa\""), 2.5e93);
    for (std::string wrong : {"\"\"", "\"K\"", "\"1 K\"", "\"1k2\"", "\"5aaaaaaaa\"", "[1]"}) EXPECT_EQ(read(wrong), std::nullopt) << wrong;
    // What is saved must come back exactly equal, also close to the top of the double range and
    // far above it (1e600).
    for (LargeValue value : {LargeValue(0.1), LargeValue(1e15), LargeValue(1.7e308), Pow(1000, 200)})
        EXPECT_EQ(read(Save(value, names)), value) << Save(value, names);
}

TEST(LargeValue, ShowsItselfToPlayers) {
    // The format applies only below 1000. From there on it is ignored, and three decimals are cut
    // off, not rounded: 1999.99 is "1.999K". Decimals that are all zero disappear, as in "3M".
    // Two-letter suffixes cover the powers 31 to 706, so 707 is the first with three.
    struct {
        LargeValue value;
        const char *format, *text;
    } table[] = {
        {0, "0.##", "0"},
        {12.345, "0.##", "12.35"},
        {12.345, "F0", "12"},
        {-0.5, "0.##", "-0.5"},
        {LargeValue(0.5, 1), "0.##", "500"},
        {1500, "F0", "1.500K"},
        {1150, "0.##", "1.150K"},
        {1999.99, "0.##", "1.999K"},
        {-1005, "0.##", "-1.005K"},
        {3e6, "0.##", "3M"},
        {999999, "0.##", "999.999K"},
        {LargeValue(2.25, 5), "0.##", "2.250a"},
        {LargeValue(1, 30), "", "1z"},
        {LargeValue(1.15, 31), "", "1.150aa"},
        {LargeValue(7, 56), "", "7az"},
        {LargeValue(1, 706), "", "1zz"},
        {LargeValue(1, 707), "", "1aaa"},
    };
    for (auto& [value, format, text] : table) EXPECT_EQ(value.ToStringFormat(format), text);
}

TEST(KV_KiloFormat, APriceIsNeverLessThanWhatIsPaid) {
    // Rounds up at the second decimal: 1159 shows as 1.16K. When that fills the thousand, the next
    // suffix takes over, so 999999 becomes "1M" and not "1000K".
    std::pair<double, const char*> prices[] = {{0, "0"}, {14, "14"}, {1000, "1K"}, {1100, "1.1K"}, {1150, "1.15K"}, {1159, "1.16K"},
                                               {999990, "999.99K"}, {999999, "1M"}, {1234567, "1.24M"}};
    for (auto& [price, text] : prices) EXPECT_EQ(KV_KiloFormat::FormatPrice(price), text);
}

TEST(KV_KiloFormat, ThreeDigitsAreReadInPassing) {
    // Further digits are cut off, so 98.56 is "98" and 12345 is "12.3K". The suffix after T is
    // "aa", not the single "a" that LargeValue uses.
    std::pair<double, const char*> numbers[] = {{0, "0"}, {1.54, "1.5"}, {98.56, "98"}, {999.9, "999"}, {1500, "1.5K"},
                                                {12345, "12.3K"}, {121498000, "121M"}, {2.258e12, "2.25T"}, {4.7e16, "47aa"}};
    for (auto& [number, text] : numbers) EXPECT_EQ(KV_KiloFormat::FormatShort(number), text);
}

TEST(KV_KiloFormat, CutsOffAndNeverRoundsUp) {
    // The first two columns cut off at two decimals from 1 upwards but round below 1, which makes
    // 0.999 a "1". 1150 gives "1.14K" because 1.15 lies slightly below its decimal value in
    // binary. The third column rounds to one decimal without changing the suffix, hence "1000K".
    // Negative values show as "0". Here 1e93 is "1ba", while LargeValue calls it "1aa".
    struct {
        double value;
        const char *two, *four, *one, *none;
    } table[] = {
        {0, "0", "0", "0", "0"},
        {-3, "0", "0", "0", "0"},
        {0.123456, "0.12", "0.1235", "0.1", "0"},
        {0.999, "1", "0.999", "1", "0"},
        {1.5, "1.5", "1.5", "1.5", "1"},
        {12.345, "12.34", "12.34", "12.3", "12"},
        {999.99, "999.99", "999.99", "1000", "999"},
        {1000, "1K", "1K", "1K", "1K"},
        {1150, "1.14K", "1.14K", "1.1K", "1.14K"},
        {1999, "1.99K", "1.99K", "2K", "1.99K"},
        {999999, "999.99K", "999.99K", "1000K", "999.99K"},
        {1234567, "1.23M", "1.23M", "1.2M", "1.23M"},
        {1e12, "1T", "1T", "1T", "1T"},
        {1.5e15, "1.5aa", "1.5aa", "1.5aa", "1.5aa"},
        {1e93, "1ba", "1ba", "1ba", "1ba"},
    };
    for (auto& [value, two, four, one, none] : table) {
        EXPECT_EQ(KV_KiloFormat::FormatNumber(value, true), two);
        EXPECT_EQ(KV_KiloFormat::FormatNumber(value, false), four);
        EXPECT_EQ(KV_KiloFormat::FormatNumberLessDecial(value), one);
        EXPECT_EQ(KV_KiloFormat::FormatNumberNoCase(value), none);
    }
    // As a double, 1.3f is slightly less than 1.3, so the product is about 12.9999995. Plain
    // cutting would show 12.
    EXPECT_EQ(KV_KiloFormat::FormatStrength(10 * double(1.3f)), "13");
    LogCapture log;
    EXPECT_EQ(KV_KiloFormat::FormatNumber(INFINITY), "∞");
    EXPECT_TRUE(log.Has("Error on function FormatNumber. Value: "));
}

}
