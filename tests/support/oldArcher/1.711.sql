-- Pictures are media, and shots know their bow and their quiver.
.read since1.6.sql
