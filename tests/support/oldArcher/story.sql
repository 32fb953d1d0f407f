-- What one archer has done, with the columns of all versions side by side. `OldArcher.h` copies each
-- `told_x` into the table `x`, as far as the version has that table and those columns; the version's own file
-- has its say afterwards. @word is an identifier of its own, :word a built-in one.

-- Equipment. Empty flags and a bow of no known kind are old, and were never tidied up.

CREATE TEMP TABLE told_bow (uuid, name, bowTypeUUID, bowType, isDeleted, noteUUID);
INSERT INTO told_bow VALUES
    (@bow,    'L''arc "d''été"', :recurve, 'RECURVE', NULL, @bowNote),
    (@oldBow, 'Sold',            'none',   'VOID',    1,    NULL);

CREATE TEMP TABLE told_quiver (uuid, name, shaftUUID, arrowCount, isDeleted);
INSERT INTO told_quiver VALUES
    (@quiver,    'Flèches 100%', :shaft, 6,    NULL),
    (@oldQuiver, 'Broken',       :shaft, NULL, 1);

CREATE TEMP TABLE told_location (uuid, name, isDeleted, noteUUID);
INSERT INTO told_location VALUES (@wood, 'Bois ' || printf('%.40c', 'é'), 0, @woodNote);

CREATE TEMP TABLE told_distance (uuid, unitCount, unitType, distanceTypeUUID);
INSERT INTO told_distance VALUES (@own18m, 18, 'Meters', :fixed);

CREATE TEMP TABLE told_sighting (uuid, bowUUID, quiverUUID, distanceUUID, equipConfigUUID);
INSERT INTO told_sighting VALUES (@sighting, @bow, @quiver, @own18m, substr(@bow, 1, 18) || substr(@quiver, 19));

CREATE TEMP TABLE told_mark (uuid, sightingUUID, vPosition, reversed, creationTimeStamp);
INSERT INTO told_mark VALUES (@mark, @sighting, 4.25, 0, 1380000000);

CREATE TEMP TABLE told_roundType (uuid, name, roundCategoryUUID, faceGroupUUID, defaultScoringStyleUUID);
INSERT INTO told_roundType VALUES (@ownType, 'Garage 12', :customTarget, :fita, :tenZone);

CREATE TEMP TABLE told_roundSet (uuid, roundTypeUUID, distanceUUID, faceUUID, arrowsPerEnd, shotsPerEnd, endsInSet);
INSERT INTO told_roundSet VALUES (@ownSet, @ownType, @own18m, :face40, 4, 4, 3);

-- Events and rounds. The second event mixed disciplines, the third is of no known kind.

CREATE TEMP TABLE outing (uuid PRIMARY KEY, name, date, locationUUID, eventTypeUUID, eventType,
                          eventCategoryUUID, categoryType, noteUUID);
INSERT INTO outing VALUES
    (@cup,      'Coupe d''été''); DROP TABLE "end"; --', 1380000000, :backyard, :competition, 'COMPETITION', :target, 'TARGET',  @cupNote),
    (@nameless, NULL,                                    1381000000, @wood,     :practice,    'PRACTICE',    :mixed,  'UNKNOWN', @namelessNote),
    (@garage,   'G' || printf('%.30c', '弓'),            1382000000, :backyard, 'none',       'UNKNOWN',     :target, 'TARGET',  NULL);

-- A round has one end-set here. Without a number of arrows an end it is shot at the stations of its type.
CREATE TEMP TABLE shooting (n INTEGER PRIMARY KEY, eventUUID, roundTypeUUID, roundSetUUID, distanceUUID,
                            arrows, ends, scored, bowUUID, quiverUUID);
INSERT INTO shooting VALUES
    (1, @cup,      :fita18,    :fita18Set,    :at18m,  3,    20,   60, @bow,     @quiver),
    (2, @cup,      :fita18,    :fita18Set,    :at18m,  3,    20,   29, @oldBow,  @oldQuiver),
    (3, @nameless, :animal280, :animal280Set, NULL,    NULL, NULL, 5,  @bow,     @quiver),
    (4, @nameless, :session,   NULL,          @own18m, 6,    2,    12, :starter, :starterQuiver),
    (5, @garage,   @ownType,   @ownSet,       @own18m, 4,    3,    12, @bow,     @oldQuiver);

-- Notes and pictures. One picture stands at two ends.

CREATE TEMP TABLE told_note (uuid, noteTypeUUID, noteTypeEnum, uuidOfTable, noteText, created_at);
INSERT INTO told_note VALUES
    (@cupNote,      :eventNote,    'EVENT',       @cup,      'Vent à 3 h; l''œil "fermé"', 1380000100),
    (@namelessNote, :eventNote,    'EVENT',       @nameless, 'Rain',                       NULL),
    (@woodNote,     :locationNote, 'LOCATION',    @wood,     'Gate code 50%',              1380000300),
    (@bowNote,      :bowNote,      'BOW',         @bow,      'New string',                 1380000400),
    (@training,     'none',        'TRAININGLOG', 'invalid', 'Blank bale',                 1380000500);

CREATE TEMP TABLE told_change (uuid, name, date);
INSERT INTO told_change VALUES (@change, 'Higher anchor', NULL);

CREATE TEMP TABLE told_logEntry (uuid, logEntryTypeEnum, logEntryType, recordUUID, date, comment);
INSERT INTO told_logEntry VALUES
    (@trainingEntry, 'TEXT',   'TEXT',   NULL, 1380000500, 'Blank bale'),
    (@changeEntry,   'CHANGE', 'CHANGE', NULL, 1380000600, 'Higher anchor');

CREATE TEMP TABLE photo (n, endOfSet, imageUUID, mediaUUID, width, height);
INSERT INTO photo VALUES
    (1, 1, @group,  @group,     640, 480),
    (1, 2, @group,  @groupCopy, 640, 480),
    (3, 1, @animal, @animal,    300, 400);

CREATE TEMP TABLE told_favorite (uuid, roundTypeUUID, options);
INSERT INTO told_favorite VALUES (@favorite, :fita18, json_object('locationUUID', :backyard));

-- All else follows from the above. The second group of an identifier tells its table.

CREATE TEMP TABLE counting AS
WITH RECURSIVE up(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM up WHERE i < 99) SELECT i FROM up;

CREATE TEMP TABLE rules AS
          SELECT 0 AS isAnimal, :fita AS faceGroupUUID, :tenZone AS scoringStyleUUID, 10 AS best, :face40 AS faceUUID
UNION ALL SELECT 1,             :animalFaces,           :animalStyle,                 21,         NULL;

CREATE TEMP VIEW place AS
SELECT n, i, i / arrows + 1 AS endOfSet, i % arrows + 1 AS shotInEnd, NULL AS roundEndUUID,
       NULL AS roundArrowUUID, NULL AS stationFace, distanceUUID AS shotFrom, 10 - i % 11 AS worth, NULL AS try
FROM shooting JOIN counting ON i < arrows * ends
UNION ALL
SELECT n, row_number() OVER (PARTITION BY n ORDER BY roundArrow.rowid) - 1,
       dense_rank() OVER (PARTITION BY n ORDER BY roundEnd.name NOT LIKE 'Longer%', roundEnd.name NOT LIKE 'Shorter%', roundEnd.name),
       row_number() OVER (PARTITION BY n, roundEnd.uuid ORDER BY roundArrow.rowid),
       roundEnd.uuid, roundArrow.uuid, roundEnd.faceUUID, roundArrow.distanceUUID, 16, 2
FROM shooting JOIN roundEnd USING (roundSetUUID) JOIN roundArrow ON roundEndUUID = roundEnd.uuid;

CREATE TEMP VIEW flight AS
SELECT *, iif(i < scored, worth, NULL) AS score, date + n * 100 + i AS shotAt,
       printf('%08X-0001-4000-8000-000000000000', n) AS roundUUID,
       printf('%08X-0002-4000-8000-000000000000', n) AS setUUID,
       printf('%08X-0003-4000-8000-%012X', n, endOfSet) AS endUUID,
       printf('%08X-0004-4000-8000-%012X', n, i) AS shotUUID,
       substr(bowUUID, 1, 18) || substr(quiverUUID, 19) AS equipConfigUUID
FROM place JOIN shooting USING (n) JOIN outing ON outing.uuid = eventUUID JOIN rules ON isAnimal = (arrows ISNULL);

CREATE TEMP VIEW told_shot AS
SELECT shotUUID AS uuid, endUUID, roundUUID, roundArrowUUID, shotInEnd, shotInEnd AS arrowInEnd, score,
       iif(score = 0, 'M', CAST(score AS TEXT)) AS scoreString, shotAt AS date,
       iif(score NOTNULL, i * 37.5 % 360, NULL) AS angle, iif(score NOTNULL, i % 11 + 0.25, NULL) AS distance,
       iif(n = 1, shotInEnd, NULL) AS arrowNumber, iif(score NOTNULL, try, NULL) AS clusterShotNumber,
       iif(score NOTNULL, bowUUID, NULL) AS bowUUID, iif(score NOTNULL, quiverUUID, NULL) AS quiverUUID,
       iif(score NOTNULL, equipConfigUUID, NULL) AS equipConfigUUID,
       (SELECT shaftUUID FROM told_quiver) AS shaftUUID,
       eventUUID, setUUID, roundTypeUUID, locationUUID, eventTypeUUID, faceGroupUUID, scoringStyleUUID, endOfSet,
       iif(eventType = 'UNKNOWN', 'PRACTICE', eventType) AS eventType, shotFrom AS distanceUUID,
       COALESCE(faceUUID, stationFace) AS faceUUID
FROM flight;

CREATE TEMP VIEW told_analysis AS
SELECT *, uuid AS shotUUID, 0.7 AS arrowDiameter, 0.7 AS shaftDiameter, 40 AS faceCmDiameter, 0 AS isFaceFlipped,
       1 AS faceGroupScaleFactor, 0 AS faceGroupRowid, 0 AS scoringStyleRowid
FROM told_shot WHERE score NOTNULL;

CREATE TEMP VIEW told_end AS
SELECT endUUID AS uuid, setUUID, roundEndUUID, n, count(score) = count(*) AS isComplete, min(shotAt) AS startTime,
       iif(isAnimal AND count(score) = 0, 9999, endOfSet) AS endOfSet, 'NA' AS timerState, 0 AS isFaceFlipped,
       imageUUID
FROM flight LEFT JOIN photo USING (n, endOfSet) GROUP BY n, flight.endOfSet;

CREATE TEMP VIEW told_endSet AS
SELECT setUUID AS uuid, roundUUID, roundSetUUID, distanceUUID, faceUUID, ends AS endsInSet, min(shotAt) AS date,
       arrows AS arrowsPerEnd, arrows AS shotsPerEnd, n = 1 AS numberedArrows, 1 AS setInRound, 'TARGET' AS entryType,
       sum(score) AS score, count(*) * best AS maxScore, count(score) AS arrowsScored, count(score) AS shotsTaken,
       count(*) AS maxArrows, count(*) AS maxShots, sum(score > 0) AS hitCount,
       n, eventUUID, roundTypeUUID, faceGroupUUID, scoringStyleUUID
FROM flight GROUP BY n;

CREATE TEMP VIEW told_round AS
SELECT roundUUID AS uuid, eventUUID, roundTypeUUID, faceGroupUUID, scoringStyleUUID, date AS minDate, date AS maxDate,
       date AS updated_at, n = 1 AS isFavorite, score, maxScore, arrowsScored, shotsTaken, maxArrows, maxShots, hitCount
FROM told_endSet;

CREATE TEMP VIEW told_event AS
SELECT outing.*, 'target' AS entryType, sum(score) AS score, sum(maxScore) AS maxScore,
       sum(shotsTaken) AS arrowsScored, sum(shotsTaken) AS shotsTaken, sum(maxShots) AS maxArrows,
       sum(maxShots) AS maxShots, sum(hitCount) AS hitCount
FROM outing JOIN told_round ON eventUUID = outing.uuid GROUP BY outing.uuid ORDER BY outing.date;

CREATE TEMP VIEW told_image AS
SELECT DISTINCT imageUUID AS uuid, width, height, 1380000000 AS date, 0 AS wasTweeted, 0 AS wasFacebooked FROM photo;

CREATE TEMP VIEW told_media AS
SELECT mediaUUID AS uuid, told_end.uuid AS owningRecordUUID, width, height, 7 AS size, 'PICTURE' AS mediaType,
       'LOCAL_ONLY' AS cloudStateType, 'END_MEDIA' AS mediaSubjectType
FROM photo JOIN told_end USING (n, endOfSet);

CREATE TEMP VIEW told_arrow AS
SELECT printf('%s-%012X', substr(told_quiver.uuid, 1, 23), i) AS uuid, told_quiver.uuid AS quiverUUID,
       i AS number, 0 AS isBare, i <= 6 AS isActive, 'GREEN' AS color
FROM told_quiver JOIN counting ON i BETWEEN 1 AND 24;

CREATE TEMP VIEW told_equipConfig AS
SELECT DISTINCT equipConfigUUID AS uuid, bowUUID, quiverUUID, n IN (2, 5) AS isDeleted
FROM flight WHERE equipConfigUUID NOT IN (SELECT uuid FROM equipConfig);
