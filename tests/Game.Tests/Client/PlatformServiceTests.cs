/*
 * Signs a client in against the local server and checks, by the server's log and by callbacks,
 * that heartbeat, hardware, events, account changes and log lines get through. A second test makes
 * the server answer the settings request with an error and watches whether the client asks again.
 * StepUntil drives the client until a request or callback has come through, and Answers picks the
 * matching lines out of the log.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexPlatform.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class PlatformServiceTests : StartBench
{
    [Fact]
    public void TheServerHearsOfThePlayerTheDeviceAndTheLog()
    {
        Launch();
        SignIn();
        var account = Service<AccountService>();
        account.StartHeartbeat(60);
        StepUntil(() => Answers("/sessions/***/instances/***").Length == 1, "the first sign of life");
        // The heartbeat's interval is 60, so 61 seconds bring the second sign of life and no
        // third.
        Step(seconds: 61);
        StepUntil(() => Answers("/sessions/***/instances/***").Length == 2, "the next one");

        var done = 0;
        account.SendHardwareStats("hd", new Dictionary<string, string> { ["extra"] = "1" });
        account.PostCustomVantroEvent("{\"name\":\"test\"}");
        account.SetAccountName("en", "Ada", new CallbackContainer<int>(_ => done++, null));
        account.SetAccountLanguage("nl", new CallbackContainer<int>(_ => done++, null));
        account.AcknowledgeTermsOfService(new CallbackContainer<int>(_ => done++, null));
        var logging = Service<PlatformLoggingService>();
        logging.Log(Enumerable.Range(0, 12).Select(i => new PlatformLogMessage { Message = "line " + i }).ToList());
        // Twelve lines wait and a backlog of 2 is expected below, so one message carries ten. The
        // second call must not send another, as the single answer for /logging shows.
        logging.SendMessages();
        logging.SendMessages();
        StepUntil(() => done == 3, "the changes");
        StepUntil(() => logging.MessageBacklogCount == 2, "the log's first lines");
        foreach (var path in new[] { "/hardware", "/v1/events", "/tos", "/logging" })
        {
            StepUntil(() => Answers(path).Length > 0, path);
            Assert.Contains(" 200", Assert.Single(Answers(path)));
        }

        // Once the session is lost nothing goes out, which is no error of the log.
        StepUntil(() => !logging.SendingLogsInProgress, "the end of the first lines");
        // Taken when the last message is through, so that an equal count later proves that the
        // late line was not sent.
        var sent = Answers("/logging").Length;
        NetworkCoreEvents.TriggerGameSessionInvalidated();
        logging.Log([new PlatformLogMessage { Message = "late" }]);
        logging.SendMessages();
        StepUntil(() => !logging.SendingLogsInProgress, "the end of the last line");
        Assert.Equal(sent, Answers("/logging").Length);
        Assert.Empty(ClientLog);
    }

    [Theory]
    [InlineData(503, "done")]
    [InlineData(404, "404")]
    public async Task AServerThatIsStartingIsAskedAgain(int status, string expected)
    {
        Launch();
        await Control($"answer CLIENTCONFIG {status}");
        var (retries, outcome) = (0, "");
        Service<PlatformSettingsService>().RequestPlatformSettings("live", new CallbackContainer<PlatformConfig>(
            _ => outcome = "done", error => outcome = error!.Code.ToString(), (_, _) => retries++), false);
        // The server keeps failing during these frames, so a 503 has to be repeated at least once
        // before it heals; a 404 is reported without a retry.
        Step(seconds: 1, frames: 20);
        await Control("heal");
        StepUntil(() => outcome != "", "the configuration", seconds: 1);

        Assert.Equal(expected, outcome);
        Assert.Equal(expected == "done", retries > 0);
    }

    /// <summary>
    /// Searches the whole log so far, so counts add up during a test and don't start anew with each
    /// call.
    /// </summary>
    private string[] Answers(string path) => Log.Split('\n').Where(line => line.Contains(" POST ") && line.Contains(path)).ToArray();
}
