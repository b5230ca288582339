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

// A counted handle of an asset, whatever that holds. With its last handle the asset is released: whoever loads it again
// waits a frame for it.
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

    // False for a handle that was never given an asset or has been released.
    bool IsValid() const { return _entry != nullptr; }
    // Whether the load has ended, successfully or not.
    bool IsDone() const;
    bool HasFailed() const;
    // Why the load has failed, one line per fault. Empty if it has not.
    std::string Error() const;
    // Empty for an invalid handle.
    const std::string& Key() const;

    void Release();
    // Keeps the asset loaded until `owner` ends, whatever becomes of this handle.
    void KeepFor(const Object& owner) const;

    // The content. Once the load has succeeded, one of `Data` and `Root` is not null: a data object, or the outermost
    // node of a template. For a scene it is a node that holds the scene's roots.
    Polymorphic* Data() const;
    const Node* Root() const;

    bool operator==(const AssetHandle& other) const { return _entry == other._entry; }

protected:
    Task<> WaitUntilDone(CancellationToken token) const;
    [[noreturn]] void ThrowEmpty() const;

private:
    friend class Assets;

    Detail::AssetEntry* _entry = nullptr;
    bool _isInner = false; // held by another asset
};

// An asset read as a T: the class of its data, a component of its template's root, or an interface of either; `Node`
// for the template itself. Nobody changes the content, and it stays in its place until the engine ends.
//
// An asset that nobody holds yet arrives in the next frame; one that somebody holds is there at once. `co_await asset`
// waits for it and gives the asset, which stays empty if the load failed; the failure has been logged.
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
    if constexpr (std::is_polymorphic_v<T>)
    {
        if (const Node* const root = Root())
        {
            return Detail::FindPart<T>(*root);
        }
    }
    return Data() ? Unbox<T>(Data()) : nullptr;
}

// The field type of every `Asset`.
class AssetType final : public ReferenceType
{
public:
    using Test = bool (*)(const AssetHandle& asset);

    constexpr AssetType(Test fits, const char* description)
        : ReferenceType(Asset::Loaded, Objects::Refused), _fits(fits), _description(description)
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
