/*
 * Carries out the end of an object's life and keeps its memory until nothing uses it. An owner
 * marks the object destroyed, cancels its life, ends its attachments and then releases the memory.
 * The lifeline and the cancel state are created only when first asked for, so each getter also has
 * to handle an object that has already ended.
 */
#include "Engine/Core/Object.h"

#include "Engine/Core/Log.h"
#include "Engine/Core/Ref.h"
#include "Engine/Tasks/CancelState.h"

#include <typeinfo>

namespace Corvalenta
{
namespace
{
// The numbers do not start again with each engine, because only their order counts.
std::uint64_t NextCreationNumber()
{
    thread_local std::uint64_t last = 0;
    // Starts at 1, so a Ref that was never set, which counts as 0, sorts before the others.
    return ++last;
}
}

void Detail::ThrowEmptyRef(std::string_view type, const Lifeline* lifeline)
{
    throw EmptyRefError(lifeline ? fmt::format("The {} of this reference has vanished: {}.", type, lifeline->Name)
                                 : fmt::format("A reference to {} is used that was never set.", type));
}

Object::Object() : _number(NextCreationNumber()) {}

Object::~Object()
{
    if (_pins > 0)
    {
        LogError("An object is freed while {} of its coroutines are running. Hold it with MakeOwned.", _pins);
    }
    // Catches up on the steps when no owner took them. The derived parts are gone by now, so
    // Describe would name only Object itself.
    if (!_isDestroyed)
    {
        Object::MarkDestroyed();
        CancelLife();
        EndAttachments();
    }
    if (_lifeline)
    {
        _lifeline->Release();
    }
}

std::string Object::Describe() const
{
    return Detail::ReadableTypeName(typeid(*this));
}

CancellationToken Object::DestructionToken() const
{
    if (!_destruction)
    {
        _destruction = CancellationSource().Token().State();
        if (_isLifeCancelled)
        {
            _destruction->Cancel();
        }
    }
    return CancellationToken(_destruction);
}

Detail::Lifeline& Object::GetLifeline() const
{
    if (!_lifeline)
    {
        _lifeline = new Detail::Lifeline{
            .Target = _isDestroyed ? nullptr : const_cast<Object*>(this), .Holders = 1, .Number = _number, .Name = {}};
    }
    return *_lifeline;
}

void Object::MarkDestroyed()
{
    if (std::exchange(_isDestroyed, true))
    {
        return;
    }
    // The object is one holder itself, so a count above 1 means that some Ref may later need the
    // name for its error message.
    if (_lifeline && _lifeline->Holders > 1)
    {
        _lifeline->Name = Describe();
    }
    if (_lifeline)
    {
        _lifeline->Target = nullptr;
    }
}

void Object::CancelLife()
{
    _isLifeCancelled = true;
    if (_destruction)
    {
        _destruction->Cancel();
    }
}

void Object::EndAttachments()
{
    // Takes the list from the front each time, because a callback may remove further attachments.
    while (Detail::Attachment* first = _attachments.PopFront())
    {
        first->OnOwnerEnded();
    }
}

void Object::Unpin() const
{
    const Object& owner = *_memoryOwner;
    // Whichever comes last frees the memory: with two pins at ReleaseMemory, the second Unpin does
    // it.
    if (--owner._pins == 0 && owner._isMemoryReleased)
    {
        owner.FreeMemory();
    }
}

void Object::ReleaseMemory()
{
    _isMemoryReleased = true;
    if (_pins == 0)
    {
        FreeMemory();
    }
}
}
