-- Tickets that were spent in place of an ad, until what they pay for has come; paid, when the next sign-in had to bring it.
CREATE TABLE spent_tickets (
    id INTEGER PRIMARY KEY,
    player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
    reward TEXT NOT NULL,
    spent INTEGER NOT NULL,
    paid INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX spent_tickets_of_player ON spent_tickets (player);

-- When the game last gave something for an ad of which the server had not heard.
ALTER TABLE players ADD COLUMN ad_rewarded INTEGER NOT NULL DEFAULT 0;
