using static Tarnwick.Tests.Match.SentMessages;

namespace Tarnwick.Tests.Match;

/// <summary>
/// Reads everything that a match server sends to phones, and reports secrets sent to players who may not know them. Messages that carry secrets are listed in
/// <see cref="MayKnow"/>; in any other message a secret is a leak.
/// </summary>
sealed class Secrecy
{
    /// <summary>Marks that everybody may see.</summary>
    static readonly HashSet<string> openMarks =
    [
        StatusEffectsData.CITIZEN_GUNSHOT, StatusEffectsData.CITIZEN_SHOTCOLLISION, StatusEffectsData.FREEZE_ACTIONS,
        StatusEffectsData.MUTEPLAYER, StatusEffectsData.UNMUTEPLAYER, StatusEffectsData.VOTE, StatusEffectsData.DISCONNECT,
        StatusEffectsData.ARMOR_BREAK, StatusEffectsData.LIKE, StatusEffectsData.DISLIKE, StatusEffectsData.TARGET,
        StatusEffectsData.COVER, StatusEffectsData.SLEEP, StatusEffectsData.NONE,
    ];

    /// <summary>Marks that the Mafia shares. All others are known only to the player who set them.</summary>
    static readonly HashSet<string> mafiaMarks =
    [
        StatusEffectsData.SHOT, StatusEffectsData.SHOT_TARGET, StatusEffectsData.NEGOTIATED, StatusEffectsData.DUN,
        StatusEffectsData.SIMPLE_MAFIA, StatusEffectsData.SIMPLE_MAFIA_SHOTLESS, StatusEffectsData.NEGOTIATOR,
        StatusEffectsData.MAFIA_NATO, StatusEffectsData.MAFIA_HOSTAGE_TAKER,
    ];

    static readonly HashSet<string> secretWords =
    [
        .. Enum.GetValues<CharacterNames>().Where(IsSecret).Select(static role => $"{role}"),
        .. Enum.GetValues<TeamNames>().Where(IsSecret).Select(static team => $"{team}"),
        .. Constants(typeof(AttributesData)),
        .. Constants(typeof(StatusEffectsData)).Except(openMarks)
            .Where(static text => !text.StartsWith("Type - ", StringComparison.Ordinal)),
    ];

    readonly Dictionary<int, IEntity> entities = [];

    public Secrecy(GameProcess server, MemoryNetwork network, Action<string> report)
    {
        // A role stays secret even after its entity is removed.
        server.Run(() => MasterBroadcast.SubscripBroadcast(this, (SpawnObjectEvent spawned) =>
        {
            if (spawned.Entity is { } entity) entities[entity.EntityId] = entity;
        }));
        network.Sent.Add(sent =>
        {
            if (sent.From != server) return;
            foreach (var message in Read(sent.Bytes))
                if (!(MayKnow(sent.To.Name, message) ?? !Leaves(message).Any(leaf => IsSecretTo(sent.To.Name, leaf))))
                    report($"{sent.To.Name} may not know {message.GetType().Name}: {string.Join(' ', Leaves(message))}");
        });
    }

    static IEnumerable<string> Constants(Type type) => type.GetFields().Select(static field => (string)field.GetRawConstantValue()!);

    bool? MayKnow(string player, Message message) => message switch
    {
        // The deck is public, and so is everything once the match is over. The last chance to fire a gun is announced to all.
        MessageSyncDeck or MessageBelongsCreate or MessageGameOver or MessageGameOverHyBird or MessageHighlightAction => true,
        MessageCharacterCreated told => IsHis(player, told.EntityId),
        MessageCharacterDestroyed told => IsHis(player, told.EntityId),
        MessageAnnouncedPlayerRole told => told.Roles.ContainsKey(player) || told.Roles.Keys.Append(player).All(IsMafia),
        InGameDataMessage told => told.Data.All(static fact => fact.key == InGameDataData.NEGOTIATED),
        MessageDeacCountChange or MessageSendListIndicator => IsMafia(player),
        // The player's own actions and choices.
        MessageActionSelect told => told.ExecutorControllerId == player,
        MessageActionAdded told => told.ExecutorControllerId == player,
        MessageActionCanceled told => Roles.Any(role => role.ControllerId == player && role.FindWorker<WorkerAction>()?.FindAction(told.ActionId) is not null),
        MessageSyncActionsForWorker told => told.ControllerId == player,
        MessageEntityAction told => told.ControllerId == player,
        MessageAttributeChanged told => IsHis(player, told.EntityId) && FeelsIt(player, told.AttributeName),
        MessageWorkerAttributeListChanged told => IsHis(player, told.EntityId) && told.Attributes.All(held => FeelsIt(player, held.AttributeName)),
        MessageStatAdded or MessageStatChangedValue or MessageStatRemoved or MessageAbilityAdded or MessageAbilityRemoved
            or MessageAbilityUsed or MessageAbilityRest => IsHis(player, ((HoldingMessage)message).EntityId),
        MessageHyBirdScoreAdded told => IsHis(player, told.EntityId),
        BelongsMessage told => IsHis(player, told.EntityId) || IsMafia(player) && IsMafia(entities[told.EntityId].ControllerId),
        BelongsVariablesMessage told => CirclesOf(player).Contains($"{told.Id}/{told.Name}") ? true : null,
        MessageSetCommunicationIo told when told.RoomName == VoiceRoomDatas.ROOM_MAFIA => IsMafia(player),
        MessageStatusEffect mark when mafiaMarks.Contains(mark.StatusName) => IsMafia(player),
        MessageStatusEffect mark => !IsSecret(mark.StatusName) || mark.ApplierId == player
            || mark is MessageStatusEffectStackOwner shared && shared.Appliers.Contains(player),
        _ => null,
    };

    bool IsHis(string player, int entityId) => entities.GetValueOrDefault(entityId)?.ControllerId == player;

    IEnumerable<EntityBaseCharacter> Roles => entities.Values.OfType<EntityBaseCharacter>();

    CharacterInformationObject? RoleOf(string player) => Roles.LastOrDefault(role => role.ControllerId == player)?.Character;

    /// <summary>The player's teams and groups. He may know their names, and what their members share.</summary>
    IEnumerable<string> CirclesOf(string player) => RoleOf(player) is { } role
        ? role.belongTeamAdditive.Append(role.belongTeam).Select(static team => $"Team/{team}").Append($"Group/{role.belongGroup}") : [];

    bool IsMafia(string player) => RoleOf(player)?.team == TeamNames.Mafia;

    /// <summary>Only a commando himself may know that he was hit at night.</summary>
    bool FeelsIt(string player, string attribute) =>
        attribute != AttributesData.ATTRIBUTE_HEALTH || RoleOf(player)?.characterName == CharacterNames.Commando;

    bool IsSecretTo(string player, object leaf) => leaf switch
    {
        CharacterNames role => IsSecret(role),
        TeamNames team => IsSecret(team),
        int id => entities.GetValueOrDefault(id) is EntityBaseCharacter role && role.ControllerId != player,
        string text => text.Length > 0 && (IsSecret(text) || Roles.Any(role => role.Character.displayName == text)),
        _ => false,
    };

    // Moderators are known to everybody.

    static bool IsSecret(CharacterNames role) =>
        role is not (CharacterNames.Unknown or CharacterNames.WatchMan or CharacterNames.___________);
    static bool IsSecret(TeamNames team) => team is not (TeamNames.Unknown or TeamNames.WatchMan);

    static bool IsSecret(string text) => text.Split(' ').Append(text).Any(secretWords.Contains);
}
