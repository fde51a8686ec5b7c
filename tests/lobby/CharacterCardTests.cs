using Tarnwick.Tests.Engine;

namespace Tarnwick.Tests.Lobby;

public class CharacterCardTests
{
    [Theory]
    [InlineData(TeamNames.Mafia, 1, false)]
    [InlineData(TeamNames.Citizen, 3, true)]
    public void ACardShowsItsSideAndReportsItsRoleWhenClicked(TeamNames team, int count, bool isCounted)
    {
        var stage = new Stage();
        var card = stage.Show(static () => (Panel)CharacterCard.Create().Make());
        var content = card.Get<UiContentCharacter>()!;
        UiContentCharacterCallback? clicked = null;
        stage.Run(() => content.Setup(new(team, "گروه", "پزشک", "", null, CharacterNames.Doctor, Count: count), told => clicked = told));
        stage.Tap(card);

        Assert.Equal(new(CharacterNames.Doctor, "گروه", "پزشک", "", null), clicked);
        Assert.Equal(content.imageBackground[(int)team], Assert.Single(content.imageBackground, static face => face!.Active));
        Assert.Equal((isCounted, false), (content.backTextCount!.Active, content.imageHighlight!.Active));
        stage.Run(() => content.SetHighlight(CharacterNames.Doctor));
        Assert.True(content.imageHighlight.Active);
    }
}
