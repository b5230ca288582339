#pragma once

namespace Corvalenta::Detail
{
// A link of a `LinkList`. Destroying it takes it out of its list.
class ListLink
{
public:
    ListLink() = default;
    ListLink(const ListLink&) = delete;
    ListLink& operator=(const ListLink&) = delete;
    // Links move only while they are in no list.
    ListLink(ListLink&&) noexcept {}

    void Leave()
    {
        if (_next)
        {
            _previous->_next = _next;
            _next->_previous = _previous;
            _next = _previous = nullptr;
        }
    }

protected:
    ~ListLink() { Leave(); }

private:
    template <class T>
    friend class LinkList;

    ListLink* _previous = nullptr;
    ListLink* _next = nullptr;
};

// A list whose items hold the links themselves, so that entering and leaving allocate nothing. `T` derives from
// `ListLink` and may be taken out at any time, also while somebody empties the list from the front.
template <class T>
class LinkList
{
public:
    LinkList() { _ends._previous = _ends._next = &_ends; }
    ~LinkList()
    {
        while (PopFront())
        {
        }
        _ends._previous = _ends._next = nullptr;
    }

    bool IsEmpty() const { return _ends._next == &_ends; }
    void PushFront(T& item) { Insert(item, _ends._next); }
    void PushBack(T& item) { Insert(item, &_ends); }

    // Null when the list is empty.
    T* PopFront()
    {
        if (IsEmpty())
        {
            return nullptr;
        }
        T& first = ToItem(*_ends._next);
        static_cast<ListLink&>(first).Leave();
        return &first;
    }

    // `visit` must not change the list.
    template <class Visit>
    void ForEach(Visit visit)
    {
        for (ListLink* link = _ends._next; link != &_ends; link = link->_next)
        {
            visit(ToItem(*link));
        }
    }

private:
    struct Ends final : ListLink
    {
    };

    static T& ToItem(ListLink& link) { return static_cast<T&>(link); }
    void Insert(ListLink& link, ListLink* before)
    {
        link._previous = before->_previous;
        link._next = before;
        before->_previous->_next = &link;
        before->_previous = &link;
    }

    Ends _ends;
};
}
