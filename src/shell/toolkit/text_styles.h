// The sizes of letters, by what the text is for: `{.size = text_size::kBody}`.
#pragma once

namespace brimhold::text_size {

inline constexpr float kTitle = 36;    // A window's title.
inline constexpr float kHeading = 26;  // A popup's title, or that of a panel.
inline constexpr float kLead = 24;     // A name or a figure that leads its row or card.
inline constexpr float kBody = 22;     // Running text.
inline constexpr float kLabel = 20;    // Labels and values in rows.
inline constexpr float kNote = 18;     // Captions and small print.

}  // namespace brimhold::text_size
