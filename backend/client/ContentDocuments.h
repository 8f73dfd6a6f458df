#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/JsonValue.h"
#include "engine/scene/System.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace torvane {

// The game's content as it ships: all documents by id, in the order of their files. Marked dates are filled in for the
// device's day.
class ContentDocuments {
public:
    struct Document {
        std::string id;
        std::shared_ptr<const JsonValue> content;
    };

    // From the running game's content.
    ContentDocuments();
    // Fills in the dates afresh. Every load of the player asks for it: phones keep a program for days.
    void RenewDates();

    // None when there is no such document.
    std::shared_ptr<const JsonValue> Get(std::string_view id) const;
    const std::vector<Document>& All() const { return m_documents; }

private:
    // One with marked dates, as it was written, and the place of its first document.
    struct DatedFile {
        std::string type;
        std::string text;
        size_t firstDocument = 0;
    };

    std::vector<Document> m_documents;
    std::vector<DatedFile> m_datedFiles;
};

// Replaces the marks of a document's text: "{season}", "{season:3}", "{seasonEnd:3}" and "{weekday:5}".
std::string FillInDates(std::string_view text, DateTime now);
// Seasons are months; January 2026 was the first.
int SeasonOf(DateTime date);
// It lasts until the next one begins.
DateTime SeasonStart(int season);

} // namespace torvane
