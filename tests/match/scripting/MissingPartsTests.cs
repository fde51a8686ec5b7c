/*
 * Uses reflection to find public script instructions, conditions and getters in two assemblies,
 * builds them with empty parts and runs them, expecting no error in the log. UseAll leads the way:
 * Words lists the types, Make constructs one with values from Missing, and Use runs it in the
 * given process. One test does this in a bare process, the other at a table of four joined players
 * with arguments that name no target.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>
/// Each script instruction must do nothing if anything that it needs is missing, because a player who has left must not stop the match.
/// </summary>
public class MissingPartsTests
{
    sealed class Nothing<T> : Setter<T>
    {
        protected override T Read(ScriptArgs args) =>
            (T)(typeof(T) == typeof(string) ? "" : typeof(T) == typeof(List<string>) ? new List<string>() : (object?)default(T))!;
        public override void Set(T value, ScriptArgs args) { }
    }

    /// <summary>
    /// The last case throws for a type without a parameterless constructor, so a new kind of
    /// required part may need its own case above it, as Template and Condition have.
    /// </summary>
    static object Missing(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var kind && (kind == typeof(Getter<>) || kind == typeof(Setter<>))
            ? Activator.CreateInstance(typeof(Nothing<>).MakeGenericType(type.GetGenericArguments()))!
        : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0)
        : type == typeof(string) ? ""
        : type.IsAssignableTo(typeof(Template)) ? Activator.CreateInstance(type, "copy", static () => new SceneObject())!
        : type == typeof(Condition) ? new ConditionIsServer()
        : Activator.CreateInstance(type)!;

    static object Make(Type type)
    {
        var constructor = type.GetConstructors()[0];
        var word = constructor.Invoke([.. constructor.GetParameters().Select(static parameter => Missing(parameter.ParameterType))]);
        // Invoke bypasses the compiler's check of required members, so they are filled here;
        // optional properties keep their defaults.
        foreach (var property in type.GetProperties().Where(static property => property.IsDefined(typeof(RequiredMemberAttribute))))
            property.SetValue(word, Missing(property.PropertyType));
        return word;
    }

    /// <summary>
    /// A getter's type argument is known only at run time, so dynamic binds Get to the closed type.
    /// The result is dropped.
    /// </summary>
    static Task Use(object word, Component owner) => word switch
    {
        Instruction instruction => new InstructionList { instruction }.Run(new(), owner),
        Condition condition => Task.FromResult(condition.Check(new())),
        _ => Task.FromResult((object?)((dynamic)word).Get(new ScriptArgs())),
    };

    static Type[] Words(Assembly assembly) =>
    [
        .. assembly.GetTypes().Where(static type => type is { IsAbstract: false, IsPublic: true, IsGenericType: false }
            && type != typeof(InstructionLogError) && type != typeof(InstructionLogState)
            && (type.IsAssignableTo(typeof(Instruction)) || type.IsAssignableTo(typeof(Condition)) || IsGetter(type))),
    ];

    /// <summary>
    /// Climbs the base types until null, the base of object. Generic definitions are compared, so a
    /// class derived from a Getter of string matches too.
    /// </summary>
    static bool IsGetter(Type? type) =>
        type is not null && (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Getter<>) || IsGetter(type.BaseType));

    static void UseAll(HandClock clock, GameProcess process, Assembly assembly)
    {
        var owner = new Actions();
        process.Do(() => process.Scenes.Kept.Add(new SceneObject("script") { Components = [owner] }));
        // Select is lazy: a word is built just before its use, and what earlier words changed in
        // the process is still there for it.
        foreach (var word in Words(assembly).Select(Make)) clock.Await(process, () => Use(word, owner));
    }

    [Fact]
    public void InstructionsDoNothingWithoutTheMatchsSystems()
    {
        var (clock, process, errors) = (new HandClock(), new GameProcess("bare"), new List<string>());
        clock.Add(process);
        process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) errors.Add($"{entry.Tag}: {entry.Text}"); });
        process.Do(MasterJobManager.Init);
        process.Do(() => process.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [new PublicData()] }));

        UseAll(clock, process, typeof(InstructionStartVoting).Assembly);
        UseAll(clock, process, typeof(InstructionVisualizeSpeakDirection).Assembly);

        Assert.Empty(errors);
    }

    [Fact]
    public void InstructionsDoNothingWithoutAPlayer()
    {
        var table = new Table(4);
        table.JoinAll();

        UseAll(table.Clock, table.Server, typeof(InstructionStartVoting).Assembly);
        UseAll(table.Clock, table.Phones[0].Process, typeof(InstructionVisualizeSpeakDirection).Assembly);

        Assert.Empty(table.Errors);
        // With false the dead are left out, so four means that no instruction killed or removed a
        // player.
        Assert.Equal(4, table.Ask(new MasterJobGetAllPlayers(false)).Players.Length);
    }
}
