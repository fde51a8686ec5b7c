namespace Tarnwick.Match.Client;

/// <summary>The moments of a match that can be heard, each by the file of its name; what matters more comes later.</summary>
public enum MatchSound
{
    Steps, LastSeconds, VoteOpened, VoteCounted, Challenge, Day, Night, Death, MyTurn, CitizenDealt, MafiaDealt, CityWins, MafiaWins, IndependentWins,
}
