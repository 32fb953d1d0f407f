#pragma once

enum class RowAction { Insert, Update, Delete };  // what has happened to a row
enum class Origin { Ours, Service };              // who has done it
