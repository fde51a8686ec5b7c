using System.Diagnostics.CodeAnalysis;

namespace Tarnwick.Services;

/// <summary>The accounts' interface for the load balancer. Without accounts everybody is let in.</summary>
public interface IAccounts
{
    /// <summary>Finds a player's account; false if there is none, or if it belongs to another device.</summary>
    bool Knows(string uniqId, string deviceId, [NotNullWhen(true)] out PlayerAccount? account);

    /// <summary>A match has started, and phones can join it.</summary>
    /// <param name="regularNames">Names of the regulars, by their ids.</param>
    void MatchBegan(MatchData match, IReadOnlyDictionary<string, string> regularNames);

    /// <summary>A match is over, or its server ended without a result.</summary>
    void MatchEnded(string matchId, MatchOutcome? outcome);

    /// <summary>Whether there is no room for another match; players who ask for one are told so.</summary>
    bool IsFull { set; }

    /// <summary>Updates the list of open lobbies.</summary>
    void SetOpenLobbies(IReadOnlyList<OpenLobby> lobbies);

    /// <summary>A player has written to others in the queue or in a lobby. If one of them reports him, the host must know what it was.</summary>
    void Wrote(string uniqId, string text, IReadOnlyCollection<string> readers);
}

/// <param name="MayQueue">Whether he may play with strangers: he isn't banned and can pay.</param>
/// <param name="Groups">His social groups as JSON, and the one shown to others.</param>
/// <param name="Look">His clothes, limited to what he owns; null if unknown.</param>
/// <param name="AgeGroup">Strangers only meet others of their own.</param>
/// <param name="HasNumber">Whether his telephone number is known. Friends' tables are only for those to whom the host has told the code for it.</param>
public sealed record PlayerAccount(
    string DisplayName, int MedalId, int MedalLevel, bool MayQueue, string Groups = "", string SelectedGroupId = "", PlayerLook? Look = null,
    int AgeGroup = 0, bool HasNumber = false);

/// <summary>An open lobby as the list shows it.</summary>
/// <param name="Groups">The owner's social groups as JSON.</param>
public sealed record OpenLobby(
    string Id, string Name, LobbySetting Setting, string OwnerId, string OwnerName, int MedalId, int MedalLevel, int Color, string Groups,
    string SelectedGroupId, int Players, int Moderators);
