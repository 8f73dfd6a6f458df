/*
 * Keeps the settings in memory and stores them in an SQLite table. Open reads the whole table at
 * the start; setting and deleting change only the values in memory and mark them as changed, and
 * Save replaces the table with them. A file that can't be read is set aside for a new one, and
 * without a database everything goes on in memory.
 */
#include "engine/platform/Settings.h"

#include "engine/base/Log.h"

#include <sqlite3.h>

namespace torvane {
namespace {

struct Finalize {
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Statement = std::unique_ptr<sqlite3_stmt, Finalize>;

// Null when the SQL doesn't fit the database, for instance when a column is missing.
Statement Prepare(sqlite3* database, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, sql, -1, &statement, nullptr);
    return Statement(statement);
}

std::string TextAt(const Statement& row, int column) {
    // The text is asked for before its length, since asking may convert the value. It is copied
    // because SQLite's own is gone after the next step.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), column));
    return {text, text + sqlite3_column_bytes(row.get(), column)};
}

bool Execute(sqlite3* database, const char* sql) {
    return sqlite3_exec(database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

} // namespace

void Settings::Close::operator()(sqlite3* database) const { sqlite3_close(database); }

Settings::Settings(const std::filesystem::path& file) {
    int result = Open(file);
    const bool areRead = result == SQLITE_OK;
    // Damaged, no database at all, or a table of another shape. Other failures, such as a locked
    // file, leave it where it is.
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR) {
        const std::filesystem::path aside = file.string() + ".broken";
        Log::Error("The stored settings can't be read; they are set aside as " + aside.filename().string());
        m_database.reset();
        std::error_code error;
        // Replaces an earlier broken file. A failure doesn't throw; the second Open then decides
        // how it goes on.
        std::filesystem::rename(file, aside, error);
        result = Open(file);
    }
    if (result != SQLITE_OK) {
        Log::Error(std::string("Settings can't be stored: ") + sqlite3_errstr(result));
        // From here on Save does nothing.
        m_database.reset();
    }
    // Comes after the last Open, which clears the values.
    if (!areRead) SetInt(kLost, 1);
    Save();
}

int Settings::Open(const std::filesystem::path& file) {
    m_values.clear();
    sqlite3* database = nullptr;
    const int result = sqlite3_open(file.c_str(), &database);
    // SQLite hands out a connection even when opening fails, and that has to be closed too.
    m_database.reset(database);
    if (result != SQLITE_OK) return result;
    constexpr int kWaitMilliseconds = 2000;
    sqlite3_busy_timeout(database, kWaitMilliseconds);
    // With a log of changes no save holds up the game until the disk has it. The system writes it down in its own time,
    // however the program ends; only a device that goes off at once may forget the last ones.
    if (!Execute(database, "PRAGMA journal_mode = WAL") || !Execute(database, "PRAGMA synchronous = NORMAL") ||
        !Execute(database, "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value)")) {
        return sqlite3_errcode(database);
    }
    const Statement rows = Prepare(database, "SELECT key, value FROM settings");
    if (!rows) return sqlite3_errcode(database);
    int step = 0;
    while ((step = sqlite3_step(rows.get())) == SQLITE_ROW) {
        Value& value = m_values[TextAt(rows, 0)];
        // The value column has no declared type, so each value comes back as the kind that was
        // stored: a float of 1 stays a float.
        switch (sqlite3_column_type(rows.get(), 1)) {
            case SQLITE_INTEGER: value = sqlite3_column_int(rows.get(), 1); break;
            case SQLITE_FLOAT: value = static_cast<float>(sqlite3_column_double(rows.get(), 1)); break;
            default: value = TextAt(rows, 1);
        }
    }
    // An error halfway counts as unreadable, too.
    return step == SQLITE_DONE ? SQLITE_OK : step;
}

void Settings::Set(std::string_view key, Value value) {
    m_values.insert_or_assign(std::string(key), std::move(value));
    m_isChanged = true;
}

bool Settings::FirstTime(std::string_view key) {
    if (GetInt(key) != 0) return false;
    SetInt(key, 1);
    // Saved at once, so that a crash soon after doesn't make it the first time again.
    Save();
    return true;
}

void Settings::DeleteKey(std::string_view key) {
    const auto found = m_values.find(key);
    // A missing key changes nothing, so it causes no save.
    if (found == m_values.end()) return;
    m_values.erase(found);
    m_isChanged = true;
}

void Settings::DeleteAll() {
    m_values.clear();
    m_isChanged = true;
}

void Settings::Save() {
    if (!m_isChanged || !m_database) return;
    sqlite3* database = m_database.get();
    // Deleting and inserting are one transaction: if any step fails, the old settings stay.
    bool isSaved = Execute(database, "BEGIN") && Execute(database, "DELETE FROM settings");
    {
        const Statement insert = Prepare(database, "INSERT INTO settings VALUES (?, ?)");
        for (const auto& [key, value] : m_values) {
            if (!isSaved) break;
            // SQLite doesn't copy the text; it stays in m_values, which doesn't change during the
            // loop.
            sqlite3_bind_text(insert.get(), 1, key.data(), static_cast<int>(key.size()), SQLITE_STATIC);
            if (const int* number = std::get_if<int>(&value)) {
                sqlite3_bind_int(insert.get(), 2, *number);
            } else if (const float* fraction = std::get_if<float>(&value)) {
                sqlite3_bind_double(insert.get(), 2, static_cast<double>(*fraction));
            } else {
                const auto& text = std::get<std::string>(value);
                sqlite3_bind_text(insert.get(), 2, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
            }
            isSaved = sqlite3_step(insert.get()) == SQLITE_DONE;
            // Needed before the next round can bind its values.
            sqlite3_reset(insert.get());
        }
    }
    isSaved = isSaved && Execute(database, "COMMIT");
    if (!isSaved) {
        // The message is read first, as the rollback would replace it.
        Log::Error(std::string("The settings can't be saved: ") + sqlite3_errmsg(database));
        Execute(database, "ROLLBACK");
    }
    // After a failure the settings still count as changed, so the next Save tries again.
    m_isChanged = !isSaved;
}

} // namespace torvane
