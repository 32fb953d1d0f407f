#pragma once

#include <functional>
#include <memory>

namespace data {
class OpenFile;
}

// Writes everything or nothing. Transactions can be nested; only the outermost one writes:
//
//     Transaction transaction;
//     shot.save();
//     end.save();
//     transaction.commit();  // on disk when it returns
//
// One that ends without `commit` undoes everything since the outermost one began. Until that has ended, too,
// every write throws. The fields of records are not undone: load the records again.
class Transaction {
public:
    Transaction();
    Transaction(const Transaction&) = delete;
    ~Transaction();

    void commit();

    // For work that cannot be undone, such as deleting a file: runs when the outermost one is on disk, or
    // never.
    void afterCommit(std::function<void()>);

private:
    std::shared_ptr<data::OpenFile> file_;  // null after the commit
};
