namespace Tarnwick.Match.Systems;

public static class PlayerExt
{
    public static int GetPlayerMedalId(this Player player) => player.CustomData.Int(PublicDataKeys.MedalId);
    public static int GetPlayerMedalLevel(this Player player) => player.CustomData.Int(PublicDataKeys.MedalLevel);
}
