using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>From the menu to a seat, and back to the menu.</summary>
public sealed class BackTests : Quarter
{
    [Fact]
    public void APlayerCanReturnToHisMatch()
    {
        var account = House.Friend("مهسا");
        var before = Phone("مهسا", account);
        Press(before, "Play");
        Town.Until(() => IsInMatch(before), 40);
        before.Do(() => before.Quit());
        Town.Clock.Run(1);
        Town.Clock.Remove(before);

        var phone = Phone("مهسا", account);
        Button? Offer() => phone.Scenes.All<Button>().FirstOrDefault(static button => button.Canvas is not null && button.Text == "برمی‌گردم سر میز");
        Town.Until(() => Offer() is not null, 20);
        Town.Clock.Run(.5);
        phone.Do(() => phone.The<Input>().TapOn(Offer()!));
        Town.Until(() => IsInMatch(phone), 20);
        Assert.Single(Town.Servers);
        Assert.Empty(Town.Errors);
    }

    /// <summary>Whatever the phone claims.</summary>
    [Fact]
    public void PlayersWearOnlyWhatTheyOwn()
    {
        var account = House.Friend("مهسا");
        var phone = Phone("مهسا", account);
        phone.Do(() =>
        {
            var known = PublicData.Instance.dataHandler;
            known.Add(PublicDataKeys.CharacterCustomJson, "a crown");
            known.Add(PublicDataKeys.MedalId, 9);
            known.Add(PublicDataKeys.DisplayNameColor, 9);
        });
        Press(phone, "Play");
        Town.Until(() => IsInMatch(phone), 40);
        var seen = Town.Clock.Ask(Town.Servers[0], new MasterJobGetPlayer(account.Id)).Player!.CustomData;
        var owned = account.Get("GetOtherProfile", ("target_unique_id", account.Id))["other_profile"]!["display_profile"]!["custom"]!;
        Assert.Equal(($"{owned}", 1, 0), (seen.Text("Custom"), seen.Int(PublicDataKeys.MedalId), seen.Int(PublicDataKeys.DisplayNameColor)));
    }
}
