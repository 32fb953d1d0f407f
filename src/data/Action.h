#pragma once

enum class Action { Insert, Update, Delete };  // what has happened to a row
