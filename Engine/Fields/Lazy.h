#pragma once

#include <memory>

namespace Corvalenta
{
// Part of a record that does not exist, and is not saved, until it is first edited. Until then it reads as `T{}`.
// `T` may be incomplete where the record is defined, so that the record's header needs none of its parts. A copy is
// independent, as with any value.
template <class T>
class Lazy
{
public:
    bool Exists() const { return _value != nullptr; }

    const T& operator*() const
    {
        static const T untouched{};
        return _value ? *_value : untouched;
    }
    const T* operator->() const { return &**this; }

    T& Edit()
    {
        if (!_value)
        {
            _value = std::make_shared<T>();
        }
        else if (_value.use_count() > 1)
        {
            _value = std::make_shared<T>(*_value); // copies share it until one of them is edited
        }
        return *_value;
    }

    void Reset() { _value.reset(); }

    friend bool operator==(const Lazy& a, const Lazy& b) { return a.Exists() == b.Exists() && *a == *b; }

private:
    std::shared_ptr<T> _value;
};
}
