-- Who a player is at a sign-in provider: an issuer's subject, never an address that may change hands.
CREATE TABLE identities (
    issuer TEXT NOT NULL,
    subject TEXT NOT NULL,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    PRIMARY KEY (issuer, subject)
) STRICT, WITHOUT ROWID;
CREATE INDEX identities_by_player ON identities (player);

-- Further devices open the account with keys of their own. The first one's stands in players.identity.
CREATE TABLE device_keys (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    key BLOB NOT NULL,                     -- hash of what the client holds
    PRIMARY KEY (player, key)
) STRICT, WITHOUT ROWID;

-- Another device has taken over. This one is told so, instead of signing in again by itself.
ALTER TABLE sessions ADD COLUMN ended INTEGER NOT NULL DEFAULT 0;
