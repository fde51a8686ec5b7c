namespace Tarnwick.Match.Client;

/// <summary>Moments of a match with a sound, each in the file of its name. Sorted by importance, the most important last.</summary>
public enum MatchSound
{
    Steps, LastSeconds, VoteOpened, VoteCounted, Challenge, Day, Night, Death, MyTurn, CitizenDealt, MafiaDealt, CityWins, MafiaWins, IndependentWins,
}
