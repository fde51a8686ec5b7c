using System.Net;

namespace Tarnwick.Services;

/// <summary>A queue or lobby in which players wait for their match.</summary>
interface IWaitingRoom
{
    void Execute(Guest guest, string command, CustomDynamicDataHandler data);
    void Leave(Guest guest);
}

/// <summary>A connection and its player. His rights belong to this object; ids that his phone sends prove nothing.</summary>
sealed class Guest(int peer, IEndpoint endpoint)
{
    /// <summary>Seconds that a phone has to introduce itself, or to disconnect when asked to.</summary>
    const double ReplyTimeout = 5;

    const int LongestName = 100;

    readonly TextAllowance texts = new();
    readonly Allowance requests = new(atOnce: 20, TimeSpan.FromSeconds(.25));

    public int Peer => peer;

    /// <summary>Address from which he plays; null on this machine, as behind a proxy all players come from here.</summary>
    public IPAddress? From { get; } = endpoint.AddressOf(peer) is { } from && !IPAddress.IsLoopback(from) ? from : null;
    public string UniqId { get; private set; } = "";
    public string DeviceId { get; private set; } = "";
    public string DisplayName { get; private set; } = "";

    /// <summary>The phone's data about the player and about the match that he wants.</summary>
    public CustomDynamicDataHandler Data { get; private set; } = new();

    /// <summary>Null without an account.</summary>
    public PlayerAccount? Account { get; private set; }

    /// <summary>Players whom he has blocked.</summary>
    HashSet<string> Blocked { get; set; } = [];

    /// <summary>The player's outfit as JSON; empty while unknown.</summary>
    public string Outfit => Account?.Look?.Outfit is { Length: > 0 } kept ? kept : Data.Text("CharacterCustom");

    public IWaitingRoom? Room { get; set; }

    /// <summary>Distinguishes parallel queues for the same game.</summary>
    public int Table { get; set; }

    public bool IsGone { get; set; }
    public bool IsLeaving { get; private set; }
    public bool IsKnown => UniqId.Length > 0;

    /// <summary>Whether the player's id can be used in a match description, in which a slash separates ids.</summary>
    public static bool HasValidIds(MessageConnectionData hello) =>
        IsId(hello.UniqId) && IsId(hello.DeviceId) && hello.DisplayName.Length <= LongestName;

    static bool IsId(string id) => id.Length is > 0 and <= LongestName && !id.Contains('/');

    /// <summary>Whether one of the two has blocked the other.</summary>
    public bool Avoids(Guest other) => Blocked.Contains(other.UniqId) || other.Blocked.Contains(UniqId);

    /// <summary>Stores what the phone says. Where the account says otherwise, the account counts.</summary>
    public void Introduce(MessageConnectionData hello, PlayerAccount? account)
    {
        UniqId = hello.UniqId;
        DeviceId = hello.DeviceId;
        DisplayName = account?.DisplayName ?? hello.DisplayName;
        Data = new(hello.Data);
        Account = account;
        Blocked = [.. hello.BlackList];
        if (account is null) return;
        Data.Add("MedalId", account.MedalId);
        Data.Add("MedalLevel", account.MedalLevel);
        Data.Add("Groups", account.Groups);
        Data.Add("SelectedGroupId", account.SelectedGroupId);
        Data.Add("MapId", account.AgeGroup);
        if (account.Look is not { } look) return;
        Data.Add("CharacterCustom", look.Outfit);
        Data.Add("Color", look.Years);
    }

    /// <summary>The player's present look, as he may have changed his clothes since he connected. Null without accounts.</summary>
    public PlayerLook? Look => Present?.Look;

    /// <summary>The player's present social groups as JSON, as they may have grown since he connected.</summary>
    public string Groups => Present?.Groups ?? Data.Text("Groups");

    PlayerAccount? Present => GameProcess.Current.Has<IAccounts>(out var accounts) && accounts.Knows(UniqId, DeviceId, out var account) ? account : null;

    /// <summary>Whether the player may send this text now.</summary>
    public bool MaySay(string text) => texts.Allows(text);

    /// <summary>Remembers what the player has written, in case that one of the readers reports him.</summary>
    public void Wrote(string text, IEnumerable<Guest> readers)
    {
        if (GameProcess.Current.Has<IAccounts>(out var accounts)) accounts.Wrote(UniqId, text, [.. readers.Select(static reader => reader.UniqId)]);
    }

    /// <summary>Whether the player may send another command now: most commands are announced to all in the lobby.</summary>
    public bool MayAsk() => requests.TryTake();

    public void Tell(Message message)
    {
        // The connection's number may already be used by another one.
        if (!IsGone) MessageManager.SendPacketToTarget(message, peer, endpoint);
    }

    public async Task AwaitIntroduction()
    {
        await Wait.Seconds(ReplyTimeout);
        if (!IsKnown) Drop();
    }

    /// <summary>Asks the phone to disconnect. Closing the connection at once would lose the last messages.</summary>
    public async Task AskToLeave(int reason = 0)
    {
        IsLeaving = true;
        Tell(new MessageClientDisconnectData { Reason = reason });
        await Wait.Seconds(ReplyTimeout);
        Drop();
    }

    public void Drop()
    {
        if (!IsGone) endpoint.Disconnect(peer);
    }
}
