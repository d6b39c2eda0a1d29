-- The last of the server's own changes that the player's device was told of. After a restart it repeats what it could
-- not send before, and no longer knows what that was counted from.
CREATE TABLE told (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    name TEXT NOT NULL,
    change INTEGER NOT NULL,
    PRIMARY KEY (player, name)
) STRICT, WITHOUT ROWID;
