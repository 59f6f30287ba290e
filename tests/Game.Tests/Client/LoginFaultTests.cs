using System;
using System.IO;
using System.Linq;
using System.Reflection;
using Microsoft.AspNetCore.Http;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Control;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.Login;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The way into the game with replies that are damaged, late or none.</summary>
[Collection("one client")]
public sealed class LoginFaultTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData("halve")]
    [InlineData("garble")]
    [InlineData("answer 500")]
    public void AReplyThatIsNoneStopsTheWayWithItsReasonAndLeavesItOpen(string fault)
    {
        string[] paths = ["settings/live", "master_index", "login/android", "static_sync", "game_world/system"];
        _bench.ExpectAnyErrors();
        foreach (var path in paths)
        {
            var words = fault.Split(' ');
            _bench.Control(string.Join(' ', words.Skip(1).Prepend(path).Prepend(words[0])));
            _bench.Restart("MasterScene");
            _bench.StepUntil(() => _bench.Shows("errorPopup/window") || IsHome(), 400);

            _bench.Control("heal");
            if (!IsHome())
            {
                Assert.DoesNotContain("Something went wrong", _bench.TextOf("window/text"));
                _bench.Click("answers/primary");
            }

            _bench.StepUntil(IsHome, 120);
        }
    }

    [Theory]
    [InlineData("settings/live")]
    [InlineData("static_sync")]
    [InlineData("galaxy_nodes_optimised")]
    [InlineData("translations")]
    [InlineData("game_info")]
    [InlineData("master_index")]
    [InlineData("login/android")]
    [InlineData("create_account")]
    public void ADamagedReplyIsNotKeptAndNeverLocksAnybodyOut(string path)
    {
        _bench.ExpectAnyErrors();
        for (var seed = 1; seed <= 3; seed++)
        {
            _bench.Control($"flip {path} {seed}");
            _bench.Restart("MasterScene");
            _bench.StepUntil(() => _bench.Shows("errorPopup/window") || IsHome(), 400);
            _bench.Control("heal");

            _bench.Restart("MasterScene");
            _bench.StepUntil(IsHome, 120);
            // The time, and one player.
            Assert.Equal(2, _bench.Control("status").Split('\n').Length);
        }
    }

    /// <summary>The reply can be read and holds nothing, as damage without a digest may leave it.</summary>
    [Theory]
    [InlineData("static_sync")]
    [InlineData("game_info")]
    [InlineData("galaxy_nodes_optimised")]
    public void AnEmptyReplyIsNoneAndIsNotKept(string path)
    {
        _bench.ExpectAnyErrors();
        _bench.Control($"empty {path}");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 400);
        _bench.Control("heal");
        _bench.Click("answers/primary");
        _bench.StepUntil(IsHome, 120);
    }

    /// <summary>As from a line whose equipment answers by itself. A login without an account, or a list without addresses, would go round for ever.</summary>
    [Theory]
    [InlineData("settings/live")]
    [InlineData("login/android")]
    [InlineData("create_account")]
    public void AnObjectWithoutContentIsNoAnswerEither(string path)
    {
        _bench.ExpectAnyErrors();
        _bench.Server.Get<Faults>().Add(path, static async context =>
        {
            context.Response.ContentType = "application/json";
            await context.Response.WriteAsync("{}");
            return true;
        });
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 60);
        _bench.Control("heal");
        _bench.Click("answers/primary");
        _bench.StepUntil(IsHome, 120);
        Assert.Equal(2, _bench.Control("status").Split('\n').Length);
    }

    [Fact]
    public void AnUnreadableGameInfoLocksNobodyOut()
    {
        _bench.ExpectAnyErrors();
        _bench.Control("flip game_info 3 1 bare");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window") || IsHome(), 400);
        _bench.Control("heal");
        _bench.Restart("MasterScene");
        _bench.StepUntil(IsHome, 120);
    }

    [Fact]
    public void AnAccountWhoseReplyWasLostIsFoundAgain()
    {
        _bench.ExpectAnyErrors();
        _bench.Control("lose create_account");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 400);
        _bench.Control("heal");
        _bench.Restart("MasterScene");
        _bench.StepUntil(IsHome, 120);
        Assert.Equal(2, _bench.Control("status").Split('\n').Length);
    }

    [Fact]
    public void NoAccountIsMadeThatCouldNotBeKept()
    {
        _bench.ExpectAnyErrors();
        var inTheWay = "";
        _bench.Restart("MasterScene", folder =>
        {
            // Refuses the file as a full or protected disk does.
            foreach (var kept in Directory.GetFiles(Path.Combine(folder, "client"), "preferences.json*"))
            {
                File.Delete(kept);
            }

            inTheWay = Directory.CreateDirectory(Path.Combine(folder, "client", "preferences.json.new")).FullName;
        });
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 120);
        Assert.StartsWith("Your account couldn’t be saved on this computer", _bench.TextOf("window/text"));
        Assert.Single(_bench.Control("status").Split('\n'));

        Directory.Delete(inTheWay);
        _bench.Click("answers/primary");
        _bench.ArriveAtHome();
        Assert.Equal(2, _bench.Control("status").Split('\n').Length);
    }

    [Theory]
    [InlineData("check_account")]
    [InlineData("static_sync")]
    [InlineData("static_sync 0.5")]
    [InlineData("get_mission_specs")]
    [InlineData("get_completed")]
    [InlineData("signed_urls")]
    [InlineData("files/")]
    public void AReplyThatNeverEndsIsSoonGivenUpAndAskedForAgain(string path)
    {
        _bench.ExpectAnyErrors();
        _bench.ArriveAtHome();
        _bench.Control($"stall {path}");
        _bench.Restart("MasterScene", static folder => Directory.Delete(Path.Combine(folder, "client", "PlatformRequestCache"), recursive: true));
        _bench.StepUntil(() => _bench.Shows("loadingScreen/info") && _bench.TextOf("loadingScreen/info") == "The line is weak. Trying again…", 30);
        _bench.Control("heal");
        _bench.StepUntil(IsHome, 30);
    }

    [Fact]
    public void WhoeverWaitsForTheFirstWordOfTheServerIsToldSo()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay static_sync 20");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("loadingScreen/info") && _bench.TextOf("loadingScreen/info") == "No answer yet. Still waiting…", 25);
        _bench.StepUntil(() => _bench.TextOf("loadingScreen/info") == "The galaxy keeps moving while you’re away.", 15);
        _bench.StepUntil(IsHome, 30);
    }

    [Fact]
    public void ABuildThatKnowsNoServersSaysThatSomethingIsMissing()
    {
        _bench.ExpectAnyErrors();
        var endpoint = typeof(EndpointHelper).GetField("_endpoint", BindingFlags.Static | BindingFlags.NonPublic)!;
        endpoint.SetValue(null, "");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 60);
        Assert.Equal(LoginError.LogicErrorTypes.Validation_MissingData, LoginSequence.Instance.ErrorHolder.LogicError);

        endpoint.SetValue(null, null);
        _bench.Click("answers/primary");
        _bench.StepUntil(IsHome, 120);
    }

    private static bool IsHome() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior;
}
