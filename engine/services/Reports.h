// What the game reports to analytics services: a name, and values in their order. The stand-ins send nothing. With
// "--reports" the program writes the reports into reports.jsonl in the data folder, a line each:
//   {"at":"2026-01-05T08:01:30","to":"collector","report":"level_end","level":3,"result":"win"}
#pragma once
#include "engine/data/Fields.h"
#include <cstdint>
#include <deque>
#include <string>
#include <variant>

using ReportValue = std::variant<std::string, std::int64_t, double>;
using ReportValues = OrderedMap<std::string, ReportValue>;

struct Report {
    std::string to, name;
    ReportValues values;
    std::string GetText(const std::string& key) const;  // of any kind of value; empty if it is not there
};

/// Everything that was reported in this run, the latest last. Old ones are forgotten.
class Reports {
public:
    static void Add(Report);
    static const std::deque<Report>& GetAll();
    static const Report* Find(std::string_view name);  // the latest of that name

    static void WriteTo(const std::string& folder);  // appends all later reports to the file there
    static bool AreWritten();

    static std::string ToText(const ReportValues&);  // as JSON, and back
    static ReportValues FromText(const std::string&);  // throws a JsonError
};
