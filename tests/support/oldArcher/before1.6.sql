-- The current bow and quiver were preferences, a shot was an arrow, and much could be left empty.
UPDATE archer SET skillLevelUUID = :intermediate;
UPDATE archerPreference SET value = iif("key" = 'currentBowKey', @bow, @quiver);
UPDATE arrow SET sequenceNumber = 2 WHERE score NOTNULL AND roundArrowUUID NOTNULL;
UPDATE mark SET reversed = NULL;
UPDATE round SET score = NULL, maxScore = NULL, arrowsScored = NULL, maxArrows = NULL WHERE eventUUID = @nameless;
UPDATE event SET score = NULL, maxScore = NULL, arrowsScored = NULL, maxArrows = NULL WHERE uuid = @nameless;
