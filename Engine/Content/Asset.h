#pragma once

#include "Engine/Fields/FieldType.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta
{
namespace Detail
{
class AssetEntry;

// The node itself, or its first component that is a T.
template <class T>
T* FindPart(const Node& node)
{
    if constexpr (std::is_same_v<T, Node>)
    {
        return const_cast<Node*>(&node);
    }
    else
    {
        return node.Get<T>();
    }
}
}

// A share in a loaded asset, whatever it holds. A copy is a share of its own; the load ends with the last one.
class AssetHandle
{
public:
    AssetHandle() = default;
    explicit AssetHandle(Detail::AssetEntry* entry);
    AssetHandle(const AssetHandle& other);
    AssetHandle(AssetHandle&& other) noexcept : _entry(std::exchange(other._entry, nullptr)), _isInner(other._isInner)
    {
    }
    AssetHandle& operator=(AssetHandle other) noexcept
    {
        std::swap(_entry, other._entry);
        std::swap(_isInner, other._isInner);
        return *this;
    }
    ~AssetHandle() { Release(); }

    // False for one that was never loaded or has been released.
    bool IsValid() const { return _entry != nullptr; }
    // Arrived or failed.
    bool IsDone() const;
    bool HasFailed() const;
    // Failed because no asset has the keys and labels that were asked for.
    bool IsUnknown() const;
    // Why it failed, one line per fault.
    std::string Error() const;
    // Empty for an invalid one.
    const std::string& Key() const;

    void Release();
    // Holds a further share until `owner` ends.
    void KeepFor(const Object& owner) const;

    // What the asset holds is one of these; null until it has arrived.
    Polymorphic* Data() const;
    const Node* Root() const;
    const std::string* Text() const;

    bool operator==(const AssetHandle& other) const { return _entry == other._entry; }

protected:
    Task<> WaitUntilDone(CancellationToken token) const;
    [[noreturn]] void ThrowEmpty() const;

private:
    friend class Assets;

    Detail::AssetEntry* _entry = nullptr;
    bool _isInner = false; // part of another asset
};

// An asset read as a T: the class of its data, a component of its template's root, or an interface of either; `Node`
// for the template itself, `std::string` for a text. Nobody changes it, and it stays where it is until the engine ends.
//
// A first load arrives in the next frame, one that somebody holds is there at once. `co_await asset` waits for it and
// gives the asset, which stays empty if the load failed; the failure has been logged.
template <class T>
class Asset final : public AssetHandle
{
public:
    Asset() = default;
    explicit Asset(AssetHandle handle) : AssetHandle(std::move(handle)) {}

    const T* Get() const;
    explicit operator bool() const { return Get() != nullptr; }
    const T& operator*() const { return *Checked(); }
    const T* operator->() const { return Checked(); }

    // Called by `co_await`.
    Task<Asset> Run(CancellationToken token) const { return Wait(*this, std::move(token)); }

private:
    static Task<Asset> Wait(Asset asset, CancellationToken token)
    {
        co_await asset.WaitUntilDone(token);
        co_return asset;
    }

    const T* Checked() const
    {
        const T* const value = Get();
        if (!value)
        {
            ThrowEmpty();
        }
        return value;
    }
};

template <class T>
const T* Asset<T>::Get() const
{
    if constexpr (std::is_same_v<T, std::string>)
    {
        return Text();
    }
    else
    {
        if constexpr (std::is_polymorphic_v<T>)
        {
            if (const Node* const root = Root())
            {
                return Detail::FindPart<T>(*root);
            }
        }
        return Data() ? Unbox<T>(Data()) : nullptr;
    }
}

// The field type of every `Asset`.
class AssetType final : public ReferenceType
{
public:
    using Test = bool (*)(const AssetHandle& asset);

    constexpr AssetType(Test fits, const char* description)
        : ReferenceType(Asset::Loaded, false), _fits(fits), _description(description)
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
const FieldType& FieldTypeOf(const Asset<T>*)
{
    static constinit const AssetType type{[](const AssetHandle& asset) { return static_cast<bool>(Asset<T>{asset}); },
                                          DescribeType<T>()};
    return type;
}
}
