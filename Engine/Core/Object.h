#pragma once

#include "Engine/Tasks/Cancellation.h"

#include <cstdint>
#include <string>
#include <utility>

namespace Corvalenta
{
class Object;

namespace Detail
{
// Shared by all `Ref`s to an object. It outlives the object, so that they can ask whether that is still there.
struct Lifeline
{
    Object* Target = nullptr;  // null from the moment of destruction
    std::uint32_t Holders = 0; // the object itself, until its memory is freed, and each `Ref`
    std::uint64_t Number = 0;  // the object's `CreationNumber`
    std::string Name;          // filled when the object vanishes

    void Release()
    {
        if (--Holders == 0)
        {
            delete this;
        }
    }
};

// Something that ends with an object: a subscription, a tween, a load.
class Attachment : public ListLink
{
protected:
    ~Attachment() = default;

private:
    friend class Corvalenta::Object;
    virtual void OnOwnerEnded() = 0;
};
}

// Base of everything with a life of its own: nodes, components, services. While a coroutine of an object is running,
// the object's memory is not freed, but the object can end.
class Object
{
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // True from the moment of destruction, while memory and members may still be in use by ending coroutines.
    bool IsDestroyed() const { return _isDestroyed; }
    // Cancelled when the object ends; subscriptions, waits, loads, tweens and tasks of the object end with it.
    CancellationToken DestructionToken() const;
    // Higher for each new object. Sorting by it gives the same order in every run.
    std::uint64_t CreationNumber() const { return _number; }
    // For messages: what this is and where.
    virtual std::string Describe() const;

    // ---- The steps of an object's end, which its owner takes ----

    // From here on every `Ref` is empty and no event reaches the object.
    void MarkDestroyed();
    // Cancels the destruction token, and with it the waits of the object's coroutines. Clean-ups run on.
    void CancelLife();
    // Ends subscriptions, tweens and whatever else is attached.
    void EndAttachments();
    // Frees the memory, now or when the last coroutine of the object has ended.
    void ReleaseMemory();

    // ---- For what depends on the object ----

    // The attachment is told when the object ends.
    void Attach(Detail::Attachment& attachment) const { _attachments.PushBack(attachment); }
    Detail::Lifeline& GetLifeline() const;

    // Until `Unpin` has been called as often, the object's memory is not freed. Each of its running coroutines holds a
    // pin.
    void Pin() const { ++_memoryOwner->_pins; }
    void Unpin() const;
    // Lets `owner` decide when the memory of this object is freed. Its coroutines may be running already.
    void ShareMemoryOf(const Object& owner)
    {
        _memoryOwner = owner._memoryOwner;
        _memoryOwner->_pins += std::exchange(_pins, 0);
    }

protected:
    Object();
    virtual ~Object();

    // Called once nothing uses the memory any more.
    virtual void FreeMemory() const { delete this; }

private:
    std::uint64_t _number;
    const Object* _memoryOwner = this;
    mutable std::uint32_t _pins = 0;
    bool _isDestroyed = false;
    bool _isLifeCancelled = false;
    mutable bool _isMemoryReleased = false;
    mutable Detail::Lifeline* _lifeline = nullptr;
    mutable Detail::CancelStatePtr _destruction;
    mutable Detail::LinkList<Detail::Attachment> _attachments;
};

// Owns an object outside of scenes and containers, and ends its life in the right order.
template <class T>
class Owned
{
public:
    Owned() = default;
    explicit Owned(T* object) : _object(object) {}
    Owned(Owned&& other) noexcept : _object(other.Release()) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Owned(Owned<U>&& other) noexcept : _object(other.Release())
    {
    }
    Owned& operator=(Owned&& other) noexcept
    {
        std::swap(_object, other._object);
        return *this;
    }
    ~Owned() { Reset(); }

    void Reset()
    {
        if (T* object = Release())
        {
            object->MarkDestroyed();
            object->CancelLife();
            object->EndAttachments();
            object->ReleaseMemory();
        }
    }

    // Leaves the object to the caller, who must end it.
    [[nodiscard]] T* Release() { return std::exchange(_object, nullptr); }

    explicit operator bool() const { return _object != nullptr; }
    T* operator->() const { return _object; }
    T& operator*() const { return *_object; }

private:
    T* _object = nullptr;
};

template <class T, class... Args>
Owned<T> MakeOwned(Args&&... args)
{
    return Owned<T>(new T(std::forward<Args>(args)...));
}
}
