-- Times are milliseconds since 1970 in UTC; dates are the player's own, "yyyy-MM-dd".

CREATE TABLE players (
    id INTEGER PRIMARY KEY,
    user_id TEXT NOT NULL UNIQUE,
    identity BLOB NOT NULL,               -- hash of the key that opens the account
    created INTEGER NOT NULL,
    banned INTEGER NOT NULL DEFAULT 0,
    provider TEXT,
    platform TEXT,
    version TEXT,
    language TEXT,
    push_token TEXT,
    utc_offset INTEGER NOT NULL DEFAULT 0, -- minutes, from the device's clock at the last sign-in
    invite_code TEXT UNIQUE,               -- the one in the player's own links

    name TEXT NOT NULL DEFAULT '',
    female INTEGER NOT NULL DEFAULT 1,
    gender_changed INTEGER,

    level INTEGER NOT NULL,
    exp INTEGER NOT NULL,
    coin INTEGER NOT NULL,
    diamond INTEGER NOT NULL,
    dialogue_ticket INTEGER NOT NULL,
    skip_ads INTEGER NOT NULL,
    energy INTEGER NOT NULL,
    energy_since INTEGER NOT NULL,         -- when the energy unit began that is still incomplete
    max_unlocked_region_level INTEGER NOT NULL DEFAULT 0,

    daily_energy INTEGER NOT NULL DEFAULT 0,
    ad_watched INTEGER NOT NULL DEFAULT 0,
    login_reward_no INTEGER NOT NULL DEFAULT 0,
    login_reward_date TEXT,

    character TEXT NOT NULL,               -- the one on the home screen
    thirst REAL NOT NULL,
    hunger REAL NOT NULL,
    needs_since INTEGER NOT NULL
) STRICT;

CREATE TABLE sessions (
    token BLOB PRIMARY KEY,                -- hash of what the client holds
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    device TEXT NOT NULL,
    used INTEGER NOT NULL
) STRICT, WITHOUT ROWID;
CREATE INDEX sessions_by_player ON sessions (player);

-- What posts were answered, so that one that is repeated takes effect once.
CREATE TABLE answers (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    post TEXT NOT NULL,
    answered INTEGER NOT NULL,
    answer BLOB,
    PRIMARY KEY (player, post)
) STRICT, WITHOUT ROWID;

-- Documents of the game, which the server only keeps: JSON, as it came.
CREATE TABLE documents (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    key TEXT NOT NULL,
    document BLOB NOT NULL,
    PRIMARY KEY (player, key)
) STRICT;

CREATE TABLE completions (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    id TEXT NOT NULL,
    round INTEGER NOT NULL,
    quest INTEGER NOT NULL,                -- 0 a scene, 1 a quest or a group of quests
    completed INTEGER NOT NULL,
    PRIMARY KEY (player, id, round)
) STRICT, WITHOUT ROWID;

CREATE TABLE characters (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    affection REAL NOT NULL DEFAULT 0,
    changed INTEGER,
    image_url TEXT,
    background_id TEXT,
    skin_id TEXT,
    PRIMARY KEY (player, character)
) STRICT, WITHOUT ROWID;

-- What the server itself gave or took while the player's device counted on. A device posts totals; this is added
-- until the device has seen it.
CREATE TABLE changes (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    coin INTEGER NOT NULL,
    exp INTEGER NOT NULL
) STRICT;
CREATE INDEX changes_by_player ON changes (player);

-- Merge items on their way to the board, one row each. They join the stock when the board loads it, and stay here
-- until the board has saved a stock that knew of them.
CREATE TABLE arrivals (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    element TEXT NOT NULL
) STRICT;
CREATE INDEX arrivals_by_player ON arrivals (player);

CREATE TABLE cooltimes (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    kind TEXT NOT NULL,
    paid_by TEXT NOT NULL,
    taken INTEGER NOT NULL,
    PRIMARY KEY (player, kind, paid_by)
) STRICT, WITHOUT ROWID;

CREATE TABLE ticket_rewards (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    product TEXT NOT NULL,
    occasion TEXT NOT NULL,
    claimed INTEGER NOT NULL,
    PRIMARY KEY (player, product, occasion)
) STRICT, WITHOUT ROWID;

-- Rewards that wait for the player at the next sign-in.
CREATE TABLE special_rewards (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    source TEXT NOT NULL,                  -- where it comes from; the same source rewards once
    type TEXT NOT NULL,
    energy INTEGER NOT NULL,
    coin INTEGER NOT NULL,
    diamond INTEGER NOT NULL,
    dialogue_ticket INTEGER NOT NULL,
    element TEXT,
    issued INTEGER NOT NULL,
    claimed INTEGER,
    UNIQUE (player, source)
) STRICT;

CREATE TABLE login_days (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    day TEXT NOT NULL,
    PRIMARY KEY (player, day)
) STRICT, WITHOUT ROWID;

CREATE TABLE invitations (
    code TEXT PRIMARY KEY,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    friend INTEGER NOT NULL UNIQUE REFERENCES players ON DELETE CASCADE,
    accepted INTEGER NOT NULL,
    claimed INTEGER
) STRICT;
CREATE INDEX invitations_by_player ON invitations (player);

-- Rewarded ads: what each was watched for, and what was answered when its reward was claimed.
CREATE TABLE ad_sessions (
    id TEXT PRIMARY KEY,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    reward TEXT NOT NULL,
    utc_offset INTEGER NOT NULL,
    opened INTEGER NOT NULL,
    answer TEXT
) STRICT;
CREATE INDEX ad_sessions_by_player ON ad_sessions (player);

CREATE TABLE auto_merge (
    player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE,
    seconds REAL NOT NULL,
    day TEXT NOT NULL,                     -- the player's day for which the seconds were given
    active INTEGER NOT NULL DEFAULT 0,
    reported INTEGER NOT NULL              -- up to when its use is accounted for
) STRICT;

CREATE TABLE messages (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    role TEXT NOT NULL,
    content TEXT,                          -- nothing once the player has deleted it; it still counts
    sent INTEGER NOT NULL
) STRICT;
CREATE INDEX messages_by_character ON messages (player, character, id);

CREATE TABLE keywords (
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    keyword TEXT NOT NULL,
    claimed INTEGER NOT NULL,
    PRIMARY KEY (player, character, keyword)
) STRICT, WITHOUT ROWID;

CREATE TABLE gifts (
    id TEXT PRIMARY KEY,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    character TEXT NOT NULL,
    gift TEXT NOT NULL,
    batch INTEGER NOT NULL,
    sent INTEGER NOT NULL,
    finished INTEGER,
    url_prefix TEXT,
    files TEXT,                            -- a JSON array of names
    favorite INTEGER NOT NULL DEFAULT 0,
    deleted INTEGER NOT NULL DEFAULT 0     -- out of sight, but still sent
) STRICT;
CREATE INDEX gifts_by_player ON gifts (player, sent);
