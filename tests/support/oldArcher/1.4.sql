.read before1.6.sql
UPDATE user SET name = 'Zoë O''Brien-Ñandú';
UPDATE event SET noteUUID = 'deprecated';
UPDATE note SET noteTypeUUID = 'deprecated';
