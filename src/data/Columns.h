#pragma once

#include "data/sql/SqlValue.h"

// Which saves write a column: every one, only the first, or none.
enum Written : char { Always, Once, Never };

// A record lists its columns by calling this, a line each: `column("shotInEnd", shotInEnd, Once);`. A field
// is a whole number, `bool`, `double`, `std::string`, `Uuid`, `Json` or an enumeration, or an `optional` of
// one.
class Columns {
public:
    template <class T>
    void operator()(const char* name, T& field, Written written = Always) {
        visit({name, written, isOptional<T>, &field,
               [](const void* from) { return SqlValue(*static_cast<const T*>(from)); },
               [](void* to, const SqlValue& value) { value.to(*static_cast<T*>(to)); }});
    }

    struct Column {
        SqlValue get() const { return read(field); }
        void set(const SqlValue& value) const { write(field, value); }

        const char* name;
        Written written;
        bool mayBeAbsent;
        void* field;
        SqlValue (*read)(const void*);
        void (*write)(void*, const SqlValue&);
    };

protected:
    virtual void visit(const Column&) = 0;
    ~Columns() = default;

private:
    template <class T>
    static constexpr bool isOptional = requires(T field) {
        field.has_value();
    };
};
