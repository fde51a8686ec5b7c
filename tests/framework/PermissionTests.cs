namespace Tarnwick.Tests.Framework;

public class PermissionTests
{
    sealed class Telephone(string granted) : Device
    {
        public List<string> Asked { get; } = [];
        public override bool HasPermission(string permission) => permission.Contains(granted, StringComparison.Ordinal);
        public override void AskPermissions(params IReadOnlyList<string> permissions) => Asked.Add(string.Join(' ', permissions));
    }

    [Theory]
    [InlineData("android", 0)]
    [InlineData("RECORD_AUDIO", 1)]
    [InlineData("none", 1)]
    public void AllMissingPermissionsAreRequestedTogether(string granted, int questions)
    {
        var process = new GameProcess("phone");
        List<string> asked = [];
        process.Do(() =>
        {
            var phone = new Telephone(granted);
            process.Use<Device>(phone);
            process.Scenes.Kept.Add(new SceneObject { Components = [new MasterWorkerPermissions()] });
            process.Scenes.Find<MasterWorkerPermissions>()!.ActiveMasterWorker().Detach(phone);
            asked = phone.Asked;
        });
        Assert.Equal(Enumerable.Repeat("android.permission.RECORD_AUDIO android.permission.POST_NOTIFICATIONS", questions), asked);
    }
}
