-- What players gave, and what is being made of it. Nothing was made before this.
DROP TABLE gifts;
CREATE TABLE gifts (
    id TEXT PRIMARY KEY,                   -- 128 random bits: whoever knows them may follow the job
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    gift TEXT NOT NULL,
    kind TEXT NOT NULL,                    -- "picture", "batch", "letter"; a "film" is made from a picture and is no gift
    wishes TEXT NOT NULL,                  -- what is to be seen, a JSON array with an object for each memory
    coin INTEGER NOT NULL,                 -- what was paid
    diamond INTEGER NOT NULL,
    sent INTEGER NOT NULL,
    ended INTEGER
) STRICT;
CREATE INDEX gifts_by_player ON gifts (player, sent);
CREATE INDEX gifts_in_the_making ON gifts (sent) WHERE ended IS NULL;

-- The pictures and films that came of them. Their files lie in a folder that is called like them.
CREATE TABLE memories (
    id TEXT PRIMARY KEY,                   -- 128 random bits: whoever knows them sees the files
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    gift TEXT NOT NULL,
    wish TEXT NOT NULL,                    -- what is to be seen, for a film of the same moment
    files TEXT NOT NULL,                   -- a JSON array of names
    made INTEGER NOT NULL,
    favorite INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX memories_by_player ON memories (player, made);
