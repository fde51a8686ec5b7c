namespace Tarnwick.Scenes;

/// <summary>The scene object for each player at the table: his figure, alive and dead, and the places where huds put things beside him.</summary>
static class PlayerTemplate
{
    public static Template Create() => new("Players/Player", Make);

    static SceneObject Make()
    {
        SceneObject model = new("Model") { Children = [new("Character")] }, dead = new("Dead");
        SceneObject[] places = [new("ChallengePoint"), new("VoteCounterPoint"), new("ReportPlayer")];
        var modelData = new ModelData { mounts = [Mount(model), Mount(dead)] };
        var light = new Sprite("Light") { Picture = "figures/light", Height = 3.8f, Order = -1, Tint = Colour.White.Fade(0) };
        return new("Player")
        {
            Children = [light, model, dead, .. places],
            Components =
            [
                modelData, new EntityPlayer { modelData = modelData },
                new PlayerContentPlaces
                {
                    mounts = [.. places.Select(Mount)],
                    // Beside the figure, so that his face stays free.
                    rightVotCounter = new(.83f, .85f, 0), leftVotCounter = new(-.83f, .85f, 0),
                },
            ],
        };
    }

    static Mount Mount(SceneObject place) => new(place.Name, place);
}
