using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.Chat;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The chat, by clicks and keys, with neighbours who talk.</summary>
[Collection("one client")]
public sealed class ChatTests : IDisposable
{
    private const string Neighbour = "Old_Barnaby";

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhatIsSaidIsHeardAndAnsweredInAllScripts()
    {
        _bench.ArriveAtHome();
        Say("all", "<size=300>Welcome</size>");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Old Barnaby")));
        _bench.Click("ChatPreviewController/last");
        _bench.Await(SectionID.Chat_Main);
        _bench.StepUntil(() => _bench.Texts.Contains("<size=300>Welcome</size>"));

        const string answer = "Größer geht’s nicht 🚀 مرحبا";
        Write(answer);
        _bench.StepUntil(() => Listed(answer)?.MessageId != null);
        Assert.Single(_bench.Texts, answer);
        Write("and on");
        _bench.StepUntil(() => Listed("and on")?.MessageId != null);
    }

    /// <summary>After a talk or a film nobody read them, only "Nobody has said anything yet" below a red number.</summary>
    [Fact]
    public void TheLastWordsAreThoseOfTheAllianceAlsoWhenTheHudComesBack()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("Nobody has said anything yet"));
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("I’ve joined the alliance.")));
        var corner = Scenes.FindAll<ChatPreviewController>().Single().GetComponent<CanvasController>()!;
        corner.Hide();
        _bench.Pass(2);
        Say("alliance", "Supper!");
        _bench.Pass(2);
        corner.Show();
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Supper!")));
        _bench.Pass(1);
        Assert.Equal(0, corner.GetComponentInChildren<NotificationPipWidget>()!.Count);
    }

    /// <summary>The last words are there before the territories are.</summary>
    [Fact]
    public void ATerritoryThatWasTalkedOfHasItsNameAfterTheNextStart()
    {
        _bench.ArriveAtHome();
        Say("all", "We’re fighting for [t:9014]. Come over!");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("We’re fighting for")));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("We’re fighting for Rim Forges")));
    }

    /// <summary>The place has its Arabic name, and the words around it keep their order.</summary>
    [Fact]
    public void AnEnglishLineAboutAPlaceReadsFromTheLeftInArabicToo()
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)Languages.Arabic);
        Preferences.Save();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded);
        Say("all", "We’re fighting for [t:9014]. Come over!");
        Label? line = null;
        _bench.StepUntil(() => (line = Scenes.FindAll<Label>().FirstOrDefault(static label => label.Layout.Text.Contains("We’re fighting for"))) != null);
        Assert.DoesNotContain("t:9014", line!.Layout.Text, StringComparison.Ordinal);
        Assert.False(line.Layout.Lines[0].RightToLeft);
    }

    [Theory]
    [InlineData("refuse /send 20 chat")]
    [InlineData("answer /send 200")]
    [InlineData("empty /send")]
    public void ARefusedLineStaysAndCanBeSentAgain(string fault)
    {
        const string line = "Is anybody at [Home S:1001 X:12 Y:-40.5]?";
        _bench.ArriveAtHome();
        Open(ChatChannelCategory.Global, null);
        Write("Hello");
        _bench.StepUntil(() => Listed("Hello")?.MessageId != null);
        _bench.Tolerate("Dispatcher: Exception occurred while running parsers");
        _bench.Control(fault);
        Write(line);
        _bench.StepUntil(() => Listed(line) is { HasFailed: true });
        _bench.Control("heal");

        // The line also waits for a player who looks elsewhere meanwhile.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row(line) != null);
        ClickRow(line);
        _bench.StepUntil(() => Listed(line) is { HasFailed: false, MessageId: not null });
    }

    [Fact]
    public void ALineThatWasWrittenWhileTheServerWasGoneWaitsAfterTheNextConnection()
    {
        const string line = "Is anybody there?";
        _bench.ArriveAtHome();
        Open(ChatChannelCategory.Global, null);
        _bench.ExpectAnyErrors();
        _bench.Control("answer /send 503");
        Write(line);
        _bench.StepUntil(() => _bench.Texts.Contains("CONNECT AGAIN"), 90);
        _bench.Control("heal");
        ClickWords("CONNECT AGAIN");
        _bench.ArriveAtHome();
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Listed(line) is { HasFailed: true });

        // A new line takes nobody's place.
        Write("Hello");
        _bench.StepUntil(() => Listed("Hello")?.MessageId != null);
        ClickRow(line);
        _bench.StepUntil(() => Listed(line) is { HasFailed: false, MessageId: not null });
        Assert.Single(Scenes.FindAll<ChatMessageWidget>(), static row => row.Context?.RawText == line);
    }

    /// <summary>Nor does the server's own word of it come.</summary>
    [Fact]
    public void ALineWhoseAnswerSaysNothingIsFoundInTheTalk()
    {
        _bench.ArriveAtHome();
        Open(ChatChannelCategory.Global, null);
        Write("Hello");
        _bench.StepUntil(() => Listed("Hello")?.MessageId != null);
        _bench.Tolerate("WebSocket got error");
        _bench.Control("cut platform");
        _bench.Control("answer chat-push 503");
        _bench.Control("empty /send done");
        Write("Is anybody there?");
        _bench.StepUntil(() => Listed("Is anybody there?") is { MessageId: not null, HasFailed: false });
        Assert.NotNull(Listed("Hello"));
    }

    [Fact]
    public void UnreadLinesAreStillUnreadAfterARestart()
    {
        _bench.ArriveAtHome();
        Say("me", "Psst");
        Say("me", "Are you there?");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 2);
        _bench.Restart("MasterScene", _ => Say("me", "Hello?"));
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 3);

        Open(ChatChannelCategory.Private, "");
        _bench.Await(SectionID.Chat_Private_List);
        _bench.StepUntil(() => _bench.Texts.Contains("Hello?"));
        _bench.Click("talks/list/view/content/partner");
        _bench.Await(SectionID.Chat_Private_Message);
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 0);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.ChatPrivateList));
    }

    [Fact]
    public void EscapeLeavesATalkForWhereItWasOpened()
    {
        _bench.ArriveAtHome();
        Say("me", "Psst");
        Open(ChatChannelCategory.Private, "");
        _bench.StepUntil(() => _bench.Texts.Contains("Psst"));
        _bench.Click("talks/list/view/content/partner");
        _bench.Await(SectionID.Chat_Private_Message);
        var talk = ChatManager.Instance.SelectedPrivateChannelId;
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Chat_Private_List);

        Open(ChatChannelCategory.Global, null);
        _bench.Await(SectionID.Chat_Main);
        Open(ChatChannelCategory.Private, talk);
        _bench.Await(SectionID.Chat_Private_Message);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Chat_Main);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void TheTabOfPrivateTalksLeadsToWhoeverHasWrittenSince()
    {
        _bench.ArriveAtHome();
        Say("me", "Psst");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 1);
        Open(ChatChannelCategory.Private, ChatManager.Instance.GetChannels(ChatChannelCategory.Private)![0].ChannelID);
        _bench.Await(SectionID.Chat_Private_Message);
        _bench.Go(SectionID.Starbase_Exterior);

        // With nothing new elsewhere the talk is open again.
        OpenTalks();
        _bench.Await(SectionID.Chat_Private_Message);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Control("say Rosalind_Fairweather me Hello?");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 1);
        OpenTalks();
        _bench.Await(SectionID.Chat_Private_List);
        _bench.StepUntil(() => _bench.Texts.Contains("Hello?"));

        void OpenTalks()
        {
            Open(ChatChannelCategory.Global, null);
            ClickWords("Private");
        }
    }

    [Fact]
    public void TheWayBackToTheFirstLineHasNoJump()
    {
        _bench.ArriveAtHome();
        for (var i = 1; i <= 200; i++)
            Say("all", $"line {i}");
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row("line 200") != null);
        var view = _bench.Find("talk/lines").GetComponent<ScrollView>()!;
        for (var turn = 0; Row("line 1") == null; turn++)
        {
            Assert.True(turn < 600, $"The way ended at {_bench.Texts.First(static text => text.StartsWith("line "))}.");
            var read = Scenes.FindAll<ChatMessageWidget>().First(row => row.CachedRect.ScreenRect.Center.Y < view.Viewport.ScreenRect.Max.Y);
            var place = read.CachedRect.ScreenRect.Center.Y;
            view.Content!.AnchoredPosition -= new System.Numerics.Vector2(0, 300);
            _bench.Step();
            Assert.InRange(place - read.CachedRect.ScreenRect.Center.Y, -1, 301);
        }
    }

    [Fact]
    public void MembersTalkAmongThemselvesUntilOneIsRemoved()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        Say("alliance", "Good to have you.");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatAlliance) > 0);
        Open(ChatChannelCategory.Alliance, null);
        _bench.StepUntil(() => Row("Good to have you.") != null);
        Write("Good to be here.");
        _bench.StepUntil(() => Listed("Good to be here.")?.MessageId != null);
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.ChatAlliance));

        _bench.Control("alliance kick");
        _bench.StepUntil(() => _bench.Texts.Contains("FIND AN ALLIANCE"));
        Say("alliance", "He is gone.");
        _bench.Pass(2);
        Assert.Null(ChatManager.Instance.GetAllianceChannel());
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith("Good to"));

        // Whoever comes back hears the others again, anywhere.
        _bench.Go(SectionID.Starbase_Interior);
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(11)!, null);
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        Say("alliance", "Back so soon?");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatAlliance) > 0);
    }

    /// <summary>The HUD had just asked for what was said before.</summary>
    [Fact]
    public void WhoIsPutOutReadsNothingMoreOfTheirTalk()
    {
        _bench.ArriveAtHome();
        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(11)!, null);
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        _bench.Control("delay /history/ 5");
        Say("alliance", "Welcome aboard.");
        _bench.StepUntil(IsRead);
        _bench.Control("alliance kick");
        _bench.StepUntil(() => !IsRead());
        _bench.PassWithout(IsRead, 8);

        AllianceManager.Instance.JoinAlliance(AllianceManager.Instance.GetAllianceProfile(11)!, null);
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        _bench.Go(SectionID.Alliance_Main);
        Say("alliance", "Welcome aboard.");
        _bench.StepUntil(IsRead);
        _bench.Control("alliance kick");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(1);
        _bench.PassWithout(IsRead, 8);

        bool IsRead() => _bench.Texts.Any(static text => text.Contains("Welcome aboard.", StringComparison.Ordinal));
    }

    [Fact]
    public void WhatNeighboursHaveSaidIsReadInTheLanguageThatIsChosenLater()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        _bench.Pass(2);
        var channel = ChatManager.Instance.GetAllianceChannel()!.ChannelID;
        var server = _bench.Server;
        var line = server.Get<Sayings>().All.First(static line => !line.In("en").Contains('{'));
        server.Get<Database>().InTransaction(() =>
        {
            foreach (var room in new[] { channel, ChatMessage.PrivatePrefix + server.Get<AccountBook>().People()[0].Id })
                server.Get<ChatRooms>().Say(server.Get<AccountBook>().All().Find(static player => player.Name == "Old Barnaby")!, room, line.In("en"), 0, new Saying(line, new Dictionary<string, string>(), server.Get<PlaceNames>()));
        });
        _bench.StepUntil(() => ChatManager.Instance.GetLastMessages(channel, false).Exists(message => message.RawText == line.In("en")));
        _bench.StepUntil(() => ChatManager.Instance.GetChannels(ChatChannelCategory.Private)!.Any(talk => talk.LastMessage?.RawText == line.In("en")));
        Open(ChatChannelCategory.Private, ChatManager.Instance.GetChannels(ChatChannelCategory.Private)![0].ChannelID);
        _bench.StepUntil(() => Row(line.In("en")) != null);

        // What was said just before the new start would come anew by itself.
        _bench.Pass(90);

        server.Get<Database>().InTransaction(() => server.Get<AccountBook>().SetLanguage(server.Get<AccountBook>().People()[0], "fr"));
        LanguageManager.Instance.SelectedLanguage = Languages.French;
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        Open(ChatChannelCategory.Alliance, null);
        _bench.StepUntil(() => Row(line.In("fr")) != null);
        Assert.Null(Row(line.In("en")));
        Open(ChatChannelCategory.Private, null);
        _bench.StepUntil(() => _bench.Texts.Contains(line.In("fr")) && !_bench.Texts.Contains(line.In("en")));
    }

    [Fact]
    public void ASharedPlaceIsALinkThatLeadsThere()
    {
        _bench.ArriveAtHome();
        Assert.Equal("[Giant S:1383 X:-380 Y:0]", BookmarkUtils.ConvertLocationToMarkupText(NavigationUtils.GetSystemLocation(1383, -380, 4.65e-14f, 0), "Giant"));
        BookmarksManager.Instance.ShareLocation(NavigationUtils.GetSystemLocation(1001, 12, -40.5f, 0), "[AMB] Barnaby ;]");
        _bench.Await(SectionID.Chat_Main);
        _bench.Pass(0.5f);
        _bench.Press(Key.Enter);
        _bench.StepUntil(() => _bench.Texts.Contains("(AMB) Barnaby ;) (12 / -40)"));
        var line = ChatManager.Instance.GetLastMessages(ChatManager.Instance.GetChannels(ChatChannelCategory.Global)![0].ChannelID, false)[0];
        Assert.Equal("(AMB) Barnaby ;) (12 / -40)", ChatManager.Instance.GetPlainText(line));
        ClickRow("[(AMB) Barnaby ;) S:1001 X:12 Y:-40.5]");
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => OrvexApp.Service<SystemService>().ActiveSystemId == 1001);
    }

    [Fact]
    public void AnUnsentLineToSomebodyBlockedIsntLost()
    {
        const string line = "No, thanks";
        _bench.ArriveAtHome();
        Say("me", "Buy my ore!");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 1);
        Open(ChatChannelCategory.Private, ChatManager.Instance.GetChannels(ChatChannelCategory.Private)![0].ChannelID);
        _bench.StepUntil(() => Row("Buy my ore!") != null);
        _bench.Control("refuse /send 20 chat");
        Write(line);
        _bench.StepUntil(() => Listed(line) is { HasFailed: true });
        _bench.Control("heal");
        ChatManager.Instance.MuteUser(Listed("Buy my ore!")!.SenderId, new CallbackContainer<string>(null, null));
        _bench.StepUntil(static () => ChatManager.Instance.GetMutedPlayers().Any());
        ClickRow(line);
        _bench.Pass(1);
        Assert.True(Listed(line) is { HasFailed: true });
    }

    [Fact]
    public void NobodyReadsThatNothingWasSaidWhileTheLinesAreOnTheirWay()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay /history/ 5");
        Open(ChatChannelCategory.Global, null);
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        Open(ChatChannelCategory.Global, null);
        _bench.PassWithout(() => _bench.Texts.Any(static text => text.StartsWith("It’s quiet here", StringComparison.Ordinal) || text.StartsWith("Older lines can’t", StringComparison.Ordinal)), 2);
        _bench.StepUntil(() => _bench.Texts.Contains("It’s quiet here. Say hello."));
    }

    [Fact]
    public void WhereFewHaveSpokenAPictureInvitesToTalk()
    {
        _bench.ArriveAtHome();
        const string silence = "It’s quiet here. Say hello.", names = "Tap a name in the chat to write in private.";
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => _bench.Texts.Contains(silence));
        Write("Hello?");
        _bench.StepUntil(() => Listed("Hello?")?.MessageId != null && !_bench.Texts.Contains(silence));
        Assert.DoesNotContain(names, _bench.Texts);
        Say("all", "First");
        Say("me", "Hello, neighbour");
        _bench.StepUntil(() => Row("First") != null && _bench.Texts.Contains(names));
        Assert.DoesNotContain(silence, _bench.Texts);
        Say("all", "Second");
        Say("all", "Third");
        _bench.StepUntil(() => Row("Third") != null && !_bench.Texts.Contains(names));
        Assert.DoesNotContain(silence, _bench.Texts);
        Open(ChatChannelCategory.Private, null);
        _bench.StepUntil(() => _bench.Texts.Contains("Hello, neighbour") && _bench.Texts.Contains("Tap a name in the chat to write in private."));
    }

    [Fact]
    public void ATalkThatHasOnlyBegunShowsWithWhomItIs()
    {
        _bench.ArriveAtHome();
        Say("me", "Hello, neighbour");
        _bench.StepUntil(static () => ChatManager.Instance.GetChannels(ChatChannelCategory.Private) is [_, ..]);
        Open(ChatChannelCategory.Private, ChatManager.Instance.GetChannels(ChatChannelCategory.Private)![0].ChannelID);
        _bench.StepUntil(() => _bench.Shows("lines/partner/portrait"));
        Assert.EndsWith(_bench.TextOf("partner/name"), _bench.TextOf("about/name"));
        Say("me", "Second");
        Say("me", "Third");
        _bench.StepUntil(() => Row("Third") != null && !_bench.Shows("lines/partner"));
    }

    /// <summary>In the corner and in the list of talks they lost their sign and their zeros.</summary>
    [Fact]
    public void ALineThatIsOnlyANumberIsReadAsItWasWritten()
    {
        _bench.ArriveAtHome();
        Say("all", "+1");
        Say("me", "5.0");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Old Barnaby", StringComparison.Ordinal) && text.EndsWith(" +1", StringComparison.Ordinal)), 5);
        Open(ChatChannelCategory.Private, null);
        _bench.StepUntil(() => _bench.Texts.Contains("5.0"), 5);
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => ChatManager.Instance.GetAllianceChannel() != null);
        Say("alliance", "+2");
        _bench.Go(SectionID.Alliance_Main);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith(" +2", StringComparison.Ordinal)), 5);
    }

    /// <summary>They lay over its words.</summary>
    [Fact]
    public void LongLinesHaveNoPictureBehindThem()
    {
        _bench.ArriveAtHome();
        var words = string.Join(' ', Enumerable.Repeat("and another thing", 16));
        Say("all", words);
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => _bench.Shows("lines/quiet"));
        Say("all", $"{words}!");
        _bench.StepUntil(() => !_bench.Shows("lines/quiet"), 5);
    }

    /// <summary>Also when it is opened twice before they are there.</summary>
    [Fact]
    public void EachLineOfAnEarlierTalkStandsThereOnceAndASignTurnsUntilThen()
    {
        _bench.ArriveAtHome();
        Say("all", "Buy my ore!");
        _bench.Control("delay /history/ 5");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Open(ChatChannelCategory.Global, null);
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        Open(ChatChannelCategory.Global, null);
        Assert.True(_bench.Shows("older/wait"));
        _bench.StepUntil(() => Row("Buy my ore!") != null);
        _bench.Pass(6);
        Assert.False(_bench.Shows("older/wait"));
        Assert.Single(Scenes.FindAll<ChatMessageWidget>(), static row => row.Context?.RawText == "Buy my ore!");
    }

    [Fact]
    public void WhoHasLeftTheChatIsntLedBackByALateAnswer()
    {
        _bench.ArriveAtHome();
        Say("all", "Buy my ore!");
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row("Buy my ore!") != null);
        _bench.Control("delay /muted/ 5");
        ClickRow("Buy my ore!");
        ClickWords("BLOCK");
        ClickWords("CONFIRM");
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(static () => ChatManager.Instance.GetMutedPlayers().Any());
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection == SectionID.Chat_Block, 2);
    }

    [Fact]
    public void WhoRunsTheServerReadsWhatIsReported()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Hub.AnalyticsSystem.DeviceToken != null);
        Say("all", "Buy my ore!");
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row("Buy my ore!") != null);
        ClickRow("Buy my ore!");
        ClickWords("REPORT");
        ClickWords("CONFIRM");

        // Whoever closes the game now has reported it all the same.
        _bench.StepUntil(() => _bench.ServerLog.Any(static line => line.Contains("reports Old Barnaby for: Buy my ore!")), 3);
    }

    [Fact]
    public void WhoIsBlockedIsHeardNoMoreUntilHeIsUnblocked()
    {
        _bench.ArriveAtHome();
        Say("all", "Buy my ore!");
        Say("me", "You there!");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 1);
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row("Buy my ore!") != null);
        ClickRow("Buy my ore!", "face");
        ClickWords("BLOCK");
        ClickWords("CONFIRM");
        _bench.Await(SectionID.Chat_Block);
        Say("all", "Really good ore!");
        Say("me", "Hello?");
        _bench.Pass(1);
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.ChatPrivateList));
        Open(ChatChannelCategory.Global, null);
        _bench.Pass(1);
        Assert.DoesNotContain(_bench.Texts, static text => text.Contains("ore!"));

        // Whoever is about to forgive can look first at whom.
        Open(ChatChannelCategory.Block, null);
        _bench.Pass(0.5f);
        _bench.Click("player/name");
        ClickWords("PROFILE");
        _bench.Await(SectionID.PlayerProfile);

        // What is known of them may come before their alliance is.
        var alliance = Scenes.FindAll<PlayerProfileAllianceAreaWidget>().Single().Context!;
        alliance.SetFetchStatus(DataStatus.Loading);
        alliance.DirtyFlagsObservable.TriggerReactiveEvent();
        _bench.StepUntil(() => _bench.Shows("alliance/loading"));
        alliance.SetFetchStatus(DataStatus.Done);
        alliance.DirtyFlagsObservable.TriggerReactiveEvent();
        _bench.StepUntil(() => !_bench.Shows("alliance/loading"));
        Open(ChatChannelCategory.Block, null);
        ClickWords("UNBLOCK");
        _bench.StepUntil(static () => !ChatManager.Instance.GetMutedPlayers().Any());
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row("Really good ore!") != null);
    }

    /// <summary>The HUD had shown their words before.</summary>
    [Fact]
    public void TheLastWordsAreNeverThoseOfSomebodyBlocked()
    {
        _bench.ArriveAtHome();
        _bench.Control("say Rosalind_Fairweather all Good evening.");
        _bench.Pass(2);
        foreach (var words in new[] { "Buy my ore!", "Really good ore!" })
        {
            Say("all", words);
            _bench.Pass(2);
        }

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => IsRead("Buy my ore!") && IsRead("Really good ore!"));
        Open(ChatChannelCategory.Global, null);
        _bench.StepUntil(() => Row("Buy my ore!") != null);
        ClickRow("Buy my ore!", "face");
        ClickWords("BLOCK");
        ClickWords("CONFIRM");
        _bench.Await(SectionID.Chat_Block);
        _bench.GoHome();
        _bench.StepUntil(() => IsRead("Good evening."));
        Assert.False(IsRead("ore!"));

        Open(ChatChannelCategory.Block, null);
        ClickWords("UNBLOCK");
        _bench.StepUntil(static () => !ChatManager.Instance.GetMutedPlayers().Any());
        _bench.GoHome();
        _bench.StepUntil(() => IsRead("Really good ore!"));

        bool IsRead(string words) => _bench.Texts.Any(text => text.Contains(words, StringComparison.Ordinal));
    }

    [Fact]
    public void WhoIsUnblockedInATalkIsReadThereAtOnce()
    {
        _bench.ArriveAtHome();
        Say("me", "You there!");
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.ChatPrivateList) == 1);
        var talk = ChatManager.Instance.GetChannels(ChatChannelCategory.Private)![0];
        ChatManager.Instance.MuteUser(talk.LastMessage!.SenderId, new CallbackContainer<string>(null, null));
        _bench.StepUntil(static () => ChatManager.Instance.GetMutedPlayers().Any());
        Say("me", "Hello?");
        _bench.Pass(1);
        Open(ChatChannelCategory.Private, talk.ChannelID);
        _bench.StepUntil(() => Row("You there!") != null);
        Assert.Null(Row("Hello?"));
        _bench.Pass(0.5f);
        _bench.Click("who/about");
        ClickWords("UNBLOCK");
        _bench.StepUntil(() => Row("Hello?") != null);
        ClickRow("You there!");
        _bench.StepUntil(() => _bench.Texts.Contains("BLOCK"));
    }

    private void Say(string where, string words) => _bench.Control($"say {Neighbour} {where} {words}");

    private void Open(ChatChannelCategory category, string? channel)
    {
        ChatManager.Instance.OpenChannel(category, channel);
        _bench.StepUntil(static () => !Hub.SectionManager.IsSectionChangeInProgress);
    }

    private void ClickRow(string words, string part = "words")
    {
        _bench.Pass(0.5f);
        _bench.Click(Row(words)!.GetComponentsInChildren<RectTransform>().Single(inside => inside.Name == part).SceneObject);
    }

    private void ClickWords(string words)
    {
        _bench.StepUntil(() => _bench.Texts.Contains(words));
        _bench.Pass(0.5f);
        _bench.ClickText(words);
    }

    private void Write(string words)
    {
        _bench.Click("write/words");
        _bench.Type(words);
        _bench.Press(Key.Enter);
    }

    private static ChatMessageWidget? Row(string words) => Scenes.FindAll<ChatMessageWidget>().FirstOrDefault(row => row.Context?.RawText == words);

    private static Message? Listed(string words) => Row(words)?.Context;
}
