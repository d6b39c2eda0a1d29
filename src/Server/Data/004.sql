-- What a character remembers of a player, and up to which of the player's lines they have answered.
CREATE TABLE talks (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    memory TEXT NOT NULL,
    answered INTEGER NOT NULL,
    PRIMARY KEY (player, character)
) STRICT, WITHOUT ROWID;

-- Reports on conversations. The quote is a line of the conversation, and goes with it.
CREATE TABLE reports (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    title TEXT NOT NULL,
    report TEXT NOT NULL,
    quote INTEGER REFERENCES messages,
    written INTEGER NOT NULL
) STRICT;
CREATE INDEX reports_by_character ON reports (player, character, id);
