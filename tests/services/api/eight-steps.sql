-- The database after eight steps of the schema, with three players: two friends in a group, all with a match, letters and unfinished payments.
PRAGMA foreign_keys=OFF;
BEGIN TRANSACTION;
CREATE TABLE account (
    id INTEGER PRIMARY KEY, unique_id TEXT NOT NULL UNIQUE, name TEXT NOT NULL, name_key TEXT NOT NULL UNIQUE,
    is_regular INTEGER NOT NULL DEFAULT 0, gender TEXT NOT NULL, age INTEGER NOT NULL, birth_date TEXT NOT NULL DEFAULT '',
    phone TEXT UNIQUE, google TEXT UNIQUE, social_key TEXT NOT NULL, score INTEGER NOT NULL DEFAULT 0 CHECK (score >= 0),
    lifetime INTEGER NOT NULL DEFAULT 0 CHECK (lifetime >= 0), bp INTEGER NOT NULL DEFAULT 100, random_play INTEGER NOT NULL DEFAULT 0,
    party_play INTEGER NOT NULL DEFAULT 0, visits INTEGER NOT NULL DEFAULT 0, visited_at TEXT NOT NULL, created_at TEXT NOT NULL,
    last_login_at TEXT NOT NULL) STRICT;
INSERT INTO account VALUES(1,'regular-1-1-0-1','مش رحیم','مشرحیم',1,'',40,'',NULL,NULL,'',20,20,100,2,0,0,'2026-01-01 12:00:00','2026-01-01 12:00:00','2026-01-01 12:00:00');
INSERT INTO account VALUES(2,'regular-1-1-0-2','بی‌بی گوهر','بیبیگوهر',1,'',40,'',NULL,NULL,'',71,71,100,7,0,0,'2026-01-01 12:00:00','2026-01-01 12:00:00','2026-01-01 12:00:00');
INSERT INTO account VALUES(25,'47KHPF2U3V','مهسا','مهسا',0,'Female',25,'1380-5-5','09121111001',NULL,'d79b729ecab457fee02a419ab6eac702',0,0,100,1,0,1,'2026-01-01 00:00:00','2026-01-01 12:00:00','2026-01-01 12:00:00');
INSERT INTO account VALUES(26,'GZ3LD3TXBD','بابک','بابک',0,'Female',25,'1380-5-5','09121111002',NULL,'7e1eab0115faea4aae27c200cd1d87be',0,0,100,1,0,1,'2026-01-01 00:00:00','2026-01-01 12:00:00','2026-01-01 12:00:00');
INSERT INTO account VALUES(27,'4F7XQERFT6','نگار','نگار',0,'Female',20,'',NULL,NULL,'5ce69ad7957cab3e3ff4a22e3861725c',0,0,100,1,0,1,'2026-01-01 00:00:00','2026-01-01 12:00:00','2026-01-01 12:00:00');
CREATE TABLE device (
    device_id TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, auth_key_hash TEXT NOT NULL,
    signed_out INTEGER NOT NULL DEFAULT 0) STRICT;
INSERT INTO device VALUES('old phone',25,'FDB8A3E2DBF307D64DBCB2C101C82C27CAF0F242BCE3F4AEBEF3F25EDDC29784',0);
INSERT INTO device VALUES('device of بابک',26,'041668FB8E8FA8EC5CF4500980FC98B87E4A3264588E7ACF57AD9FD04CC47602',0);
INSERT INTO device VALUES('device of نگار',27,'65A93B8D8DB8DD5899C48F1FDDAB77AE2D82A2AE4B9C7831DDAD3497851EF6FE',0);
CREATE TABLE request (
    token_hash TEXT PRIMARY KEY, device_id TEXT NOT NULL, kind TEXT NOT NULL, about TEXT NOT NULL, code_hash TEXT NOT NULL,
    tries INTEGER NOT NULL DEFAULT 0, at TEXT NOT NULL, expires_at TEXT NOT NULL) STRICT;
INSERT INTO request VALUES('A0A4F34C8848C28433188B71EFA8F3DEDA2B47B10FE96A4EC0CF0886266876B2','old phone','number','09121111001','2EB59081F7F5C8C3633AE5B85ECA16C8B244B4AB2E65B142BC736A6E0B65B0EC',0,'2026-01-01 12:00:00','2026-01-01 12:00:00');
INSERT INTO request VALUES('FBFC39FE9E71EF1C42ACCDC7474340E6E89077A871926C09CE2AE90679DAE1BE','device of بابک','number','09121111002','8D491CD60E08AF59576BF0BE377E762B89BB380FBFF03F28E13F4FF703B56D08',0,'2026-01-01 12:00:00','2026-01-01 12:00:00');
CREATE TABLE ledger (
    account INTEGER NOT NULL REFERENCES account, currency TEXT NOT NULL, change INTEGER NOT NULL, why TEXT NOT NULL, at TEXT NOT NULL,
    UNIQUE (account, currency, why)) STRICT;
INSERT INTO ledger VALUES(25,'gold',200,'start','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(25,'gem',20,'start','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(26,'gold',200,'start','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(26,'gem',20,'start','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(27,'gold',200,'start','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(27,'gem',20,'start','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(25,'gem',500,'gift/1','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(25,'gem',-10,'buy/4927730eec82473fb27e9936d52887e9','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(25,'gold',150,'buy/4927730eec82473fb27e9936d52887e9','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(25,'gem',-20,'group/27f81cc55f364ac8a5c27a875ea44d39','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(25,'gold',-20,'match/m/entry','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(26,'gold',-20,'match/m/entry','2026-01-01 12:00:00');
INSERT INTO ledger VALUES(27,'gold',-20,'match/m/entry','2026-01-01 12:00:00');
CREATE TABLE balance (
    account INTEGER NOT NULL REFERENCES account, currency TEXT NOT NULL, amount INTEGER NOT NULL DEFAULT 0 CHECK (amount >= 0),
    PRIMARY KEY (account, currency)) STRICT;
INSERT INTO balance VALUES(25,'gold',330);
INSERT INTO balance VALUES(25,'gem',490);
INSERT INTO balance VALUES(26,'gold',180);
INSERT INTO balance VALUES(26,'gem',20);
INSERT INTO balance VALUES(27,'gold',180);
INSERT INTO balance VALUES(27,'gem',20);
CREATE TABLE item (
    instance_id TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, item_id TEXT NOT NULL, custom_data TEXT,
    expires_at TEXT) STRICT;
INSERT INTO item VALUES('3aec6642ccea4329bce988b59713d224',25,'1-1-0-1',NULL,NULL);
INSERT INTO item VALUES('67c5e5ffd059408f92bfa6f538f5ba28',25,'1-1-0-2',NULL,NULL);
INSERT INTO item VALUES('01b0267e7d964b6e8d6136a3f556db08',25,'1-1-0-25',NULL,NULL);
INSERT INTO item VALUES('a6e35d5b3740462fae77e565f1faff03',25,'1-2-0-8',NULL,NULL);
INSERT INTO item VALUES('ec81000d6e5746f5a04b39f6b2a5293c',25,'ticket',NULL,NULL);
INSERT INTO item VALUES('2eadff313f224ac6889bbfa40cad6920',26,'1-1-0-1',NULL,NULL);
INSERT INTO item VALUES('991e8d082b6d43279bf12c1513ce64de',26,'1-1-0-2',NULL,NULL);
INSERT INTO item VALUES('f5cf991ee15a4df2b93cdbec5333b92b',26,'1-1-0-25',NULL,NULL);
INSERT INTO item VALUES('fa3d5331815c4ceabde68197b281b1d3',26,'1-2-0-12',NULL,NULL);
INSERT INTO item VALUES('5fded1dcaa264c69aa98b144eb051237',26,'ticket',NULL,NULL);
INSERT INTO item VALUES('716e7c08ed234e7da132e5d4175cda35',27,'1-1-0-1',NULL,NULL);
INSERT INTO item VALUES('a1f1c087f5fb409baa9668e0dbaac8a6',27,'1-1-0-2',NULL,NULL);
INSERT INTO item VALUES('00c756078f884b68bba8f6e570bf297a',27,'1-1-0-25',NULL,NULL);
INSERT INTO item VALUES('bed26e20e1fb405b8db385130a581b23',27,'1-1-0-14',NULL,NULL);
INSERT INTO item VALUES('7bcb3e4035b5455baff2841c77d2efc4',27,'ticket',NULL,NULL);
CREATE TABLE gift (
    id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, kind TEXT NOT NULL, item_id TEXT NOT NULL,
    amount INTEGER NOT NULL, why TEXT NOT NULL, claimed_at TEXT, UNIQUE (account, why)) STRICT;
INSERT INTO gift VALUES(1,25,'Code','1',500,'code/گنج','2026-01-01 12:00:00');
CREATE TABLE claim (
    account INTEGER NOT NULL REFERENCES account, what TEXT NOT NULL, at TEXT NOT NULL, PRIMARY KEY (account, what)) STRICT;
INSERT INTO claim VALUES(25,'code/گنج','2026-01-01 12:00:00');
INSERT INTO claim VALUES(26,'offer/offer-welcome','2026-01-01 12:00:00');
CREATE TABLE custom_data (
    account INTEGER NOT NULL REFERENCES account, key TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (account, key)) STRICT;
INSERT INTO custom_data VALUES(25,'CharacterCustomJson','{"Items":[{"key":0,"outfitId":"1-2-0-8","index":0},{"key":1,"outfitId":"1-2-0-8","index":1},{"key":6,"outfitId":"1-2-0-8","index":2},{"key":4,"outfitId":"1-2-0-8","index":3},{"key":3,"outfitId":"1-2-0-8","index":4},{"key":8,"outfitId":"1-2-0-8","index":5},{"key":2,"outfitId":"1-2-0-8","index":6},{"key":14,"outfitId":"1-2-0-8","index":7},{"key":5,"outfitId":"1-2-0-8","index":8},{"key":11,"outfitId":"1-2-0-8","index":9}]}');
INSERT INTO custom_data VALUES(26,'CharacterCustomJson','{"Items":[{"key":0,"outfitId":"1-2-0-12","index":0},{"key":1,"outfitId":"1-2-0-12","index":1},{"key":6,"outfitId":"1-2-0-12","index":2},{"key":4,"outfitId":"1-2-0-12","index":3},{"key":3,"outfitId":"1-2-0-12","index":4},{"key":8,"outfitId":"1-2-0-12","index":5},{"key":2,"outfitId":"1-2-0-12","index":6},{"key":14,"outfitId":"1-2-0-12","index":7},{"key":5,"outfitId":"1-2-0-12","index":8},{"key":11,"outfitId":"1-2-0-12","index":9}]}');
INSERT INTO custom_data VALUES(27,'CharacterCustomJson','{"Items":[{"key":0,"outfitId":"1-1-0-14","index":0},{"key":1,"outfitId":"1-1-0-14","index":1},{"key":6,"outfitId":"1-1-0-14","index":2},{"key":4,"outfitId":"1-1-0-14","index":3},{"key":3,"outfitId":"1-1-0-14","index":4},{"key":8,"outfitId":"1-1-0-14","index":5},{"key":2,"outfitId":"1-1-0-14","index":6},{"key":14,"outfitId":"1-1-0-14","index":7},{"key":11,"outfitId":"1-1-0-14","index":8}]}');
CREATE TABLE invoice (
    id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, store_item TEXT NOT NULL, market INTEGER NOT NULL,
    price INTEGER NOT NULL, state TEXT NOT NULL, token TEXT UNIQUE, at TEXT NOT NULL, gives TEXT NOT NULL DEFAULT '', is_package INTEGER NOT NULL DEFAULT 0, ends_at TEXT) STRICT;
INSERT INTO invoice VALUES(1,26,'offer-welcome',4,19000,'Open',NULL,'2026-01-01 12:00:00','[{"Item":"1","Amount":100},{"Item":"booster-3","Amount":1}]',1,'2026-01-03 12:00:00');
INSERT INTO invoice VALUES(2,26,'gems-100',5,29000,'Open',NULL,'2026-01-01 12:00:00','[{"Item":"1","Amount":100}]',0,NULL);
CREATE TABLE payment (token_hash TEXT PRIMARY KEY, amount INTEGER NOT NULL, is_paid INTEGER NOT NULL DEFAULT 0, at TEXT NOT NULL, is_refused INTEGER NOT NULL DEFAULT 0, about TEXT NOT NULL DEFAULT '', invoice INTEGER REFERENCES invoice) STRICT;
INSERT INTO payment VALUES('A99D3C6136A28050DA081236EE137CDEA46B063B33E8B70761F60181A7AFBD85',29000,0,'2026-01-01 12:00:00',0,'GZ3LD3TXBD,gems-100',2);
CREATE TABLE referral (
    id INTEGER PRIMARY KEY, invited INTEGER NOT NULL UNIQUE REFERENCES account, inviter INTEGER NOT NULL REFERENCES account) STRICT;
INSERT INTO referral VALUES(1,27,25);
CREATE TABLE match (
    id TEXT PRIMARY KEY, type INTEGER NOT NULL, setup TEXT NOT NULL, map INTEGER NOT NULL, started_at TEXT NOT NULL, ended_at TEXT,
    result TEXT) STRICT;
INSERT INTO "match" VALUES('m',0,'',0,'2026-01-01 12:00:00','2026-01-01 12:00:00','{"MatchId":"m","Winner":"Citizen","Seconds":60,"Nights":1,"Scored":true,"Players":[{"DisplayName":"\u0645\u0647\u0633\u0627","UniqId":"47KHPF2U3V","Place":1,"Rank":0,"UniqueRank":0,"CharacterName":"Citizen","Team":"Citizen","Scores":[],"StatisticsData":[],"AbilityTotals":[],"Score":0,"Gold":0,"MedalId":1,"MedalLevel":0,"Color":0,"Left":false,"DayLeft":0,"LeftReasonId":0},{"DisplayName":"\u0628\u0627\u0628\u06A9","UniqId":"GZ3LD3TXBD","Place":2,"Rank":0,"UniqueRank":0,"CharacterName":"Citizen","Team":"Citizen","Scores":[],"StatisticsData":[],"AbilityTotals":[],"Score":0,"Gold":0,"MedalId":1,"MedalLevel":0,"Color":0,"Left":false,"DayLeft":0,"LeftReasonId":0},{"DisplayName":"\u0646\u06AF\u0627\u0631","UniqId":"4F7XQERFT6","Place":3,"Rank":0,"UniqueRank":0,"CharacterName":"Citizen","Team":"Citizen","Scores":[],"StatisticsData":[],"AbilityTotals":[],"Score":0,"Gold":0,"MedalId":1,"MedalLevel":0,"Color":0,"Left":false,"DayLeft":0,"LeftReasonId":0}],"Reports":[{"ReasonId":1,"ReportedId":"4F7XQERFT6","AccuserIds":["47KHPF2U3V"],"Turn":2,"Role":"Citizen","Clips":[]}]}');
CREATE TABLE match_player (
    match TEXT NOT NULL REFERENCES match, seat TEXT NOT NULL, account INTEGER NOT NULL REFERENCES account, fee INTEGER NOT NULL,
    score INTEGER NOT NULL DEFAULT 0, can_return INTEGER NOT NULL DEFAULT 1, PRIMARY KEY (match, seat)) STRICT;
INSERT INTO match_player VALUES('m','47KHPF2U3V',25,20,0,1);
INSERT INTO match_player VALUES('m','GZ3LD3TXBD',26,20,0,1);
INSERT INTO match_player VALUES('m','4F7XQERFT6',27,20,0,1);
CREATE TABLE round (
    account INTEGER NOT NULL REFERENCES account, began_at TEXT NOT NULL, before INTEGER NOT NULL, after INTEGER NOT NULL,
    PRIMARY KEY (account, began_at)) STRICT;
CREATE TABLE settled (what TEXT PRIMARY KEY) STRICT;
INSERT INTO settled VALUES('season/2025-12-22');
CREATE TABLE report (
    id INTEGER PRIMARY KEY, accused INTEGER NOT NULL REFERENCES account, reason INTEGER NOT NULL, clip TEXT NOT NULL,
    role TEXT NOT NULL, seat INTEGER NOT NULL, turn INTEGER NOT NULL, state TEXT NOT NULL, protest TEXT NOT NULL DEFAULT 'None',
    opened_at TEXT NOT NULL, closed_at TEXT, for_host INTEGER NOT NULL DEFAULT 0, place TEXT NOT NULL DEFAULT '', said TEXT NOT NULL DEFAULT '') STRICT;
INSERT INTO report VALUES(1,27,1,'','Citizen',3,2,'PendingReview','None','2026-01-01 12:00:00',NULL,1,'Match','');
CREATE TABLE accuser (
    report INTEGER NOT NULL REFERENCES report, account INTEGER NOT NULL REFERENCES account, at TEXT NOT NULL,
    PRIMARY KEY (report, account)) STRICT;
INSERT INTO accuser VALUES(1,25,'2026-01-01 12:00:00');
CREATE TABLE verdict (
    id INTEGER PRIMARY KEY, report INTEGER NOT NULL REFERENCES report, reviewer INTEGER NOT NULL REFERENCES account, choice INTEGER,
    is_right INTEGER, is_old INTEGER NOT NULL DEFAULT 0, is_rewarded INTEGER NOT NULL DEFAULT 0, at TEXT NOT NULL,
    UNIQUE (report, reviewer)) STRICT;
CREATE TABLE penalty (
    id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, job_name TEXT NOT NULL, reason INTEGER NOT NULL,
    report INTEGER REFERENCES report, at TEXT NOT NULL, until TEXT NOT NULL) STRICT;
CREATE TABLE conversation (
    id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES account, subject INTEGER NOT NULL, stars INTEGER NOT NULL DEFAULT 0,
    opened_at TEXT NOT NULL, closed_at TEXT) STRICT;
INSERT INTO conversation VALUES(1,27,1,0,'2026-01-01 12:00:00',NULL);
CREATE TABLE ticket (
    id INTEGER PRIMARY KEY, conversation INTEGER NOT NULL REFERENCES conversation, text TEXT NOT NULL, mine INTEGER NOT NULL,
    at TEXT NOT NULL, by_host INTEGER NOT NULL DEFAULT 0) STRICT;
INSERT INTO ticket VALUES(1,1,'خریدم کجاست؟',1,'2026-01-01 12:00:00',0);
CREATE TABLE seen (
    account INTEGER NOT NULL REFERENCES account, kind TEXT NOT NULL, id TEXT NOT NULL, PRIMARY KEY (account, kind, id)) STRICT;
CREATE TABLE record (account INTEGER PRIMARY KEY REFERENCES account, played INTEGER NOT NULL, won INTEGER NOT NULL) STRICT;
INSERT INTO record VALUES(25,1,1);
INSERT INTO record VALUES(26,1,1);
INSERT INTO record VALUES(27,1,1);
CREATE TABLE judged (
    account INTEGER NOT NULL REFERENCES account, name TEXT NOT NULL, tag TEXT NOT NULL, count INTEGER NOT NULL, good INTEGER NOT NULL,
    total REAL NOT NULL, PRIMARY KEY (account, name, tag)) STRICT;
CREATE TABLE relation (
    account INTEGER NOT NULL REFERENCES account, other INTEGER NOT NULL REFERENCES account, state INTEGER NOT NULL, at TEXT NOT NULL,
    PRIMARY KEY (account, other)) STRICT, WITHOUT ROWID;
INSERT INTO relation VALUES(25,26,0,'2026-01-01 12:00:00');
INSERT INTO relation VALUES(26,25,0,'2026-01-01 12:00:00');
CREATE TABLE social_group (
    id TEXT PRIMARY KEY, name TEXT NOT NULL, name_key TEXT NOT NULL UNIQUE, description TEXT NOT NULL, avatar TEXT NOT NULL,
    is_open INTEGER NOT NULL, level INTEGER NOT NULL DEFAULT 1, created_at TEXT NOT NULL) STRICT;
INSERT INTO social_group VALUES('2PVXNWKF','رفیقان','رفیقان','','{"Background":"Night","Frame":"Glass","Icon":"Tea"}',1,1,'2026-01-01 12:00:00');
CREATE TABLE membership (
    social_group TEXT NOT NULL REFERENCES social_group ON DELETE CASCADE, account INTEGER NOT NULL REFERENCES account, state INTEGER NOT NULL,
    at TEXT NOT NULL, PRIMARY KEY (social_group, account)) STRICT, WITHOUT ROWID;
INSERT INTO membership VALUES('2PVXNWKF',25,0,'2026-01-01 12:00:00');
INSERT INTO membership VALUES('2PVXNWKF',26,2,'2026-01-01 12:00:00');
CREATE TABLE shown_group (account INTEGER PRIMARY KEY REFERENCES account, social_group TEXT NOT NULL REFERENCES social_group ON DELETE CASCADE) STRICT;
INSERT INTO shown_group VALUES(25,'2PVXNWKF');
CREATE TABLE message (
    id INTEGER PRIMARY KEY AUTOINCREMENT, channel TEXT NOT NULL, sender INTEGER NOT NULL REFERENCES account, text TEXT NOT NULL,
    model INTEGER NOT NULL, code INTEGER NOT NULL, at TEXT NOT NULL) STRICT;
INSERT INTO message VALUES(1,'2.47KHPF2U3V.GZ3LD3TXBD',25,'چای؟',0,0,'2026-01-01 12:00:00');
INSERT INTO message VALUES(2,'3.2PVXNWKF',26,'بابک',2,5,'2026-01-01 12:00:00');
INSERT INTO message VALUES(3,'3.2PVXNWKF',26,'سلام به همه',0,0,'2026-01-01 12:00:00');
CREATE TABLE notice (
    id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL REFERENCES account, code INTEGER NOT NULL, sender INTEGER NOT NULL REFERENCES account,
    about TEXT NOT NULL, name TEXT NOT NULL, count INTEGER NOT NULL DEFAULT 1, at TEXT NOT NULL, content TEXT NOT NULL DEFAULT '', UNIQUE (account, code, sender, about)) STRICT;
INSERT INTO notice VALUES(2,25,-3,26,'','',1,'2026-01-01 12:00:00','');
INSERT INTO notice VALUES(3,26,18,25,'','',1,'2026-01-01 12:00:00','');
CREATE TABLE attachment (ticket INTEGER PRIMARY KEY REFERENCES ticket, ending TEXT NOT NULL, body BLOB NOT NULL) STRICT;
CREATE TABLE trouble (
    id INTEGER PRIMARY KEY, name TEXT NOT NULL, scene TEXT NOT NULL, version TEXT NOT NULL, text TEXT NOT NULL, phone TEXT NOT NULL,
    player TEXT NOT NULL, times INTEGER NOT NULL DEFAULT 1, at TEXT NOT NULL, UNIQUE (name, scene, version, text)) STRICT;
INSERT INTO trouble VALUES(1,'CrashReport','','1','x','','47KHPF2U3V',1,'2026-01-01 12:00:00');
DELETE FROM sqlite_sequence;
INSERT INTO sqlite_sequence VALUES('notice',3);
INSERT INTO sqlite_sequence VALUES('message',3);
CREATE INDEX account_score ON account (score);
CREATE INDEX item_owner ON item (account, item_id);
CREATE INDEX match_end ON match (ended_at);
CREATE INDEX match_of ON match_player (account);
CREATE INDEX report_state ON report (state);
CREATE INDEX penalty_of ON penalty (account);
CREATE INDEX membership_of ON membership (account);
CREATE INDEX message_in ON message (channel, id);
CREATE UNIQUE INDEX gift_code ON item (custom_data ->> 'gift_code') WHERE item_id = 'gift-code';
CREATE INDEX ticket_of ON ticket (conversation);
CREATE INDEX payment_of ON payment (invoice);
PRAGMA user_version = 8;
COMMIT;
