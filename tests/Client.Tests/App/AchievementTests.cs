using Vantro.Client.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.App;

public class AchievementTests : HubTest
{
    [Fact]
    public void WonBattlesAgainstPlayersCount()
    {
        BattleResultEvents.TriggerNewStateChangedEvent(new Battle(IsPlayerVersusPlayer: false, IsEnemyStarbase: true));
        Assert.False(Achievements.IsUnlocked(Achievement.StationKiller));

        BattleResultEvents.TriggerNewStateChangedEvent(new Battle(IsPlayerVersusPlayer: true, IsEnemyStarbase: true));
        Assert.True(Achievements.IsUnlocked(Achievement.StationKiller));
        Assert.False(Achievements.IsUnlocked(Achievement.Warmonger));
    }

    sealed record Battle(bool IsPlayerVersusPlayer, bool IsEnemyStarbase) : IBattleResultHeader
    {
        public bool IsPlayerWinner => true;
    }
}
