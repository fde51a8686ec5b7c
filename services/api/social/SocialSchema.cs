namespace Tarnwick.Services.Api;

/// <summary>Tables of friends, groups and chats.</summary>
static class SocialSchema
{
    public const string Text = """
        -- Each player has his own row: 0 friends, 1 has asked, 2 was asked, 3 has blocked the other.
        CREATE TABLE relation (
            account INTEGER NOT NULL REFERENCES account, other INTEGER NOT NULL REFERENCES account, state INTEGER NOT NULL, at TEXT NOT NULL,
            PRIMARY KEY (account, other)) STRICT, WITHOUT ROWID;

        CREATE TABLE social_group (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, name_key TEXT NOT NULL UNIQUE, description TEXT NOT NULL, avatar TEXT NOT NULL,
            is_open INTEGER NOT NULL, level INTEGER NOT NULL DEFAULT 1, created_at TEXT NOT NULL) STRICT;
        -- The state: 0 founder, 1 leader, 2 member, 3 has requested to join, 4 banned.
        CREATE TABLE membership (
            social_group TEXT NOT NULL REFERENCES social_group ON DELETE CASCADE, account INTEGER NOT NULL REFERENCES account, state INTEGER NOT NULL,
            at TEXT NOT NULL, PRIMARY KEY (social_group, account)) STRICT, WITHOUT ROWID;
        CREATE INDEX membership_of ON membership (account);
        CREATE TABLE shown_group (account INTEGER PRIMARY KEY REFERENCES account, social_group TEXT NOT NULL REFERENCES social_group ON DELETE CASCADE) STRICT;

        CREATE TABLE message (
            id INTEGER PRIMARY KEY AUTOINCREMENT, channel TEXT NOT NULL, sender INTEGER NOT NULL REFERENCES account, text TEXT NOT NULL,
            model INTEGER NOT NULL, code INTEGER NOT NULL, at TEXT NOT NULL) STRICT;
        CREATE INDEX message_in ON message (channel, id);
        CREATE TABLE notice (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL REFERENCES account, code INTEGER NOT NULL, sender INTEGER NOT NULL REFERENCES account,
            about TEXT NOT NULL, name TEXT NOT NULL, count INTEGER NOT NULL DEFAULT 1, at TEXT NOT NULL, UNIQUE (account, code, sender, about)) STRICT;
        """;

    /// <summary>Column for a notice's text.</summary>
    public const string Content = "ALTER TABLE notice ADD COLUMN content TEXT NOT NULL DEFAULT '';";
}
