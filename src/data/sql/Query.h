#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/json.h"
#include "data/sql/SqlValue.h"

namespace data {

class OpenFile;
struct Statement;

}  // namespace data

// The sentence of a failure is the caller's; {code}, {message} and {sql} are filled in.
inline constexpr std::string_view plainFailure = "{sql}: {code} {message}";

// One statement on the open database. It is prepared once and kept by its text, so values are never written
// into the text, but named in it:
//
//     Query end("SELECT score FROM shot WHERE endUUID=:end", {{"end", endUUID}});
//     while (end.next()) total += end[0].as<int>();
class Query {
public:
    // `error` must last as long as the query.
    explicit Query(std::string_view sql, Params = {}, std::string_view error = plainFailure);
    Query(const Query&) = delete;
    ~Query();

    enum Text { Copied, Lasts };  // `Lasts`: it stays as it is while the query does
    void bind(int position, const SqlValue&, Text = Copied);  // fills a "?", counted from 1

    bool next();                            // false: no more rows
    SqlValue operator[](int column) const;  // from 0; its text lasts until `next`
    int columnCount() const;
    Json row() const;  // by the names of the columns, without NULLs

    std::size_t length() const;  // of this statement in the text, which may go on

private:
    std::shared_ptr<data::OpenFile> file_;
    std::shared_ptr<data::Statement> statement_;
    std::string_view error_;
    bool isDone_ = false;
};

std::string quotedName(std::string_view);  // of a table or column, for the text of a statement: "end"
