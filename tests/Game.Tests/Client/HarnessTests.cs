using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using Halvane.Tessaro;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public class HarnessTests
{
    [Fact]
    public void A_test_is_stepped_through_followed_and_leaves_its_results()
    {
        using var bench = new PlayBench("Tests");
        bench.Pass(1);
        Assert.Equal("Command 1 of 6: Await Enabled Automation Tagged (world)", Words());
        bench.Click("next");
        bench.Click("next");
        Assert.Equal("Command 3 of 6: Click Path row/cargo at collection index 3", Words());
        bench.Click("previous");
        Assert.Equal("Command 2 of 6: Click Named Tag \"lamp\"", Words());

        bench.Click("draw");
        bench.Click("play");
        bench.Pass(2);
        Assert.Equal("STOP", bench.TextOf("play"));
        Assert.StartsWith("Command 6", Words());
        bench.Click("draw");
        bench.StepUntil(() => bench.TextOf("feedback/words") != "");
        Assert.Equal("Tessaro test \"WaysToTargets\" completed successfully.", bench.TextOf("feedback/words"));
        var files = bench.KeptFiles().ToDictionary(static file => file.Name, static file => file.Text);
        Assert.Equal("WaysToTargets 1/1 (100 %) passed\n", files["WaysToTargets.txt"]);
        Assert.Contains("\"metricName\":\"fps\"", files["TessaroMetricSet.dat"]);

        bench.Click("draw");
        bench.Find("seconds").GetComponent<TextField>()!.Text = "1.26";
        bench.Click("play");
        bench.Pass(2);
        Assert.Equal("Tessaro test \"WaysToTargets\" failed at step #6 Await Disabled Path veil", bench.TextOf("feedback/words"));
        Assert.Contains(bench.KeptFiles(), static file => file.Text == "WaysToTargets 0/1 (0 %) passed\n\t#6 Await Disabled Path veil\n");

        string Words() => bench.TextOf("command/words");
    }

    [Fact]
    public void A_path_finds_every_element_of_the_game_again_after_a_restart()
    {
        using var bench = new PlayBench("MasterScene");
        bench.ArriveAtHome();
        bench.Pass(2);
        var elements = Scenes.FindAll<RectTransform>().ConvertAll(static place => place.SceneObject);
        var paths = elements.ConvertAll(static element => new HierarchyPath(element));
        Assert.All(elements.Zip(paths), static pair => Assert.Same(pair.First, pair.Second.Find()));
        var kept = TessaroJson.Write(paths);
        var kinds = elements.ConvertAll(KindsOf);

        bench.Restart("MasterScene");
        bench.ArriveAtHome();
        bench.Pass(2);
        var lost = TessaroJson.Read<List<HierarchyPath>>(kept)!.Zip(kinds).Where(static pair => pair.First.Find() is not { } found || KindsOf(found) != pair.Second)
            .Select(static pair => pair.First.ToString()).ToList();
        Assert.True(lost.Count == 0, $"{lost.Count} of {kinds.Count} elements are lost:\n{string.Join('\n', lost.Take(60))}");

        static string KindsOf(SceneObject element) => string.Join(' ', element.Components.Select(static component => component.GetType().Name));
    }

    [Fact]
    public void What_a_tester_recorded_and_who_he_is_outlast_a_restart()
    {
        var browser = OrvexApp.StartBrowser;
        DeveloperTools.AreOn = true;
        try
        {
            using var bench = new PlayBench("MasterScene");
            OpenTests(bench);
            bench.Click("record");
            bench.Click("screen/map");
            bench.Await(SectionID.Navigation_Galaxy);
            bench.Click("record");
            Assert.Equal("Not signed in at the testers' service", bench.TextOf("TestBook/account"));
            OrvexApp.StartBrowser = static address =>
            {
                using var http = new HttpClient();
                Assert.Contains("You may test the game", http.GetStringAsync(address).GetAwaiter().GetResult());
                return null!;
            };
            bench.Click("google");
            bench.StepUntil(() => bench.TextOf("TestBook/account").StartsWith("Signed in"));
            var token = ServiceFactory.Resolve<AuthService>().AuthToken;

            bench.Restart("MasterScene");
            OpenTests(bench);
            bench.StepUntil(() => bench.TextOf("command/words") == "Command 1 of 1: Click Hierarchy Path screen:0/map:0");
            bench.Click("find");
            Assert.Equal("\"map\" is here", bench.TextOf("feedback/words"));
            File.WriteAllText(Path.Combine(AppInfo.DataFolder, "Tessaro", "Own test.json"), """[null,{"CommandType":3,"TargetHierarchyPath":{"nodes":[null]}},{"CommandType":6,"Timeout":2.75}]""");
            bench.StepUntil(() => bench.TextOf("command/words") == "Command 1 of 1: Wait ");
            Assert.Equal("2.8", bench.TextOf("seconds/view/words"));
            Assert.Equal(token, ServiceFactory.Resolve<AuthService>().AuthToken);
            Assert.DoesNotContain(bench.KeptFiles(), file => file.Text.Contains(token));
            bench.Click("signOut");
            Assert.False(ServiceFactory.Resolve<AuthService>().IsLoggedIn);
            Assert.DoesNotContain(bench.ServerLog, static line => line.Contains("nobody answers"));
        }
        finally
        {
            (OrvexApp.StartBrowser, DeveloperTools.AreOn) = (browser, false);
        }

        static void OpenTests(PlayBench bench)
        {
            bench.ArriveAtHome();
            bench.Click("DebugConsole/handle");
            bench.ClickText("Tests");
        }
    }
}
