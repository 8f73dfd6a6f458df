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
// day on which they are read.
class ContentDocuments {
public:
    struct Document {
        std::string id;
        std::shared_ptr<const JsonValue> content;
    };

    // From the running game's content, on the day of its device.
    ContentDocuments();

    // None when there is no such document.
    std::shared_ptr<const JsonValue> Get(std::string_view id) const;
    const std::vector<Document>& All() const { return m_documents; }

private:
    std::vector<Document> m_documents;
};

// Replaces the marks of a document's text: "{season}", "{season:3}", "{seasonEnd:3}" and "{weekday:5}".
std::string FillInDates(std::string_view text, DateTime now);
// Seasons are months; January 2026 was the first.
int SeasonOf(DateTime date);

} // namespace torvane
