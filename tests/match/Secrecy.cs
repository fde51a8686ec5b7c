using System.Numerics;
using System.Reflection;
using Tarnwick.Tests.Framework;

namespace Tarnwick.Tests.Match;

/// <summary>
/// Reads all that a match server sends to phones, and reports what a player is told that he may not know. A message that tells
/// secrets to those who may know them has its line in <see cref="MayKnow"/>; in every other message a secret is a leak.
/// </summary>
sealed class Secrecy
{
    const BindingFlags Open = BindingFlags.Public | BindingFlags.Instance;

    static readonly Dictionary<ulong, Type> messages = Messages.All
        .Where(static type => type.GetCustomAttribute<MessageAttribute>()!.Direction == Direction.ToPhone)
        .ToDictionary(static type => MessageManager.WireId(type.GetCustomAttribute<MessageAttribute>()!.WireName));

    /// <summary>Marks that everybody sees.</summary>
    static readonly HashSet<string> openMarks =
    [
        StatusEffectsData.CITIZEN_GUNSHOT, StatusEffectsData.CITIZEN_SHOTCOLLISION, StatusEffectsData.FREEZE_ACTIONS,
        StatusEffectsData.MUTEPLAYER, StatusEffectsData.UNMUTEPLAYER, StatusEffectsData.VOTE, StatusEffectsData.DISCONNECT,
        StatusEffectsData.ARMOR_BREAK, StatusEffectsData.LIKE, StatusEffectsData.DISLIKE, StatusEffectsData.TARGET,
        StatusEffectsData.COVER, StatusEffectsData.SLEEP, StatusEffectsData.NONE,
    ];

    /// <summary>Marks that the Mafia shares. All others are for those alone who made them.</summary>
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
    readonly Dictionary<Type, Func<object, object?>[]> members = [];

    public Secrecy(GameProcess server, MemoryNetwork network, Action<string> report)
    {
        // What was secret stays secret, also when the entity is gone.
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

    static IEnumerable<Message> Read(byte[] bytes)
    {
        var wire = Wire.Reader(bytes, 0, bytes.Length);
        while (wire.Left > 0)
        {
            var id = 0ul;
            wire.Id(ref id);
            var message = (Message)Activator.CreateInstance(messages[id])!;
            message.Travel(wire);
            yield return message;
        }
    }

    bool? MayKnow(string player, Message message) => message switch
    {
        // The deck lies open, and so does everything once the match is over.
        MessageSyncDeck or MessageGameOver => true,
        MessageCharacterCreated told => IsHis(player, told.EntityId),
        MessageCharacterDestroyed told => IsHis(player, told.EntityId),
        MessageAnnouncedPlayerRole told => told.Roles.ContainsKey(player) || told.Roles.Keys.Append(player).All(IsMafia),
        MessageDeacCountChange => IsMafia(player),
        MessageSetCommunicationIo told when told.RoomName == VoiceRoomDatas.ROOM_MAFIA => IsMafia(player),
        MessageAttributeChanged told => IsHis(player, told.EntityId),
        MessageWorkerAttributeListChanged told => IsHis(player, told.EntityId),
        MessageStatusEffect mark when mafiaMarks.Contains(mark.StatusName) => IsMafia(player),
        MessageStatusEffect mark => !IsSecret(mark.StatusName) || mark.ApplierId == player
            || mark is MessageStatusEffectStackOwner shared && shared.Appliers.Contains(player),
        _ => null,
    };

    bool IsHis(string player, int entityId) => entities.GetValueOrDefault(entityId)?.ControllerId == player;

    IEnumerable<EntityBaseCharacter> Roles => entities.Values.OfType<EntityBaseCharacter>();

    bool IsMafia(string player) => Roles.LastOrDefault(role => role.ControllerId == player)?.Character.team == TeamNames.Mafia;

    bool IsSecretTo(string player, object leaf) => leaf switch
    {
        CharacterNames role => IsSecret(role),
        TeamNames team => IsSecret(team),
        int id => entities.GetValueOrDefault(id) is EntityBaseCharacter role && role.ControllerId != player,
        string text => text.Length > 0 && (IsSecret(text) || Roles.Any(role => role.Character.displayName == text)),
        _ => false,
    };

    // Everybody knows the moderators.

    static bool IsSecret(CharacterNames role) =>
        role is not (CharacterNames.Unknown or CharacterNames.WatchMan or CharacterNames.___________);
    static bool IsSecret(TeamNames team) => team is not (TeamNames.Unknown or TeamNames.WatchMan);

    static bool IsSecret(string text) => text.Split(' ').Append(text).Any(secretWords.Contains);

    /// <summary>All single values that a message carries, however deep they lie.</summary>
    IEnumerable<object> Leaves(object? value) => value switch
    {
        null => [],
        string or Enum => [value],
        System.Collections.IEnumerable values => values.Cast<object?>().SelectMany(Leaves),
        // Places and directions, of which there are many, say nothing.
        Vector3 or Quaternion => [],
        _ when value.GetType().IsPrimitive => [value],
        _ => Members(value).SelectMany(Leaves),
    };

    IEnumerable<object?> Members(object value)
    {
        var type = value.GetType();
        if (!members.TryGetValue(type, out var known))
            members[type] = known =
            [
                .. type.GetFields(Open).Select(static field => (Func<object, object?>)field.GetValue),
                .. type.GetProperties(Open).Where(static property => property.GetIndexParameters().Length == 0)
                    .Select(static property => (Func<object, object?>)property.GetValue),
            ];
        return known.Select(member => member(value));
    }
}
