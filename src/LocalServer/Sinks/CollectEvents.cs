using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using MessagePack;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>
/// The collector of analytics takes a batch of events. Anybody may report; but what is said about a player's data, or somebody's words, counts only with that player's session.
/// </summary>
[Route("POST /sdk/collector/{game}/event")]
internal sealed class CollectEvents(Reports reports, SharedData sharedData, Sessions sessions, ServerLog log) : Handler, IPreparing, IReport
{
    private const int Events = 4;
    private const int Context = 6;
    private const int Name = 3;
    private const int SameAs = 4;
    private const int Values = 5;

    // A batch can hold many thousands, and each becomes a line of the log.
    private const int MostComplaints = 10;

    public override int LargestBody => Reports.LargestBody;

    public Task Prepare(Call call)
    {
        var (seen, player) = call.Read(Parse);
        seen.ForEach(reports.Add);
        var consent = seen.FindLast(report => report.Name == "core.player_consent");
        call.Put(new Word(player, consent == null ? null : consent.Values.GetValueOrDefault("status") is "granted",
            [.. seen.Where(static report => report.Name == "sys.report_player").Take(MostComplaints)]));
        return Task.CompletedTask;
    }

    public override Reply Answer(Call call)
    {
        if (call.Get<Word>() is ({ } player, var isGranted, var complaints) && sessions.IsOf(call.Session, player))
        {
            if (isGranted != null)
            {
                sharedData.Set(player, isGranted.Value);
            }

            complaints.ForEach(report => log.Note($"{Said(report, "reporter_name")} reports {Said(report, "reportee_name")} for: {Said(report, "message")}"));
        }

        return Collected.Reply(true, null);
    }

    public override Reply Refuse(Call call, Refusal refusal) => Collected.Reply(false, refusal.Message) with { Status = 400 };

    private static (List<Reports.Report> Seen, string? Player) Parse(ArraySegment<byte> body)
    {
        var batch = MessagePackSerializer.Deserialize<object?[]>(body, Collected.Format);
        if (batch is not [string { Length: > 0 }, ..])
        {
            throw Refusal.Malformed("A batch without a device.");
        }

        var seen = new List<Reports.Report>();
        foreach (var happened in ((object?[])batch[Events]!).Cast<object?[]>())
        {
            var values = new Dictionary<string, object?>();
            var name = happened[Name] as string;
            if (name == null)
            {
                // An event like an earlier one of the batch says only what differs.
                var first = seen[Convert.ToInt32(happened[SameAs])];
                name = first.Name;
                values = new Dictionary<string, object?>(first.Values);
            }

            foreach (var (key, value) in (Dictionary<object, object?>)happened[Values]!)
            {
                values[(string)key] = value;
            }

            seen.Add(new Reports.Report(name, values));
        }

        return (seen, (batch[Context] as Dictionary<object, object?>)?.GetValueOrDefault("tenant") as string);
    }

    private static string Said(Reports.Report report, string name) => ChatManners.Tidy(Reports.Shorten(report.Values.GetValueOrDefault(name)?.ToString())).ReplaceLineEndings(" ");

    private sealed record Word(string? Player, bool? IsGranted, List<Reports.Report> Complaints);
}
