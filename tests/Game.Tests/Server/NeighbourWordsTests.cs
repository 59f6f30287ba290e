using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What neighbours say and what stands over their alliances comes to everybody in their own language, and what players write comes as it is.</summary>
public sealed class NeighbourWordsTests : GameBench
{
    private const long Amber = 11;
    private const string Channel = "aie_1_11";

    [Theory]
    [InlineData("fr", "Apportez une pioche. Nous avons la soupe.")]
    [InlineData("ar", "أحضر معولًا. الحساء عندنا.")]
    public async Task EachReaderHasThemInTheOwnLanguage(string language, string motto)
    {
        await SignIn();
        var (player, session) = ((string)Account["instance_account"]!["account_id"]!, (string)Account["session_id"]!);
        await Post($"/accounts/v1/accounts/{Account["instance_account"]!["master_id"]}/instance_accounts/{player}", new() { ["language"] = language }, session);
        await Game("POST alliance/join_alliance", $$"""{"alliance_id":{{Amber}}}""");
        Assert.Equal(motto, await Motto());

        var (name, said, lines) = Host.Get<Database>().InTransaction(() =>
        {
            var reader = Host.Get<AccountBook>().Find(player)!;
            var leader = Host.Get<AllianceBook>().Members(Amber).Select(member => Host.Get<NeighbourList>().Find(member.Player)).OfType<Player>().First();
            Host.Get<SmallTalk>().Say(leader, Channel, "welcome", reader);
            return (reader.Name, Host.Get<ChatRooms>().Since(default)[^1].Text, Host.Get<Sayings>().All.Select(line => line.In(language)).ToList());
        });
        Assert.Contains(name, said);
        Restart();
        using var history = await Platform(HttpMethod.Get, $"/chat/v1/messages/{player}/history/{Channel}", session: session);
        var text = (string)JsonNode.Parse(await history.Content.ReadAsStringAsync())!["messages"]![0]!["txt"]!;

        // Arabic words travel from their last letter to the first.
        text = Regex.Replace(text, @"[\u0600-\u06FF]+", static word => string.Concat(word.Value.Reverse()));
        Assert.Contains(text, lines.Select(line => line.Replace("{name}", name)));
    }

    [Fact]
    public async Task ALeaderWhoChangesOtherThingsLeavesTheMottoToEveryLanguage()
    {
        await SignIn();
        var player = (string)Account["instance_account"]!["account_id"]!;
        Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().SetLanguage(Host.Get<AccountBook>().Find(player)!, "fr"));
        await Control("alliance join AMBER");
        await Control("alliance lead");
        await Change("Apportez une pioche. Nous avons la soupe.");
        Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().SetLanguage(Host.Get<AccountBook>().Find(player)!, "de"));
        Assert.Equal("Bring eine Spitzhacke mit. Suppe haben wir.", await Motto());
        await Change("Apportez du pain.");
        Assert.Equal("Apportez du pain.", await Motto());
    }

    [Fact]
    public void AStarIsSpeltInTheReadersLetters() =>
        Assert.StartsWith("エブラエルの", new Saying(Host.Get<Sayings>().Find("idle.1")!, new Dictionary<string, string> { ["star"] = "Ebrael" }, Host.Get<PlaceNames>()).In("ja"));

    [Fact]
    public async Task WhoWritesToOneOfThemHasOneAnswerWheneverTheGameIsClosed()
    {
        await SignIn();
        var player = (string)Account["instance_account"]!["account_id"]!;
        var partner = Host.Get<AccountBook>().All().First(static other => other.IsPlayedByServer && other.Instance == Player.FirstInstance);
        Write();
        await Look();
        Assert.Equal(1, Answers());
        Restart();
        await Look();
        Assert.Equal(1, Answers());

        Write();
        Restart(() => Time.Advance(24 * 3600));
        await Look();
        Assert.Equal(2, Answers());

        // The machine sleeps with the game open.
        Write();
        Time.Advance(3600);
        await Look();
        Assert.Equal(3, Answers());

        void Write() => Host.Get<Database>().InTransaction(() => Host.Get<ChatRooms>().Say(Host.Get<AccountBook>().Find(player)!, ChatMessage.PrivatePrefix + partner.Id, "hello", 1));

        int Answers() => Host.Get<Database>().InTransaction(() => Host.Get<ChatRooms>().Since(default).Count(line => line.Sender == partner.Id && line.Channel == ChatMessage.PrivatePrefix + player));

        async Task Look()
        {
            await Game("POST sync");
            Time.Advance(13);
        }
    }

    private async Task Change(string motto) => Assert.Null((await Game("POST alliance/update_alliance", new JsonObject
    {
        ["alliance_params"] = new JsonObject { ["name"] = "Amber Company", ["tag"] = "AMBER", ["slogan"] = motto, ["emblem"] = 5, ["public"] = true },
    }.ToJsonString())).Error);

    private async Task<string> Motto() => (string)Json(await Game("POST alliance/get_alliance", $$"""{"alliance_id":{{Amber}}}"""))["alliance"]!["slogan"]!;
}
