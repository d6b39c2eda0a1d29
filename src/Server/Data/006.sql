-- What players were paid for: tickets of quests and levels, and whole missions.
ALTER TABLE ticket_rewards RENAME TO paid_rewards;
