-- No users yet, and no owners. Events, locations and bows point to their notes.
.read before1.6.sql
UPDATE archer SET name = 'Zoë O''Brien-Ñandú';
