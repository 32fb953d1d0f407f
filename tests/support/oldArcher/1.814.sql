-- The notes are in the journal, and there are setups. Of the double 720 rounds one is missing, and the others
-- have other keys.
.read 1.711.sql
UPDATE user SET currentEquipConfigUUID = substr(@bow, 1, 18) || substr(@quiver, 19);
INSERT INTO logEntry (uuid, ownerUUID, logEntryType, recordUUID, date, comment)
SELECT uuid, ownerUUID, iif(noteTypeEnum = 'BOW', 'BOW_COMMENT', noteTypeEnum), uuidOfTable, 1380000000, noteText
FROM note WHERE noteTypeEnum <> 'TRAININGLOG';

DELETE FROM roundSet WHERE langKey GLOB '*_double720_30Meters*';
DELETE FROM roundType WHERE langKey GLOB '*_double720_30Meters*';
UPDATE roundType SET langKey = 'db_rountType_double720' WHERE langKey GLOB '*_double720_*';
