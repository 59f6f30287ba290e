namespace Vantro.Orvex.PlayerProfile;

public sealed class PlayerProfileViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var player = LocalPlayer.Profile;
        var stats = new PlayerStats { AccountId = player?.UserId ?? "" };
        stats.Take(new PlayerStats
        {
            Groups =
            {
                new PlayerStatsGroup { Name = "main", Entries = { new PlayerStatsEntry { StatId = "battles_won", Value = 128 }, new PlayerStatsEntry { StatId = "battles_lost", Value = 17 } } },
                new PlayerStatsGroup { Name = "deeds",
                    Entries = { new PlayerStatsEntry { StatId = "hostiles_beaten", Value = 96 },
                    new PlayerStatsEntry { StatId = "freight_home", Value = 1_250_000 }, new PlayerStatsEntry { StatId = "de842c4ebe5f52e385fa80c3bcaff7b6466b9a90", Value = 41 } } }
            }
        });
        var context = new PlayerProfileDataContext();
        context.SetUserData(player, stats);
        return context;
    }
}
