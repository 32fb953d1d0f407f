-- The journal has the change and the training note; the old tables still have them, too.
.read 1.4.sql
UPDATE distance SET distanceTypeUUID = 'deprecated';
