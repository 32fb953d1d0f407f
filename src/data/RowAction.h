#pragma once

enum class RowAction { Insert, Update, Delete };  // what has happened to a row
enum class Origin { Ours, Service };              // who did it: this device or the cloud service
