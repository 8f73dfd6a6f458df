#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;

namespace torvane {

// A full disk, a lock, a folder that can't be written: what was kept before is still there.
struct StoreFailure : std::runtime_error {
    using std::runtime_error::runtime_error;
};
// The file is no longer what was written.
struct DamagedStore : StoreFailure {
    using StoreFailure::StoreFailure;
};

// What the backend keeps: texts by collection and id. What happens inside of Transact is kept whole or not at all,
// whatever ends the program.
class DocumentStore {
public:
    // In memory alone.
    DocumentStore();
    // Throws a StoreFailure when the file can't be read or written; it stays as it is then.
    explicit DocumentStore(const std::filesystem::path& file);

    std::optional<std::string> Find(std::string_view collection, std::string_view id) const;
    void Put(std::string_view collection, std::string_view id, std::string_view content);
    void Delete(std::string_view collection, std::string_view id);
    // The ids of a collection, the oldest first.
    std::vector<std::string> Ids(std::string_view collection) const;

    // Whatever throws, the work or the disk, leaves nothing behind, and the exception passes on. Nested ones count on
    // their own, but are kept only with the outermost.
    template <class Work>
    void Transact(Work&& work) {
        Begin();
        try {
            work();
            Commit();
        } catch (...) {
            Rollback();
            throw;
        }
    }
    // Grows with every change.
    int64_t ChangeCount() const;

private:
    struct Close {
        void operator()(sqlite3* database) const;
    };

    void Open(const char* file);
    void Execute(const char* sql) const;
    void Begin();
    void Commit();
    void Rollback();
    // After some errors SQLite takes back the whole transaction by itself: what still belongs to it must fail too.
    void CheckTransaction() const;

    std::unique_ptr<sqlite3, Close> m_database;
    int m_depth = 0;
};

} // namespace torvane
