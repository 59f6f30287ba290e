using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Bulletins;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What the server has to say. How players read it is tested with the client.</summary>
public sealed class BulletinTests : GameBench
{
    [Fact]
    public async Task WhoeverHasNoNameIsLeftOutOfWhatHappenedMeanwhile()
    {
        const int Nobody = 1, Raider = 7001;
        await SignIn();
        await Game("POST sync");
        await Control("clock 28800");
        var told = Host.Get<Database>().InTransaction(() =>
        {
            var me = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
            foreach (var hostile in new[] { Nobody, Raider })
            {
                var header = $$$"""{"battle_time":"{{{WireTime.Write(Now)}}}","fleet_summary":[{"fleet_ref_ids":{"loca_id":{{{hostile}}}}}]}""";
                Host.Get<Database>().Run($"insert into journal (initiator, target, type, header) values ('', {me.Id}, 1, {header})");
            }

            return Host.Get<BulletinBook>().For(me).Select(static bulletin => bulletin.Words?.Invoke("en")).OfType<string>().ToList();
        });
        Assert.Equal(["Attacks by: Raider"], told);
    }
}
