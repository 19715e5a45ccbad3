// An XML document as a plain tree of elements.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace brimhold {

struct XmlElement {
    // As written, with any prefix: "ss:Name".
    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;
    // The text that stands before the first child, and the text after this element's end tag.
    std::string head;
    std::string tail;
    std::vector<XmlElement> children;

    // The root element; nothing when the text is not well-formed.
    static std::optional<XmlElement> parse(std::string_view xml);

    // All the text inside the element, that of its descendants too, with entities resolved.
    // Blanks between child elements are left out.
    std::string text() const;

    // These two match a name with or without its prefix: "Name" finds "ss:Name".
    std::vector<const XmlElement*> childrenNamed(std::string_view childName) const;
    std::optional<std::string> attribute(std::string_view attributeName) const;
};

}  // namespace brimhold
