namespace Vantro.Orvex.HUD;

/// <summary>What news are about.</summary>
public enum ToastState
{
    Standard, FactionWarning, FactionLevelUp, FactionLevelDown, FactionDiscovered, IncomingAttack, IncomingAttackFaction, FleetBattle, StationBattle, StationVictory, Victory, Defeat,
    StationDefeat, Tournament = 14, ArmadaCreated, ArmadaCanceled, ArmadaIncomingAttack, ArmadaBattleWon, ArmadaBattleLost, DiplomacyUpdated, JoinedTakeover, CompetitorJoinedTakeover,
    AbandonedTerritory, TakeoverVictory, TakeoverDefeat, TreasuryProgress, TreasuryFull, Achievement, AssaultVictory, AssaultDefeat, ChallengeComplete, ChallengeFailed, StrikeHit, StrikeDefeat,
    LevelReached
}
