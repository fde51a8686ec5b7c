using System.Text;
using Tarnwick.Tests.Framework;

namespace Tarnwick.Tests.Backend;

/// <summary>A phone whose backend is a small web server in the test.</summary>
sealed class BackendClient : IDisposable
{
    public BackendClient()
    {
        Clock.Add(Process);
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

    public HandClock Clock { get; } = new();
    public GameProcess Process { get; } = new("phone");
    public WebServer Server { get; } = new();
    public StringBuilder Log { get; } = new();

    public string Reply { set => Server.Reply = Encoding.UTF8.GetBytes(value); }

    /// <summary>Path and form of the first request.</summary>
    public string Form => $"{Server.Requests[0].Path}?{Uri.UnescapeDataString(Server.Requests[0].Body)}";

    public T Ask<T>(Func<Task<T>> operation) => Clock.Await(Process, operation);

    /// <summary>Signs in the player "u1". The reply also carries the given JSON fields.</summary>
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
