#pragma once

enum class RowAction { Insert, Update, Delete };  // what has happened to a row
