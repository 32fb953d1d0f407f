-- Names have been cut to 64 bytes, and the user knows the current bow and quiver.
UPDATE user SET name = 'Zoë O''Brien-Ñandú', skillLevel = 'INTERMEDIATE', currentBowUUID = @bow,
                currentQuiverUUID = @quiver;
UPDATE event SET name = substr(name, 1, 22) WHERE uuid = @garage;
UPDATE location SET name = substr(name, 1, 34) WHERE uuid = @wood;
UPDATE shot SET arrowUUID = (SELECT uuid FROM arrow WHERE quiverUUID = @quiver AND number = arrowNumber);
