using System.Diagnostics.CodeAnalysis;

namespace Tarnwick.Services;

/// <summary>The accounts, as the load balancer needs them: it asks who a player is, and tells of matches. Without them everybody is let in.</summary>
public interface IAccounts
{
    /// <summary>False when the player has no account, or belongs to another device.</summary>
    bool Knows(string uniqId, string deviceId, [NotNullWhen(true)] out PlayerAccount? account);

    /// <summary>Phones can join a match from now on.</summary>
    /// <param name="company">The names of the regulars, by their ids.</param>
    void MatchBegan(MatchData match, IReadOnlyDictionary<string, string> company);

    /// <summary>A match is over, or its server ended without a result.</summary>
    void MatchEnded(string matchId, MatchOutcome? outcome);

    /// <summary>There is no room for another match: whoever asks for one is told so.</summary>
    bool IsFull { set; }

    /// <summary>These lobbies are open now.</summary>
    void Show(IReadOnlyList<OpenLobby> lobbies);
}

/// <param name="MayQueue">Whether he may play with strangers: he isn't barred, and can pay for it.</param>
/// <param name="Groups">The social groups that he belongs to, as JSON, and which of them others see.</param>
/// <param name="Look">What he wears of what he owns; null where nobody keeps it.</param>
public sealed record PlayerAccount(
    string DisplayName, int MedalId, int MedalLevel, bool MayQueue, string Groups = "", string SelectedGroupId = "", PlayerLook? Look = null);

/// <summary>An open lobby as the list shows it.</summary>
/// <param name="Groups">The owner's social groups as JSON.</param>
public sealed record OpenLobby(
    string Id, string Name, LobbySetting Setting, string OwnerId, string OwnerName, int MedalId, int MedalLevel, int Color, string Groups,
    string SelectedGroupId, int Players, int Moderators);
