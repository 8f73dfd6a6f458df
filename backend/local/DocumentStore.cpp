/*
 * Keeps texts in one SQLite table whose key is collection and id. Each access prepares a Query,
 * steps it and finalizes it before returning, and errors of SQLite become a StoreFailure or a
 * DamagedStore through Fail. Transactions are savepoints, with m_depth counting how many are open;
 * writes compare that count with SQLite's own state first, so that none slips out of a transaction
 * that SQLite has ended.
 */
#include "backend/local/DocumentStore.h"

#include <sqlite3.h>

namespace torvane {
namespace {

// The message is copied at once, since SQLite may overwrite its own with the next call.
[[noreturn]] void Fail(sqlite3* database) {
    const int problem = sqlite3_errcode(database);
    const std::string text = sqlite3_errmsg(database);
    if (problem == SQLITE_CORRUPT || problem == SQLITE_NOTADB) throw DamagedStore(text);
    throw StoreFailure(text);
}

// One statement with its values.
class Query {
public:
    Query(sqlite3* database, const char* sql, std::initializer_list<std::string_view> values) : m_database(database) {
        if (sqlite3_prepare_v2(database, sql, -1, &m_statement, nullptr) != SQLITE_OK) Fail(database);
        int place = 0;
        for (const std::string_view value : values) {
            // Places count from 1. SQLITE_TRANSIENT lets SQLite copy the bytes, so the values
            // needn't outlive the constructor.
            sqlite3_bind_text(m_statement, ++place, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT);
        }
    }
    ~Query() { sqlite3_finalize(m_statement); }
    Query(const Query&) = delete;
    Query& operator=(const Query&) = delete;

    // False behind the last row.
    bool Next() {
        const int step = sqlite3_step(m_statement);
        if (step != SQLITE_ROW && step != SQLITE_DONE) Fail(m_database);
        return step == SQLITE_ROW;
    }
    // Only after a Next that returned true. The length comes from SQLite, so a zero byte within
    // the text doesn't cut it short.
    std::string Text() const {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(m_statement, 0));
        return {text, static_cast<size_t>(sqlite3_column_bytes(m_statement, 0))};
    }

private:
    sqlite3* m_database;
    sqlite3_stmt* m_statement = nullptr;
};

} // namespace

void DocumentStore::Close::operator()(sqlite3* database) const { sqlite3_close(database); }

DocumentStore::DocumentStore() { Open(":memory:"); }
DocumentStore::DocumentStore(const std::filesystem::path& file) { Open(file.c_str()); }

void DocumentStore::Open(const char* file) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open(file, &database);
    // Even a failed open usually leaves a handle that has to be closed, so it gets its owner
    // before the result is looked at.
    m_database.reset(database);
    if (result != SQLITE_OK) Fail(database);
    Execute("PRAGMA journal_mode = WAL");
    // With WAL this keeps the file consistent through a power cut, though the last commits may be
    // lost in one.
    Execute("PRAGMA synchronous = NORMAL");
    Query check(database, "PRAGMA quick_check", {});
    if (!check.Next() || check.Text() != "ok") throw DamagedStore("a check has failed");
    Execute(
        "CREATE TABLE IF NOT EXISTS documents (collection TEXT, id TEXT, content TEXT NOT NULL, "
        "PRIMARY KEY (collection, id))");
}

void DocumentStore::Execute(const char* sql) const {
    if (sqlite3_exec(m_database.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK) Fail(m_database.get());
}

std::optional<std::string> DocumentStore::Find(std::string_view collection, std::string_view id) const {
    Query query(m_database.get(), "SELECT content FROM documents WHERE collection = ? AND id = ?", {collection, id});
    if (!query.Next()) return std::nullopt;
    return query.Text();
}

// The update leaves the row in place, so a document that is written again keeps its position in
// Ids; one that is deleted and put again moves to the end.
void DocumentStore::Put(std::string_view collection, std::string_view id, std::string_view content) {
    CheckTransaction();
    Query(m_database.get(),
          "INSERT INTO documents VALUES (?, ?, ?) "
          "ON CONFLICT (collection, id) DO UPDATE SET content = excluded.content",
          {collection, id, content})
        .Next();
}

void DocumentStore::Delete(std::string_view collection, std::string_view id) {
    CheckTransaction();
    Query(m_database.get(), "DELETE FROM documents WHERE collection = ? AND id = ?", {collection, id}).Next();
}

std::vector<std::string> DocumentStore::Ids(std::string_view collection) const {
    Query query(m_database.get(), "SELECT id FROM documents WHERE collection = ? ORDER BY rowid", {collection});
    std::vector<std::string> ids;
    while (query.Next()) ids.push_back(query.Text());
    return ids;
}

// SQLite counts from the opening of this connection, so numbers of two runs can't be compared.
int64_t DocumentStore::ChangeCount() const { return sqlite3_total_changes(m_database.get()); }

void DocumentStore::CheckTransaction() const {
    // Autocommit is on only while no transaction is open. With a depth above 0, SQLite must have
    // ended it, and a write would now be kept on its own.
    if (m_depth > 0 && sqlite3_get_autocommit(m_database.get())) throw StoreFailure("the transaction was taken back");
}

void DocumentStore::Begin() {
    CheckTransaction();
    // The outermost savepoint opens the transaction. Nested ones share the name, as RELEASE and
    // ROLLBACK TO take the innermost.
    Execute("SAVEPOINT work");
    ++m_depth;
}

void DocumentStore::Commit() {
    CheckTransaction();
    Execute("RELEASE work");
    // Last, because a failed RELEASE leads to Rollback, which lowers the depth itself.
    --m_depth;
}

void DocumentStore::Rollback() {
    --m_depth;
    const auto tryTo = [this](const char* sql) {
        return sqlite3_exec(m_database.get(), sql, nullptr, nullptr, nullptr) == SQLITE_OK;
    };
    // Nested work is undone alone and the outer goes on. Errors are only returned here, since
    // throwing would replace the exception that Transact passes on.
    if (m_depth > 0 && tryTo("ROLLBACK TO work; RELEASE work")) return;
    // Fails only where SQLite has done it already.
    tryTo("ROLLBACK");
}

} // namespace torvane
