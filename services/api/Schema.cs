namespace Tarnwick.Services.Api;

static class Schema
{
    /// <summary>
    /// Steps of the database's schema. A database runs those that it lacks. Released steps never change, so they share no text with SQL that is still used.
    /// New tables and columns become a new step at the end.
    /// </summary>
    public static readonly string[] Steps =
    [
        First, Tallies.Schema, Invoices.Schema, SocialSchema.Text, Gifts.Schema, SupportSchema.Text, SocialSchema.Content, PaymentDesk.Schema,
    ];

    /// <summary>The unique key on a booking's reason keeps it from being booked twice.</summary>
    const string First = """
        CREATE TABLE account (
            id INTEGER PRIMARY KEY, unique_id TEXT NOT NULL UNIQUE, name TEXT NOT NULL, name_key TEXT NOT NULL UNIQUE,
            is_regular INTEGER NOT NULL DEFAULT 0, gender TEXT NOT NULL, age INTEGER NOT NULL, birth_date TEXT NOT NULL DEFAULT '',
            phone TEXT UNIQUE, google TEXT UNIQUE, social_key TEXT NOT NULL, score INTEGER NOT NULL DEFAULT 0 CHECK (score >= 0),
            lifetime INTEGER NOT NULL DEFAULT 0 CHECK (lifetime >= 0), bp INTEGER NOT NULL DEFAULT 100, random_play INTEGER NOT NULL DEFAULT 0,
            party_play INTEGER NOT NULL DEFAULT 0, visits INTEGER NOT NULL DEFAULT 0, visited_at TEXT NOT NULL, created_at TEXT NOT NULL,
            last_login_at TEXT NOT NULL) STRICT;
        CREATE INDEX account_score ON account (score);
        CREATE TABLE device (
            device_id TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, auth_key_hash TEXT NOT NULL,
            signed_out INTEGER NOT NULL DEFAULT 0) STRICT;
        CREATE TABLE request (
            token_hash TEXT PRIMARY KEY, device_id TEXT NOT NULL, kind TEXT NOT NULL, about TEXT NOT NULL, code_hash TEXT NOT NULL,
            tries INTEGER NOT NULL DEFAULT 0, at TEXT NOT NULL, expires_at TEXT NOT NULL) STRICT;

        CREATE TABLE ledger (
            account INTEGER NOT NULL REFERENCES account, currency TEXT NOT NULL, change INTEGER NOT NULL, why TEXT NOT NULL, at TEXT NOT NULL,
            UNIQUE (account, currency, why)) STRICT;
        CREATE TABLE balance (
            account INTEGER NOT NULL REFERENCES account, currency TEXT NOT NULL, amount INTEGER NOT NULL DEFAULT 0 CHECK (amount >= 0),
            PRIMARY KEY (account, currency)) STRICT;
        CREATE TABLE item (
            instance_id TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, item_id TEXT NOT NULL, custom_data TEXT,
            expires_at TEXT) STRICT;
        CREATE INDEX item_owner ON item (account, item_id);
        CREATE TABLE gift (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, kind TEXT NOT NULL, item_id TEXT NOT NULL,
            amount INTEGER NOT NULL, why TEXT NOT NULL, claimed_at TEXT, UNIQUE (account, why)) STRICT;
        CREATE TABLE claim (
            account INTEGER NOT NULL REFERENCES account, what TEXT NOT NULL, at TEXT NOT NULL, PRIMARY KEY (account, what)) STRICT;
        CREATE TABLE custom_data (
            account INTEGER NOT NULL REFERENCES account, key TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (account, key)) STRICT;
        CREATE TABLE invoice (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, store_item TEXT NOT NULL, market INTEGER NOT NULL,
            price INTEGER NOT NULL, state TEXT NOT NULL, token TEXT UNIQUE, at TEXT NOT NULL) STRICT;
        CREATE TABLE payment (token_hash TEXT PRIMARY KEY, amount INTEGER NOT NULL, is_paid INTEGER NOT NULL DEFAULT 0, at TEXT NOT NULL) STRICT;
        CREATE TABLE referral (
            id INTEGER PRIMARY KEY, invited INTEGER NOT NULL UNIQUE REFERENCES account, inviter INTEGER NOT NULL REFERENCES account) STRICT;

        CREATE TABLE match (
            id TEXT PRIMARY KEY, type INTEGER NOT NULL, setup TEXT NOT NULL, map INTEGER NOT NULL, started_at TEXT NOT NULL, ended_at TEXT,
            result TEXT) STRICT;
        CREATE INDEX match_end ON match (ended_at);
        CREATE TABLE match_player (
            match TEXT NOT NULL REFERENCES match, seat TEXT NOT NULL, account INTEGER NOT NULL REFERENCES account, fee INTEGER NOT NULL,
            score INTEGER NOT NULL DEFAULT 0, can_return INTEGER NOT NULL DEFAULT 1, PRIMARY KEY (match, seat)) STRICT;
        CREATE INDEX match_of ON match_player (account);
        CREATE TABLE round (
            account INTEGER NOT NULL REFERENCES account, began_at TEXT NOT NULL, before INTEGER NOT NULL, after INTEGER NOT NULL,
            PRIMARY KEY (account, began_at)) STRICT;
        CREATE TABLE settled (what TEXT PRIMARY KEY) STRICT;

        CREATE TABLE report (
            id INTEGER PRIMARY KEY, accused INTEGER NOT NULL REFERENCES account, reason INTEGER NOT NULL, clip TEXT NOT NULL,
            role TEXT NOT NULL, seat INTEGER NOT NULL, turn INTEGER NOT NULL, state TEXT NOT NULL, protest TEXT NOT NULL DEFAULT 'None',
            opened_at TEXT NOT NULL, closed_at TEXT) STRICT;
        CREATE INDEX report_state ON report (state);
        CREATE TABLE accuser (
            report INTEGER NOT NULL REFERENCES report, account INTEGER NOT NULL REFERENCES account, at TEXT NOT NULL,
            PRIMARY KEY (report, account)) STRICT;
        CREATE TABLE verdict (
            id INTEGER PRIMARY KEY, report INTEGER NOT NULL REFERENCES report, reviewer INTEGER NOT NULL REFERENCES account, choice INTEGER,
            is_right INTEGER, is_old INTEGER NOT NULL DEFAULT 0, is_rewarded INTEGER NOT NULL DEFAULT 0, at TEXT NOT NULL,
            UNIQUE (report, reviewer)) STRICT;
        CREATE TABLE penalty (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, job_name TEXT NOT NULL, reason INTEGER NOT NULL,
            report INTEGER REFERENCES report, at TEXT NOT NULL, until TEXT NOT NULL) STRICT;
        CREATE INDEX penalty_of ON penalty (account);

        CREATE TABLE conversation (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, subject INTEGER NOT NULL, stars INTEGER NOT NULL DEFAULT 0,
            opened_at TEXT NOT NULL, closed_at TEXT) STRICT;
        CREATE TABLE ticket (
            id INTEGER PRIMARY KEY, conversation INTEGER NOT NULL REFERENCES conversation, text TEXT NOT NULL, mine INTEGER NOT NULL,
            at TEXT NOT NULL) STRICT;
        CREATE TABLE seen (
            account INTEGER NOT NULL REFERENCES account, kind TEXT NOT NULL, id TEXT NOT NULL, PRIMARY KEY (account, kind, id)) STRICT;
        """;
}
