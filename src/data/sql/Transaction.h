#pragma once

#include <functional>
#include <memory>

namespace data {
class OpenFile;
}

// All of it or nothing. Transactions nest, and only the outermost writes:
//
//     Transaction transaction;
//     shot.save();
//     end.save();
//     transaction.commit();  // on disk when it returns
//
// One that ends without `commit` undoes all since the outermost began and drops the shared records; until the
// outermost has ended too, every write fails. Records keep the values of their fields: load them afresh.
class Transaction {
public:
    Transaction();
    Transaction(const Transaction&) = delete;
    ~Transaction();

    void commit();

    // What no rollback could undo, such as removing a file: it runs once the outermost is on disk, or never.
    void afterCommit(std::function<void()>);

private:
    std::shared_ptr<data::OpenFile> file_;  // until the commit
};
