/*
 * Turns the shipped content files into documents and fills in the dates that they mark. The
 * constructor has FillInDates replace the marks in a file's text before ParseFile splits its JSON
 * object into documents, because the values put in are JSON themselves. Files that this changed
 * are also kept as they were written, so RenewDates can repeat both steps for a later day.
 */
#include "backend/client/ContentDocuments.h"

#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextResource.h"
#include "engine/scene/World.h"

#include <charconv>

namespace torvane {
namespace {

constexpr int kFirstYear = 2026;

// Of all seasons in that month the one nearest to now: five months back at the most, six ahead.
int NearestSeason(int month, DateTime now) {
    const int running = SeasonOf(now);
    // Months until that month comes next, 0 to 11; the + 12 keeps the remainder from being
    // negative. With season 12 running, month 3 is 3 ahead and gives 15, while month 8 would be 8
    // ahead and becomes 4 back, season 8.
    const int ahead = (month - 1 - (running - 1) % 12 + 12) % 12;
    return running + (ahead > 6 ? ahead - 12 : ahead);
}

std::string Quoted(DateTime day) { return '"' + ToText(day, "yyyy-MM-dd") + '"'; }

std::string Resolve(std::string_view mark, DateTime now) {
    const size_t colon = std::min(mark.find(':'), mark.size());
    const std::string_view name = mark.substr(0, colon);
    // Stays 0 for a mark without a number, which makes "{season}" the running season.
    int number = 0;
    if (colon < mark.size()) std::from_chars(mark.data() + colon + 1, mark.data() + mark.size(), number);
    if (name == "season") return std::to_string(number == 0 ? SeasonOf(now) : NearestSeason(number, now));
    if (name == "seasonEnd") return Quoted(SeasonStart(NearestSeason(number, now) + 1));
    if (name == "weekday") {
        const auto today = DateOf(now);
        // Monday is 1 and Sunday 7. The remainder is 0 to 6 days, so today itself counts: on a
        // Tuesday, 2 gives today and 1 the Monday six days later.
        const int weekday = static_cast<int>(std::chrono::weekday(today).iso_encoding());
        return Quoted(today + std::chrono::days{(number - weekday + 7) % 7});
    }
    throw JsonError("unknown date mark {" + std::string(mark) + "}");
}

std::vector<ContentDocuments::Document> ParseFile(const std::string& type, const std::string& text) {
    std::vector<ContentDocuments::Document> documents;
    try {
        for (auto& [name, content] : JsonValue::Parse(text).AsObject()) {
            documents.push_back({type + '.' + name, std::make_shared<const JsonValue>(std::move(content))});
        }
    } catch (const JsonError& error) {
        throw error.Inside(type);
    }
    return documents;
}

} // namespace

int SeasonOf(DateTime date) {
    const std::chrono::year_month_day day(DateOf(date));
    // December 2026 gives 12 and January 2027 gives 13; dates before 2026 give 0 or less.
    return (int{day.year()} - kFirstYear) * 12 + static_cast<int>(static_cast<unsigned>(day.month()));
}

DateTime SeasonStart(int season) {
    const std::chrono::year_month first = std::chrono::year{kFirstYear} / std::chrono::January;
    return std::chrono::sys_days((first + std::chrono::months{season - 1}) / 1);
}

std::string FillInDates(std::string_view text, DateTime now) {
    std::string filled;
    size_t from = 0;
    for (size_t open; (open = text.find("\"{", from)) != std::string_view::npos;) {
        const size_t close = text.find("}\"", open);
        const std::string_view mark = text.substr(open + 2, close == std::string_view::npos ? 0 : close - open - 2);
        // Values may be JSON texts of their own, which begin with a brace too.
        const bool isMark =
            !mark.empty() && mark.find_first_not_of("abcdefghijklmnopqrstuvwxyzE:0123456789") == mark.npos;
        // The quotes belong to the mark and go with it, so "{season}" can become a bare number.
        // Where there is no mark, just the two opening characters are passed over, and a mark
        // further on is still found.
        filled += text.substr(from, (isMark ? open : open + 2) - from);
        if (isMark) filled += Resolve(mark, now);
        from = isMark ? close + 2 : open + 2;
    }
    filled += text.substr(from);
    return filled;
}

ContentDocuments::ContentDocuments() {
    const DateTime now = World::Current().clock.UtcNow();
    for (const auto& file : System<Resources>().LoadAll<TextResource>("OfflineContents")) {
        const std::string type = file->path.substr(file->path.rfind('/') + 1);
        // The starting save and the rival teams are no documents.
        if (type.find('.') == std::string::npos) continue;
        const std::string text = FillInDates(file->text, now);
        // Has to come before the documents are added: the size is still the index of this file's
        // first one.
        if (text != file->text) m_datedFiles.push_back({type, file->text, m_documents.size()});
        std::ranges::move(ParseFile(type, text), std::back_inserter(m_documents));
    }
}

void ContentDocuments::RenewDates() {
    const DateTime now = World::Current().clock.UtcNow();
    for (const DatedFile& file : m_datedFiles) {
        // Overwrites in place, so the file must give as many documents as before. Whoever still
        // holds an old content through its shared_ptr keeps it with the old dates.
        std::ranges::move(ParseFile(file.type, FillInDates(file.text, now)),
                          m_documents.begin() + static_cast<ptrdiff_t>(file.firstDocument));
    }
}

std::shared_ptr<const JsonValue> ContentDocuments::Get(std::string_view id) const {
    const auto* found = FindIn(m_documents, id, &Document::id);
    return found ? found->content : nullptr;
}

} // namespace torvane
