#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
void FieldVisitor::List(std::string_view names, std::initializer_list<Field> fields)
{
    for (const Field& field : fields)
    {
        const size_t end = names.find(',');
        Visit(names.substr(0, end), field, FieldMark::None);
        names.remove_prefix(end == names.npos ? names.size() : names.find_first_not_of(' ', end + 1));
    }
}
}
