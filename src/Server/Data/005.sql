-- Energy that was paid for is added to what the device counts, as coins are.
ALTER TABLE changes ADD COLUMN energy INTEGER NOT NULL DEFAULT 0;
