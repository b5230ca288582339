/*
 * Connects template fields with the nodes and assets they refer to, and accepts only originals
 * that pass the field's test.
 */
#include "Engine/Content/Template.h"

namespace Corvalenta
{
TemplateBase::TemplateBase(const AssetHandle& asset) : _original(const_cast<Node*>(asset.Root())), _asset(asset) {}

void TemplateType::Copy(void* to, const void* from) const
{
    *static_cast<TemplateBase*>(to) = *static_cast<const TemplateBase*>(from);
}

Object* TemplateType::Target(const void* reference) const
{
    return static_cast<const TemplateBase*>(reference)->_original.Get();
}

bool TemplateType::SetTarget(void* reference, Object* target) const
{
    auto* const node = dynamic_cast<Node*>(target);
    // Null is accepted and empties the reference. Another object than a fitting node is refused,
    // and the reference stays as it was.
    if (target && (!node || !_fits(*node)))
    {
        return false;
    }
    *static_cast<TemplateBase*>(reference) = node ? TemplateBase{*node} : TemplateBase{};
    return true;
}

bool TemplateType::SetAsset(void* reference, const AssetHandle& asset) const
{
    // A refused asset leaves the reference unchanged.
    if (!asset.Root() || !_fits(*asset.Root()))
    {
        return false;
    }
    *static_cast<TemplateBase*>(reference) = TemplateBase{asset};
    return true;
}
}
