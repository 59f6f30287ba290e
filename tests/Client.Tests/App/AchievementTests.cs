/*
 * Raises battle results on the hub's event and asks the achievements afterwards: a won attack on a
 * starbase unlocks StationKiller only if the enemy was a player, and one such win is not enough
 * for Warmonger.
 */
using Orvex.Game.Tests.Client;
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
        BattleResultEvents.TriggerNewStateChangedEvent(WonBattle(isAgainstPlayer: false));
        Assert.False(Achievements.IsUnlocked(Achievement.StationKiller));

        BattleResultEvents.TriggerNewStateChangedEvent(WonBattle(isAgainstPlayer: true));
        Assert.True(Achievements.IsUnlocked(Achievement.StationKiller));
        Assert.False(Achievements.IsUnlocked(Achievement.Warmonger));
    }

    /// <summary>
    /// The fake answers by getter name, so a renamed property must be renamed in these keys too.
    /// </summary>
    static IBattleResultHeader WonBattle(bool isAgainstPlayer) => Fake.Of<IBattleResultHeader>(new()
    {
        ["get_IsPlayerWinner"] = _ => true,
        ["get_IsEnemyStarbase"] = _ => true,
        ["get_IsPlayerVersusPlayer"] = _ => isAgainstPlayer
    });
}
