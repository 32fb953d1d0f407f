#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "base/Error.h"
#include "base/json.h"
#include "data/sql/SqlValue.h"

namespace data {

class OpenFile;
struct Statement;

}  // namespace data

// The default text of a failure. A caller may give its own; {code}, {message} and {sql} are filled in.
inline constexpr std::string_view plainFailure = "{sql}: {code} {message}";

// One statement on the open database. Prepared statements are kept by their text, so values do not belong
// into the text, but are named there:
//
//     Query shot("SELECT uuid, score FROM shot WHERE endUUID=:end", {{"end", endUUID}});
//     Uuid uuid;
//     std::optional<int> score;
//     while (shot.next(uuid, score)) total += score.value_or(0);
class Query {
public:
    // `error` must last as long as the query.
    explicit Query(std::string_view sql, Params = {}, std::string_view error = plainFailure);
    Query(const Query&) = delete;
    ~Query();

    enum Text { Copied, Borrowed };  // `Borrowed`: the text must live as long as the query
    void bind(int position, const SqlValue&, Text = Copied);  // fills a "?", counted from 1

    // Fills a field from each column; false: no more rows. A value that does not fit leaves an `optional`
    // empty and a number 0; for any other field the row is skipped. Both are noted in the system log.
    template <class... Fields>
    bool next(Fields&... fields) {
        while (next()) {
            int column = 0;
            bool isReadable = true;
            ((isReadable = read(column++, fields) && isReadable), ...);
            if (isReadable) return true;
        }
        return false;
    }

    // For rows whose columns are not known beforehand.
    bool next();
    SqlValue operator[](int column) const;  // counted from 0; its text is valid until `next`
    int columnCount() const;
    Json row() const;  // values by column name, without NULLs

    std::size_t length() const;  // of this statement in `sql`, which may hold more of them

private:
    template <class Field>
    bool read(int column, Field& field) {
        field = Field();
        try {
            (*this)[column].to(field);
            return true;
        } catch (const Error&) {
            tellMisfit(column);
            field = Field();
            return std::is_arithmetic_v<Field> || requires {
                field.has_value();
            };
        }
    }
    void tellMisfit(int column) const;  // rethrows while the database is being opened

    std::shared_ptr<data::OpenFile> file_;
    std::shared_ptr<data::Statement> statement_;
    std::string_view error_;
    bool isDone_ = false;
};

std::string quotedName(std::string_view);  // a table or column for use in SQL: "end" with its quotes
