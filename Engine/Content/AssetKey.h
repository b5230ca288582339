#pragma once

#include "Engine/Content/Assets.h"

namespace Corvalenta
{
struct AssetName
{
    std::string Key;

    explicit operator bool() const { return !Key.empty(); }
    bool operator==(const AssetName&) const = default;
};

// Names an asset that is loaded only when it is needed. A field of type `Asset`, however, is loaded with its owner,
// which cannot be loaded if that fails.
template <class T>
struct AssetKey : AssetName
{
    // Gives an empty `Asset` if none is named.
    Asset<T> Load() const { return *this ? Assets::Current().Load<T>(Key) : Asset<T>(); }
};

// The field type of every `AssetKey`.
class AssetKeyType final : public ReferenceType
{
public:
    using Test = bool (*)(const AssetHandle& asset);

    constexpr AssetKeyType(Test fits, const char* description)
        : ReferenceType(Asset::Named, Objects::Refused), _fits(fits), _description(description)
    {
    }

    void Copy(void* to, const void* from) const override;
    bool SetTarget(void* reference, Object* target) const override;
    bool SetAsset(void* reference, const AssetHandle& asset) const override;
    const char* TargetDescription() const override { return _description; }

private:
    Test _fits;
    const char* _description;
};

template <class T>
const FieldType& FieldTypeOf(const AssetKey<T>*)
{
    static constinit const AssetKeyType type{[](const AssetHandle& asset)
                                             { return static_cast<bool>(Asset<T>{asset}); }, DescribeType<T>()};
    return type;
}
}
