using System.Text;
using Tarnwick.Tests.Framework;

namespace Tarnwick.Tests.Backend;

/// <summary>A phone whose backend is a small server of the test.</summary>
sealed class BackendClient : IDisposable
{
    readonly HandClock clock = new();

    public BackendClient()
    {
        clock.Add(Process);
        Process.Log.Written.Add(entry => Log.AppendLine(entry.Text));
        Process.Do(() =>
        {
            var known = new PublicData { dataHandler = new([new("ReleaseStore", "bazaar")]) };
            Process.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [known] });
            MasterJobManager.Init();
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = Server.Root });
            VellApi.Initialize();
        });
    }

    public GameProcess Process { get; } = new("phone");
    public WebServer Server { get; } = new();
    public StringBuilder Log { get; } = new();

    public string Reply { set => Server.Reply = Encoding.UTF8.GetBytes(value); }

    /// <summary>The newest form that came in, and where.</summary>
    public string Form => $"{Server.Requests[^1].Path}?{Uri.UnescapeDataString(Server.Requests[^1].Body)}";

    public T Ask<T>(Func<Task<T>> operation) => clock.Await(Process, operation);

    /// <summary>Signs the player "u1" in with this beside his profile.</summary>
    public VellDirectSigninJobCallback SignIn(string bundle = "")
    {
        Reply = $$$"""{"error_code":0,"response":{"auth_key":"k1",{{{bundle}}}"profile":{{{Profile("u1", "مهسا")}}}}}""";
        return Ask(() => VellApi.DirectSignin("r", "k0"));
    }

    public static string Profile(string id, string name) =>
        $$$"""
        {"display_profile":{"unique_id":"{{{id}}}","display_name":"{{{name}}}","total_score":"40","total_random_play":3,"total_party_play":1,
        "medal_id":1,"medal_level":2,"bp":90,"created_at":"2023-03-21 18:30:00","last_login_at":"2025-03-21 10:00:00","email":null,
        "birth_date_confirm":1,"free_name_change":"True","social_key":"social-secret"}}
        """;

    public void Dispose() => Server.Dispose();
}
