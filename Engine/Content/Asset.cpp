/*
 * Counts an asset's handles and decides from them who can see its content. A handle made while any
 * load is under way counts as inner and sees the content as soon as its entry has begun to load.
 * The others share the entry's `HasArrived`, which is cleared when none of them is left.
 * `AssetType` lets fields use such handles: it takes null or an asset that fits.
 */
#include "Engine/Content/Asset.h"

#include "Engine/Content/AssetEntry.h"

#include <fmt/format.h>

namespace Corvalenta
{
AssetHandle::AssetHandle(Detail::AssetEntry* entry) : _entry(entry), _isInner(entry && entry->IsLoading())
{
    if (_entry)
    {
        ++(_isInner ? _entry->InnerHandleCount : _entry->HandleCount);
    }
}

// An asset that is held by another one has been loaded with that. Whoever copies such a handle, for instance with a new
// copy of a template, therefore has the asset at once.
AssetHandle::AssetHandle(const AssetHandle& other) : AssetHandle(other._entry)
{
    // The copy is classed anew. An inner handle that is copied once no load is under way makes an
    // outer one, which must find the content there without waiting a frame.
    if (!_isInner && other.IsDone())
    {
        _entry->HasArrived = true;
    }
}

void AssetHandle::Release()
{
    // The handle is emptied first, so a second call, such as the destructor's after an explicit
    // `Release`, counts nothing down twice.
    Detail::AssetEntry* const entry = std::exchange(_entry, nullptr);
    if (!entry)
    {
        return;
    }
    --(_isInner ? entry->InnerHandleCount : entry->HandleCount);
    if (entry->HandleCount == 0)
    {
        entry->HasArrived = false;
    }
    if (entry->IsAbandoned())
    {
        delete entry;
    }
}

bool AssetHandle::IsDone() const
{
    // For an inner handle `Loading` is enough, so two assets that refer to each other can both be
    // given their target.
    return _entry && (_isInner ? _entry->State != Detail::AssetEntry::LoadState::Unloaded : _entry->HasArrived);
}

bool AssetHandle::HasFailed() const
{
    return IsDone() && _entry->State == Detail::AssetEntry::LoadState::Failed;
}

std::string AssetHandle::Error() const
{
    return HasFailed() ? fmt::format("{}", fmt::join(_entry->Errors, "\n")) : "";
}

const std::string& AssetHandle::Key() const
{
    static const std::string none;
    return _entry ? _entry->Source.Key : none;
}

Polymorphic* AssetHandle::Data() const
{
    return IsDone() && !HasFailed() ? _entry->Data.get() : nullptr;
}

const Node* AssetHandle::Root() const
{
    return IsDone() && !HasFailed() ? _entry->Root : nullptr;
}

void AssetHandle::KeepFor(const Object& owner) const
{
    class Share final : public Detail::Attachment
    {
    public:
        explicit Share(AssetHandle handle) : _handle(std::move(handle)) {}

    private:
        void OnOwnerEnded() override { delete this; }

        AssetHandle _handle;
    };
    if (!owner.IsDestroyed())
    {
        owner.Attach(*new Share{*this});
    }
}

Task<> AssetHandle::WaitUntilDone(CancellationToken token) const
{
    if (_entry && !IsDone())
    {
        co_await _entry->Arrival->Wait();
    }
}

void AssetHandle::ThrowEmpty() const
{
    throw EmptyRefError{IsValid() ? fmt::format("The asset '{}' is empty.", Key())
                                  : "An asset that was not loaded is used."};
}

void AssetType::Copy(void* to, const void* from) const
{
    *static_cast<AssetHandle*>(to) = *static_cast<const AssetHandle*>(from);
}

bool AssetType::SetTarget(void* reference, Object* target) const
{
    if (!target)
    {
        static_cast<AssetHandle*>(reference)->Release();
    }
    return !target;
}

bool AssetType::SetAsset(void* reference, const AssetHandle& asset) const
{
    const bool isFitting = _fits(asset);
    if (isFitting)
    {
        *static_cast<AssetHandle*>(reference) = asset;
    }
    return isFitting;
}
}
