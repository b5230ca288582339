#pragma once

#include "Engine/UI/Control.h"

namespace Corvalenta
{
// A control that holds a value.
template <class T>
class ValueControl : public Control
{
public:
    const T& Value() const { return _value; }
    // Tells a change, whoever makes it.
    Event<T> Changed;

    void Set(T value)
    {
        if (SetQuietly(std::move(value)))
        {
            Changed.Raise(_value);
        }
    }
    // Shows another value without telling. False if it was the same.
    bool SetQuietly(T value)
    {
        value = Accept(std::move(value));
        const bool isChanged = value != _value;
        _value = std::move(value);
        Show();
        return isChanged;
    }

    void OnCreated() override { SetQuietly(_value); }

protected:
    // The nearest value that is allowed.
    virtual T Accept(T value) const { return value; }
    virtual void Show() = 0;

    T _value{};
};
}
