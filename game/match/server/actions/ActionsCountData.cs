namespace Tarnwick.Match.Server;

/// <summary>How often a role may use its action; 0 for what has no such limit.</summary>
public static class ActionsCountData
{
    public static Task<int> GetCharacterActionMaxCount(CharacterNames character, string actionName) => throw new NotImplementedException();

    /// <summary>What is left of it now.</summary>
    public static Task<int> GetCharacterActionCurrentCount(CharacterNames character, string actionName) => throw new NotImplementedException();

    /// <summary>How often he may aim it at himself.</summary>
    public static Task<int> GetCharacterActionSelfUseMaxCount(CharacterNames character, string actionName) => throw new NotImplementedException();
}
