// What the back key and a page move make of a page. Each route names its kind, which holds
// however the page was opened.
#pragma once

namespace brimhold {

enum class PageKind {
    Home,
    Login,    // The back key offers to quit.
    Overlay,  // The back key closes it.
    Hub,      // The back key leads home.
    Battle,   // The back key does nothing.
    Passage,  // A loading page or a side battle: going back passes over it.
    Other,    // The back key leads to the previous page.
};

}  // namespace brimhold
