/*
 * Parses with pugixml and copies the result into a tree that owns its strings, so nothing refers
 * to the parser's document afterwards. Text is kept beside the elements, as a head or a tail, and
 * text() puts it together again in document order.
 */
#include "core/formats/xml.h"

#include <pugixml.hpp>

namespace brimhold {
namespace {

// The tree is built and destroyed by recursion, so a document may not nest without end.
constexpr int kMaxDepth = 100;

// The prefix may be left out of the wanted name only: "Name" finds "ss:Name", but "ss:Name" does
// not find "Name".
bool matches(std::string_view name, std::string_view wanted) {
    const std::size_t colon = name.find(':');
    return name == wanted || (colon != std::string_view::npos && name.substr(colon + 1) == wanted);
}

bool copyInto(XmlElement& element, pugi::xml_node source, int depth) {
    element.name = source.name();
    for (const pugi::xml_attribute attribute : source.attributes()) {
        element.attributes.emplace_back(attribute.name(), attribute.value());
    }
    for (const pugi::xml_node node : source.children()) {
        // For <a>x<b/>y</a>, "x" becomes the head of a, and "y" the tail of b.
        if (node.type() != pugi::node_element) {
            (element.children.empty() ? element.head : element.children.back().tail) +=
                node.value();
        } else if (depth >= kMaxDepth ||
                   !copyInto(element.children.emplace_back(), node, depth + 1)) {
            // One element too deep fails every call above it, so parse gives nothing rather than a
            // cut tree.
            return false;
        }
    }
    return true;
}

}  // namespace

std::optional<XmlElement> XmlElement::parse(std::string_view xml) {
    pugi::xml_document document;
    // A text of nothing but blanks is kept: in a table it is a cell's whole content.
    const unsigned options = pugi::parse_default | pugi::parse_ws_pcdata_single;
    XmlElement root;
    if (!document.load_buffer(xml.data(), xml.size(), options) ||
        !copyInto(root, document.document_element(), 1)) {
        return std::nullopt;
    }
    return root;
}

std::string XmlElement::text() const {
    std::string all = head;
    for (const XmlElement& element : children) {
        // The tail is added here by the parent, because it stands outside the child: the child's
        // own text() leaves it out.
        all += element.text() + element.tail;
    }
    return all;
}

// Looks at direct children only. The pointers lead into `children` and last until that vector
// changes or goes away.
std::vector<const XmlElement*> XmlElement::childrenNamed(std::string_view childName) const {
    std::vector<const XmlElement*> found;
    for (const XmlElement& element : children) {
        if (matches(element.name, childName)) {
            found.push_back(&element);
        }
    }
    return found;
}

std::optional<std::string> XmlElement::attribute(std::string_view attributeName) const {
    for (const auto& [key, value] : attributes) {
        if (matches(key, attributeName)) {
            return value;
        }
    }
    return std::nullopt;
}

}  // namespace brimhold
