/*
 * Pairs the text of a macro's argument list with the fields built from the same arguments, so that
 * each field reaches the visitor under a name cut from that text.
 */
#include "Engine/Fields/Fields.h"

#include <algorithm>
#include <cctype>
#include <string>

namespace Corvalenta
{
namespace
{
// Takes the first entry off the list and gives its last word: "Range" for "Optional(_settings.Range), _smoke".
std::string_view TakeName(std::string_view& entries)
{
    size_t end = 0;
    // Commas inside brackets do not end an entry: in "As<Map<A, B>>(_x), _y" the depth is 2 at the
    // first comma and 0 at the second.
    for (int depth = 0; end < entries.size() && (entries[end] != ',' || depth > 0); ++end)
    {
        const char letter = entries[end];
        depth += (letter == '(' || letter == '<') - (letter == ')' || letter == '>');
    }
    std::string_view entry = entries.substr(0, end);
    entries.remove_prefix(std::min(end + 1, entries.size()));
    entry = entry.substr(0, entry.find_last_not_of(") ") + 1);
    return entry.substr(entry.find_last_of(" (.") + 1);
}
}

void FieldVisitor::List(std::string_view entries, std::initializer_list<Field> fields, KeySpelling spelling)
{
    for (const Field& field : fields)
    {
        const std::string_view name = TakeName(entries);
        if (spelling == KeySpelling::AsMember || name.starts_with('_'))
        {
            (*this)(name, field);
            continue;
        }
        std::string key{name};
        // Only the first letter changes: "HatCount" becomes "hatCount".
        key[0] = static_cast<char>(std::tolower(key[0]));
        (*this)(key, field);
    }
}
}
