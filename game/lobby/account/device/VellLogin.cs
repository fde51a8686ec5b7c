namespace Tarnwick.Lobby;

/// <summary>Signs the player in by his phone alone, at the game's own backend.</summary>
public sealed class VellLogin : BaseLogin
{
    public override async Task Login()
    {
        var answer = await VellApi.Login();
        if (answer.Success && await Me() is { } me) CallOnLoginSuccess(me.UniqId, me.DisplayName);
        else CallOnLoginFailed(answer.Success ? VellErrorCode.BackendProblem : answer.ErrorCode);
    }

    public override async Task SignUp(string displayName)
    {
        PublicData.Instance.dataHandler.Add(PublicDataKeys.PublicIp, await IpExt.GetPublicIp());
        var (answer, me) = await Waiting.For(async () =>
        {
            var answer = await VellApi.SignUp(displayName);
            return (answer, answer.Success ? await Me() : null);
        });
        if (me is not null) CallOnSignUpSuccess(me.UniqId, me.DisplayName);
        else CallOnSignUpFailed(answer.Success ? VellErrorCode.BackendProblem : answer.ErrorCode);
    }

    static async Task<ProfileDisplayInfos?> Me() => (await VellApi.GetProfile())?.Display;
}
