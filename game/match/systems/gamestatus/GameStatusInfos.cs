namespace Tarnwick.Match.Systems;

public enum GameStatusTag { None, Speaking, Voting, Defense, LastWord, StatusRequest, SecondVoting, Night, LastOpportunityToUseGuns }
public enum GameVisualEffectTag { RedFade, BlueFade, NormalMode, ShakeScreen, VibrateDevice }
