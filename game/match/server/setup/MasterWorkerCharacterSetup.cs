namespace Tarnwick.Match.Server;

/// <summary>Holds the match's deck and what the roles of this variant are.</summary>
public sealed class MasterWorkerCharacterSetup : MasterWorkerAsync
{
    /// <summary>Deals these roles in place of the deck's.</summary>
    public IReadOnlyList<CharacterNames>? customRoles { get; init; }
    public required IReadOnlyList<CharacterInformationObject> allRolesInSetup { get; init; }

    /// <summary>Played when the match's own deck can't be read.</summary>
    public required DeckInformation m_DefaultDeck { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public IReadOnlyList<CharacterNames> GetDeckRoles() => throw new NotImplementedException();
}
