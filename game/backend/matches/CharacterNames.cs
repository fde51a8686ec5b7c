namespace Tarnwick.Backend;

/// <summary>All roles. Decks and other programs use the numbers, content and logs the names, so neither may change.</summary>
public enum CharacterNames
{
    Dun, MafiaNegotiator, MafiaSimple, Detective, Doctor, Armored, Sniper, Citizen, Reporter, Negotiated, Ruling, Unknown,
    MafiaShotless, Commando, Guardian, Gunslinger, HostageTaker, MafiaNato, WatchMan,
    ___________,
    Hybird_Citizen_SimpleCitizen, Hybird_Citizen_Doctor, Hybird_Mafia_SimpleMafia, Hybird_Mafia_Negotiator,
    Hybird_Independent_Joker, Hybird_Citizen_Detective, Hybird_Citizen_Sniper, Hybird_Citizen_Armored, Hybird_Mafia_Nato,
    Hybird_Mafia_Godfather, Hybird_Mafia_HostageTaker, Hybird_Citizen_Takavar, Hybird_Citizen_GunSlinger, Hybird_Citizen_Gaurdian,
    Hybird_Independent_Hezar, Hybird_Mafia_Yaghi, Hybird_Mafia_MafiaRussian, Hybird_Citizen_Bodyguard, Hybird_Citizen_Guidance,
    Hybird_Citizen_Bomber, Hybird_Citizen_Reporter, Hybird_WatchMan, Hybird_Mafia_Godfather_Dun, Hybird_Mafia_Hacker,
    Hybird_Citizen_Lawyer, Hybird_Mafia_Silencer, Hybird_Citizen_Priest, Hybird_Citizen_Cowboy, Hybird_Independent_Killer,
    Hybird_Independent_Hook, Hybird_Citizen_Traitor, Hybird_Independent_Stricken, Hybird_Mafia_Vandal,
    Hybird_Citizen_Invulnerable, Hybird_Mafia_Impostor, Hybird_Citizen_Researcher, Hybird_Citizen_Investigator,
    Hybird_Mafia_Godfather_Investigator, Hybird_Citizen_Doctor_Star, Hybird_Mafia_Doctor_Lecter, Hybird_Citizen_Soldier,
    Hybird_Citizen_Mason, Hybird_Citizen_Tyler, Hybird_Independent_Werewolf, Hybird_Citizen_Hunter, Hybird_Mafia_Spy,
    Hybird_Citizen_Xal, Hybird_Citizen_Rostam, Hybird_Mafia_Zohak, Hybird_Mafia_Sohrab, Hybird_Independent_Maleka,
    Hybird_Citizen_Heir, Hybird_Citizen_Suspect, Hybird_Mafia_Mirror_Magician, Hybird_Independent_Joker_Star,
}
