#pragma once

// The faces of Liberation Sans, as the platform names them.
inline constexpr char NormalFontName[] = "";
inline constexpr char BoldFontName[] = "bold";
inline constexpr char ItalicFontName[] = "italic";
