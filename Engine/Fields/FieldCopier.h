#pragma once

#include "Engine/Fields/Fields.h"

#include <vector>

namespace Corvalenta
{
// Copies the values of all listed fields between objects of one class.
class FieldCopier
{
protected:
    using Lister = FunctionRef<void(FieldVisitor& visit)>;

    FieldCopier() = default;
    ~FieldCopier() = default;

    void Copy(Lister from, Lister to);
    // What the copy refers to where the original refers to `target`.
    virtual Object* CopyOf(Object* target) const = 0;

private:
    class Collector;
    class Receiver;

    void CopyValue(const FieldType& type, void* to, const void* from);
    void CopyList(const ListType& type, void* to, const void* from);
    void CopyMap(const MapType& type, void* to, const void* from);
    void CopyPolymorphic(const PolymorphicType& type, void* to, const void* from);
    void CopyReference(const ReferenceType& type, void* to, const void* from);

    std::vector<Field> _fields; // of the originals being copied, the innermost at the end
};
}
