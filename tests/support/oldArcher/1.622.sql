-- Shots have lost their place at the animal stations, and one was analysed twice.
.read since1.6.sql
UPDATE mark SET reversed = NULL;
UPDATE shot SET roundArrowUUID = NULL;
CREATE TEMP TABLE twice AS SELECT * FROM analysis LIMIT 1;
UPDATE twice SET rowid = NULL;
INSERT INTO analysis SELECT * FROM twice;
