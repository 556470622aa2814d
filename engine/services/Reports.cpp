/*
 * Collects what the game reports, in memory for lookups and, once WriteTo has opened a file, also
 * as one JSON object per line. Add is the way in; GetAll and Find read the shared ReportBook.
 * Write serves both the lines of the file and ToText, whose result FromText turns back into
 * values.
 */
#include "engine/services/Reports.h"
#include "engine/data/Json.h"
#include "engine/object/Statics.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include <filesystem>
#include <fmt/format.h>
#include <algorithm>
#include <fstream>

namespace {
struct ReportBook {
    std::deque<Report> all;
    std::ofstream file;
};
}  // namespace

std::string Report::GetText(const std::string& key) const {
    auto* value = values.Find(key);
    if (!value) return {};
    return std::visit([](auto& one) { return fmt::format("{}", one); }, *value);
}

static void Write(JsonWriter& writer, const ReportValues& values) {
    for (auto& [key, value] : values.entries) {
        writer.Key(key);
        // The last branch takes for granted that what is neither text nor whole is a double;
        // std::get throws for another type.
        if (auto* text = std::get_if<std::string>(&value)) writer.Text(*text);
        else if (auto* whole = std::get_if<std::int64_t>(&value)) writer.Whole(*whole);
        else writer.Number(std::get<double>(value));
    }
}

static void WriteLine(std::ofstream& file, const Report& report) {
    JsonWriter writer;
    writer.BeginObject();
    writer.Key("at");
    writer.Text(Time::DeviceNow().ToText());
    writer.Key("to");
    writer.Text(report.to);
    writer.Key("report");
    writer.Text(report.name);
    Write(writer, report.values);
    writer.EndObject();
    // std::endl also flushes, so the line doesn't wait in the stream's buffer if the game ends
    // abruptly.
    file << writer.GetResult() << std::endl;
}

void Reports::Add(Report report) {
    auto& book = Statics<ReportBook>();
    // Must come before the move below, which takes the report's contents. Reports added before the
    // file was open stay in memory only.
    if (book.file.is_open()) WriteLine(book.file, report);
    book.all.push_back(std::move(report));
    // Bounds the memory: the 5001st report pushes out the oldest, whose line in the file stays.
    if (book.all.size() > 5000) book.all.pop_front();
}

const std::deque<Report>& Reports::GetAll() { return Statics<ReportBook>().all; }
const Report* Reports::Find(std::string_view name) {
    auto& all = GetAll();
    // Searches from the back, so the latest report of that name is found. The pointer is valid
    // until that report is pushed out.
    auto found = std::ranges::find(all.rbegin(), all.rend(), name, &Report::name);
    return found == all.rend() ? nullptr : &*found;
}

void Reports::WriteTo(const std::string& folder) {
    std::error_code problem;
    std::filesystem::create_directories(folder, problem);
    auto& file = Statics<ReportBook>().file;
    // Appends, so lines of earlier runs stay. If the folder couldn't be made, opening fails too,
    // and the check below logs it.
    file.open(folder + "/reports.jsonl", std::ios::app);
    if (!file) Log::Error("{}/reports.jsonl can't be written: nothing of what the game reports will be there", folder);
}
bool Reports::AreWritten() { return Statics<ReportBook>().file.is_open(); }

std::string Reports::ToText(const ReportValues& values) {
    JsonWriter writer;
    writer.BeginObject();
    Write(writer, values);
    writer.EndObject();
    return writer.TakeResult();
}

ReportValues Reports::FromText(const std::string& text) {
    JsonDocument document("report", text);
    ReportValues values;
    for (auto& [key, value] : document.GetRoot().GetMembers()) {
        std::string name(key.GetText());
        // Keeps whole numbers apart from fractions: 5 comes back as an integer, 5.5 as a double.
        if (value.GetKind() == JsonKind::Whole) values[name] = value.GetWhole();
        else if (value.GetKind() == JsonKind::Float) values[name] = value.GetNumber();
        else values[name] = std::string(value.GetText());
    }
    return values;
}
