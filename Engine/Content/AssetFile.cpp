/*
 * Splits a file's text into its assets without parsing their contents. `Scanner` only finds where
 * each value ends, so `FindAssets` can parse the keys and labels and keep the rest as pieces of
 * text, which `Parse` turns into JSON later. If the scan fails, the whole text is parsed once more
 * to get a message that names the line.
 */
#include "Engine/Content/AssetFile.h"

#include "Engine/Json/Records.h"

#include <algorithm>

namespace Corvalenta::Detail
{
namespace
{
struct Malformed
{
};

// Steps over JSON values without reading them.
class Scanner
{
public:
    explicit Scanner(std::string_view text) : _text(text) {}

    bool IsAtEnd() { return Next() == '\0'; }
    bool Skip(char expected)
    {
        const bool isThere = Next() == expected;
        _position += isThere ? 1 : 0;
        return isThere;
    }
    void Expect(char expected)
    {
        if (!Skip(expected))
        {
            throw Malformed{};
        }
    }

    std::string_view SkipValue()
    {
        const char first = Next();
        const size_t start = _position;
        if (first == '"')
        {
            SkipText();
        }
        else if (first == '{' || first == '[')
        {
            SkipNested();
        }
        else
        {
            SkipUntil([](char c) { return c == ',' || c == '}' || c == ']'; });
        }
        return _text.substr(start, _position - start);
    }

private:
    // The first character that is no blank; 0 at the end.
    char Next()
    {
        _position = std::min(_text.find_first_not_of(" \t\r\n", _position), _text.size());
        return _position < _text.size() ? _text[_position] : '\0';
    }

    template <class Test>
    char SkipUntil(Test isFound)
    {
        while (_position < _text.size() && !isFound(_text[_position]))
        {
            ++_position;
        }
        if (_position >= _text.size())
        {
            throw Malformed{};
        }
        return _text[_position];
    }

    void SkipText()
    {
        ++_position;
        while (SkipUntil([](char c) { return c == '"' || c == '\\'; }) == '\\')
        {
            // A backslash is stepped over together with the character after it, so in `"a\"b"` the
            // quote after `a` does not end the text.
            _position += 2;
        }
        ++_position;
    }

    void SkipNested()
    {
        // Both kinds of bracket share one depth: `{"a":[1,2]}` counts 1, 2, 1, 0.
        int depth = 0;
        do
        {
            const char found =
                SkipUntil([](char c) { return c == '"' || c == '{' || c == '}' || c == '[' || c == ']'; });
            if (found == '"')
            {
                // Brackets inside a text do not count. `continue` goes on to the loop's condition,
                // which holds, since the opening bracket has made the depth 1 already.
                SkipText();
                continue;
            }
            depth += found == '{' || found == '[' ? 1 : -1;
            ++_position;
        } while (depth > 0);
    }

    std::string_view _text;
    size_t _position = 0;
};

AssetSource ReadItem(Scanner& scanner)
{
    AssetSource item;
    scanner.Expect('{');
    while (!scanner.Skip('}'))
    {
        const std::string name = Json::Parse(scanner.SkipValue()).AsText();
        scanner.Expect(':');
        const std::string_view value = scanner.SkipValue();
        if (name == "key")
        {
            item.Key = Json::Parse(value).AsText();
        }
        else if (name == "labels")
        {
            item.Labels = FromJson<std::vector<std::string>>(Json::Parse(value));
        }
        else
        {
            // The value is a view into the file's `_text`, not a copy, so it can be used only as
            // long as the `AssetFile` lives.
            item.Contents.emplace_back(name, value);
        }
        scanner.Skip(',');
    }
    if (item.Key.empty())
    {
        throw JsonError{"an asset has no key"};
    }
    return item;
}
}

std::vector<AssetSource> AssetFile::FindAssets() const
{
    try
    {
        std::vector<AssetSource> items;
        Scanner scanner{_text};
        const bool isList = scanner.Skip('[');
        while (isList ? !scanner.Skip(']') : items.empty())
        {
            items.push_back(ReadItem(scanner));
            scanner.Skip(',');
        }
        if (scanner.IsAtEnd())
        {
            return items;
        }
    }
    catch (const Malformed&)
    {
    }
    catch (const JsonError& error)
    {
        // Throws if the text as a whole is no JSON. Otherwise the fault is one of meaning, such as
        // a missing key, and is reported with the file's name.
        Parse(_text);
        throw JsonError{_name + ": " + error.what()};
    }
    // Reached after `Malformed`, or when something follows the last asset. Text that is valid JSON
    // gets through to the error below.
    Parse(_text);
    throw JsonError{_name + ": a file is an asset or a list of assets"};
}

Json AssetFile::Parse(std::string_view content) const
{
    try
    {
        return Json::Parse(content);
    }
    catch (const JsonError&)
    {
        Json::Parse(_text, _name); // throws an error that names the line
        throw;
    }
}
}
