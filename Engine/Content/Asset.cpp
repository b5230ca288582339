#include "Engine/Content/Asset.h"

#include "Engine/Content/AssetEntry.h"

#include <fmt/format.h>

namespace Corvalenta
{
namespace Detail
{
void AssetEntry::CountHandle(int change)
{
    (IsLoading() ? _innerHandleCount : _handleCount) += change;
    if (_handleCount == 0)
    {
        HasArrived = false;
    }
    if (!LoadsUnderWay && _handleCount + _innerHandleCount == 0)
    {
        delete this;
    }
}

bool AssetEntry::IsDone() const
{
    return HasArrived || (State != LoadState::Unloaded && (IsLoading() || _handleCount == 0));
}

void AssetEntry::ArriveWithOwner()
{
    HasArrived = HasArrived || (!IsLoading() && State != LoadState::Unloaded);
}
}

AssetHandle::AssetHandle(Detail::AssetEntry* entry) : _entry(entry)
{
    if (_entry)
    {
        _entry->CountHandle(1);
    }
}

void AssetHandle::Release()
{
    if (Detail::AssetEntry* const entry = std::exchange(_entry, nullptr))
    {
        entry->CountHandle(-1);
    }
}

bool AssetHandle::IsDone() const
{
    return _entry && _entry->IsDone();
}

bool AssetHandle::HasFailed() const
{
    return IsDone() && _entry->State == Detail::AssetEntry::LoadState::Failed;
}

bool AssetHandle::IsUnknown() const
{
    return IsDone() && !_entry->File;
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

const std::string* AssetHandle::Text() const
{
    return IsDone() && !HasFailed() && _entry->Text ? &*_entry->Text : nullptr;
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

void AssetHandle::ArriveWithOwner() const
{
    if (_entry)
    {
        _entry->ArriveWithOwner();
    }
}

Task<> AssetHandle::WaitUntilDone(CancellationToken token) const
{
    if (_entry && !_entry->IsDone())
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
    auto& copy = *static_cast<AssetHandle*>(to);
    copy = *static_cast<const AssetHandle*>(from);
    copy.ArriveWithOwner();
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
