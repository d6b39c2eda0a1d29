-- Which device saved the merge board last, and how often it was saved. A device that was away must not bring back an
-- old board.
CREATE TABLE boards (
    player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
    device TEXT NOT NULL,
    saves INTEGER NOT NULL
) STRICT;
