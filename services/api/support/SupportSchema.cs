namespace Tarnwick.Services.Api;

/// <summary>Tables of letters and phones' errors.</summary>
static class SupportSchema
{
    public const string Text = """
        -- Whether only the host can judge the report; its place, and the accused player's messages there.
        ALTER TABLE report ADD COLUMN for_host INTEGER NOT NULL DEFAULT 0;
        UPDATE report SET for_host = 1 WHERE clip = '';
        ALTER TABLE report ADD COLUMN place TEXT NOT NULL DEFAULT '';
        ALTER TABLE report ADD COLUMN said TEXT NOT NULL DEFAULT '';
        -- Whether the host wrote the answer himself.
        ALTER TABLE ticket ADD COLUMN by_host INTEGER NOT NULL DEFAULT 0;
        CREATE INDEX ticket_of ON ticket (conversation);
        CREATE TABLE attachment (ticket INTEGER PRIMARY KEY REFERENCES ticket, ending TEXT NOT NULL, body BLOB NOT NULL) STRICT;
        -- A repeated error only increases "times".
        CREATE TABLE trouble (
            id INTEGER PRIMARY KEY, name TEXT NOT NULL, scene TEXT NOT NULL, version TEXT NOT NULL, text TEXT NOT NULL, phone TEXT NOT NULL,
            player TEXT NOT NULL, times INTEGER NOT NULL DEFAULT 1, at TEXT NOT NULL, UNIQUE (name, scene, version, text)) STRICT;
        """;
}
