/*
 * Reads, redirects and copies references through their common base, Detail::RefBase.
 */
#include "Engine/Fields/FieldKinds.h"

namespace Corvalenta
{
Object* RefType::Target(const void* reference) const
{
    return static_cast<const Detail::RefBase*>(reference)->TargetObject();
}

bool RefType::SetTarget(void* reference, Object* target) const
{
    // Cast before anything is assigned, so that a target of the wrong class leaves the reference
    // as it was.
    void* const part = target ? _cast(target) : nullptr;
    if (target && !part)
    {
        return false;
    }
    *static_cast<Detail::RefBase*>(reference) =
        target ? Detail::RefBase{target->GetLifeline(), part} : Detail::RefBase{};
    return true;
}

void RefType::Copy(void* to, const void* from) const
{
    *static_cast<Detail::RefBase*>(to) = *static_cast<const Detail::RefBase*>(from);
}
}
